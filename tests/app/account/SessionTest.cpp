// The session, and the answers that concern the whole app: expired tokens, maintenance, a version that is too
// old.
#include "app/account/AuthorizationManager.h"
#include "app/account/AuthorizationService.h"
#include "app/account/UserChanged.h"
#include "app/core/config/GameConfig.h"
#include "app/core/config/SceneNames.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/startup/StartupManager.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/core/text/TermLookup.h"
#include "app/net/Call.h"
#include "app/net/NetworkUtility.h"
#include "app/net/older/AccountRecords.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/report/ReportService.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/device/Files.h"
#include "engine/device/Recording.h"
#include "engine/scene/Scenes.h"
#include "sandbox/Server.h"
#include "tests/app/AppTest.h"
#include "tests/app/RequestLog.h"

namespace Corvid {
namespace {
// Signs in, renews, ends and restarts sessions against the sandbox server, using faults, edited
// tables and switches to provoke its refusals. A token set exists in the running app, in the
// stored preferences and in the server's tokens table, and the cases check that these agree or
// stay apart as they should. Start on its own leads to the login, while Restart and Launch::Boot
// take up whatever session is stored. ClosedTest adds maintenance and forced updates, which can
// interrupt a start, a login or a link.
class SessionTest : public AppTest {
 protected:
  static Ref<AuthorizationManager> Session() { return AuthorizationManager::Instance(); }
  // Waits for the end of the login, so it doesn't suit a login that a popup holds up. Those cases
  // call the manager themselves and tap before they await.
  static AuthorizationManager::LoginResult SignIn(const char* password = "Marlow123") {
    return Await(Session()->SignIn({"MARLOW", "venzo", password}));
  }
  // Only begins the request, so that several can be under way at once or one can be overtaken by
  // another.
  static Task<Reply<>> Ask() {
    return Call(Asks("users://profiles/active"), {}, {}, {}, {.Verb = HttpVerb::Get});
  }
  static bool SeesTerm(const char* term) { return Sees(TermLookup::Get(term)); }

  // Works on the server's tables behind the app's back; the app learns of the change from its next
  // request.
  void Change(const char* sql) const {
    GetSandbox().Do([&](Sandbox::Documents& documents) { documents.Tables().Run(sql); });
  }
  int CountTokenSets() const {
    int count = 0;
    GetSandbox().Do([&](Sandbox::Documents& documents) {
      for (auto rows = documents.Tables().Run("SELECT 1 FROM tokens"); rows.Next();) ++count;
    });
    return count;
  }
  // Records only what happens from here on, so a sign-in before this call isn't in the list.
  void HearUserChanges() {
    GlobalEventDispatcher::Of<UserChanged>().Add(
        Session(), [this](const UserChanged& event) { changes.push_back(event.ProfileId); });
  }

