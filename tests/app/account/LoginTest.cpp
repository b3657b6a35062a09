// The roads into the app as a user walks them, and the gates that guests and unverified accounts meet there.
#include <thread>

#include "app/account/AuthorizationManager.h"
#include "app/account/LoginNavigationHandler.h"
#include "app/account/login/CardFan.h"
#include "app/account/login/LoginUtils.h"
#include "app/account/providers/AppleLoginManager.h"
#include "app/core/config/SceneNames.h"
#include "app/core/startup/StartupManager.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/signin/LocalSignIn.h"
#include "app/ui/kit/CardPicture.h"
#include "app/ui/loading/LoadingManager.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupPanel.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/TextInput.h"
#include "sandbox/Server.h"
#include "tests/app/AppTest.h"
#include "tests/app/RequestLog.h"

namespace Corvid {
namespace {
// Walks the ways into the app against the sandbox: past the first pages, through a form or a
// provider, and on to home or to a refusal. The helpers find controls by the text of a term, so a
// step works only once the screen before it is there. Most roads end in ExpectHomeOf, which waits
// for the start to finish and answers the questions that may come first. EndSessions plays an
// expired session by deleting the tokens on the server without telling the app. ProviderLoginTest
// repeats the roads for outside providers, and TestBridge stands in for Apple's side.
class LoginTest : public AppTest {
 protected:
  // Starts the app and skips the pages about it, up to the choice of ways in.
  static void Start() {
    // This Start hides the one of AppTest. Tests that begin with a stored session call
    // AppTest::Start directly, as they don't expect the pages that are skipped here.
    AppTest::Start();
    Press("FTUE/SKIP");
  }
  static bool SeesTerm(const char* term) { return Sees(TermLookup::Get(term)); }
  // Settles before the tap too, so that it doesn't hit a control that is still moving. A missing
  // term is noted as a failure, but the test goes on.
  static void Press(const char* term) {
    EXPECT_TRUE(SeesTerm(term)) << term;
    Settle();
    Tap(TermLookup::Get(term));
    Settle();
  }
  static void Dismiss(const char* message) {
    EXPECT_TRUE(SeesTerm(message)) << message;
    Press("Common/Ok");
  }
  template <class T>
  static Ref<T> Around(const char* term) {
    // Climbs from the text to a T that holds it, so the term has to be on the screen at this
    // point.
    return FindText(TermLookup::Get(term))->GetObject()->GetAbove<T>();
  }
  // Pressing the label puts the field into focus, which Type needs. The old text is cleared first,
  // so a second Fill replaces the first instead of adding to it.
  static void Fill(const char* field, const std::string& text) {
    Press(field);
    Around<TextInput>(field)->SetText("");
    Type(text);
    Around<TextInput>(field)->Leave();
  }

  // Checks nothing about the outcome. The caller goes on with Dismiss for a refusal or
  // ExpectHomeOf for a success.
  static void SignIn(const std::string& name, const std::string& password) {
    Fill("Profiles/EMAIL_OR_USERNAME", name);
    Fill("Profiles/PASSWORD", password);
    Press("Common/Login");
  }
  // Tests that sign in again later repeat this fixed password.
  static void FillSignUp(const std::string& name, const std::string& email) {
    Fill("Profiles/USERNAME", name);
    Fill("Profiles/EMAIL", email);
    Fill("Profiles/PASSWORD", "Lovely123");
    Fill("Profiles/PASSWORD_AGAIN", "Lovely123");
    Press("Profiles/ACCEPT_TERMS");
  }
  static void ChooseName(const std::string& name) {
    EXPECT_TRUE(SeesTerm("Profiles/USERNAME_TITLE"));
    Fill("Profiles/USERNAME", name);
    Press("Profiles/ACCEPT_TERMS");
    Press("Profiles/CREATE_ACCOUNT");
  }
  static void StartAsGuest() {
    Start();
    Press("FTUE/CONTINUE_AS_GUEST");
    ArriveAsGuest();
  }
  // The first guest of a run is invited to sign up.
  static void ArriveAsGuest() {
    // The questions of ExpectHomeOf have to be answered before the invitation can be dismissed.
    // For a second guest in the same run, call ExpectHomeOf alone, as there is no invitation to
    // dismiss.
    ExpectHomeOf("Guest");
    Press("Common/DISMISS");
  }
  // The app learns of it only from the server's next refusal, so tests follow this with something
  // that makes a request.
  void EndSessions() const {
    GetSandbox().Do([](Sandbox::Documents& documents) { documents.Tables().Run("DELETE FROM tokens"); });
  }

