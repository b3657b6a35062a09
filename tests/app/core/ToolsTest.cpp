// The core's tools: terms, checks of users' texts, clocks, events and groups of tasks.
#include <gmock/gmock.h>

#include "app/core/assets/RemoteAssetManager.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/events/VetoEvent.h"
#include "app/core/settings/AppSettings.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/core/tasks/AsyncOperationManager.h"
#include "app/core/tasks/FrameEventSender.h"
#include "app/core/tasks/TaskUtility.h"
#include "app/core/text/CensorshipManager.h"
#include "app/core/text/EmailUtility.h"
#include "app/core/text/StringAndParams.h"
#include "app/core/text/TermLookup.h"
#include "app/core/time/DateTimeProvider.h"
#include "app/core/time/DateTimeUtility.h"
#include "app/core/utilities/ConvertUtility.h"
#include "app/core/utilities/Extensions.h"
#include "app/shelf/diagnostics/FpsCounter.h"
#include "app/shelf/storage/DeepClone.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/text/Terms.h"
#include "tests/app/AppTest.h"

using namespace Corvid;
using testing::ElementsAre;

namespace {
// These tests drive the app's small helpers one at a time and compare their results with worked
// values. Tests built on the fixture run inside a started app, where they can set the clock, let
// frames pass and name the errors they expect. Several read state that an earlier line of the same
// test has left, such as a replaced term, a clock offset or registered listeners, so the order of
// the lines matters. Pile gives the cloning test something nested, and Later gives the task test
// work that can't be finished at once.
class ToolsTest : public AppTest {};

// A pile holds others through shared pointers, so a shallow copy would still share what lies
// below. The JSON expected further down shows the fields in the order listed in TEMPLATE_FIELDS.
struct Pile {
  int Count = 0;
  std::vector<std::shared_ptr<Pile>> Below;
  TEMPLATE_FIELDS(Pile, FIELD(Count), FIELD(Below))
};

// Makes a task that ends with the given value, but not before a frame has passed. The value is
// taken by copy, so it lives in the coroutine and the caller's temporary may go.
template <class T>
Task<T> Later(T value) {
  // Without this wait the outcome could be there before anyone waits for it, and the cancelling
  // test would have nothing left to cancel.
  co_await NextFrame();
  co_return value;
}
}  // namespace

TEST_F(ToolsTest, TermsTakeArgumentsAndKeywords) {
  // The player's name looks like a placeholder, and the first argument looks like a keyword. Both
  // have to come out as they are, which shows that inserted text isn't searched for placeholders
  // again.
  VenzoPlayerPrefs::p_Name.SetValue("{0}");
  // A number takes a format, so 1500 with N0 gives 1,500. A placeholder past the last argument, as
  // {5} with two of them, stays as written, and so do {x} and a brace that is never closed.
  const std::pair<const char*, const char*> CASES[] = {{"{0}{1}", "{USERNAME}1500"},
                                                       {"{1:N0} {Coins}", "1,500 Coins"},
                                                       {"{USERNAME} has {USERGEMS}", "{0} has 0"},
                                                       {"{5} {x} {open", "{5} {x} {open"},
                                                       {"{nobody}", "[NOBODY]"},
                                                       {"", "?¿?Test/Term?¿?"}};
  for (const auto& [text, shown] : CASES) {
    Terms::Replace("Test/Term", "English", text);
    EXPECT_EQ(StringAndParams("Test/Term", {"{USERNAME}", 1500}).ToLocalizedString(), shown);
  }
  // This reads the term as the loop's last row left it, so a row added after that one would change
  // what is compared here.
  EXPECT_EQ(TranslatedTerm("Test/Term").GetFinalText(), "Test/Term");
  EXPECT_EQ(StringAndParams(" ").ToLocalizedString(), "");

  // One text carries both forms, each behind its mark. GetPlural with 1 picks the first form and
  // puts the number in for {VALUE}, while the helpers return a form with {VALUE} still in it.
  Terms::Replace("Test/Term", "English", "[tlp_One]{VALUE} card[tlp_Plural]{VALUE} cards");
  EXPECT_EQ(TermLookup::GetPlural("Test/Term", 1), "1 card");
  EXPECT_EQ(TermLookupHelpers::GetOne("Test/Term"), "{VALUE} card");
  EXPECT_EQ(TermLookupHelpers::GetPlural("Test/Term"), "{VALUE} cards");
}