  // Profile ids in the order of the events. Comparing with a vector of one id therefore also
  // proves that there was no second event.
  std::vector<std::string> changes;
};

TEST_F(SessionTest, TheStartWaitsForALoginWhichThenOutlastsRestarts) {
  Start();
  EXPECT_EQ(SignIn("wrong").Error.value().VenzoCode, 13915);
  EXPECT_TRUE(SeesTerm("Error/AUTH_INVALID_CREDENTIALS"));
  // A refused login must leave the start waiting where it was, so that the next attempt can still
  // finish it.
  EXPECT_TRUE(StartupManager::IsAtLogin());

  EXPECT_TRUE(SignIn().Success);
  EXPECT_TRUE(Reach(&StartupManager::IsFinished));
  const std::string refreshToken = AuthorizationManager::GetRefreshJwt();
  // The refresh token must not be readable in the preferences file.
  EXPECT_EQ(Files::Read("preferences.json").value().find(refreshToken), std::string::npos);

  Restart();
  Launch::Boot();
  ASSERT_TRUE(Reach(&StartupManager::IsFinished));
  EXPECT_EQ(ProfileManager::GetCurrent()->GetUsername(), "Marlow");
  EXPECT_TRUE(ProfileManager::GetCurrent()->HasSetPrivacyPreferences());
}

TEST_F(SessionTest, AGuestBecomesAUserWithTheSameProfile) {
  Start();
  HearUserChanges();
  ASSERT_TRUE(Await(Session()->RegisterGuest()));
  ASSERT_TRUE(Reach(&StartupManager::IsFinished));
  EXPECT_EQ(ProfileManager::GetCurrent()->GetUsername(), "Guest");
  // Refused although the existing user is spelled "Marlow", so the spelling in capitals doesn't
  // make the name free.
  EXPECT_EQ(Await(Session()->ValidateUsername("MARLOW")).value().ErrorCode, 13905);
  EXPECT_FALSE(Await(Session()->ValidateEmail("ada")));

  AuthorizationData::BrantleRegisterUserRequest ada{.Username = "ADA",
                                                    .AuthType = "venzo",
                                                    .Access = "Lovely123",
                                                    .Email = "ada@post.example",
                                                    .AgeVerification = true};
  Change("UPDATE tokens SET expires = 0");  // the form took its time
  ASSERT_TRUE(Await(Session()->RegisterUser(ada)).Success);
  // The one event comes from the guest's registration. Becoming a user keeps the profile, so it
  // must not be announced as a change of user.
  EXPECT_EQ(changes, std::vector{ProfileManager::GetCurrentId()});
  EXPECT_TRUE(ProfileManager::GetCurrent()->IsRegisteredAndVerified());

  Change("UPDATE accounts SET verified_from = NULL");  // as after a change of the address
  // The app knows only the profile it fetched last, so a change on the server shows after a
  // refresh.
  Await(ProfileManager::Instance()->RefreshCurrentProfile(true, false, false));
  EXPECT_FALSE(ProfileManager::GetCurrent()->IsVerified());
  SetUtcNow(UtcNow());
  Await(Call(Keeps(SendVerificationData::Endpoint), SendVerificationData::RequestData(), {}, "Verifying",
             {.Server = Server::Legacy}));
  Pass(6);
  Await(ProfileManager::Instance()->RefreshCurrentProfile(true, false, false));
  EXPECT_TRUE(ProfileManager::GetCurrent()->IsRegisteredAndVerified());
}

TEST_F(SessionTest, RequestsWithAnExpiredTokenShareOneRenewal) {
  StartSignedIn();
  Change("UPDATE tokens SET expires = 0");
  // Taken after the sign-in, so that only renewals can add to it.
  const int before = CountTokenSets();
  Fault("users://profiles/active", "late 0.5");  // is refused only when the renewal is long over
  std::vector<Task<Reply<>>> calls(8);
  std::ranges::generate(calls, Ask);
  for (const auto& call : calls) EXPECT_TRUE(Await(call));
  // Seven refusals can share a running renewal, but the late one arrives when it is over. It has
  // to notice that the token has changed since it was sent, rather than renew once more.
  EXPECT_LE(CountTokenSets(), before + 1);
  // The new token has to be stored too, or the next start would begin with the expired one.
  EXPECT_EQ(VenzoPlayerPrefs::p_BrantleToken.GetValue(), AuthorizationManager::GetJwt());
}

TEST_F(SessionTest, RenewalsAndResendsHaveAnEnd) {
  StartSignedIn();
  // Two refusals are survived and three are not, so a request is sent three times at most.
  Fault("users://profiles/active", "code 10004", 2);
  EXPECT_TRUE(Await(Ask()));
  Fault("users://profiles/active", "code 10004", 3);
  EXPECT_EQ(Await(Ask()).ErrorCode, 10004);
  // Now the renewal is refused as well, and the request must still come to an end instead of
  // renewing for ever.
  Fault("*", "code 10004", Sandbox::Faults::ALWAYS);
  EXPECT_EQ(Await(Ask()).ErrorCode, 10004);
  // Running out of attempts fails the request but doesn't sign the user out.
  EXPECT_TRUE(AuthorizationManager::IsLoggedIn());
}

TEST_F(SessionTest, AnEndedSessionLeavesNothingToTheNextUser) {
  StartSignedIn();
  HearUserChanges();
  // Without its row the session can't be renewed, only ended.
  Change("DELETE FROM tokens");
  Fault("users://profiles/active", "late 2");
  const auto marlows = Ask();
  // Lets the delayed request get on its way first. The next one overtakes it and ends the session
  // while the first is still waiting.
  Pass(0.5);
  EXPECT_FALSE(Await(Ask()));
  EXPECT_TRUE(SeesTerm("Profiles/RELOGIN_DUE_TO_INACTIVITY"));
  EXPECT_TRUE(Session()->HasJwtExpired() && !AuthorizationManager::IsLoggedIn());
  EXPECT_EQ(VenzoPlayerPrefs::p_Name.GetValue(), "NOFAN");
  PopupManager::Instance()->ClearAllPopups();

  ASSERT_TRUE(Await(Session()->RegisterGuest()));
  // Only the guest is announced; the end of the session adds no event of its own.
  EXPECT_EQ(changes, std::vector{ProfileManager::GetCurrentId()});
  EXPECT_FALSE(Await(marlows));  // it isn't sent again in the guest's name

  AllowErrors("find_one_with_social");
  // The login itself works, but the profile that has to follow it can't be fetched at the first
  // attempt.
  Fault("users://profiles/find_one_with_social", "status 500");
  const auto login = Session()->SignIn({"MARLOW", "venzo", "Marlow123"});
  Tap(TermLookup::Get("Profiles/GUEST_SIGN_IN_ANYWAY"));
  ASSERT_TRUE(SeesTerm("Error/Try Again"));
  // Between the two users there is no current profile: the guest's is gone and Marlow's hasn't
  // come.
  EXPECT_FALSE(ProfileManager::GetCurrent());
  EXPECT_EQ(VenzoPlayerPrefs::p_ProfileId.GetValue(), "");  // the older servers would take it for the guest
  // Closing the message leads to another attempt, which succeeds because the fault is used up.
  PopupManager::Instance()->ClearAllPopups();
  EXPECT_TRUE(Await(login).Success);
}

TEST_F(SessionTest, TokensThatCannotBeSentAreNotKept) {
  AllowErrors();
  StartSignedIn();
  const std::string stored = VenzoPlayerPrefs::p_BrantleToken.GetValue();
  // A line break, a null character in the refresh token, and an empty token. The escapes are
  // JSON's, so the control characters appear only once the answer is parsed.
  for (const std::string tokens : {R"("jwt":"a\nb")", R"("jwt":"a","refresh_jwt":"\u0000")", R"("jwt":"")"}) {
    Http::Route(Http::ReadAddress(*NetworkUtility::CreateUri("auth://", Server::Brantle))->Host,
                [tokens](Http::Request) {
                  // Completed before it is handed out, so the answer is there at once.
                  Completion<Http::Answer> answer(nullptr);
                  answer.Complete(Http::Answer::Of(200, R"({"data":{)" + tokens + "}}"));
                  return answer.Answer();
                });
    EXPECT_FALSE(SignIn().Success) << tokens;
    EXPECT_FALSE(Await(Session()->RenewJwt(stored))) << tokens;
    // Neither the sign-in nor the renewal may replace a good token with one that can't be used.
    EXPECT_EQ(VenzoPlayerPrefs::p_BrantleToken.GetValue(), stored);
  }
  // Here the line break is real and already in the store, and it must not keep the next start from
  // finishing.
  VenzoPlayerPrefs::p_BrantleToken.SetValue("a\nb");
  Restart();
  Launch::Boot();
  EXPECT_TRUE(Reach(&StartupManager::IsFinished));
}

TEST_F(SessionTest, AWrongClockIsToldAtTheStartAndAtASignIn) {
  AllowErrors();
  // An hour apart is enough for the login to fail, and the user has to be told that the clock is
  // the reason.
  Switch([](Sandbox::Switches& switches) { switches.ClockOffset = TimeSpan::FromSeconds(3600); });
  Start();
  EXPECT_FALSE(SignIn().Success);
  EXPECT_TRUE(FindText(TermLookup::Get("Common/MSG_CLOCK_ERROR")));

  Restart();
  // Gives the start a session without a sign-in, so this time the start's own requests run into
  // the wrong clock.
  launch->StoreSampleSession();
  Switch([](Sandbox::Switches& switches) { switches.ClockOffset = TimeSpan::FromSeconds(3600); });
  Launch::Boot();
  ASSERT_TRUE(SeesTerm("Error/Try Again"));
  EXPECT_TRUE(FindText(TermLookup::Get("Common/MSG_CLOCK_ERROR")));
}

TEST_F(SessionTest, ARefusalIsToldOnceHoweverManyRequestsMeetIt) {
  Start();
  // Both requests below meet the same refusal, yet a single tap on Ok has to leave no message
  // behind.
  Fault("auth://*", "code 13901", 2);
  EXPECT_FALSE(Await(Session()->ValidateUsername("ADA")));
  EXPECT_FALSE(SignIn().Success);
  Settle();
  Tap(TermLookup::Get("Common/Ok"));
  Settle();
  EXPECT_FALSE(FindText(TermLookup::Get("Error/AUTH_BLOCKED_DEVICE")));
}

TEST_F(SessionTest, EachBundleKeepsASessionOfItsOwn) {
  StartSignedIn();
  // Runs as another bundle, which must not find the session of the first.
  Restart({"summit"});
  Start();
  ASSERT_FALSE(AuthorizationManager::IsLoggedIn());
  ASSERT_TRUE(SignIn().Success);
  // Back in the first bundle, whose session must have survived the other one's sign-in.
  Restart();
  Launch::Boot();
  ASSERT_TRUE(Reach(&StartupManager::IsFinished));
  EXPECT_EQ(ProfileManager::GetCurrentId(), "profile-1");
}

TEST_F(SessionTest, LateAnswersTouchNoLaterSession) {
  StartSignedIn();
  // The test completes these itself and so decides when each answer arrives. The routes refer to
  // them, so they have to outlive the calls.
  Completion<Http::Answer> refusal(nullptr), success(nullptr);
  const auto answerLate = [](const std::string& endpoint, Completion<Http::Answer>& answer) {
    Http::Route(Http::ReadAddress(*NetworkUtility::CreateUri(endpoint, Server::Brantle))->Host,
                [&answer](Http::Request) { return answer.Answer(); });
    // The long timeout keeps the calls from giving up before their answers are released.
    return Call(Asks(endpoint), {}, {}, {}, {.Timeout = 3600});
  };
  const auto refused = answerLate("first://late", refusal), answered = answerLate("second://late", success);

  // The same user gets a new session. The old one's 401 still reaches its caller but must not end
  // the new session.
  ASSERT_TRUE(SignIn().Success);
  refusal.Complete(Http::Answer::Of(401, R"({"Error":{"venzo_code":10006}})"));
  EXPECT_EQ(Await(refused).ErrorCode, 10006);
  EXPECT_TRUE(AuthorizationManager::IsLoggedIn());

  ASSERT_TRUE(Await(Session()->RegisterGuest()));
  success.Complete(Http::Answer::Of(200, "{}"));
  // By now somebody else is signed in, so even a success is withheld and the call counts as
  // cancelled.
  EXPECT_TRUE(Await(answered).IsCancelled());
}

TEST_F(SessionTest, AFurtherTokenSetIsAskedForThreeTimes) {
  StartSignedIn();
  // Two failures leave the third attempt to succeed; with three the call fails, and that is logged
  // once and not per attempt.
  Fault(AuthorizationService::CreateJwtEndpoint, "status 500", 2);
  EXPECT_EQ(Await(AuthorizationService::Instance()->GenerateJwt()).value().ProfileId, "profile-1");
  AllowErrors("failed to setup JWT");
  Fault(AuthorizationService::CreateJwtEndpoint, "status 500", 3);
  EXPECT_FALSE(Await(AuthorizationService::Instance()->GenerateJwt()));
  EXPECT_EQ(CountLogged("failed to setup JWT"), 1);
}

TEST_F(SessionTest, AReportNeedsSomebodyElseAndAReason) {
  launch->StoreSampleSession();
  // Only the first report is taken. The others lack a reason, give an unknown one, concern the
  // user's own profile or name a profile that doesn't exist.
  const std::tuple<const char*, std::vector<std::string>, bool> CASES[] = {
      {"profile-2", {"spam", "other"}, true},
      {"profile-2", {}, false},
      {"profile-2", {"looks"}, false},
      {"profile-1", {"spam"}, false},
      {"nobody", {"spam"}, false}};
  for (const auto& [id, reasons, isTaken] : CASES) {
    // Empty until one of the callbacks has run, which tells "no answer yet" from a refusal. Both
    // callbacks write to it by reference, so the case waits before it goes out of scope.
    std::optional<bool> told;
    ReportService::Instance()->ReportRequest(
        id, "Notes", reasons, [&] { told = true; }, [&](const auto&) { told = false; });
    ASSERT_TRUE(Reach([&] { return told.has_value(); }));
    EXPECT_EQ(told, isTaken) << id;
  }
}

TEST_F(SessionTest, ASessionThatEndedMeanwhileHoldsTheStartUntilTheNextLogin) {
  launch->StoreSampleSession();
  // The app still has its tokens, but the server no longer knows them, so the start finds out only
  // when it asks.
  Change("DELETE FROM tokens");
  Start();
  EXPECT_TRUE(SeesTerm("Profiles/RELOGIN_DUE_TO_INACTIVITY"));
  PopupManager::Instance()->ClearAllPopups();  // even unanswered it leads on
  EXPECT_TRUE(Reach([] { return Scenes::IsLoaded(SceneNames::Login.Get()); }));
  EXPECT_TRUE(StartupManager::IsAtLogin());
  EXPECT_TRUE(SignIn().Success);
  EXPECT_TRUE(Reach(&StartupManager::IsFinished));
}

TEST_F(SessionTest, AStartWithoutRenewalOrProfileIsTriedAgain) {
  AllowErrors();
  // Set before the sign-in, so that the start itself loses the renewal twice and the profile once
  // and has to repeat both.
  Fault("auth://auth/refresh_jwt", "answer lost", 2);
  Fault("users://profiles/find_one_with_social", "status 500");
  StartSignedIn();
  EXPECT_EQ(ProfileManager::GetCurrentId(), "profile-1");
}

TEST_F(SessionTest, AProfileWithoutItsNameKeepsNobodyOut) {
  StartSignedIn();
  Change("UPDATE accounts SET name = '' WHERE id = 'user-1'");
  // Two starts, because the first could overwrite the stored name with the empty one and only the
  // second would suffer from it.
  for (int start = 0; start < 2; ++start) {
    Restart();
    Launch::Boot();
    ASSERT_TRUE(Reach(&StartupManager::IsFinished));
    EXPECT_EQ(VenzoPlayerPrefs::p_Name.GetValue(), "Marlow");
  }
}

TEST_F(SessionTest, OtherPeopleAndOtherEditions) {
  StartSignedIn();
  const Ref<ProfileManager> profiles = ProfileManager::Instance();
  EXPECT_EQ(Await(profiles->GetProfileWithId("profile-2")).GetUsername(), "juno.west");
  // Done as soon as it is asked for, so it comes from the cache. Fetching profile-3 below then
  // pushes profile-2 out.
  EXPECT_TRUE(profiles->GetProfileWithId("profile-2").IsDone());
  Await(profiles->GetProfileWithId("profile-3"));
  EXPECT_FALSE(profiles->TryGetProfileWithIdFromCache("profile-2"));

  const auto marlow = ProfileManager::GetCurrent();
  // An update under another id must not reach the current profile: one coin would show in the
  // check of the coins below.
  profiles->UpdateCurrentUserProfile(ProfileData{.Id = "profile-2", .Coins = 1}, true, false);
  EXPECT_TRUE(Await(profiles->SetPreferences({.DataTracking = true})));
  EXPECT_TRUE(Await(profiles->FetchAssociatedProfiles()));
  // Still the same object, so whoever holds the profile sees its later changes, such as the new
  // preferences.
  EXPECT_EQ(ProfileManager::GetCurrent(), marlow);
  EXPECT_GT(marlow->GetCoins(), 1);
  EXPECT_TRUE(marlow->GetPrivacyPreferences().value().DataTracking);

  const std::string stored = VenzoPlayerPrefs::p_BrantleToken.GetValue();
  ASSERT_TRUE(GameConfig::SetApp(GameConfig::AppName::Summit));
  AuthorizationManager::UpdateJwt(Await(AuthorizationService::Instance()->ArkletJwt()), false);
  // Forces a renewal while the other edition is active. The renewed token has to be that
  // edition's, and the stored one of the bundle's own edition must stay as it was.
  Change("UPDATE tokens SET expires = 0");
  EXPECT_TRUE(Await(profiles->RefreshCurrentProfile(true, false, false)));
  EXPECT_EQ(AuthorizationManager::GetJwtProfileId(), "summit-profile-1");
  EXPECT_EQ(VenzoPlayerPrefs::p_BrantleToken.GetValue(), stored);
}

TEST_F(SessionTest, ALoginInAnotherEditionIsStoredForTheBundlesOwn) {
  StartSignedIn();
  ASSERT_TRUE(Await(GameConfig::SwitchApp(GameConfig::AppName::Summit)));
  // Signing in leads back to the bundle's own edition, so the stored session is one that the next
  // start can use.
  ASSERT_TRUE(SignIn().Success);
  EXPECT_TRUE(GameConfig::IsDefaultAppSet());
  EXPECT_EQ(AuthorizationManager::GetStoredJwt().ProfileId, "profile-1");
  EXPECT_EQ(ProfileManager::GetCurrentId(), "profile-1");
}

// Covers the two states that close the app to everybody. The switches change only the server, so
// the app finds out through a request. Maintenance has to give way by itself once it is over, and
// what it interrupted has to go on; the update screen has to stay.
class ClosedTest : public SessionTest {
 protected:
  void SetMaintenance(bool isOn) const {
    Switch([isOn](Sandbox::Switches& switches) { switches.Maintenance = isOn; });
  }
  static bool IsMaintenanceShown() { return bool(FindText(TermLookup::Get("Game/MAINTENANCE_TITLE"))); }