  // Either one alone would keep the user from going on, so a road that ends, well or badly, has to
  // have released both.
  static bool IsHeld() {
    return LoadingManager::Instance()->IsFullScreenLoadingScreenDisplayed() ||
           NavigationManager::Instance()->IsNavigationLocked();
  }
  static void ExpectHomeOf(const std::string& name) {
    // A finished start is not enough, as the login scene may still be closing. The assertion
    // leaves only this helper when it fails, not the test that called it.
    ASSERT_TRUE(
        Reach([] { return StartupManager::IsFinished() && !Scenes::IsLoaded(SceneNames::Login.Get()); }));
    Settle();
    EXPECT_EQ(NavigationManager::Instance()->GetMostRecentlyViewedSceneName(), SceneNames::HomeMenu.Get());
    // One screen means that back can't lead from home into the login again.
    EXPECT_EQ(NavigationManager::Instance()->CountScreens(), 1);
    EXPECT_TRUE(Sees(name));
    EXPECT_FALSE(IsHeld());
    AnswerFirstQuestions();
  }
  static void AnswerFirstQuestions() {
    // Both questions are optional here. Privacy comes first, and Press settles after it, so the
    // question of age can be found if it follows.
    if (FindText(TermLookup::Get("Settings/PRIVACY_POPUP"))) Press("Settings/PRIVACY_REJECT_ALL");
    if (!FindText(TermLookup::Get("Profiles/GDPR_NOTICE_AGE"))) return;
    Press("Profiles/GDPR_NOTICE_AGE");
    Press("Profiles/GDPR_NOTICE_CONFIRM");
  }
};

TEST_F(LoginTest, TheChecksOfWhatIsTyped) {
  // "Lovely12" just passes with 8 characters, and "Lovely1" fails with 7. "Löwen1ä" also has 7,
  // but 9 bytes in UTF-8, so counting bytes would not catch its length. The last has 3 + 62 = 65
  // and fails for being too long, as it has a capital, a small letter and a digit.
  const std::pair<std::string, bool> passwords[] = {
      {"Lovely12", true},        {"Lovely1", false},  {"lovely12", false},
      {"LOVELY12", false},       {"Lovelyyy", false}, {"Love ly12", false},
      {"Love\u00A0ly12", false}, {"Löwen1ä", false},  {"Aa1" + std::string(62, 'x'), false}};
  for (const auto& [password, isValid] : passwords)
    EXPECT_EQ(LoginUtils::IsPasswordValid(password, true).Valid, isValid) << password;
  // Without the strict rules neither a capital nor a digit is needed, but length still counts: six
  // letters pass and five don't.
  EXPECT_TRUE(LoginUtils::IsPasswordValid("simple", false));
  EXPECT_FALSE(LoginUtils::IsPasswordValid("short", false));

  const std::pair<const char*, const char*> names[] = {{"AB", "Profiles/USERNAME_TOO_SHORT"},
                                                       {"SHIT1", "Profiles/USERNAME_CONTAINS_PROFANITY"},
                                                       {"myVenzo", "Profiles/USERNAME_NOT_AVAILABLE"}};
  for (const auto& [name, term] : names)
    EXPECT_EQ(LoginUtils::IsSignupUsernameValid(name).Message, TermLookup::Get(term));
  EXPECT_TRUE(LoginUtils::IsSignupUsernameValid("ADA"));
  // An empty address is invalid, yet it comes without a message.
  EXPECT_FALSE(LoginUtils::IsEmailValid(""));
  EXPECT_EQ(LoginUtils::IsEmailValid("").Message, "");
}

TEST_F(LoginTest, ASignInKeepsItsOverlayUntilHomeStands) {
  Start();
  Press("Common/Login");
  // Back leads to the pages before the choice, so they have to be skipped a second time.
  PressBack();
  Press("FTUE/SKIP");
  Press("Common/Login");
  // With both fields empty the button is there but can't be used.
  EXPECT_FALSE(Around<Button>("Common/Login")->IsInteractable());
  SignIn("marlow", "Wrong123");
  Dismiss("Error/AUTH_INVALID_CREDENTIALS");
  EXPECT_FALSE(IsHeld());

  // The spaces around the name must not matter.
  Fill("Profiles/EMAIL_OR_USERNAME", " marlow ");
  Fill("Profiles/PASSWORD", "Marlow123");
  // Tap and not Press, as Press would settle and miss the moment that counts. Reach returns as
  // soon as nothing is held, and by then the start must already be finished. An overlay that went
  // too early would show up here.
  Tap(TermLookup::Get("Common/Login"));
  Reach([] { return !IsHeld(); });
  EXPECT_TRUE(StartupManager::IsFinished());
  ExpectHomeOf("Marlow");
}

TEST_F(LoginTest, ASignUpTellsEachRefusalAndKeepsTheForm) {
  Start();
  Press("Profiles/Sign Up");
  Press("Profiles/SIGN_UP_WITH_EMAIL");
  // Both the name and the address will be refused. The server tells of the name first, so the
  // address gets its turn only once the name is changed.
  FillSignUp("marlow", "ada@blocked.example");
  Fill("Profiles/PASSWORD_AGAIN", "Lovely124");
  EXPECT_TRUE(SeesTerm("Profiles/PASSWORDS_DO_NOT_MATCH"));
  EXPECT_FALSE(Around<Button>("Profiles/CREATE_ACCOUNT")->IsInteractable());
  Fill("Profiles/PASSWORD_AGAIN", "Lovely123");

  Press("Profiles/CREATE_ACCOUNT");
  Dismiss("Error/AUTH_USERNAME_TAKEN");
  EXPECT_TRUE(SeesTerm("Profiles/USERNAME_NOT_AVAILABLE"));
  // Only the refused field is filled again. That the next try reaches the server shows that the
  // passwords and the accepted terms were kept.
  Fill("Profiles/USERNAME", "ada");
  Press("Profiles/CREATE_ACCOUNT");
  Dismiss("Error/AUTH_BLOCKED_EMAIL");
  EXPECT_FALSE(IsHeld());

  Fill("Profiles/EMAIL", "ada@post.example");
  Press("Profiles/EMAIL_OPT_IN");
  Fault("users://profiles/toggle_email", "late 2");  // the start closes the screen meanwhile
  Press("Profiles/CREATE_ACCOUNT");
  // The choice about emails is sent apart from the sign-up, and its answer is late, so the profile
  // has to be watched until it arrives.
  EXPECT_TRUE(Reach([] {
    const auto profile = ProfileManager::GetCurrent();
    return profile && profile->GetEmailOptIn() == true;
  }));
  ExpectHomeOf("ADA");
  // Looks once more after the start, which must not have put back the older value.
  EXPECT_EQ(ProfileManager::GetCurrent()->GetEmailOptIn(), true);
  // The account was made with small letters, so this also shows that the case of an address
  // doesn't matter.
  EXPECT_TRUE(
      Await(AuthorizationManager::Instance()->SignIn({"ADA@POST.EXAMPLE", "venzo", "Lovely123"})).Success);
}

TEST_F(LoginTest, EachRefusalHasWordsOfItsOwn) {
  static constexpr int FIRST_REFUSAL = 13900, LAST_REFUSAL = 13916;
  Start();
  // Starts with the general error words, so a code that merely falls back to them fails as a
  // repetition.
  std::set<std::string> told = {TermLookup::Get("Common/MSG_APP_ENCOUNTERED_ERROR")};
  for (int code = FIRST_REFUSAL; code <= LAST_REFUSAL; ++code) {
    Fault("auth://auth/register_guest", "code " + std::to_string(code));
    Press("FTUE/CONTINUE_AS_GUEST");
    ASSERT_TRUE(SeesTerm("Common/Error"));
    std::string words;
    // Takes the longest text in the popup as the message, as the title and the button are shorter.
    for (const Ref<Text>& text : Around<PopupPanel>("Common/Error")->GetObject()->GetAllBelow<Text>())
      if (text->GetText().size() > words.size()) words = text->GetText();
    // The insertion fails if an earlier code had the same words. With codes 13900 to 13916, that
    // makes 17 different messages.
    EXPECT_TRUE(words.ends_with('.') && told.insert(words).second) << code << ": " << words;
    Press("Common/Ok");
  }
}

TEST_F(LoginTest, AGuestPassesTheGateAfterSigningUpAndVerifying) {
  Start();
  Fault("auth://auth/register_guest", "code 13901");
  Press("FTUE/CONTINUE_AS_GUEST");
  Dismiss("Error/AUTH_BLOCKED_DEVICE");
  // The fault was used up by the first try, so the same button now works.
  Press("FTUE/CONTINUE_AS_GUEST");
  ArriveAsGuest();
  const std::string guest = ProfileManager::GetCurrentId();

  Press("NavMenu/TRADES");
  Press("Common/Continue");
  PressBack();  // a guest may leave again
  ExpectHomeOf("Guest");
  Press("NavMenu/TRADES");
  Press("Common/Continue");
  Press("Profiles/SIGN_UP_WITH_EMAIL");
  FillSignUp("ada", "ada@post.example");
  Fault("auth://auth/register_user", "answer lost");  // the account is there all the same
  Press("Profiles/CREATE_ACCOUNT");
  ExpectHomeOf("ADA");
  // Signing up turns the guest into a full account with the same profile, so nothing collected is
  // lost.
  EXPECT_EQ(ProfileManager::GetCurrentId(), guest);
  EXPECT_FALSE(LoginNavigationHandler::ShowGuestPopup("test"));

  GetSandbox().Do([](Sandbox::Documents& documents) {  // as after a change of the address
    documents.Tables().Run("UPDATE accounts SET verified_from = NULL");
  });
  // The table was changed behind the app's back, and the gate goes by the profile that the app
  // holds. Without this refresh it would still let the user through.
  Await(ProfileManager::Instance()->RefreshCurrentProfile(true, false, false));
  SetUtcNow(UtcNow());
  EXPECT_TRUE(LoginNavigationHandler::ShowGuestPopup("test"));
  Press("Profiles/CHECK_VERIFY");
  Tap(TermLookup::Get("Common/Resend Email"));
  EXPECT_TRUE(Sees(TermLookup::Get("Settings/VERIFICATION_SENT_SUCCESS", "ada@post.example")));
  Pass(6);
  // Not awaited, as the test goes on to look at the popup that this opens.
  Forget(LoginNavigationHandler::InstantiateVerificationResultPopup());
  EXPECT_TRUE(SeesTerm("Profiles/VERIFY_SUCCESS"));
  EXPECT_FALSE(LoginNavigationHandler::ShowGuestPopup("test"));
  EXPECT_TRUE(Await(LoginNavigationHandler::CheckForIapWarningPopup()));
}

TEST_F(LoginTest, OnlyOneButtonOfThePurchaseWarningGoesOn) {
  StartAsGuest();
  // Each way of closing the popup is paired with whether the purchase goes on. Signing up comes
  // last because it leaves for another screen, which is checked after the loop.
  const std::pair<std::function<void()>, bool> answers[] = {{[] { Press("Store/CONTINUE_PURCHASE"); }, true},
                                                            {PressBack, false},
                                                            {[] { Tap(Vector2{5, 5}); }, false},
                                                            {[] { Press("Profiles/Sign Up"); }, false}};
  for (const auto& [answer, goesOn] : answers) {
    // The gate is kept as a task, since it can't finish before the popup is answered. Awaiting it
    // at once would leave no chance to do so.
    const Task<bool> gate = LoginNavigationHandler::CheckForIapWarningPopup();
    Settle();
    answer();
    EXPECT_EQ(Await(gate), goesOn);
  }
  EXPECT_TRUE(SeesTerm("Profiles/SIGN_UP_WITH_EMAIL"));
}

TEST_F(LoginTest, AGuestMayDeclineTheInvitationOrFollowIt) {
  StartAsGuest();
  // Reset, so that the check below shows that declining the invitation sets it.
  VenzoPlayerPrefs::FtueCompleted.SetValue(false);
  LoginUtils::ShowContinueAsGuestPopup();
  Press("Common/DISMISS");
  EXPECT_TRUE(VenzoPlayerPrefs::FtueCompleted.GetValue());
  LoginUtils::ShowContinueAsGuestPopup();
  Press("Profiles/Sign Up");
  EXPECT_TRUE(SeesTerm("Profiles/SIGN_UP_WITH_EMAIL"));
}

TEST_F(LoginTest, AGuestLeavesTheCollectionOnlyKnowingly) {
  StartAsGuest();
  const std::string guest = ProfileManager::GetCurrentId();
  LoginNavigationHandler::OpenLogin(LoginViewState::Signin);
  SignIn("Marlow", "Wrong123");
  // A wrong password is refused before the warning about the guest's collection is shown.
  Dismiss("Error/AUTH_INVALID_CREDENTIALS");
  SignIn("Marlow", "Marlow123");
  ASSERT_TRUE(SeesTerm("Profiles/GUEST_SIGN_IN_BODY"));
  // While the question waits for an answer, no overlay may cover it.
  EXPECT_FALSE(IsHeld());
  // Going back and choosing to create an account both turn the warning down, and the guest must
  // still be the same after them. Only the button pressed at the end gives the guest up.
  PressBack();
  Press("Common/Login");
  Press("Profiles/CREATE_ACCOUNT");
  Press("Profiles/ALREADY_HAVE_ACCOUNT");
  EXPECT_EQ(ProfileManager::GetCurrentId(), guest);
  SignIn("Marlow", "Marlow123");
  Press("Profiles/GUEST_SIGN_IN_ANYWAY");
  ExpectHomeOf("Marlow");
}

TEST_F(LoginTest, ALinkThatWaitedForTheFirstLoginIsFollowed) {
  Start();
  NavigationManager::Instance()->SetDeepLink("awards", DeepLinkSource::NOTIFICATION);
  Press("FTUE/CONTINUE_AS_GUEST");
  // ExpectHomeOf would fail here, as the link leads on to another screen than home.
  ASSERT_TRUE(Reach(&StartupManager::IsFinished));
  EXPECT_EQ(NavigationManager::Instance()->GetMostRecentlyViewedSceneName(),
            SceneNames::SetAwardProgress.Get());
}

TEST_F(LoginTest, ImpatienceMakesOneGuest) {
  Start();
  ASSERT_TRUE(SeesTerm("FTUE/CONTINUE_AS_GUEST"));
  Settle();
  RequestLog requests(GetSandbox());
  Fault("auth://auth/register_guest", "late 2");
  // Keeps the object rather than its text, so that each tap goes to the same button whatever it
  // shows by then.
  const Ref<SceneObject> button = FindText(TermLookup::Get("FTUE/CONTINUE_AS_GUEST"))->GetObject();
  for (int i = 0; i < 3; ++i) Tap(button);
  // Back, while the answer is still on its way, must not undo the login either.
  PressBack();
  ExpectHomeOf("Guest");
  EXPECT_EQ(requests.Take("register_guest").size(), 1u);
}

TEST_F(LoginTest, ASignUpWithoutTheServersSaysSoOnceAndCanBeTriedAgain) {
  AllowErrors();
  Start();
  Press("Profiles/Sign Up");
  Press("Profiles/SIGN_UP_WITH_EMAIL");
  FillSignUp("ada", "ada@post.example");
  SetOnline(false);
  Press("Profiles/CREATE_ACCOUNT");
  Dismiss("Common/Cannot Connect");
  // A second popup for the same failure would show its button here.
  EXPECT_FALSE(IsHeld() || FindText(TermLookup::Get("Common/Ok")));
  SetOnline(true);
  Press("Profiles/CREATE_ACCOUNT");
  ExpectHomeOf("ADA");
}

TEST_F(LoginTest, QuestionsThatAnExpiredSessionTookAwayAreAskedAfterTheSignIn) {
  AllowErrors();
  Start();
  GetSandbox().Do([](Sandbox::Documents& documents) {
    documents.Tables().Run("DELETE FROM bonus_definitions");  // a gift would come first
  });
  Press("Profiles/Sign Up");
  Press("Profiles/SIGN_UP_WITH_EMAIL");
  FillSignUp("ada", "ada@post.example");
  Press("Profiles/CREATE_ACCOUNT");
  // Makes the server forget the answer about age, so that this question is still open after the
  // one about privacy.
  GetSandbox().Do([](Sandbox::Documents& documents) { documents.Tables().Run("DELETE FROM of_age"); });
  // In the first round the session ends at the privacy question, which returns after the sign-in
  // and is then answered. That brings up the question of age for the second round.
  for (const char* question : {"Settings/PRIVACY_POPUP", "Profiles/GDPR_NOTICE_AGE"}) {
    ASSERT_TRUE(SeesTerm(question));
    EndSessions();
    ProfileManager::Instance()->SetProfileStatusAsActive();
    Dismiss("Profiles/RELOGIN_DUE_TO_INACTIVITY");
    SignIn("ada", "Lovely123");
    EXPECT_TRUE(SeesTerm(question));
    if (FindText(TermLookup::Get("Settings/PRIVACY_POPUP"))) Press("Settings/PRIVACY_REJECT_ALL");
  }
}

TEST_F(LoginTest, AfterAnExpiredSessionAnotherUserFindsNothingOfTheFormerOne) {
  AllowErrors();
  StartSignedIn();
  EndSessions();
  // Opening the sets makes the request that meets the ended session, and it leaves a screen of the
  // former user to be cleaned up.
  Navigator::Open(LayoutDefinitions::GetSetsScreen(LayoutDefinitions::SetsScreenType::SETS));
  Dismiss("Profiles/RELOGIN_DUE_TO_INACTIVITY");
  Press("Profiles/DONT_HAVE_ACCOUNT");
  Press("Profiles/SIGN_UP_WITH_EMAIL");
  FillSignUp("ada", "ada@post.example");
  Press("Profiles/CREATE_ACCOUNT");
  ExpectHomeOf("ADA");
  EXPECT_FALSE(FindText("Marlow"));
  // A scene may be loaded without being in view, so the check goes through all loaded scenes and
  // not only the visible text.
  for (const Ref<Scene>& scene : Scenes::GetAll())
    EXPECT_EQ(scene->GetName().find("SetCollection"), std::string::npos);
}

TEST_F(LoginTest, ASessionThatExpiredBeforeTheStartLetsItGoOnAfterTheSignIn) {
  // The app starts with a stored session that the server no longer knows.
  launch->StoreSampleSession();
  EndSessions();
  AppTest::Start();
  Dismiss("Profiles/RELOGIN_DUE_TO_INACTIVITY");
  SignIn("Marlow", "Marlow123");
  ExpectHomeOf("Marlow");
}

TEST_F(LoginTest, AGuestWhoseSessionExpiredHasNoWayBackIntoIt) {
  AllowErrors();
  StartAsGuest();
  const std::string former = ProfileManager::GetCurrentId();
  EndSessions();
  ProfileManager::Instance()->SetProfileStatusAsActive();
  Dismiss("Profiles/RELOGIN_DUE_TO_INACTIVITY");
  PressBack();
  Press("FTUE/SKIP");
  Press("FTUE/CONTINUE_AS_GUEST");
  ExpectHomeOf("Guest");
  // A guest has no password to sign in with again, so the same button makes a new profile.
  EXPECT_NE(ProfileManager::GetCurrentId(), former);
}

TEST_F(LoginTest, NoWayLeadsBackIntoAnExpiredSession) {
  AllowErrors();
  StartSignedIn();
  // With the stack cleared, the sets are the only screen to go back to.
  Navigator::Open(LayoutDefinitions::GetSetsScreen(LayoutDefinitions::SetsScreenType::SETS),
                  {.clearStack = true});
  EndSessions();
  ProfileManager::Instance()->SetProfileStatusAsActive();
  ASSERT_TRUE(SeesTerm("Profiles/RELOGIN_DUE_TO_INACTIVITY"));
  Settle();
  // Back, NavigateBack and NavigateHome each try to get past the form. The SignIn below works only
  // if the form is still there after all of them.
  Tap(TermLookup::Get("Common/Ok"));
  PressBack();
  Navigator::NavigateBack();
  Settle();
  NavigationManager::Instance()->NavigateHome();
  Settle();
  SignIn("Marlow", "Marlow123");
  ExpectHomeOf("Marlow");
}

TEST_F(LoginTest, ASessionThatEndsLateInTheStartHoldsItAtTheForm) {
  AllowErrors();
  const char* const binder = "collectibles://collectible_binder/context";
  // The session is refused at two points of the start. In the first round the binder's answer is
  // also late, so it is still on its way when the refusal comes.
  for (const std::string refused : {"discovery://on_app_opened", binder}) {
    Fault(refused, "code 10006");
    if (refused != binder) Fault(binder, "late 1");
    launch->StoreSampleSession();
    Launch::Boot();
    Dismiss("Profiles/RELOGIN_DUE_TO_INACTIVITY");
    Pass(10);
    // Time has passed, yet the start must neither finish behind the form nor add an error of its
    // own.
    EXPECT_FALSE(StartupManager::IsFinished() || FindText(TermLookup::Get("Common/Error"))) << refused;
    SignIn("Marlow", "Marlow123");
    ExpectHomeOf("Marlow");
    Restart();
  }
}

TEST_F(LoginTest, ALoginWhoseProfileDoesNotComeIsKeptAndTheProfileTriedAgain) {
  AllowErrors("find_one_with_social");
  Start();
  // Two failures in a row take two tries. The login itself is not repeated, only the fetch of the
  // profile.
  Fault("users://profiles/find_one_with_social", "status 500", 2);
  Press("FTUE/CONTINUE_AS_GUEST");
  Press("Error/Try Again");
  Press("Error/Try Again");
  ArriveAsGuest();

  LoginNavigationHandler::OpenLogin(LoginViewState::SignupSelection);
  Press("Profiles/SIGN_UP_WITH_EMAIL");
  FillSignUp("ada", "ada@post.example");
  Fault("users://profiles/find_one_with_social", "status 500");
  Press("Profiles/CREATE_ACCOUNT");
  Pass(40);  // longer than the overlay waits
  Press("Error/Try Again");
  ExpectHomeOf("ADA");
}

TEST_F(LoginTest, HoweverASessionWasSpoiltOneTapLeadsHomeOrTheLoginSaysWhy) {
  AllowErrors();
  // A null told means that the app gets home with no new sign-in. That row also stores profile-2
  // as the profile's id, and still Marlow's home has to come up.
  const struct {
    const char *sql, *profile, *told;
  } CASES[] = {{"DELETE FROM tokens", "profile-1", "Profiles/RELOGIN_DUE_TO_INACTIVITY"},
               {"UPDATE tokens SET profile = 'gone'", "profile-1", "Profiles/PROFILE_IS_GONE"},
               {"UPDATE tokens SET expires = 0", "profile-2", nullptr}};
  for (const auto& each : CASES)
    for (const bool isAtStart : {false, true}) {
      SCOPED_TRACE(each.sql);
      if (isAtStart) {
        launch->StoreSampleSession();
      } else {
        // Signs in but makes the profile fail, which stops the app at the button to try again. The
        // session exists by then and can be spoilt before that tap.
        Start();
        Press("Common/Login");
        Fault("users://profiles/find_one_with_social", "status 500");
        SignIn("Marlow", "Marlow123");
        ASSERT_TRUE(SeesTerm("Error/Try Again"));
      }
      GetSandbox().Do([&](Sandbox::Documents& all) { all.Tables().Run(each.sql); });
      VenzoPlayerPrefs::p_BrantleProfileId.SetValue(each.profile);
      isAtStart ? AppTest::Start() : Press("Error/Try Again");
      if (each.told) {
        Dismiss(each.told);
        EXPECT_FALSE(IsHeld());
        SignIn("Marlow", "Marlow123");
      }
      ExpectHomeOf("Marlow");
      Restart();
      // The token outlives the restart, so it is cleared to let the next round begin without a
      // session.
      VenzoPlayerPrefs::p_BrantleToken.Clear();
    }
}

TEST_F(LoginTest, WhoIsLostInTheTutorialSignsInAndIsHome) {
  AllowErrors();
  // Walks the tutorial up to its reward and spoils the session just before the tap that claims it,
  // so that the claim is what gets refused.
  const auto lose = [this](const char* sql) {
    Restart({"tutorial"});
    Start();
    Press("FTUE/CONTINUE_AS_GUEST");
    Press("Settings/PRIVACY_REJECT_ALL");
    Press("Guide/LETS_GO");
    EXPECT_TRUE(SeesTerm("Guide/REWARD"));
    Settle();
    GetSandbox().Do([sql](Sandbox::Documents& all) { all.Tables().Run(sql); });
    Tap("250 coins");
  };
  const auto signIn = [](const char* told) {
    Dismiss(told);
    EXPECT_FALSE(IsHeld());
    SignIn("Marlow", "Marlow123");
    ExpectHomeOf("Marlow");
    // Without this the next walk would start with Marlow's session instead of the first pages.
    VenzoPlayerPrefs::p_BrantleToken.Clear();
  };
  lose("DELETE FROM tokens");
  signIn("Profiles/RELOGIN_DUE_TO_INACTIVITY");

  // Here the tutorial doesn't lead to the login by itself. The error can be dismissed and nothing
  // stays held, and the next start tells that the profile is gone.
  lose("UPDATE tokens SET profile = 'gone'");
  Press("Common/Ok");
  Press("Common/DISMISS");
  EXPECT_FALSE(IsHeld());
  Restart();
  AppTest::Start();
  signIn("Profiles/PROFILE_IS_GONE");
}

TEST_F(LoginTest, ASettingOrdersTheKindsOfAccount) {
  // Spaces and capitals must not matter, and the unknown "other" must not take up a place.
  // Facebook gets index 0 and email 1, while Google, which isn't listed, follows at 2.
  SetSetting(ConfigSection::FTUE, "HomescreenOrder", " FaceBook , other,venzo");
  Start();
  Press("Profiles/Sign Up");
  for (int index = 0; const char* term : {"Profiles/SIGN_UP_WITH_FACEBOOK", "Profiles/SIGN_UP_WITH_EMAIL",
                                          "Profiles/SIGN_UP_WITH_GOOGLE"})
    EXPECT_EQ(Around<Button>(term)->GetObject()->GetIndex(), index++);
  EXPECT_FALSE(FindText(TermLookup::Get("Profiles/SIGN_UP_WITH_APPLE")));
}

TEST_F(LoginTest, EachEditionShowsCardsOfItsOwn) {
  Restart({"summit"});
  Start();
  Press("Common/Login");
  const auto cards = Scenes::Find<CardFan>()->GetObject()->GetAllBelow<CardPicture>();
  EXPECT_EQ(cards.size(), 5u);
  for (const Ref<CardPicture>& card : cards)
    EXPECT_TRUE(card->GetCard().starts_with("summit-") && Reach([&] { return bool(card->GetTexture()); }));
}

// ---- Outside providers

class ProviderLoginTest : public LoginTest, public testing::WithParamInterface<const char*> {
 protected:
  // Compares the text, as GetParam gives a plain pointer.
  static bool IsGoogle() { return GetParam() == std::string("Google"); }
  static void Choose(bool signup) {
    Tap(signup ? std::string("Sign up with ") + GetParam() : GetParam());
    Settle();
  }
  // When signing up, the line break at the end sends the address. When signing in, the button does
  // it.
  static void Answer(bool signup, const std::string& email) {
    Choose(signup);
    Type(signup ? email + "\n" : email);
    signup ? Settle() : Press("Common/Continue");
  }
};
INSTANTIATE_TEST_SUITE_P(, ProviderLoginTest, testing::Values("Google", "Facebook"));

TEST_P(ProviderLoginTest, NoWayOutLeavesTheOverlayUp) {
  Start();
  Press("Profiles/Sign Up");
  Choose(true);
  // Google's page has a button to cancel, while the other is left by going back.
  if (IsGoogle()) {
    Press("Common/Cancel");
  } else {
    PressBack();  // leaves the field
    PressBack();
  }
  EXPECT_FALSE(IsHeld());

  Answer(true, "ada@refused.example");
  EXPECT_TRUE(Sees(IsGoogle() ? TermLookup::Get("Error/GoogleSignInError")
                              : TermLookup::Get("Profiles/LOCAL_SIGN_IN_REFUSED", GetParam())));
  Press("Common/Ok");
  EXPECT_FALSE(IsHeld());

  Fault("auth://auth/exists", "status 500");
  Answer(true, "ada@post.example");
  Dismiss("Common/MSG_APP_ENCOUNTERED_ERROR");
  EXPECT_FALSE(IsHeld());

  Press("Profiles/ALREADY_HAVE_ACCOUNT");
  // No account has come of the tries above, so signing in with the same address finds none.
  Answer(false, "ada@post.example");
  Dismiss("Profiles/ACCOUNT_DOES_NOT_EXIST");
  EXPECT_FALSE(IsHeld() || AuthorizationManager::IsLoggedIn());
}

TEST_P(ProviderLoginTest, AnAccountIsMadeAndFoundAgain) {
  Start();
  Press("Profiles/Sign Up");
  Answer(true, "ada@post.example");
  // The provider gives an address but no name for the player, so the name is asked for before the
  // account is made.
  ChooseName("ada");
  ExpectHomeOf("ADA");
  EXPECT_EQ(ProfileManager::GetCurrent()->GetEmail(), "ada@post.example");
  // The address needs no further check when it comes from a provider, so the gate stays open.
  EXPECT_FALSE(LoginNavigationHandler::ShowGuestPopup("test"));

  EndSessions();
  Restart();
  AppTest::Start();
  Dismiss("Profiles/RELOGIN_DUE_TO_INACTIVITY");
  // Cancel comes first, as it leads back to where the provider can be chosen again. The capital in
  // the address must still find the same account.
  for (const char* choice : {"Common/Cancel", "Common/Login"}) {
    Answer(false, "Ada@post.example");
    EXPECT_TRUE(Sees(TermLookup::Get("Error/AUTH_USER_FOUND", "ADA")));
    // Finding the account is not yet a login, which waits for the user's choice.
    EXPECT_FALSE(IsHeld() || AuthorizationManager::IsLoggedIn());
    Press(choice);
  }
  ExpectHomeOf("ADA");
}

// Answers from another thread, as the platform's would.
struct TestBridge : AppleSignInBridge {
  void BeginLogin() override {
    const ProviderIdentity ada = MakeLocalIdentity("apple", "ada@post.example");
    // Joined at once, so the callback has returned before BeginLogin does. It must therefore not
    // wait for the calling thread.
    std::thread(
        AppleLoginManager::LoginCompletedCallback, Result,
        AppleLoginManager::UserInfo{.userId = ada.UserId, .email = ada.Email, .idToken = ada.AuthToken})
        .join();
  }
  void BeginCredentialQuery(const std::string&) override {
    std::thread(AppleLoginManager::GetCredentialStateCallback, int(State)).join();
  }