TEST_F(ToolsTest, AnEditionHasWordsOfItsOwnInTheChosenLanguage) {
  Restart({"summit"});  // which has preferences of its own
  // The language is set after the first restart, so that it lands in the edition's own
  // preferences. The second restart then starts the app with it.
  AppSettings::language.SetValue("German");
  Restart({"summit"});
  Terms::Replace("Test/Term", "German", "{0} {PRIZE_WHEEL}, keine {Coins}");
  EXPECT_EQ(TermLookup::Get("Test/Term", 3), "3 Gewinnschiffe, keine Münzen");
  EXPECT_EQ(Terms::Finished("Test/Term", {3}), "3 Gewinnschiffe, keine Münzen");
  // The common term still exists, but the one under the edition's prefix now wins, although
  // callers go on asking for Test/Term.
  Terms::Replace("Summit/Test/Term", "German", "Nur hier");
  EXPECT_EQ(TermLookup::Get("Test/Term"), "Nur hier");
  EXPECT_EQ(Terms::Finished("Test/Term", {}), "Nur hier") << "in content too";
}

// A word's neighbours decide. Letters on either side make it part of a longer word, and é counts
// as a letter, so assés passes. Digits, quotation marks and emoji end a word, which is why SHIT99
// yields SHIT, in the case it was written in.
TEST_F(ToolsTest, BadWordsCountOnlyAsWholeWords) {
  EXPECT_FALSE(CensorshipManager::HasBadWord("A classic passe in Scunthorpe, assés"));
  EXPECT_THAT(CensorshipManager::TryGetBadWords("SHIT99 “ass”"), ElementsAre("SHIT", "ass"));
  // Each letter of a bad word becomes one star, and the text around it, with its umlaut and emoji,
  // stays whole.
  EXPECT_EQ(CensorshipManager::Filter("Shit, schön🙂shit"), "****, schön🙂****");
}

// IsValid judges the whole text, while IsEmailAddress looks for an address within it, so neither
// answer follows from the other. A sentence around an address fails the first and passes the
// second, and a quoted name does the reverse. This needs no running app, hence no fixture.
TEST(EmailTest, TellsAddressesAndTextsThatHoldOne) {
  const std::tuple<const char*, bool, bool> CASES[] = {{"wren+cards@mail.example.org", true, true},
                                                       {"Wren@Example.ORG", true, false},
                                                       {"jörg@müller.de.", true, false},
                                                       {"\"a b\\\"@\"@example.org", true, false},
                                                       {"write to wren@example.org, please", false, true},
                                                       {"wren..b@example.org", false, true},
                                                       {"wren@example.org2", false, false},
                                                       {"wren@example", false, false},
                                                       {"wren@-example.o", false, false},
                                                       {"@example.org", false, false},
                                                       {"", false, false}};
  for (const auto& [text, isOne, holdsOne] : CASES) {
    EXPECT_EQ(EmailUtility::IsValid(text), isOne) << text;
    EXPECT_EQ(EmailUtility::IsEmailAddress(text), holdsOne) << text;
  }
}

TEST_F(ToolsTest, LooseValuesAreConvertedWhereTheyCanBe) {
  // Only the last conversion, of the word High to a number, is expected to report an error, and
  // that names its key.
  AllowErrors("key=word");
  const ConvertUtility::Values values{{"text", "12"}, {"word", "High"}, {"fraction", 2.6}};
  EXPECT_EQ(ConvertUtility::TryConvertValue<int>(values, "text"), 12);
  // A fraction is rounded, not cut: 2.6 becomes 3.
  EXPECT_EQ(ConvertUtility::TryConvertValue<int>(values, "fraction"), 3);
  EXPECT_EQ(ConvertUtility::TryConvertValue<CacheMode>(values, "word"), CacheMode::High);
  EXPECT_EQ(ConvertUtility::TryConvertValue<int>(values, "word"), std::nullopt);

  // Two separators in a row leave an empty part between them, and the single colon at the end is
  // no separator, so the parts are a, an empty one and b: in that order.
  const std::vector<std::string> parts = StringExtensions::Split("a::::b:", "::");
  EXPECT_THAT(ArrayExtensions::MergeWith(std::vector<std::string>{"z"}, parts),
              ElementsAre("z", "a", "", "b:"));
  EXPECT_EQ(IEnumerableExtensions::IndexOf(parts, "b:"), 2);
}

