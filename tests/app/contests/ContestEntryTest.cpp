// From the list of contests to one's own: the fee, what stands in the way, the list of entries, the prize.
#include <gmock/gmock.h>

#include "app/contests/IContestsService.h"
#include "app/contests/joined/JoinedContestsChoice.h"
#include "app/contests/prizes/ContestPrizesView.h"
#include "app/core/settings/AppSettings.h"
#include "app/home/ActivityManager.h"
#include "app/net/ServiceLocator.h"
#include "engine/base/Time.h"
#include "sandbox/contests/Contests.h"
#include "tests/app/RequestLog.h"
#include "tests/app/store/StoreTest.h"

namespace Corvid {
namespace {
using testing::ElementsAre;
using FilterType = JoinedContestsInfoFilterType;
using SortType = JoinedContestsInfoSortType;

// Plays through contests as a user does, by tapping buttons, reading the screen and counting
// coins. ChangeContests edits the sandbox's documents directly, so the app learns of a change only
// by asking. Lost answers and a moved clock bring about the rest. EnterSmallHours pays for a
// contest that will be called off, and ExpectRefundOf takes its result and moves the clock on, so
// they are used in that order. The last tests read stored choices and the places that prizes
// cover, without going through the contests' screens.
class ContestEntryTest : public StoreTest {
 protected:
  void SetUp() override {
    ChangeContests([](auto& contest) {
      // Leaves this one contest short of entrants, so that it is called off when its time comes.
      if (contest.at("display_name") == "Small Hours") contest["num_participants"] = 6;
    });
  }