  // With 0 the login comes to nothing, and with 1 it goes on to the query of the credential's
  // state.
  int Result = 0;
  UserCredentialState State = UserCredentialState::Revoked;
};

TEST_F(LoginTest, ABridgeWalksApplesRoad) {
  const auto bridge = std::make_shared<TestBridge>();
  SignInServices::Instance()->Apple = bridge;
  StartAsGuest();
  LoginNavigationHandler::OpenLogin(LoginViewState::SignupSelection);
  ASSERT_TRUE(SeesTerm("Profiles/SIGN_UP_TITLE"));
  EXPECT_EQ(Await(AppleLoginManager::Instance()->Authenticate(true)), LoginType::None);

  bridge->Result = 1;
  const Task<LoginType> revoked = AppleLoginManager::Instance()->Authenticate(true);
  // Started while the first attempt is still running. It has to end with None and must not take
  // away the overlay of the first.
  const Task<LoginType> second = AppleLoginManager::Instance()->Authenticate(true);
  EXPECT_TRUE(IsHeld()) << "the first attempt keeps its overlay";
  EXPECT_EQ(Await(second), LoginType::None);
  EXPECT_EQ(Await(revoked), LoginType::None);
  Dismiss("Common/MSG_APP_ENCOUNTERED_ERROR");
  EXPECT_FALSE(IsHeld());

  bridge->State = UserCredentialState::Authorized;
  // Apple's button is not on show here, so it is reached as a neighbour of Google's and made
  // visible.
  Around<Button>("Profiles/SIGN_UP_WITH_GOOGLE")->GetObject()->GetParent()->Child("Apple").Show(true);
  Press("Profiles/SIGN_UP_WITH_APPLE");
  ChooseName("ada");
  ExpectHomeOf("ADA");

  LoginNavigationHandler::OpenLogin(LoginViewState::Signin);
  ASSERT_TRUE(SeesTerm("Profiles/SIGN_IN_TITLE"));
  // Awaited only after the press below, as the task can't finish until the question about the
  // existing account is answered.
  const Task<LoginType> again = AppleLoginManager::Instance()->Authenticate(false);
  EXPECT_TRUE(Sees(TermLookup::Get("Profiles/ACCOUNT_LOADED_WARNING", "ADA")));
  Press("Common/Login");
  EXPECT_EQ(Await(again), LoginType::Existing);
}
}  // namespace
}  // namespace Corvid
