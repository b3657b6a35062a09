// What is owed: when it is asked for again, when no longer, and that nobody is bothered by it.
#include "app/account/AuthorizationManager.h"
#include "app/core/log/AppLog.h"
#include "app/net/Call.h"
#include "app/net/LatestFailure.h"
#include "app/net/OldAnswers.h"
#include "app/net/Owed.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/loading/LoadingManager.h"
#include "app/ui/popups/Ask.h"
#include "app/ui/popups/errors/ReportFailure.h"
#include "engine/device/Recording.h"
#include "tests/app/ui/popups/PopupTest.h"

namespace Corvid {
namespace {
// Drives the retries of an Owed by letting time pass and counting what it sends. The constructor
// puts a RecordingCarrier in place of the real one, so each Call ends in its Sent list and gets
// whatever its Reply holds at that moment. A test therefore sets Reply first, hands a fetch to the
// Owed, and then reads CountIn for one span after another. Later tests watch popups, the log and
// the loading screen instead, to see what the user notices of it.
class OwedTest : public PopupTest {
 protected:
  OwedTest() { Http::Use(carrier); }

  static Task<bool> Fetch() { co_return bool(co_await Call(Asks("a://b"), {}, {}, "Asking")); }
  static Http::Answer Refusal(int code, int status = 400) {
    // Doubled braces are literal ones to fmt, so code 10011 becomes
    // {"Error":{"venzo_code":10011}}.
    return Http::Answer::Of(status, fmt::format(R"({{"Error":{{"venzo_code":{}}}}})", code));
  }
  // How many requests were sent meanwhile. An error in the log would fail the test.
  size_t CountIn(double seconds) {
    Pass(seconds);
    // The list is emptied as it is read, so each count covers its own span alone.
    return std::exchange(carrier->Sent, {}).size();
  }