TEST_F(ToolsTest, ADeepCloneSharesNothingWithItsSource) {
  const Pile source{1, {std::make_shared<Pile>(Pile{2})}};
  const Pile copy = DeepClone(source);
  // The source is const, but what its pointers lead to isn't, so the lower pile can still be
  // changed. The copy must go on showing 2, not 3.
  source.Below[0]->Count = 3;
  EXPECT_EQ(ListExtensions::ToJsonString(copy), R"({"Count":1,"Below":[{"Count":2,"Below":[]}]})");
  EXPECT_EQ(ListExtensions::ToJsonString(DeepClone(std::shared_ptr<Pile>())), "{}");
  EXPECT_EQ(ListExtensions::ToJsonString(std::vector{true, false}), "[true,false]");
}

TEST_F(ToolsTest, TheFrameRateShowsOnlyWhileItsCounterIsOn) {
  const Ref<FpsCounter> counter = SceneObject::Make("Counter")->Add<FpsCounter>();
  // The texts are looked up anew at each call, because the counter's text comes and goes with its
  // being enabled.
  const auto shown = [&] { return counter->GetObject()->GetAllBelow<Text>(); };
  EXPECT_TRUE(shown().empty());
  counter->SetEnabled(true);
  Pass(1.2);
  EXPECT_THAT(shown().at(0)->GetText(), testing::HasSubstr("FPS ["));
  counter->SetEnabled(false);
  EXPECT_TRUE(shown().empty());
}

