// Contests as the app sees them: entering, playing and winning one, and what their lists and failures say.
#include <gmock/gmock.h>

#include "app/collectibles/binder/CollectibleService.h"
#include "app/collectibles/binder/CollectionMode.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/contests/ContestProgress.h"
#include "app/contests/HeatIndexManager.h"
#include "app/contests/IContestsService.h"
#include "app/contests/PlayerEventTypeNamings.h"
#include "app/net/ServiceLocator.h"
#include "app/profile/ProfileManager.h"
#include "engine/base/Time.h"
#include "sandbox/contests/Contests.h"
#include "tests/app/AppTest.h"
#include "tests/app/RequestLog.h"

namespace Corvid {
namespace {
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// Calls the contests service without any screen and checks the code and value of its replies.
// SetUp signs in and sets the clock before it takes the service. The helpers Entry, Upcoming and
// Coins ask afresh on every call, so a test sees what a step changed on the servers. CardsFor and
// Fill make lineups out of cards that the user owns. Contests start, run and end when a test moves
// the clock, so the order of its steps is the order of the contest's life.
class ContestsTest : public AppTest {
 protected:
  void SetUp() override {
    StartSignedIn();
    SetUtcNow(UtcNow());
    contests = ServiceLocator::GetContestsService();
  }

  // Answers null when the user isn't in the contest. Tests that expect an entry use the result at
  // once, while the list test relies on the null.
  std::shared_ptr<const IJoinedContestDetailedInfo> Entry(const std::string& contestId) {
    const auto found = Await(contests->GetJoinedContestsDetailedInfo({contestId}));
    return found.Value.empty() ? nullptr : found.Value.front();
  }
  // Contests that the user has joined are no longer found here, so this has to be called before
  // joining.
  std::shared_ptr<const IContestDetailedInfo> Upcoming(std::string_view title) {
    for (const auto& contest : Await(contests->GetUpcomingContestsDetailedInfo()).Value)
      if (contest->Title == title) return contest;
    return nullptr;
  }
  // The profile is refreshed first, since the one in memory may still have the balance from before
  // a fee or prize.
  static int Coins() {
    Await(ProfileManager::Instance()->RefreshCurrentProfile(false, false, false));
    return ProfileManager::GetCurrent()->GetCoins();
  }

  // What the user owns for a slot, the highest boost first.
  static std::vector<std::string> CardsFor(const IContestSlotInfo& slot) {
    CollectibleFindRequest request;
    request.Mode = CollectionMode::MY_CARDS;
    request.AddFilter(CollectibleService::IS_SCORING_FILTER_KEY, true);
    // A slot without positions takes cards of any, so no filter is added for it.
    if (const auto positions = slot.GetRestrictionDesignationIdList(); !positions.empty())
      request.AddFilter(CollectibleService::DESIGNATION_FILTER_KEY, positions);
    request.AddSort(CollectibleService::BOOST_FILTER_KEY, false);
    std::vector<std::string> ids;
    const auto reply = Await(CollectibleService::Instance()->FetchCollectiblesAsync(request));
    for (const auto& card : reply.Data->Collectibles) ids.push_back(card->Id);
    return ids;
  }
  // Goes through the slots in order and gives each its strongest card that no earlier slot holds.
  // If two slots both list c1 and c2, the first gets c1 and the second c2. A slot with no card
  // left is missing from the result, so callers that need a full lineup compare the sizes.
  static std::map<int, std::string> Fill(const std::vector<IContestSlotInfo>& slots) {
    std::map<int, std::string> lineup;
    for (const IContestSlotInfo& slot : slots)
      for (const std::string& id : CardsFor(slot))
        if (std::ranges::none_of(lineup, [&](const auto& held) { return held.second == id; })) {
          lineup[slot.Id] = id;
          break;
        }
    return lineup;
  }