  // A count that fails becomes -1, so that it can't pass for an empty badge of 0.
  static int Badge() {
    return Await(ActivityManager::Instance()->GetRoosterCount(ActivityType::Contests)).value_or(-1);
  }
  // Asks the service rather than the screen. The title has to be among the upcoming contests, for
  // there is no answer for one that isn't. The search can name a member of the contest though the
  // list holds pointers, as std::invoke follows them.
  static std::shared_ptr<const IContestDetailedInfo> Find(std::string_view title) {
    const auto listed = Await(ServiceLocator::GetContestsService()->GetUpcomingContestsDetailedInfo()).Value;
    return *std::ranges::find(listed, title, &IContestDetailedInfo::Title);
  }
  // A contest that too few enter. Answers what is left in the purse.
  int EnterSmallHours() {
    SetUtcNow(UtcNow());
    Enter("contests");
    Choose({"Small Hours", "Enter", "OK"});
    return Coins();
  }
  // Here paid is what was left in the purse after the fee, as EnterSmallHours answers it, so a
  // larger sum means that the refund has come.
  static void ExpectRefundOf(int paid) {
    SetUtcNow(UtcNow() + TimeSpan::FromDays(3));
    Follow("contests:joined");
    EXPECT_FALSE(Shows("Small Hours"));
    EXPECT_TRUE(Reach([&] { return Coins() > paid; }));
    Follow("inbox");
    EXPECT_TRUE(Shows("Small Hours was called off")) << DescribeScreen();
  }
  // Hands over every contest found, one after another. A change meant for a single one has to
  // check display_name itself; one without that check hits them all.
  void ChangeContests(const std::function<void(boost::json::object&)>& change) const {
    GetSandbox().Do([&](Sandbox::Documents& documents) {
      for (const std::string& id : documents.Find(Sandbox::CONTESTS, "tide", {}).Ids) {
        auto contest = documents.Get(Sandbox::CONTESTS, "tide", id).value();
        change(contest);
        documents.Put(Sandbox::CONTESTS, "tide", contest);
      }
    });
  }
};

TEST_F(ContestEntryTest, TheFeeIsAgreedToAndPaidOnce) {
  Enter("contests");
  RequestLog requests(GetSandbox());
  Choose({"Coin Clash", "Enter"});
  EXPECT_TRUE(Shows("Entering costs 500 coins."));
  Choose({"Cancel"});
  EXPECT_TRUE(requests.Take("contest_instances/join").empty());

  Choose({"Enter", "OK"});
  EXPECT_EQ(requests.Take("contest_instances/join").size(), 1u);
  EXPECT_EQ(Coins(), 24850 - 500);
  // Going back after an entry must lead to the list with its Join buttons, not to the details
  // where one could enter again.
  EXPECT_FALSE(Shows("Enter"));
  PressBack();
  Settle();
  EXPECT_TRUE(Shows("Join")) << "the details are left for good";
}

TEST_F(ContestEntryTest, AFeeThatHasRisenSinceIsNotPaid) {
  Enter("contests");
  Choose({"Coin Clash", "Enter"});
  // Raises the fee from 500 to the whole purse while the question about the 500 is still open.
  ChangeContests(
      [](auto& contest) { contest["entry_cost"] = {{"free", false}, {"coins", 24850}, {"gems", 0}}; });
  // Agrees to the 500 that were shown. As the fee is now another, the entry has to be refused
  // instead of being charged at the new price.
  Choose({"OK"});
  ASSERT_TRUE(Shows("The entry fee has changed. You paid nothing, and see the new one here."));
  Choose({"OK", "Enter"});
  EXPECT_TRUE(Shows("Entering costs 24,850 coins.")) << "all that the user has is enough";
  EXPECT_EQ(Coins(), 24850);
}

TEST_F(ContestEntryTest, AnEntryMadeUnheardOrElsewhereLeadsToItsLineup) {
  AllowErrors();
  Enter("contests");
  // The entry is made and paid, as the coins show; only the answer is lost. The app has to find
  // the entry and go on to its lineup.
  Fault("contests://contest_instances/join", "answer lost");
  Choose({"Coin Clash", "Enter", "OK"});
  EXPECT_TRUE(Shows("Save lineup")) << DescribeScreen();
  EXPECT_EQ(Coins(), 24850 - 500);
  PressBack();
  Settle();

  Choose({"One Shot", "Enter"});
  // Enters behind the open question, as another device of the same user would. Nothing is tapped
  // afterwards, so the app must notice by itself and take the question away.
  Await(ServiceLocator::GetContestsService()->JoinContest(Find("One Shot")->Id));
  Pass(31);
  EXPECT_TRUE(Sees("Save lineup")) << DescribeScreen();
  EXPECT_FALSE(Shows("Pay to enter?"));
}

// Neither the answer to the fee nor those to the looks for the entry come.
TEST_F(ContestEntryTest, WhetherOneHasEnteredIsAskedUntilItIsKnown) {
  AllowErrors();
  Enter("contests");
  Fault("contests://contest_instances/join", "answer lost");
  // Together with the lost answer to the fee, four lost looks keep the app in the dark through
  // both attempts below. The fifth look is the first that can find the entry.
  Fault("contests://contest_instances/find", "answer lost", 4);
  Choose({"Coin Clash", "Enter", "OK"});
  EXPECT_TRUE(Shows("No answer"));
  Choose({"OK"});
  Pass(6);
  EXPECT_FALSE(Shows("OK")) << DescribeScreen();
  Choose({"Enter", "OK"});
  EXPECT_TRUE(Shows("No connection")) << DescribeScreen();
  Choose({"OK"});
  ASSERT_TRUE(Sees("Save lineup"));
  // The fee was agreed to twice, but only one payment of 500 may have been taken.
  EXPECT_EQ(Coins(), 24850 - 500);
}

TEST_F(ContestEntryTest, WhoCantEnterLearnsWhy) {
  ChangeContests([](auto& contest) {
    if (contest.at("display_name") == "Coin Clash")
      contest["entry_cost"] = {{"free", false}, {"coins", 30000}, {"gems", 2000}};
  });
  Enter("contests");
  Choose({"Coin Clash", "Enter"});
  // In coins 30,000 - 24,850 = 5,150 would be missing, so the 760 are counted in gems, of which
  // 2,000 are asked.
  EXPECT_TRUE(Shows("You need 760 more to do this. You can get them in the store.")) << DescribeScreen();
  PressBack();
  Settle();
  PressBack();
  Settle();

  Choose({"Rare Air"});
  // Cancels all contests, among them the one whose details are open, and then waits for the app to
  // find out unasked.
  ChangeContests([](auto& contest) { contest["status"] = "cancelled"; });
  Pass(31);
  ASSERT_TRUE(Sees("This contest was cancelled or doesn't exist any more."));
  Choose({"OK"});
  EXPECT_TRUE(Shows("My contests"));
}

TEST_F(ContestEntryTest, WithoutACardThatFitsTheStoreIsOffered) {
  // Takes the user's cards away before the contests are opened, so that no card can fit.
  GetSandbox().Do([](Sandbox::Documents& documents) {
    documents.Tables().Run("DELETE FROM holdings WHERE profile = 'profile-1'");
  });
  Enter("contests");
  Choose({"Open House", "Enter"});
  ASSERT_TRUE(Shows("No card fits")) << DescribeScreen();
  Choose({"Store"});
  EXPECT_FALSE(Shows("Enter"));
}

TEST_F(ContestEntryTest, PrizesAreClaimedAndLowerTheBadge) {
  Enter("contests:joined");
  // Two entries wait to be closed, one with a prize and one without. Each counts until it is
  // claimed, so the badge goes from 2 to 1 to 0.
  EXPECT_EQ(Badge(), 2);
  EXPECT_TRUE(Shows("You have won") && Shows("No prize this time"));
  Choose({"Claim"});
  SkipCelebration();
  EXPECT_EQ(Coins(), 24850 + 150);
  EXPECT_EQ(Badge(), 1);
  EXPECT_FALSE(Shows("You have won"));

  AllowErrors();
  // An entry without a prize is closed by a claim as well. Even when the answer is lost, it must
  // leave both list and badge.
  Fault("contests://contest_instances/claim", "answer lost");
  Choose({"Close"});
  EXPECT_EQ(Badge(), 0);
  EXPECT_FALSE(Shows("No prize this time"));
}

TEST_F(ContestEntryTest, AClaimedPrizeIsNotOfferedAgainWhileTheListIsMissing) {
  AllowErrors();
  Enter("contests:joined");
  // Enough losses that the list can't be loaded anew after the claim. The app must then remember
  // by itself that the prize is taken, or it would offer it a second time.
  Fault("contests://contest_instances/find_instances", "answer lost", 9);
  Tap("Claim");
  SkipCelebration();
  EXPECT_TRUE(Shows("Some of it didn't load") && !Shows("You have won")) << DescribeScreen();
}

TEST_F(ContestEntryTest, TheFeeOfACancelledContestIsBackInThePurse) {
  const int paid = EnterSmallHours();
  Follow("contests:joined");
  EXPECT_TRUE(Shows("Small Hours"));
  // Leaves the list, so that it is opened afresh once the contest has been called off. The next
  // test skips the look at the list altogether.
  Follow("home");
  ExpectRefundOf(paid);
}

TEST_F(ContestEntryTest, TheFeeIsBackAlsoWhenNoListHadShownTheEntry) {
  ExpectRefundOf(EnterSmallHours());
}

// It is saved in the moments before the app hears of the cancellation by itself.
TEST_F(ContestEntryTest, ALineupForACancelledContestIsRefusedWithWordOfTheRefund) {
  SetUtcNow(UtcNow());
  Enter("contests");
  // Read before entering and before the clock moves, while the contest is still listed as
  // upcoming.
  const DateTime start = Find("Small Hours")->Time;
  const int paid = EnterSmallHours();
  Choose({"@View/Flat"});
  SetUtcNow(start);
  Pass(1.5);
  Choose({"Save lineup", "Yes"});
  ASSERT_TRUE(Shows("This contest won't take place. You get back what you paid to enter."))
      << DescribeScreen();
  EXPECT_TRUE(Reach([&] { return Coins() > paid; }));
  Choose({"OK"});
  EXPECT_FALSE(Shows("Save lineup"));
}

TEST_F(ContestEntryTest, NobodyIsAskedToPayForAContestThatDidNotStart) {
  SetUtcNow(UtcNow());
  Enter("contests");
  Choose({"Small Hours", "Enter"});
  ASSERT_TRUE(Shows("Pay to enter?"));
  // No tap follows the jump in time, so the open question has to give way to the notice on its
  // own.
  SetUtcNow(UtcNow() + TimeSpan::FromDays(3));
  EXPECT_TRUE(Sees("This contest was cancelled or doesn't exist any more."));
  EXPECT_FALSE(Shows("Pay to enter?"));
}

TEST_F(ContestEntryTest, TheChoiceOfEntriesOutlivesARestart) {
  Enter("contests:joined");
  RequestLog requests(GetSandbox());
  // Both seasons are tapped, yet the request below names only 1, so the tap on Season 2 doesn't
  // add it to the choice.
  Choose({"Open and closed", "Closed", "Season 1", "Season 2", "Oldest first", "Apply"});
  EXPECT_TRUE(Shows("Closed"));
  // The last request is the one that carries the finished choice; Closed becomes claimed = true in
  // it.
  const auto asked = requests.Take("find_instances").back().at("filter_fields");
  EXPECT_EQ(asked.at("claimed"), true);
  EXPECT_EQ(asked.at("contest_definition").at("season"), boost::json::parse("[1]"));

  Restart();
  // Loaded from the settings after the restart, so only what was stored can come back.
  const JoinedContestsChoice choice = JoinedContestsChoice::Load();
  EXPECT_EQ(choice.FilterType, FilterType::COMPLETED);
  EXPECT_EQ(choice.SortType, SortType::OLDEST);
  EXPECT_THAT(choice.GetShownSeasons(), ElementsAre(1));
}

TEST_F(ContestEntryTest, ChoicesFromBeforeAreTakenOver) {
  const auto shown = [](const char* stored) {
    AppSettings::JoinedContestsSeasonsFilter.SetValue(stored);
    return JoinedContestsChoice::Load().GetShownSeasons();
  };
  AppSettings::JoinedContestsFilterTypeObsolete.SetValue(FilterType::IN_PROGRESS);
  // Loaded twice, because taking over the old value must not use it up: the second Load has to
  // find the same choice.
  for (int time = 0; time < 2; ++time)
    EXPECT_EQ(JoinedContestsChoice::Load().FilterType, FilterType::IN_PROGRESS);
  // No filter type has the value 7, so Load answers with none instead of failing or going back to
  // IN_PROGRESS.
  AppSettings::JoinedContestsFilterType.SetValue(7);
  EXPECT_EQ(JoinedContestsChoice::Load().FilterType, std::nullopt);

  SetSetting(ConfigSection::Config, "ContestSeasonFilter", "[1, 2, 3]");
  // With no choice of seasons stored, only the newest of the three is shown.
  EXPECT_THAT(JoinedContestsChoice::Load().GetShownSeasons(), ElementsAre(3));
  EXPECT_THAT(shown(R"([{"Key": 1, "Value": true}, {"Key": 2, "Value": true}])"), ElementsAre(3, 2, 1));
  // Season 2 isn't mentioned and stays hidden, while 3, not mentioned either, is shown: the newest
  // season counts as chosen until it is stored as false. The seasons come newest first.
  EXPECT_THAT(shown(R"([{"Key": 1, "Value": true}])"), ElementsAre(3, 1));
  // Season 3 is turned off, and 0 isn't among the configured seasons, so nothing is left.
  EXPECT_THAT(shown(R"([{"Key": 3, "Value": false}, {"Key": 0, "Value": true}])"), ElementsAre());
  EXPECT_THAT(shown(""), ElementsAre());
  // Text that can't be parsed is logged as an error, which has to be allowed before it is loaded.
  AllowErrors("seasons filter");
  EXPECT_THAT(shown("[{"), ElementsAre());
}

TEST(ContestPrizesTest, EachPrizeHasItsPlaces) {
  // Prizes are keyed by the last place they go to, and their content plays no part here, so empty
  // ones do.
  const auto ranges = [](std::initializer_list<int> lastPlaces, int openFrom = 1'000'000) {
    ContestPrizes prizes;
    for (const int place : lastPlaces) prizes[place] = {};
    std::vector<std::pair<int, int>> pairs;
    for (const PlaceRange& range : GetPlaceRanges(prizes, openFrom)) pairs.emplace_back(range.From, range.To);
    return pairs;
  };
  using testing::Pair;
  constexpr int END = PlaceRange::OPEN_END;
  // Each range starts one after the end of the one before: 5 follows 1 and gives 2 to 5, 20 gives
  // 6 to 20. The last reaches openFrom, so its end is open.
  EXPECT_THAT(ranges({1, 5, 20, 1'000'000}), ElementsAre(Pair(1, 1), Pair(2, 5), Pair(6, 20), Pair(21, END)));
  // A last place of 0 still covers place 1, and the next range starts at 2. With openFrom at 0 no
  // end is open, so 1,000,000 stays a plain number.
  EXPECT_THAT(ranges({0, 1'000'000}, 0), ElementsAre(Pair(1, 1), Pair(2, 1'000'000)));
  EXPECT_THAT(ranges({}), ElementsAre());
}
}  // namespace
}  // namespace Corvid
