// Messages, questions and server errors: what shows, and who is called when.
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/DebugManager.h"
#include "app/net/ErrorCodes.h"
#include "app/net/MaintenanceModeManager.h"
#include "app/net/ResponseInfo.h"
#include "app/store/CurrencyType.h"
#include "app/ui/popups/Ask.h"
#include "app/ui/popups/Hyperlinks.h"
#include "app/ui/popups/InputBlock.h"
#include "app/ui/popups/PopupPanel.h"
#include "app/ui/popups/PopupRefusal.h"
#include "app/ui/popups/PopupWindow.h"
#include "app/ui/popups/errors/FailureInPlace.h"
#include "app/ui/popups/errors/ReportFailure.h"
#include "app/ui/popups/errors/ServerErrors.h"
#include "engine/device/Recording.h"
#include "engine/scene/Content.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "tests/app/ui/popups/PopupTest.h"

namespace Corvid {
using enum ServerErrorType;

// Drives the popup service with simulated taps, back key presses and passing time, then compares
// the notes left by callbacks, in order, with what is expected. Popups, windows, questions put
// through Ask and server errors share that service, so tests also count what is still open. Notes
// pile up until TakeNotes empties them, so a callback that runs once too often shows up in a later
// comparison. Server errors are gathered into one popup, and several tests step the loop because
// it matters whether two calls fall into the same step. A few tests call the text, link and error
// functions directly, without any popup.
TEST_F(PopupTest, TheBackKeyPressesTheWayOutOfTheNewestPopup) {
  popups->Instantiate({.message = "Alone", .confirmCallback = Note("only button")});
  popups->Instantiate({.message = "Question", .confirmCallback = Note("yes"), .cancelCallback = Note("no")});
  popups->Instantiate({.message = "Insistent",
                       .confirmCallback = Note("insisted"),
                       .cancelCallback = Note("refused"),
                       .cancelButtonReactsOnEscape = false});
  // Added after the three popups, yet it gets only the fourth press: open popups come before it.
  // The comma expression leaves the note and then returns true, which marks the press as handled.
  BackButtonManager::Instance()->AddHandler(
      {&*popups, [this] { return notes.emplace_back("later screen"), true; }});
  // Must leave no note, since a tap beside neither answers nor closes popups of this kind.
  TapBeside();
  for (int i = 0; i < 4; ++i) PressBack();
  // "Insistent" opts out of cancelling by the back key, so the key confirms it instead. "Question"
  // is cancelled, and "Alone", which has no cancel callback, is confirmed by its only button.
  EXPECT_EQ(TakeNotes(), (Notes{"insisted", "no", "only button", "later screen"}));
  Settle();
  EXPECT_FALSE(FindText("OK"));
}

// Exactly one of the two callbacks runs for each popup. The first is still there after 1.4 of its
// 1.5 seconds and gone after 1.6. The second is tapped at once, and the 2 seconds that follow
// would bring out a late "timed out" if the tap had not ended the timer.
TEST_F(PopupTest, APassivePopupEndsByItsTimeOrByATapButNotBoth) {
  const Ref<PopupPanel> timed = popups->ShowPassive("Saved", 1.5, "", Note("tapped"), Note("timed out"));
  EXPECT_FALSE(FindText("OK"));
  Pass(1.4);
  EXPECT_TRUE(timed);
  Pass(0.2);
  EXPECT_FALSE(timed);
  popups->ShowPassive("Sent", 1.5, "", Note("tapped"), Note("timed out"));
  Tap(FindText("Sent")->GetObject());
  Pass(2);
  EXPECT_EQ(TakeNotes(), (Notes{"timed out", "tapped"}));
}

// The screen's button gets the tap first, then both passive popups end by it. "Followed" opens a
// window from its callback, and that window has an action for taps beside it, so a missing "next"
// shows that the tap which opened it does not go on to close it. The one popup counted as open is
// this window.
TEST_F(PopupTest, ATapBesideAPassivePopupAlsoWorksWhatLiesThereAndNothingThatFollows) {
  const Ref<SceneObject> screen = SceneObject::Make("Screen");
  screen->Add<Canvas>();
  screen->Add<Button>()->Clicked.Add(popups, Note("screen"));
  const auto openNext = [this] {
    popups->ShowConfigurablePopup({.Title = "Next", .OnFullScreenButtonClicked = Note("next")});
  };
  popups->ShowPassive("Earlier", 60, "", Note("earlier"));
  popups->ShowPassive("Followed", 60, "", openNext);
  TapBeside();
  EXPECT_EQ(TakeNotes(), (Notes{"screen", "earlier"}));
  EXPECT_EQ(CountOpen(), 1u);
  popups->ClearAllPopups();

  popups->ShowPassive("Saved", 60, "", Note("tapped"));
  Tap(FindText("Saved")->GetObject());
  // A tap on the popup itself stays with it, so "screen" is missing here although its button lies
  // behind.
  EXPECT_EQ(TakeNotes(), Notes{"tapped"});
}

TEST_F(PopupTest, AButtonClosesItsPanelOnlyOnceItHasACallback) {
  // A passive popup serves only to find the canvas that panels live on. The panel under test is
  // cloned from its template by hand, so the service has given it no callbacks.
  const Ref<SceneObject> canvas = popups->ShowPassive("Saved")->GetObject()->GetParent();
  const auto panel = Clone(Content::Template("popups/Generic"), canvas)->Get<PopupPanel>();
  panel->SetConfirmText("Rate");
  Tap("Rate");
  ASSERT_TRUE(panel);
  // Even an empty callback counts as having one: the same tap that left the panel open now closes
  // it.
  panel->SetConfirmCallback({});
  Tap("Rate");
  EXPECT_FALSE(panel);
}

// A reference turns false once its object is destroyed, which is how the two fates are told apart.
TEST_F(PopupTest, ClearingSparesThoseThatAreHidden) {
  const Ref<PopupPanel> shown = popups->Instantiate("Shown"), hidden = popups->Instantiate("Hidden");
  hidden.Show(false);
  popups->ClearAllPopups();
  EXPECT_TRUE(hidden && !shown);
}

// "Stays" has no action for a tap beside, so it must still be open for "Go" to be found. The
// cancel and accept window treats a tap beside and the back key alike, as cancelling.
TEST_F(PopupTest, AWindowClosesByATapBesideOnlyWithAnActionForIt) {
  popups->ShowConfigurablePopup({.Title = "Stays", .Buttons = {{"Go", Note("go")}}});
  TapBeside();
  Tap("Go");
  for (const auto leave : {&TapBeside, &PressBack}) {
    popups->ShowConfigurablePopup(
        PopupWindowData::GetCancelAccept("Leave", "Sure", Note("accept"), Note("cancel")));
    // This taps the window's message, not a button, and must neither close it nor count as a tap
    // beside.
    Tap("Sure");
    EXPECT_EQ(CountOpen(), 1u);
    leave();
  }
  EXPECT_EQ(TakeNotes(), (Notes{"go", "cancel", "cancel"}));
}

TEST_F(PopupTest, AWindowStacksItsButtonsRatherThanCutTheirWords) {
  for (const auto& [words, isStacked] : {std::pair("Discard", false), {"Änderungen verwerfen", true}}) {
    popups->ShowConfigurablePopup(PopupWindowData::GetCancelAccept("Leave", "", {}, {}, words));
    Settle();
    const auto place = [](const char* text) {
      return FindText(text)->GetObject()->Get<Rectangle>()->GetOnScreen();
    };
    // Screen heights grow upwards, so a top edge lower than the bottom edge of "Cancel" means that
    // the button lies wholly beneath it. Side by side, the comparison is false.
    EXPECT_EQ(place(words).Top() < place("Cancel").Bottom(), isStacked) << words;
    // The words must have at least the width they would like to have; the half unit allows for
    // rounding.
    EXPECT_GE(place(words).Size().X + 0.5, FindText(words)->GetPreferredSize().X) << words;
    popups->ClearAllPopups();
  }
}

// A task from Ask has to finish however its popup ends, or whoever awaits it would hang. The
// popup's own callback still runs besides, but only on confirming, so "own" is noted once for all
// the questions here.
TEST_F(PopupTest, WhoAsksAlwaysGetsAnAnswer) {
  const auto ask = [this] {
    return Ask(PopupData{.message = "Trade", .cancelText = "No", .confirmCallback = Note("own")});
  };
  const auto expect = [](const Task<PopupAnswer>& question, PopupAnswer answer) {
    Await(question);
    EXPECT_TRUE(question.Peek() && *question.Peek() == answer) << int(answer);
  };
  Task<PopupAnswer> question = ask();
  Tap("OK");
  expect(question, PopupAnswer::Confirmed);
  question = ask();
  Tap("No");
  expect(question, PopupAnswer::Cancelled);
  expect(Ask(PopupData{.message = "Saved", .duration = 0.2}), PopupAnswer::Dismissed);

  // A window answers with the index of the button pressed: Cancel is 0 and OK is 1. A tap beside
  // has no index and answers BESIDE_BUTTONS, provided the window has an action for it.
  const Task<std::optional<int>> choice = Ask(PopupWindowData::GetCancelAccept("Window"));
  Tap("OK");
  EXPECT_EQ(Await(choice), 1);
  const Task<std::optional<int>> beside = Ask(PopupWindowData{.OnFullScreenButtonClicked = [] {}});
  TapBeside();
  EXPECT_EQ(Await(beside), BESIDE_BUTTONS);

  // Three ways to get no real answer follow: the popup is cleared away, it is refused while
  // maintenance shows, or the service itself is gone. For windows an empty optional stands for
  // Unanswered.
  question = ask();
  popups->ClearAllPopups();
  expect(question, PopupAnswer::Unanswered);
  const Ref<MaintenanceModeManager> maintenance = MaintenanceModeManager::Create();
  maintenance->SetShowingMaintenanceMode(true);
  expect(ask(), PopupAnswer::Unanswered);
  EXPECT_EQ(Await(Ask(PopupWindowData::GetConfirm())), std::nullopt);
  maintenance->SetShowingMaintenanceMode(false);
  EXPECT_EQ(TakeNotes(), Notes{"own"});

  popups.Destroy();
  // Checked without awaiting: with no service left to finish them later, the tasks must be done
  // when Ask returns.
  EXPECT_TRUE(Ask(PopupData{}).IsDone() && Ask(PopupWindowData::GetConfirm()).IsDone());
}

// The callback fails when it uses an empty reference, which is logged as an error and allowed for
// here. The question must close all the same. Both server errors share one popup with the failing
// callback first in line, so "next" shows that the callbacks behind it still run.
TEST_F(PopupTest, ACallbackWhoseScreenIsGoneKeepsNeitherThePopupNorOthersWaiting) {
  AllowErrors("touched an absent");
  const PopupCallback orphan = [] { Ref<SceneObject>()->MoveLast(); };
  popups->Instantiate({.message = "Question", .confirmCallback = orphan});
  PressBack();
  popups->DisplayServerErrorPopup(orphan);
  popups->DisplayServerErrorPopup(Note("next"));
  PressBack();
  EXPECT_EQ(CountOpen(), 0u);
  EXPECT_EQ(TakeNotes(), Notes{"next"});
}

// Only the address itself is linked: a closing full stop, bracket, quotation mark or ellipsis
// stays outside. Links already in the text are put into the format but not linked again. A host
// without a dot, a mail address without a name or with too long an ending, and a bare scheme stay
// as they are. The long run of letters must come back unchanged; such input is hard on matchers
// that backtrack or recurse for each character.
TEST(Hyperlinks, AddressesBecomeLinks) {
  const auto link = [](const std::string& to) { return "[<link=\"" + to + "\">" + to + "</link>]"; };
  const std::string flood(200'000, 'a');
  const std::pair<std::string, std::string> cases[] = {
      {"See https://corvid.example/a?b=1&c. Or not",
       "See " + link("https://corvid.example/a?b=1&c") + ". Or not"},
      {"(help.me+1@mail.example.org), ftp://a.b",
       "(" + link("help.me+1@mail.example.org") + "), " + link("ftp://a.b")},
      {"<link=\"http://a.b\">A</link> or <link=\"c\">C</link>",
       "[<link=\"http://a.b\">A</link>] or [<link=\"c\">C</link>]"},
      {"http://nodot, @juno.west, a@b, a@b.toolongending, http://",
       "http://nodot, @juno.west, a@b, a@b.toolongending, http://"},
      {"„jürgen@post.de“ https://a.de/über…",
       "„" + link("jürgen@post.de") + "“ " + link("https://a.de/über") + "…"},
      {flood, flood}};
  for (const auto& [text, expected] : cases) EXPECT_EQ(ProcessHyperlinks(text, "[{0}]"), expected);
}

// Handlers are asked in their order until one returns true. The first notes the address and
// declines, the second takes it, so the third is never asked and the browser opens nothing.
TEST_F(PopupTest, ATappedMailAddressGoesToTheFirstHandlerThatTakesIt) {
  const auto browser = std::make_shared<RecordingBrowser>();
  Browser::Use(browser);
  const auto handler = [this](std::string name, bool takes) {
    return [=, this](const std::string& address) { return notes.push_back(name + address), takes; };
  };
  const Ref<PopupPanel> panel = popups->Instantiate(
      {.message = "a@b.org",
       .sendEmailCallbacks = {handler("1", false), handler("2", true), handler("3", true)}});
  Settle();
  Tap(panel->GetObject()->Named("Text"));
  EXPECT_EQ(TakeNotes(), (Notes{"1a@b.org", "2a@b.org"}));
  EXPECT_TRUE(browser->Opened.empty());
}

// The name must be read back letter for letter, tags included, by the same markup reader that
// would otherwise turn it into a link and bold type.
TEST_F(PopupTest, AUsersNameBringsNoMarkupIntoAMessage) {
  popups->DisplayFollowSuccessPopup("<link=\"x\"><b>juno</b></link>");
  const MarkedText read = ReadMarkup(popups->GetObject()->GetBelow<Text>()->GetText(), Markup::All);
  EXPECT_EQ(read.Text, "You now follow <link=\"x\"><b>juno</b></link>.");
  EXPECT_TRUE(read.Links.empty());
}

TEST_F(PopupTest, OnlyDevelopersSeeTheDetailsOfAnError) {
  popups->ShowError("", "Row 7 is damaged", "", Note("closed"));
  EXPECT_FALSE(FindText("More Details..."));
  Tap("OK");
  DebugManager::SetDebugMode(true);
  popups->ShowError("", "Row 7 is damaged", "", Note("closed"));
  Tap("More Details...");
  EXPECT_TRUE(FindText("Row 7 is damaged"));
  Tap("OK");
  // Opening the details must not call the callback as well: it runs once for each error, on the
  // final OK.
  EXPECT_EQ(TakeNotes(), (Notes{"closed", "closed"}));
  EXPECT_EQ(CountOpen(), 0u);
}

// Each round ends in exactly one of the two callbacks, "more" only by way of the store button.
// With the store off that button is missing, and the back key still counts as giving up. The
// amount is shown with separators, 1500 as 1,500.
TEST_F(PopupTest, MissingGemsLeadToTheStoreOnlyWhileThatIsOn) {
  AllowErrors("Fetching the store");  // for nobody who is signed in
  const auto lack = [this](CurrencyType currency) {
    Settle();
    popups->InstantiateGetMoreCurrencyPopup(1500, currency, PopupManager::CurrencyExpenseType::PURCHASE,
                                            Note("more"), Note("gave up"));
    EXPECT_TRUE(FindText("You need 1,500 more to buy this."));
  };
  lack(CurrencyType::Coins);
  Tap("Cancel");
  SetSetting(ConfigSection::FeatureStates, "CurrencyStore", "Off");
  lack(CurrencyType::Gems);
  EXPECT_FALSE(FindText("Get gems"));
  PressBack();
  SetSetting(ConfigSection::FeatureStates, "CurrencyStore", "On");
  lack(CurrencyType::Gems);
  Tap("Get gems");
  EXPECT_EQ(TakeNotes(), (Notes{"gave up", "gave up", "more"}));
}

// Blocks add up, and touches get through again only when the last has ended. Moving hands a block
// on rather than ending it, so two are alive in this scope, and the end of the third must not lift
// them. The single "screen" comes from the tap after the scope.
TEST_F(PopupTest, AnInputBlockStopsTouchesOnScreensButNotOnPopups) {
  const Ref<SceneObject> screen = SceneObject::Make("Screen");
  screen->Add<Canvas>();
  screen->Add<Button>()->Clicked.Add(popups, Note("screen"));
  {
    InputBlock first;
    const InputBlock second, handedOn = std::move(first);
    popups->Instantiate({.message = "Meanwhile", .confirmCallback = Note("popup")});
    Tap("OK");
    {
      const InputBlock third;
    }
    TapBeside();
  }
  TapBeside();
  EXPECT_EQ(TakeNotes(), (Notes{"popup", "screen"}));
}

TEST_F(PopupTest, APopupIsNotAnsweredBeforeItCanBeSeen) {
  popups->Instantiate({.message = "Pay?", .confirmCallback = Note("paid")});
  // The place is taken down at once because tapping by position, unlike the callback, needs
  // nothing from the popup. The same spot is tapped twice: too early, which is ignored, and half a
  // second later, which pays.
  const Vector2 button = FindText("OK")->GetObject()->Get<Rectangle>()->GetOnScreen().Center();
  Tap(button);
  EXPECT_EQ(CountOpen(), 1u);
  Pass(0.5);
  Tap(button);
  EXPECT_EQ(TakeNotes(), Notes{"paid"});
}

TEST_F(PopupTest, WhileTheyAreRefusedNoneOfAnyKindComesUp) {
  {
    const PopupRefusal refusal;
    popups->Instantiate("Refused");
    popups->ShowConfigurablePopup({.Title = "Privacy"});
    popups->InstantiateConsentPopup();
    EXPECT_EQ(CountOpen(), 0u);
  }
  popups->Instantiate("Later");
  // One, not four: what was refused is dropped and not kept for later.
  EXPECT_EQ(CountOpen(), 1u);
}

// ---- Server errors

TEST_F(PopupTest, WordsInPlaceSilenceOnlyTheirOwnCall) {
  // Stands for a screen that shows a failure in its own words. That silences server error popups
  // of the same step, whether they were asked for before or after it, but leaves one from an
  // earlier step open.
  const auto say = [] { SceneObject::Make("Words")->Add<FailureInPlace>(); };
  popups->DisplayServerErrorPopup();
  say();
  popups->DisplayServerErrorPopup();
  EXPECT_EQ(CountOpen(), 0u);
  Step();
  popups->DisplayServerErrorPopup();
  Step();
  say();
  EXPECT_EQ(CountOpen(), 1u) << "another's, which is being read";
  PressBack();

  // A lost connection is treated more broadly: words in place also close its popup from the step
  // before and hold back a further one in the next step. A second later the popup may come up
  // again.
  popups->DisplayServerErrorPopup(NO_INTERNET);
  Step();
  say();
  Step();
  popups->DisplayServerErrorPopup(NO_INTERNET);
  EXPECT_EQ(CountOpen(), 0u) << "one outage";
  Pass(1);
  popups->DisplayServerErrorPopup(NO_INTERNET);
  EXPECT_EQ(CountOpen(), 1u) << "what the user has done since";
}

TEST_F(PopupTest, OneServerErrorShowsTheMostSevereAndClosingItAnswersAll) {
  GlobalEventDispatcher::Of<ErrorPopupEvent>().Add(
      popups, [this](const ErrorPopupEvent&) { notes.emplace_back("told"); });
  // The most severe comes second of the three, so neither the first nor the last error simply
  // wins. Each callback notes its type's number, which pins down the order in which they run when
  // the one popup closes. The event goes out for each call, before any callback.
  for (const ServerErrorType type : {GENERAL_ERROR, UNDER_MAINTENANCE, NO_INTERNET})
    popups->DisplayServerErrorPopup(type, Note(std::to_string(int(type))));
  EXPECT_EQ(CountOpen(), 1u);
  EXPECT_TRUE(FindText("Back soon"));
  PressBack();
  EXPECT_EQ(TakeNotes(), (Notes{"told", "told", "told", "0", "2", "1"}));
}

TEST_F(PopupTest, SilencedErrorsAreRememberedForTheOfferToTryAgain) {
  popups->SetServerErrorPopupEnabled(false);
  // Its callback is never run, so "lost" is missing from the notes at the end. Only the kind of
  // error is remembered, and the offer names the clock although the connection error came later.
  popups->DisplayServerErrorPopup(CLOCK_ERROR, Note("lost"));
  popups->DisplayServerErrorPopup(NO_INTERNET);
  EXPECT_EQ(CountOpen(), 0u);
  popups->SetServerErrorPopupEnabled(true);
  const Task<> again = AskToTryAgain();
  EXPECT_TRUE(FindText("Your clock is off"));
  Tap("Try again");
  EXPECT_TRUE(again.IsDone());

  // The offer takes the place of a plain popup, even of a more severe one.
  popups->DisplayServerErrorPopup(CLOCK_ERROR, Note("plain"));
  SetOnline(false);
  popups->DisplayTryAgainServerErrorPopup(Note("again"));
  EXPECT_TRUE(FindText("No connection"));
  Tap("Try again");
  // The popup that was replaced still has its callback run, ahead of the one for trying again.
  EXPECT_EQ(TakeNotes(), (Notes{"plain", "again"}));
}

// Waiting callbacks run even if their offer is cleared or never comes up during maintenance. The
// plain one is not called on clearing: it is kept, and runs when the next server error popup
// closes.
TEST_F(PopupTest, WhoWaitsToTryAgainIsNeverLeftWaiting) {
  popups->DisplayServerErrorPopup(Note("plain"));
  popups->DisplayTryAgainServerErrorPopup(Note("cleared"));
  popups->ClearAllPopups();
  const Ref<MaintenanceModeManager> maintenance = MaintenanceModeManager::Create();
  maintenance->SetShowingMaintenanceMode(true);
  popups->DisplayTryAgainServerErrorPopup(Note("refused"));
  Step();
  EXPECT_EQ(TakeNotes(), (Notes{"cleared", "refused"}));

  maintenance->SetShowingMaintenanceMode(false);
  popups->DisplayServerErrorPopup();
  Tap("OK");
  EXPECT_EQ(TakeNotes(), Notes{"plain"});
}

// Builds a failed answer whose transport error is "E". Without a refusal there is no parsed
// response, so the error must be told from server, status and body alone.
static ResponseInfo Failed(Server server, int status, std::string body, std::optional<Error> refusal = {}) {
  ResponseInfo result{
      .Info = {.Server = server, .Text = std::move(body), .Error = "E", .ResponseCode = status}};
  if (refusal) {
    result.Response = Response{.Error = refusal};
    result.ErrorCode = refusal->VenzoCode;
  }
  return result;
}

TEST_F(PopupTest, AnswersTellTheKindOfError) {
  const std::string tooLate =
      "This request was received too long after its create and could have been tampered with";
  // The same status can mean different things: 401 is maintenance from Legacy but a general error
  // from Brantle. A body that is not understood appears only as its size, "B" as 1 bytes, so its
  // contents stay out of the text. A parsed refusal gives its message and reason instead, joined
  // as "M - R".
  const std::pair<ResponseInfo, ServerErrorMessage> cases[] = {
      {{}, {GENERAL_ERROR, "Unknown error"}},
      {{.Info = {.Text = "<html>", .ResponseCode = 200}}, {GENERAL_ERROR, "Failed to parse the response"}},
      {Failed(Server::Brantle, 0, ""), {NO_INTERNET, "Can't connect - E"}},
      {Failed(Server::Legacy, 401, "B"), {UNDER_MAINTENANCE, "401 - Under maintenance // E"}},
      {Failed(Server::Brantle, 401, "B"), {GENERAL_ERROR, "401 - E // 1 bytes"}},
      {Failed(Server::Qev, 403, "Check your time."), {CLOCK_ERROR, "403 - Clock error // E"}},
      {Failed(Server::Qev, 500, R"({"access":"Marlow123"})"), {GENERAL_ERROR, "500 - E // 22 bytes"}},
      {Failed(Server::Brantle, 503, "B", Error{.CustomMessage = "M", .Reason = "R", .VenzoCode = 10007}),
       {UNDER_MAINTENANCE, "Under maintenance // M - R"}},
      {Failed(Server::Brantle, 400, "B", Error{.CustomMessage = tooLate, .Reason = "R"}),
       {CLOCK_ERROR, "Clock error // " + tooLate + " - R"}}};
  for (const auto& [result, expected] : cases) EXPECT_EQ(GetErrorMessage(result), expected) << expected.Text;

  SetUtcNow(DateTime::Of(2033, 5, 18) + TimeSpan::FromSeconds(12'800));  // second 2,000,000,000
  // A stamp is invalid when it is more than 120 seconds ahead of the clock: 2000000120 passes and
  // 2000000121 does not. Milliseconds follow the same limit, so one millisecond more is too much.
  // Old stamps pass. Eleven digits are not taken for seconds, nor cut to the first ten, as either
  // would be too far ahead. Two stamps in one body, or one cut short, give no verdict.
  const std::pair<const char*, bool> stamps[] = {
      {R"({"timestamp":2000000120})", false},
      {R"({"timestamp" : 2000000121, "a":1})", true},
      {R"({"timestamp":2000000120000})", false},
      {R"({"timestamp":2000000120001})", true},
      {R"({"timestamp":1000000000})", false},
      {R"({"timestamp":20000001210})", false},
      {R"([{"timestamp":2000000121},{"timestamp":2000000121}])", false},
      {R"({"timestamp":)", false}};
  for (const auto& [body, isInvalid] : stamps) EXPECT_EQ(IsTimestampInvalid(body), isInvalid) << body;
}

TEST_F(PopupTest, AFailureIsReportedInItsOwnWordsIfItHasSome) {
  AllowErrors("Refused - ");
  const std::vector<FailureWording> own{{ErrorCodes::PACK_SOLD_OUT, "Common/Coming Soon"}};
  // A cancelled call is no failure to the user: no popup comes up, and the count of two at the end
  // shows that it is not logged under "Refused - " either.
  ReportFailure({.Code = GeneralResponseCode::CANCELLED}, own);
  EXPECT_EQ(CountOpen(), 0u);
  for (const int code : {ErrorCodes::PACK_SOLD_OUT, ErrorCodes::MAINTENANCE_MODE})
    ReportFailure(Failed(Server::Brantle, 400, "B", Error{.CustomMessage = "Refused", .VenzoCode = code}),
                  own);
  // The sold out pack has its own wording; the maintenance code has none in the list and falls
  // back to the usual words. Both are logged, whichever words are shown.
  EXPECT_TRUE(FindText("Coming soon") && FindText("Back soon"));
  EXPECT_EQ(CountLogged("Refused - "), 2);
}
}  // namespace Corvid