  Ref<IContestsService> contests;
};

TEST_F(ContestsTest, OneIsPlayedFromJoiningOverASwapToItsPrize) {
  const std::string id = "contest-2";
  // Fetched before joining, because the contest leaves the upcoming ones afterwards. Its start and
  // prizes are needed until the end of the test.
  const auto open = Await(contests->GetUpcomingContestsFullInfo({id})).Value.at(0);
  EXPECT_EQ(Await(contests->JoinContest(id)).Code, JoinContestResultCode::SUCCESS);
  EXPECT_EQ(Await(contests->JoinContest(id)).Code, JoinContestResultCode::ALREADY_JOINED);
  EXPECT_EQ(Await(contests->GetUpcomingContestsFullInfo({id})).Code,
            FullUpcomingContestsResultCode::NOT_EXISTS);

  auto entry = Entry(id);
  std::map<int, std::string> lineup = Fill(entry->LineupSlots);
  ASSERT_THAT(lineup, SizeIs(entry->LineupSlots.size()));
  // The lineup is captured by reference, so each call sends it as it stands by then.
  const auto assign = [&] { return Await(contests->AssignLineupSlots(entry->InstanceId, lineup, {})).Code; };
  EXPECT_EQ(assign(), AssignLineupSlotsResultCode::SUCCESS);
  // Filling slots before the start uses up no swaps.
  EXPECT_EQ(Entry(id)->ContestDefinition->CardSwapCount, 0);

  SetUtcNow(open->Time + TimeSpan::FromHours(3));  // between two games
  // Fill gave the first slot its strongest card, so the fourth in the list is a change. The user
  // needs at least four cards for this slot, or at throws.
  lineup[1] = CardsFor(entry->LineupSlots[0]).at(3);
  EXPECT_EQ(assign(), AssignLineupSlotsResultCode::SUCCESS);
  entry = Entry(id);
  EXPECT_EQ(entry->ContestDefinition->State, ContestState::IN_PROGRESS);
  // The whole lineup is sent again, but the one slot whose card differs is all that counts.
  EXPECT_EQ(entry->ContestDefinition->CardSwapCount, 1);
  EXPECT_EQ(entry->LineupSlots[0].AssignedCardId, lineup[1]);
  EXPECT_EQ(Await(contests->ClaimReward(entry->InstanceId)).Code, ClaimRewardResultCode::NOT_CLAIMABLE);
  // Kept for comparison: by the end there have to be more events than now.
  const auto running = Await(contests->GetContestScoringInfo(id)).Value;

  SetUtcNow(open->Time + TimeSpan::FromDays(2));
  const auto scoring = Await(contests->GetContestScoringInfo(id)).Value;
  EXPECT_GT(scoring->Events.size(), running->Events.size());
  double sum = 0;
  for (const IContestEventInfo& event : scoring->Events) sum += event.Points;
  // Adding many doubles leaves small rounding errors, so the sum may differ a little from the
  // total.
  EXPECT_NEAR(*scoring->Score, sum, 0.001);

  // The page size of 250 fits all 61 entries, so the user's row is sure to be on this page.
  const auto standings =
      Await(contests->GetContestStandingsInfo("", 0, id, ProfileManager::GetCurrentId(), 250)).Value;
  const auto& rows = standings->StandingsInfo.Standings;
  EXPECT_THAT(rows, SizeIs(61));
  const auto mine = std::ranges::find(rows, ProfileManager::GetCurrentId(), &IUserStandingInfo::ProfileId);
  ASSERT_NE(mine, rows.end());
  EXPECT_EQ(mine->Rank, scoring->Rank);
  EXPECT_EQ(mine->Score, scoring->Score);
  // A rank is one more than the number of better scores, so equal scores share a place. Scores of
  // 20, 15, 15 and 10 give the ranks 1, 2, 2 and 4.
  EXPECT_EQ(mine->Rank,
            1 + std::ranges::count_if(rows, [&](const auto& row) { return row.Score > mine->Score; }));

  entry = Entry(id);
  EXPECT_EQ(entry->RewardState, ContestRewardState::CLAIMABLE);
  // Each key is the last place that its prize goes to, so the first key not below the rank is the
  // right one. With keys 1, 3 and 10, rank 2 finds the prize at 3. A rank beyond the last key
  // would have no prize to read, so the user has to finish among the winners.
  const int prize = open->Prizes.lower_bound(*entry->Rank)->second.Reward->GetCoins();
  ASSERT_TRUE(entry->MyReward);
  EXPECT_EQ(entry->MyReward->GetCoins(), prize);
  const int before = Coins();
  EXPECT_EQ(Await(contests->ClaimReward(entry->InstanceId)).Value.Redemption->Coins, prize);
  // The second claim is refused, and the balance below shows that it paid nothing either.
  EXPECT_EQ(Await(contests->ClaimReward(entry->InstanceId)).Code, ClaimRewardResultCode::ALREADY_CLAIMED);
  EXPECT_EQ(Coins(), before + prize);
}

TEST_F(ContestsTest, OneThatTooFewEnterIsCancelledAndReturnsItsFee) {
  const auto contest = Upcoming("Small Hours");
  ASSERT_TRUE(contest);
  // The sandbox's own record is changed before the user joins. What Get answers is held as a copy,
  // so it has to be put back to take effect.
  GetSandbox().Do([&](Sandbox::Documents& documents) {
    auto lonely = documents.Get(Sandbox::CONTESTS, "tide", contest->Id).value();
    lonely["num_participants"] = 6;
    documents.Put(Sandbox::CONTESTS, "tide", lonely);
  });
  const int before = Coins();
  EXPECT_EQ(Await(contests->JoinContest(contest->Id)).Code, JoinContestResultCode::SUCCESS);
  EXPECT_EQ(Coins(), before - contest->Cost.at(CurrencyType::Coins));

  // One progress lives through both calls, since news is the difference from what it was told
  // before. The first update has nothing to compare and tells none.
  ContestProgress progress;
  const auto news = [&] {
    const auto entry = Entry(contest->Id);
    return progress.Update(*entry->ContestDefinition, entry->RewardState);
  };
  EXPECT_EQ(news(), ContestNews::None);
  // Whether enough have entered is settled at the start, so a minute later the contest is
  // cancelled.
  SetUtcNow(contest->Time + TimeSpan::FromMinutes(1));
  EXPECT_EQ(news(), ContestNews::Cancelled);
  // The fee comes back without a claim.
  EXPECT_EQ(Coins(), before);
}

TEST_F(ContestsTest, LineupsAreRefusedForWhatIsWrongWithThem) {
  using enum AssignLineupSlotsResultCode;
  const auto entry = Entry("contest-5");  // three swaps, no card twice, no boost above 1.5
  ASSERT_TRUE(entry);
  const std::vector<std::string> cards = CardsFor(entry->LineupSlots[0]);
  // Counts from the weakest card, as the list has the strongest first. Weak cards keep within the
  // boost limit, so a refusal has another reason.
  const auto weak = [&](size_t number) { return cards.at(cards.size() - 1 - number); };
  const auto assign = [&](std::map<int, std::string> lineup) {
    return Await(contests->AssignLineupSlots(entry->InstanceId, std::move(lineup), {})).Code;
  };
  EXPECT_EQ(assign({{1, "nobody's"}}), MISSING_CARD);
  // The strongest card for the fifth slot is above the limit of 1.5.
  EXPECT_EQ(assign({{5, CardsFor(entry->LineupSlots[4]).front()}}), INELIGIBLE_BOOST);
  // An empty id leaves the slot empty and is no missing card. This saves weak(0) in slot 1, from
  // which the swaps below set out.
  EXPECT_EQ(assign({{1, weak(0)}, {5, ""}}), SUCCESS);

  SetUtcNow(entry->ContestDefinition->Time + TimeSpan::FromHours(1));
  // The cards weak(1), weak(2) and weak(3) follow one another in slot 1, which uses up the three
  // swaps.
  for (const int number : {1, 2, 3}) EXPECT_EQ(assign({{1, weak(size_t(number))}}), SUCCESS) << number;
  // Going back to the card from before the start is a fourth swap, since each of the three was
  // saved.
  EXPECT_EQ(assign({{1, weak(0)}}), NOT_ENOUGH_SWAPS);
  EXPECT_FALSE(Entry("contest-5")->IsLineupEditable());
  SetUtcNow(entry->ContestDefinition->Time + TimeSpan::FromDays(2));
  // No swaps are left here either, but that the contest is over comes first.
  EXPECT_EQ(assign({{1, weak(0)}}), ALREADY_FINISHED);
}

// The states and prizes of Marlow's entries, in the order of the list.
TEST_F(ContestsTest, ListsHoldWhatTheUserIsInAndMayStillEnter) {
  using enum JoinedContestsInfoFilterType;
  using enum JoinedContestsInfoSortType;
  // Pages hold five entries, the newest first. Without seasons the list isn't narrowed to any.
  const auto list = [&](JoinedContestsInfoFilterType filter, std::vector<int> seasons = {}, int page = 1) {
    std::vector<std::string> entries;
    // An entry becomes one short text: its number without "entry-", whether it won, and its state.
    // So "entry-6" with a prize to collect reads "6 won CLAIMABLE".
    for (const auto& entry :
         Await(contests->GetJoinedContestsInfo(page, 5, filter, NEWEST, seasons)).Value.Data)
      entries.push_back(entry->InstanceId.substr(6) + (entry->MyReward ? " won " : " ") +
                        EnumName(entry->RewardState));
    return entries;
  };
  EXPECT_THAT(list(ALL),
              ElementsAre("6 won CLAIMABLE", "7 CLAIMABLE", "5 PENDING", "4 PENDING", "3 PENDING"));
  // The second page starts after five entries, so entry 1 is the sixth that is in progress in
  // season 2.
  EXPECT_THAT(list(IN_PROGRESS, {2}, 2), ElementsAre("1 PENDING"));
  EXPECT_THAT(list(COMPLETED, {1}), SizeIs(5));
  EXPECT_THAT(list(COMPLETED, {2}), IsEmpty());
  // These are entries 6 and 7. The second can be claimed although it has no prize of its own.
  EXPECT_EQ(Await(contests->GetClaimableContestsInfo()).Value, 2);

  std::set<ContestCardsSwappingType> swapping;
  for (const auto& contest : Await(contests->GetUpcomingContestsDetailedInfo()).Value) {
    swapping.insert(contest->GetCardsSwappingType());
    // What can still be entered and what the user is in must not overlap.
    EXPECT_FALSE(Entry(contest->Id)) << contest->Id;
    EXPECT_NE(contest->Title, "Inner Circle") << "it is full";
  }
  EXPECT_THAT(swapping, SizeIs(3));
}

TEST_F(ContestsTest, AListFromBeforeAClaimDoesNotBringThePrizeBack) {
  AllowErrors();
  Fault("contests://contest_instances/find_instances", "late 2");
  Fault("contests://contest_instances/find_instances", "answer lost", 2);
  // Asked before the claim and not awaited, so that its late answer can carry the state from
  // before.
  const auto listing = contests->GetJoinedContestsInfo(1, 5, JoinedContestsInfoFilterType::ALL,
                                                       JoinedContestsInfoSortType::NEWEST, {});
  Pass(1);
  EXPECT_EQ(Await(contests->ClaimReward("entry-6")).Code, ClaimRewardResultCode::SUCCESS);
  // If the listing were done by now, the claim couldn't have overtaken it and the test would prove
  // nothing.
  EXPECT_FALSE(listing.IsDone());
  const auto entry = Await(listing).Value.Data.at(0);
  EXPECT_EQ(entry->InstanceId, "entry-6");
  // The service has to remember its own claim and put it above what the older listing says.
  EXPECT_EQ(entry->RewardState, ContestRewardState::CLAIMED);
}

TEST_F(ContestsTest, GamesHaveScoresOnceTheyHaveBegun) {
  const auto entry = Await(contests->GetJoinedContestsFullInfo({"contest-3"})).Value.at(0);
  const auto& games = entry->FullDefinition->Games;
  ASSERT_THAT(games, SizeIs(8));
  for (const IContestGameInfo& game : games) {
    // A cancelled game has no score even when its time has come, so the clock alone doesn't
    // decide.
    const bool hasBegun = game.Time <= UtcNow() && game.State != ContestGameState::CANCELLED;
    EXPECT_EQ(game.Score.has_value(), hasBegun) << game.Id;
  }
  EXPECT_THAT(Await(contests->GetJoinedContestScheduleInfo("contest-3")).Value, SizeIs(8));
  EXPECT_EQ(Await(contests->GetContestGamesInfo({"unknown"})).Code, ContestGamesResultCode::NOT_EXISTS);
}

TEST_F(ContestsTest, AFailedLookUpOfCardsTellsWhy) {
  RequestLog requests(GetSandbox());
  // Both look-ups start before either is awaited and share card-2. The log below shows that they
  // travel as one request.
  const auto first = contests->GetCardsInfo({"card-1", "card-2"}, true);
  const auto second = contests->GetCardsInfo({"card-2", "unknown"}, true);
  EXPECT_THAT(Await(first).Value, SizeIs(2));
  // An unknown id is left out of the result and doesn't fail the rest.
  EXPECT_THAT(Await(second).Value, SizeIs(1));
  // This card is known from the first look-up, so the answer is there without waiting.
  EXPECT_TRUE(contests->GetCardsInfo({"card-1"}, true).IsDone());
  EXPECT_THAT(requests.Take("collectible_binder/find"), SizeIs(1));

  SetOnline(false);
  // This needs a card that wasn't looked up yet, since a known one would be answered even offline.
  EXPECT_EQ(Await(contests->GetCardsInfo({"card-3"}, true)).Code, CardsInfoResultCode::NO_INTERNET);
}

TEST_F(ContestsTest, GuestsAreToldToRegister) {
  Restart();
  StartSignedIn("guest");
  // The service is looked up again, because the one from SetUp belongs to the app before the
  // restart.
  EXPECT_EQ(Await(ServiceLocator::GetContestsService()->GetUpcomingContestsDetailedInfo()).Code,
            DetailedUpcomingContestsResultCode::UNREGISTERED);
}

TEST_F(ContestsTest, TheHeatIndexListsPlayersByTheirTiers) {
  const auto heat = HeatIndexManager::Instance();
  const auto tiers = Await(heat->GetHeatIndexTiersAsync()).Value.value();
  EXPECT_EQ(tiers.at("heat-3")->GetBonusPercentage() + tiers.at("heat-3")->GetColorHex(), "+25%#ff6b6b");

  const auto all = Await(heat->GetLeaderboardEntriesAsync(1, 10)).Value.value();
  EXPECT_THAT(all.Entries, SizeIs(10));
  // The page is large enough for the whole tier, so the number of entries has to equal the total.
  const auto warm = Await(heat->GetLeaderboardEntriesAsync(1, 500, {"heat-1"})).Value.value();
  EXPECT_THAT(warm.Entries, SizeIs(warm.TotalCount));
  // A total that ignored the filter would be as large as the one for all tiers.
  EXPECT_LT(warm.TotalCount, all.TotalCount);
  for (const auto& entry : warm.Entries) {
    EXPECT_EQ(entry.HeatTierIndex, "heat-1");
    EXPECT_FALSE(entry.ContestPlayerDataFullName.empty() || entry.ContestPlayerTeamId.empty());
  }
}
}  // namespace
}  // namespace Corvid