  const std::shared_ptr<RecordingCarrier> carrier = std::make_shared<RecordingCarrier>();
  const Http::Answer good = Http::Answer::Of(200, "{}"),
                     none = Http::Answer::Failed(Http::Result::NoConnection, "away");
  Owed thing;
};

TEST_F(OwedTest, ItIsAskedForLessAndLessUntilTheLineIsBack) {
  carrier->Reply = none;
  thing.KeepFetching(Fetch);
  // The spans close in on the tries: the first falls between 2.8 and 3.3 seconds, the second
  // between 8.3 and 10.3, so the wait has grown.
  EXPECT_EQ(CountIn(2.8), 0u);
  EXPECT_EQ(CountIn(0.5), 1u);
  EXPECT_EQ(CountIn(5), 0u);
  EXPECT_EQ(CountIn(2), 1u);
  carrier->Reply = good;
  // An answer to any other call shows that the line is back, and the waits start from short again.
  EXPECT_TRUE(Await(Call(Asks("a://other"), {})));
  carrier->Reply = none;
  EXPECT_EQ(CountIn(6), 3u) << "the other call, and two tries long before their time";
  carrier->Reply = good;
  // The first try that is answered ends the series, so the rest of the minute is quiet.
  EXPECT_EQ(CountIn(60), 1u);

  carrier->Online = false;
  thing.KeepFetching(Fetch);
  // Offline, no try is even sent; the first goes out within 1.5 seconds of being online again.
  EXPECT_EQ(CountIn(120), 0u);
  carrier->Online = true;
  EXPECT_EQ(CountIn(1.5), 1u);
}

TEST_F(OwedTest, WhileOthersAreAnsweredItIsAskedForLessAndLessToo) {
  carrier->Reply = none;
  thing.KeepFetching(Fetch);
  size_t tries = 0;
  for (int second = 0; second < 60; ++second) {
    tries += CountIn(1);
    carrier->Reply = good;
    EXPECT_TRUE(Await(Call(Asks("a://other"), {})));
    // Drops the other call's own request, so that tries counts the owed thing alone.
    carrier->Sent.clear();
    carrier->Reply = none;
  }
  // Sixty successes elsewhere don't start the waits over sixty times: there are four tries, as
  // many as when nothing is answered.
  EXPECT_EQ(tries, 4u);
}

TEST_F(OwedTest, OnlyAnAnswerEndsTheTries) {
  // One try means the reply settled the matter, four that it stayed owed for the whole minute. The
  // status alone doesn't decide: 10011 and 10004 both come with 400, yet only the first ends the
  // tries.
  const struct {
    const char* Name;
    Http::Answer Reply;
    size_t Tries;
  } CASES[] = {{"come", good, 1},
               {"refused", Refusal(10011), 1},
               {"a gateway", Http::Answer::Of(502, "<html>"), 4},
               {"maintenance", Refusal(10007, 401), 4},
               {"the server's own failure", Refusal(10001, 500), 4},
               {"an expired session", Refusal(10004), 4},
               {"half an answer", Http::Answer::Of(200, "{"), 4}};
  for (const auto& each : CASES) {
    carrier->Reply = each.Reply;
    // From the second unsettled case on, the former fetch is still being tried here. The count
    // stays at four, so the new one takes its place and doesn't run beside it.
    thing.KeepFetching(Fetch);
    EXPECT_EQ(CountIn(60), each.Tries) << each.Name;
  }
  thing.Forget();
  EXPECT_EQ(CountIn(60), 0u);
}

using Carrier = std::shared_ptr<RecordingCarrier>;

Task<bool> FetchAndTell(Carrier carrier, Http::Answer answer) {
  carrier->Reply = std::move(answer);
  const Reply<> reply = co_await Call(Asks("a://b"), {});
  ReportFailure(reply);
  co_return bool(reply);
}

// The second is owed itself, as where one manager asks another.
Task<bool> FetchBoth(Carrier carrier, Http::Answer first, Http::Answer second) {
  Owed part;
  const bool hasCome = co_await FetchAndTell(carrier, std::move(first));
  // The second part is awaited before hasCome is looked at, so it is asked for even when the first
  // failed.
  co_return co_await part.Fetch([=] { return FetchAndTell(carrier, second); }) && hasCome;
}

TEST_F(OwedTest, TheUserHearsOfAFailureUnlessAllIsTriedAgain) {
  AllowErrors();
  const Http::Answer refusal = Refusal(10011);
  const struct {
    const char* Name;
    Http::Answer First, Second;
    // Two refusals make one popup, not two. One lost part silences the other's refusal, because
    // the whole will be fetched again.
    size_t Told;
  } CASES[] = {{"both refused", refusal, refusal, 1},
               {"one refused", good, refusal, 1},
               {"both lost", none, none, 0},
               {"the first lost", none, refusal, 0},
               {"the second lost", refusal, none, 0}};
  for (const auto& each : CASES) {
    Await(thing.Fetch([&] { return FetchBoth(carrier, each.First, each.Second); }));
    EXPECT_EQ(CountOpen(), each.Told) << each.Name;
    popups->ClearAllPopups();
    // Ends the tries of the lost cases, which would otherwise run on into the next one.
    thing.Forget();
  }
}

TEST_F(OwedTest, WhatCameOldIsStillOwed) {
  thing.KeepFetching([] {
    OldAnswers::Count();
    return Fetch();
  });
  EXPECT_EQ(CountIn(60), 4u);
}

TEST_F(OwedTest, WhatIsTheUsersEndsWithTheSession) {
  const auto signIn = [](const char* id) {
    AuthorizationManager::UpdateJwt(JwtData{id, "token", "refresh"}, false);
  };
  signIn("profile-1");
  carrier->Reply = none;
  Owed rubric = Owed::ToEverybody();
  thing.KeepFetching(Fetch);
  rubric.KeepFetching(Fetch);
  EXPECT_EQ(CountIn(3.5), 2u);
  signIn("profile-2");
  // Only one of the two goes on after the change of user: the one owed to everybody.
  EXPECT_EQ(CountIn(6), 1u);
}

// Does all that could bother somebody.
Task<bool> Complain(std::shared_ptr<std::vector<PopupAnswer>> answers) {
  const LoadingLease loading;
  const Reply<> reply = co_await Call(Asks("a://b"), {}, {}, "Asking");
  EXPECT_FALSE(LoadingManager::Instance()->IsFullScreenLoadingScreenDisplayed());
  ReportFailure(reply);
  AppLog::LogError("Nothing came");
  PopupManager::Instance()->DisplayServerErrorPopup(reply, "Asking");
  PopupManager::Instance()->Instantiate("Nothing came");
  // In a silent try this returns Unanswered at once; waiting for a tap would hold up the try for
  // good.
  answers->push_back(co_await Ask({.message = "Try again?"}));
  co_await AskToTryAgain();
  // The lambda captures nothing, so the detached coroutine needs nothing from this frame once the
  // try is over.
  const auto later = []() -> Task<> {
    co_await Delay(1);
    AppLog::LogError("This outlives the try");
  };
  Forget(later());
  co_return false;
}

TEST_F(OwedTest, FurtherTriesAreSilent) {
  Await(Scenes::Load("Loading"));
  popups->DisplayServerErrorPopup(Note("read"));
  const auto answers = std::make_shared<std::vector<PopupAnswer>>();
  carrier->Reply = none;
  thing.KeepFetching([answers] { return Complain(answers); });
  EXPECT_EQ(CountIn(3.5), 1u);
  EXPECT_EQ(*answers, std::vector{PopupAnswer::Unanswered});
  EXPECT_FALSE(LatestFailure::Find());
  EXPECT_EQ(CountOpen(), 1u) << "the error that shows stays";
  Tap("OK");
  EXPECT_EQ(TakeNotes(), Notes{"read"});

  // The try ran about 3 seconds after the start, so its late error comes at about 4, inside the
  // next Pass. It is no longer silenced then and has to be allowed beforehand.
  AllowErrors("This outlives the try");
  Pass(1);
  EXPECT_EQ(CountLogged("This outlives the try"), 1);
}
}  // namespace
}  // namespace Corvid