  // Records addresses instead of opening them, and is shared so that the test can read them while
  // the app uses it.
  const std::shared_ptr<RecordingBrowser> browser = std::make_shared<RecordingBrowser>();
};

TEST_F(ClosedTest, MaintenanceComesAndGoesWhileTheAppRuns) {
  AllowErrors("Under maintenance");  // to what home asks for meanwhile
  StartSignedIn();
  Browser::Use(browser);
  // An answer from either server has to bring up the maintenance screen.
  for (const Server server : {Server::Brantle, Server::Legacy}) {
    SetMaintenance(true);
    EXPECT_FALSE(Await(Call(Asks("users://profiles/active"), {}, {}, {}, {.Server = server})));
    Tap(TermLookup::Get("Game/MAINTENANCE_HELP"));
    // Opened while the app is closed, and not awaited, since it can't arrive before maintenance
    // ends.
    Forget(Launch::OpenLink("missions"));
    Loop::Step(31);
    Settle();
    EXPECT_TRUE(IsMaintenanceShown());
    SetMaintenance(false);
    // Nobody presses anything here: the app has to notice the end by itself and then follow the
    // link.
    EXPECT_TRUE(Reach([] { return !IsMaintenanceShown(); }));
    EXPECT_TRUE(Reach([] { return CurrentScene() == "Missions"; })) << "the link was lost";
  }
  // One tap on the help button in each round, and nothing else that opened the browser.
  EXPECT_EQ(browser->Opened.size(), 2u);
}

TEST_F(ClosedTest, ALinkThatRunsIntoMaintenanceIsFollowedAfterwards) {
  AllowErrors();
  StartSignedIn();
  // The one learns of it on the way, the other at the screen that it leads to.
  for (const auto& [link, scene] : {std::pair{"sets:set-1", "SetDetail"}, std::pair{"store", "Store"}}) {
    SetMaintenance(true);
    Forget(Launch::OpenLink(link));
    ASSERT_TRUE(Reach(IsMaintenanceShown));
    SetMaintenance(false);
    // The screen has to be gone before the next round, or its leftovers would pass for the next
    // link's.
    ASSERT_TRUE(Reach([] { return !IsMaintenanceShown(); }));
    EXPECT_TRUE(Reach([scene] { return CurrentScene() == scene; })) << CurrentScene();
  }
}

TEST_F(ClosedTest, TheStartWaitsForTheEndOfMaintenance) {
  AllowErrors("MaintenanceModeManager");
  launch->StoreSampleSession();
  // On before the boot, so that the start itself runs into it and has to wait.
  SetMaintenance(true);
  Launch::Boot();
  ASSERT_TRUE(Reach(IsMaintenanceShown));
  SetMaintenance(false);
  EXPECT_TRUE(Reach(&StartupManager::IsFinished));
  EXPECT_FALSE(IsMaintenanceShown());
}

TEST_F(ClosedTest, BehindTheUpdateScreenTheStartAsksNoMore) {
  launch->StoreSampleSession();
  Switch([](Sandbox::Switches& switches) { switches.LeastVersion = "20.0.0"; });
  Launch::Boot();
  ASSERT_TRUE(SeesTerm("Common/UPDATE_REQUIRED_BUTTON"));
  // Begins only once the update screen is up, so the requests that led there don't count.
  RequestLog requests(GetSandbox());
  Pass(10);
  EXPECT_EQ(requests.Take("").size(), 0u);
}

TEST_F(ClosedTest, TheUpdateScreenStaysEvenForSomebodyWhoIsNotSignedIn) {
  Start();
  Browser::Use(browser);
  // Switched on after the start has reached the login, so the sign-in is what learns of it.
  Switch([](Sandbox::Switches& switches) { switches.LeastVersion = "20.0.0"; });
  EXPECT_FALSE(SignIn().Success);
  // The demand is withdrawn, but unlike maintenance the screen must not give way, neither to this
  // nor to the back button or the time that passes.
  Switch([](Sandbox::Switches& switches) { switches.LeastVersion = ""; });
  Settle();
  PressBack();
  Loop::Step(60);
  Tap(TermLookup::Get("Common/UPDATE_REQUIRED_BUTTON"));
  EXPECT_EQ(browser->Opened, std::vector{GameConfig::GetForceUpdateUrl()});
}
}  // namespace
}  // namespace Corvid