TEST_F(ToolsTest, ClocksIgnoreSmallDifferences) {
  // This Friday is one second from midnight, so that second is part of each of the three spans
  // checked below.
  const DateTime friday = DateTime::Of(2026, 12, 25, 23, 59, 59, TimeKind::Utc);
  SetUtcNow(friday);
  // A server time 3 seconds ahead moves the clock, while 2.9 counts as no difference and takes the
  // offset back to 0, although the pass before had left it at 3. Being behind counts too, as the
  // -10 shows.
  for (const auto& [ahead, kept] : {std::pair(3.0, 3.0), {2.9, 0}, {-10, -10}}) {
    DateTimeUtility::SetServerSyncDateTime(friday + TimeSpan::FromSeconds(ahead));
    // An empty time must leave the offset just set as it is; the check that follows would
    // otherwise find 0 in the first and last pass.
    DateTimeUtility::SetServerSyncDateTime(DateTime());
    EXPECT_EQ((DateTimeUtility::UtcNow() - friday).TotalSeconds(), kept);
  }
  EXPECT_EQ(DateTimeExtensions::TimeUntilNextDayUtc(friday).TotalSeconds(), 1);
  // A week begins on Sunday, so the whole of Saturday is added to the last second of Friday. For
  // the month it is the six days from the 26th to the 31st.
  EXPECT_EQ(DateTimeExtensions::TimeUntilNextWeekUtc(friday).TotalSeconds(), 1 + 86'400);
  EXPECT_EQ(DateTimeExtensions::TimeUntilNextMonthUtc(friday).TotalSeconds(), 1 + 6 * 86'400);

  DateTimeProvider provider;
  EXPECT_EQ(provider.UtcNow(), DateTimeUtility::UtcNow()) << "contests go by the servers' clock";
  int changes = 0;
  provider.Changed.Add(SceneObject::Make("Listener"), [&] { ++changes; });
  for (const double behind : {0, 10, 21}) provider.UpdateServerUtc(friday - TimeSpan::FromSeconds(behind), 0);
  // Three updates raise two changes, so one of them was too small a step to be told.
  EXPECT_EQ(changes, 2);
}

TEST_F(ToolsTest, EventsGoByTheirExactTypeAndAnyListenerMayVeto) {
  struct Sold {
    // A virtual member makes these types polymorphic, so that the real type of an event can be
    // found through a reference to its base.
    virtual ~Sold() = default;
  };
  struct SoldOut : Sold {};
  const Ref<SceneObject> owner = SceneObject::Make("Listener");
  std::string heard;
  GlobalEventDispatcher::Of<Sold>().Add(owner, [&](const Sold&) { heard += "sold "; });
  GlobalEventDispatcher::Of<SoldOut>().Add(owner, [&](const SoldOut&) { heard += "out "; });
  // The event is passed as a Sold but is a SoldOut, and only the listener for SoldOut hears it.
  // Listeners for a base type aren't told of types derived from it.
  GlobalEventDispatcher::Dispatch<Sold>(SoldOut());
  GlobalEventDispatcher::Dispatch(Sold());
  EXPECT_EQ(GlobalEventDispatcher::GetDispatcher().GetListenerLookupCount(), 2);
  GlobalEventDispatcher::GetDispatcher().RemoveAllListeners();
  EXPECT_EQ(GlobalEventDispatcher::GetDispatcher().GetListenerLookupCount(), 0);
  GlobalEventDispatcher::Dispatch(Sold());
  EXPECT_EQ(heard, "out sold ");

  VetoEvent veto;
  EXPECT_TRUE(veto.ShouldAllowEvent());
  veto.TheVetoEvent.Add(owner, [](VetoEventBaseArg& argument) { argument.Block(); });
  // A listener that does nothing, and comes after the one that blocks, must not lift the veto.
  // With no listeners at all the event is allowed.
  veto.TheVetoEvent.Add(owner, [](VetoEventBaseArg&) {});
  EXPECT_FALSE(veto.ShouldAllowEvent());
}

TEST_F(ToolsTest, WorkThatFailsCostsOnlyItself) {
  AllowErrors("broken");
  std::string done;
  FrameEventSender::SendEvent(1, [&] { done += "late"; });
  FrameEventSender::SendEvent([] { throw std::runtime_error("broken"); });
  // An empty function is accepted, and neither it nor the one that throws may keep the next from
  // running.
  FrameEventSender::SendEvent(nullptr);
  FrameEventSender::SendEvent([&] { done += "soon "; });
  Pass(0.9);
  EXPECT_EQ(done, "soon ");
  // Together with the 0.9 before, 1.1 seconds have now passed, which is more than the one second
  // asked for.
  Pass(0.2);
  EXPECT_EQ(done, "soon late");

  // It starts at -1 so that the 0 handed over after a failure can be told from a callback that
  // never came.
  int answer = -1;
  AsyncOperationManager::AsyncRun<int>([]() -> int { throw std::runtime_error("broken"); },
                                       [&](int payload) { answer = payload; });
  EXPECT_TRUE(Reach([&] { return answer == 0; }));
}

TEST_F(ToolsTest, ManyOutcomesBecomeOne) {
  const std::vector tasks = {Later(TaskResult{false, "A"}), Later(TaskResult()),
                             Later(TaskResult{false, "B"})};
  std::stop_source stop;
  const Task<TaskResult> cancelled = TaskUtility::WhenAll(tasks, stop.get_token());
  // The stop comes before a frame has passed, so the tasks can't have ended first. That they end
  // later, during the next wait, must not change the cancelled result.
  stop.request_stop();
  // The messages of the failed tasks are joined in the order of the tasks, and the one that
  // succeeded adds nothing.
  EXPECT_EQ(Await(TaskUtility::WhenAll(tasks)), (TaskResult{false, "A, B"}));
  EXPECT_EQ(Await(cancelled), (TaskResult{false, "Cancelled"}));
  EXPECT_FALSE(Await(TaskUtility::WhenAll(std::vector{Later(true), Later(false)})));
}

TEST_F(ToolsTest, AnAssetIsThereOnceItHasBeenLoadedOrItsFailureIsTold) {
  AssetRef<RemoteAssetsConfig> config("settings/RemoteAssets"), missing("settings/Nowhere"), none;
  Await(RemoteAssetManager::LoadAsset(config));
  EXPECT_TRUE(config.IsLoaded());
  Await(RemoteAssetManager::LoadAsset(none));
  // The permission is given after the first two loads, so it isn't meant for them: the empty
  // reference has to get by without it. Waiting for the missing asset still comes to an end, with
  // nothing loaded.
  AllowErrors("settings/Nowhere");
  Await(RemoteAssetManager::LoadAsset(missing));
  EXPECT_FALSE(missing.IsLoaded());
}
