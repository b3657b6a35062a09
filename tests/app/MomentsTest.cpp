// What screens show once a moment has passed that was still to come when they were opened.
#include <cmath>

#include "engine/base/Time.h"
#include "engine/ui/input/Pointer.h"
#include "sandbox/Call.h"
#include "sandbox/Server.h"
#include "sandbox/Times.h"
#include "sandbox/world/Trades.h"
#include "tests/app/RequestLog.h"
#include "tests/app/store/StoreTest.h"

namespace Corvid {
namespace {
// Opens a screen, moves the clock past a moment that the screen was waiting for, and checks what
// it shows then without being opened again. SetUp first puts the clock well away from the store's
// next change of offers. The tests then jump ahead with SetUtcNow and let time run with Pass, so
// that the app can notice and fetch. EndingTest runs the same road over a table of screens, while
// the single tests add failing or late answers, popups that are open at the moment, and trades
// changed on the server through ChangeTrades.
class MomentsTest : public StoreTest {
 protected:
  // Every six hours the store has new offers. No test runs into such a change that it doesn't mean.
  void SetUp() override {
    static constexpr double HOUR = 3600;
    const double sinceChange = std::fmod(UtcNow().UnixSeconds(), 6 * HOUR);
    // Lands one hour past the next change. At 2 hours since the last one it adds 7 - 2 = 5 hours,
    // which leaves 5 more hours until the change after that.
    SetUtcNow(UtcNow() + TimeSpan::FromSeconds(7 * HOUR - sinceChange));
  }
  // Some other client ends or changes the trades that Marlow has going on.
  void ChangeTrades(const char* field, std::string_view value) const {
    // Writes straight into the sandbox's store, so an open screen still holds the old state until
    // it asks again. Each pending trade that the query finds is changed, not just the one on the
    // screen.
    GetSandbox().Do({"profile-1", "tide"}, [&](Sandbox::Call& call) {
      const Sandbox::Query open{.Filter = {{"trade_state", Sandbox::json::string(Sandbox::PENDING)}}};
      for (const std::string& id : call.All().Find(Sandbox::TRADES, "tide", open).Ids) {
        auto trade = call.Get(Sandbox::TRADES, id);
        trade[field] = Sandbox::json::string(value);
        trade["modified_at"] = Sandbox::TimeText(call.Now());
        call.Put(Sandbox::TRADES, trade);
      }
    });
  }
};

struct EndingScreen {
  const char* Link;
  std::vector<std::string> Taps;
  double Hours;
  const char *Before, *After;  // the one is there until then, the other from then on
};
class EndingTest : public MomentsTest, public testing::WithParamInterface<EndingScreen> {};
INSTANTIATE_TEST_SUITE_P(
    Moments, EndingTest,
    testing::Values(
        EndingScreen{"store", {}, 24, "2 left for you", "2 left for you"},
        EndingScreen{"product:product-1", {}, 24, "1,500", "1,500"},
        EndingScreen{"trade", {"juno.west"}, 24, "Accept", "Same again"},
        EndingScreen{"trade", {"juno.west", "Counter"}, 24, "Send offer", "Same again"},
        EndingScreen{"campaigns", {"Rookie week"}, 12 * 24, "Join the campaign", "This campaign is over"}));

TEST_P(EndingTest, WhatHasEndedGivesWayToWhatComesNext) {
  const auto& [link, taps, hours, before, after] = GetParam();
  Enter(link);
  for (const std::string& tap : taps) Choose({tap});
  EXPECT_TRUE(Shows(before)) << DescribeScreen();
  SetUtcNow(UtcNow() + TimeSpan::FromHours(hours));
  Pass(5);
  Settle();
  EXPECT_TRUE(Shows(after)) << DescribeScreen();
  // The store and product rows have the same words before and after, as new offers replace the old
  // ones. There the absence of "Ended" has to show the change. One side is made a std::string, as
  // two const char* would compare addresses.
  if (before == std::string(after))
    EXPECT_FALSE(Shows("Ended")) << DescribeScreen();
  else
    EXPECT_FALSE(Shows(before)) << DescribeScreen();
}

// The free pack is taken in the store first, so the tier's store opens with none left. After the
// jump of a day the first fetch fails, and only a later try may bring the new count.
TEST_F(MomentsTest, ATiersStoreSellsTheNextDaysPack) {
  Enter("store");
  Choose({"Lucky Dip", "Free"});
  SkipCelebration();
  Follow("campaigns");
  Choose({"Rookie week", "Join the campaign"});
  EXPECT_TRUE(Shows("0 left for you")) << DescribeScreen();
  Fault("store://products/find_by_id_for_profile", "status 500");
  SetUtcNow(UtcNow() + TimeSpan::FromDays(1));
  Pass(2);
  EXPECT_TRUE(Shows("0 left for you")) << "a failure leaves the screen as it is";
  Pass(5);
  Settle();
  EXPECT_TRUE(Shows("1 left for you")) << DescribeScreen();
}

// The trade ends while its cards are being edited. The editor must stay usable, and the four cards
// chosen by then must be carried over into the new offer.
TEST_F(MomentsTest, CardsThatAreChosenWhileATradeEndsGoIntoTheNextOffer) {
  Enter("trade");
  Choose({"juno.west", "Counter", "@Mine/Head/Edit"});
  SetUtcNow(UtcNow() + TimeSpan::FromDays(1));
  Pass(2);
  EXPECT_TRUE(Shows("Ended")) << DescribeScreen();
  Choose({"@Cover/Add", "Take these"});
  EXPECT_TRUE(Shows("4/9")) << DescribeScreen();
  Choose({"Same again"});
  EXPECT_TRUE(Shows("4/9") && Shows("Send offer")) << DescribeScreen();
}

TEST_F(MomentsTest, WhoAcceptsAnOfferThatEndsMeanwhileIsTold) {
  Enter("trade");
  Choose({"juno.west", "Accept"});
  SetUtcNow(UtcNow() + TimeSpan::FromDays(1));
  Pass(2);
  // Confirms in the box that was opened before the trade ended.
  Tap("@Box/Main");
  EXPECT_TRUE(Reach([] { return bool(FindText("This trade is no longer valid.")); })) << DescribeScreen();
}

TEST_F(MomentsTest, ManyMomentsAtOnceStartOneFetchUntilItHasCome) {
  Enter("store");
  RequestLog requests(GetSandbox());
  // Take forgets what it returns, so each count covers only the fetches since the count before.
  const auto countFetches = [&] { return requests.Take("/store").size(); };
  Fault("store://store", "status 500", 2);
  SetUtcNow(UtcNow() + TimeSpan::FromDays(3));
  Pass(2);
  EXPECT_EQ(countFetches(), 1u);
  EXPECT_TRUE(Shows("Lucky Dip")) << "a failure leaves the screen as it is";
  Pass(60);
  // The second failure and then the success: two faults were set, and the first was used up before
  // the previous count.
  EXPECT_EQ(countFetches(), 2u);
  EXPECT_FALSE(Shows("Ended")) << DescribeScreen();

  // The answer tells of the time before the moment, and comes after it.
  Fault("store://store", "late 2");
  Pointer::Drag({270, 900}, {270, 400}, 0.3, 0.2);
  Pass(1);
  SetUtcNow(UtcNow() + TimeSpan::FromDays(1));
  Pass(10);
  // One fetch from the drag, whose answer is already out of date when it comes, and one more to
  // replace it.
  EXPECT_EQ(countFetches(), 2u);
  EXPECT_FALSE(Shows("Ended")) << DescribeScreen();
}

TEST_F(MomentsTest, ARefusalShowsWhatHasBecomeOfTheTrade) {
  AllowErrors("Unable to ");
  Enter("home");
  // The accepted row has to come last: its change reaches the other pending trades too, and after
  // it juno.west would have nothing to accept.
  const struct {
    const char *Partner, *Field, *Value;
    std::initializer_list<std::string> Taps;
    const char *Words, *Next;
  } CHANGES[] = {
      {"juno.west",
       "trade_state_id",
       "another",
       {"Accept", "@Box/Main"},
       "This offer has changed. Look at it again.",
       "Accept"},
      {"ivy.west",
       "trade_state",
       "accepted",
       {"Withdraw", "@Box/Main"},
       "This trade was accepted. The cards have changed hands.",
       "Same again"},
  };
  for (const auto& [partner, field, value, taps, words, next] : CHANGES) {
    Follow("trade");
    Choose({partner});
    ChangeTrades(field, value);
    Choose(taps);
    EXPECT_TRUE(Shows(words)) << DescribeScreen();
    Choose({"OK"});
    EXPECT_TRUE(Shows(next)) << DescribeScreen();
    EXPECT_FALSE(Shows("Withdraw")) << DescribeScreen();
  }
}
}  // namespace
}  // namespace Corvid
