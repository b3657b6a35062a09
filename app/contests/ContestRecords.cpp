/*
 * Names the fields of contest and entry records as they travel, and turns filled records into the
 * info objects that the app shows. Each Make function creates a new object, fills it through
 * Describe, DescribeDetails or DescribeEntry, and returns it as a pointer to const. The contest's
 * state decides whether an entry shows its standing and reward. The functions keep no state
 * between calls. Those that take an entry read its ContestDefinition untested, so it has to be
 * there.
 */
#include "app/contests/ContestRecords.h"

#include <algorithm>

namespace Corvid {
// FieldNames reads these lists for the selection of a request, so the quoted names have to match
// the server's. BASE takes in the fields of the parent record.
RECORD(ContestDefinitionDTO, FIELD(Id, "id"), FIELD(DisplayName, "display_name"), FIELD(Status, "status"),
       FIELD(SeasonType, "season_type"), FIELD(Season, "season"), FIELD(MaxSwapCount, "max_swap_count"),
       FIELD(NumParticipants, "num_participants"), FIELD(MaxParticipants, "max_participants"),
       FIELD(ContestStart, "contest_start"), FIELD(TopPrize, "top_prize"), FIELD(EnableFeed, "enable_feed"))
RECORD(IContestSlotFilterInfo, FIELD(PositionDesignationIdList, "positions"),
       FIELD(EligibleCardIdList, "sets"), FIELD(RarityParallelIdList, "parallels"),
       FIELD(AffiliationIdList, "affiliations"), FIELD(Tags, "tags"), FIELD(Years, "years"))
RECORD(ContestEntrySlotDTO, FIELD(Number, "number"), FIELD(Filters, "filters"))
RECORD(LineupContestDefinitionDTO, FIELD(ContestEntrySlots, "contest_entry_slots"),
       FIELD(CardInstanceLimit, "card_instance_limit"), FIELD(MaxBoost, "max_boost"),
       BASE(ContestDefinitionDTO))
RECORD(EntryCost, FIELD(Free, "free"), FIELD(Gems, "gems"), FIELD(Coins, "coins"))
RECORD(PrizeBucket, FIELD(LowPlace, "low_place"), FIELD(HighPlace, "high_place"),
       FIELD(Redeemable, "redeemable"))
RECORD(DetailedContestDefinitionDTO, FIELD(Description, "description"), FIELD(EntryCost, "entry_cost"),
       FIELD(GameIds, "game_ids"), FIELD(PrizeBuckets, "prize_buckets"), BASE(LineupContestDefinitionDTO))
RECORD(ScoredContestDefinitionDTO, FIELD(ScoringRubricId, "scoring_rubric_id"), BASE(ContestDefinitionDTO))

RECORD(IContestEventInfo, FIELD(Time, "event_time"), FIELD(Points, "base_points"),
       FIELD(PlayerName, "player_name"), FIELD(EventTypeKey, "type"))
RECORD(ContestScoresDTO, FIELD(Total, "total"), FIELD(ScoringEvents, "scoring_events"))
RECORD(ContestInstanceDTO, FIELD(Id, "id"), FIELD(ContestDefinitionId, "contest_definition_id"),
       FIELD(Place, "place"), FIELD(Claimed, "claimed"), FIELD(SwapCount, "swap_count"),
       FIELD(IsFinal, "is_final"), FIELD(Redeemable, "redeemable"), FIELD(Scores, "scores"))
RECORD(PlayerDefinition, FIELD(Name, "name"), FIELD(Position, "position"),
       FIELD(DefinitionIds, "definition_ids"))
RECORD(Lineup, FIELD(Players, "lineup"))
RECORD(JoinedContestInstance, FIELD(CurrentLineup, "current_lineup"),
       FIELD(NumEntrySlots, "num_entry_slots", UNSELECTABLE), FIELD(Initialized, "initialized"),
       BASE(ContestInstanceDTO))

std::vector<Json> AsSelection(std::vector<std::string> names) {
  // Each name becomes a Json string of its own, so that SelectEntryFieldsOf can replace a single
  // one with an object.
  std::vector<Json> fields;
  for (const std::string& name : names) fields.emplace_back(boost::json::string(name));
  return fields;
}

// ---- Contests

static std::optional<int> AtLeast(int least, std::optional<int> value) {
  // A missing value counts as one below the least, so it ends as nullopt like any value that is
  // too low. AtLeast(0, -1) gives nullopt, while AtLeast(0, 0) keeps 0.
  return value.value_or(least - 1) < least ? std::nullopt : value;
}

// Keeps a missing reward missing, rather than making a Redeemable of nothing.
static std::optional<Redeemable> RewardOf(const std::optional<RedeemableData>& data) {
  return data ? std::optional(Redeemable(data)) : std::nullopt;
}

// Fills what all contest infos have in common. The swap count is a parameter because it belongs to
// the user's entry, not to the contest.
static void Describe(IContestInfo& info, const ContestDefinitionDTO& contest, int swapCount) {
  // A limit of 0 stays a limit here: no swaps at all. Only a negative or missing one means none.
  info.CardSwapLimit = AtLeast(0, contest.MaxSwapCount);
  info.CardSwapCount = swapCount;
  info.Id = contest.Id;
  info.Title = contest.DisplayName;
  info.SeasonType = contest.SeasonType;
  info.Season = contest.Season;
  info.PlayerCount = contest.NumParticipants;
  info.State = contest.GetState();
  info.HasComments = contest.EnableFeed;
  // A contest without a start compares as later than those with one.
  info.Time = contest.ContestStart.value_or(DateTime::Greatest());
}

// An empty map means that nothing has to be paid. Free wins over any amounts sent with it, and
// amounts of 0 are left out: 0 gems and 500 coins give the one entry for coins.
static OrderedMap<CurrencyType, int> CostOf(const std::optional<EntryCost>& price) {
  OrderedMap<CurrencyType, int> cost;
  if (!price || price->Free) return cost;
  if (price->Gems > 0) cost[CurrencyType::Gems] = price->Gems;
  if (price->Coins > 0) cost[CurrencyType::Coins] = price->Coins;
  return cost;
}

// Keeps the order of the slots and looks up each one's card by slot number. With slots 1 and 2 and
// cards for 2 and 5, slot 1 gets an empty card, slot 2 its own, and the card for 5 is dropped.
static std::vector<IContestSlotInfo> SlotsOf(const std::vector<ContestEntrySlotDTO>& slots,
                                             const std::map<int, std::string>& cards = {}) {
  std::vector<IContestSlotInfo> infos;
  for (const ContestEntrySlotDTO& slot : slots) {
    const auto card = cards.find(slot.Number);
    infos.push_back({slot.Number, card == cards.end() ? "" : card->second, slot.Filters});
  }
  return infos;
}

static void DescribeDetails(IContestDetailedInfo& info, const DetailedContestDefinitionDTO& contest,
                            int swapCount) {
  Describe(info, contest, swapCount);
  const auto& buckets = contest.PrizeBuckets;
  // The contest's own top prize goes first, then that of the first bucket as sent. The test for
  // empty keeps front() from being called without buckets.
  info.Prize = RewardOf(contest.TopPrize || buckets.empty() ? contest.TopPrize : buckets.front().Redeemable);
  info.Description = contest.Description;
  info.LineupSlots = SlotsOf(contest.ContestEntrySlots);
  // Unlike the swap limit, 0 means no limit here.
  info.CardInstanceLimit = AtLeast(1, contest.CardInstanceLimit);
  info.MaxCardBoost = contest.MaxBoost;
  info.Cost = CostOf(contest.EntryCost);
  info.GameIds = contest.GameIds;
  info.Prizes = PrizesOf(buckets);
}

std::shared_ptr<const IContestInfo> MakeContestInfo(const ContestDefinitionDTO& contest, int swapCount) {
  auto info = std::make_shared<IContestInfo>();
  Describe(*info, contest, swapCount);
  return info;
}

std::shared_ptr<const IContestDetailedInfo> MakeDetailedInfo(const DetailedContestDefinitionDTO& contest) {
  auto info = std::make_shared<IContestDetailedInfo>();
  // No entry is at hand, so no swaps are counted.
  DescribeDetails(*info, contest, 0);
  return info;
}

std::shared_ptr<const IContestFullInfo> MakeFullInfo(const DetailedContestDefinitionDTO& contest,
                                                     const std::vector<IContestGameInfo>& games,
                                                     int swapCount) {
  auto info = std::make_shared<IContestFullInfo>();
  DescribeDetails(*info, contest, swapCount);
  info->Games = GamesOf(contest.GameIds, games);
  return info;
}

// The result has the order of the games, not of the ids. An id without a game is passed over, and
// one named twice doesn't double its game.
std::vector<IContestGameInfo> GamesOf(const std::vector<std::string>& gameIds,
                                      const std::vector<IContestGameInfo>& games) {
  std::vector<IContestGameInfo> own;
  std::ranges::copy_if(games, std::back_inserter(own), [&](const IContestGameInfo& game) {
    return std::ranges::count(gameIds, game.Id) > 0;
  });
  return own;
}

ContestPrizes PrizesOf(const std::vector<PrizeBucket>& buckets) {
  ContestPrizes prizes;
  // Buckets are keyed by HighPlace alone, so a later bucket with the same one replaces the
  // earlier: 1, 3 and 3 give two prizes.
  for (const PrizeBucket& bucket : buckets) prizes[bucket.HighPlace] = {"", RewardOf(bucket.Redeemable)};
  return prizes;
}

// ---- Entries

IStandingInfo StandingOf(const ContestInstanceDTO& entry, ContestState state) {
  // Until the contest is past enrolling there is no rank or score, even if the entry carries them.
  if (state <= ContestState::ENROLLING) return {};
  return {.Rank = AtLeast(1, entry.Place), .Score = entry.Scores ? entry.Scores->Total : std::nullopt};
}

ContestRewardState RewardStateOf(const ContestInstanceDTO& entry, ContestState state) {
  // Both the contest and the entry have to be final. Until then Claimed is ignored, and
  // ContestProgress takes a state below CLAIMABLE as still running.
  if (state != ContestState::FINAL || !entry.IsFinal) return ContestRewardState::PENDING;
  return entry.Claimed ? ContestRewardState::CLAIMED : ContestRewardState::CLAIMABLE;
}

// The cards are sorted by slot. Of two that claim the same slot the first has it.
static std::map<int, std::string> CardsOf(const JoinedContestInstance& entry) {
  std::map<int, std::string> cards;
  if (!entry.CurrentLineup) return cards;
  // A card listed for slots 1 and 3 fills both. try_emplace leaves a taken slot alone, where an
  // assignment would let the last card win.
  for (const auto& [key, player] : entry.CurrentLineup->Players)
    for (const auto& [card, slots] : player.DefinitionIds)
      for (const int slot : slots) cards.try_emplace(slot, card);
  return cards;
}

static void DescribeEntry(IJoinedContestInfo& info, const JoinedContestInstance& entry,
                          std::shared_ptr<const IContestInfo> contest) {
  // Assigns only the standing part of the info and leaves its other members as they are.
  static_cast<IStandingInfo&>(info) = StandingOf(entry, contest->State);
  info.InstanceId = entry.Id;
  info.RewardState = RewardStateOf(entry, contest->State);
  info.MyReward = RewardOf(entry.Redeemable);
  info.IsInitialized = entry.Initialized;
  // Has to come last, since the lines above still read the contest's state.
  info.ContestDefinition = std::move(contest);
}

std::shared_ptr<const IJoinedContestInfo> MakeJoinedInfo(const ListedEntryDTO& entry) {
  auto info = std::make_shared<IJoinedContestInfo>();
  DescribeEntry(*info, entry, MakeContestInfo(*entry.ContestDefinition, entry.SwapCount));
  constexpr int MOST_SLOTS = 200;  // a damaged number would fill the memory
  std::vector<ContestEntrySlotDTO> slots;
  // This contest record has no slots of its own, so they are numbered from 1, without filters. 3
  // gives slots 1 to 3, 0 or less gives none, and 5000 stops at 200.
  for (int number = 1; number <= std::min(entry.NumEntrySlots, MOST_SLOTS); ++number)
    slots.push_back({number, {}});
  info->LineupSlots = SlotsOf(slots, CardsOf(entry));
  return info;
}

std::shared_ptr<const IJoinedContestDetailedInfo> MakeJoinedDetailedInfo(const LineupEntryDTO& entry) {
  const LineupContestDefinitionDTO& contest = *entry.ContestDefinition;
  auto info = std::make_shared<IJoinedContestDetailedInfo>();
  DescribeEntry(*info, entry, MakeContestInfo(contest, entry.SwapCount));
  // Here the contest brings its slots, with their numbers and filters.
  info->LineupSlots = SlotsOf(contest.ContestEntrySlots, CardsOf(entry));
  info->CardInstanceLimit = AtLeast(1, contest.CardInstanceLimit);
  info->MaxCardBoost = contest.MaxBoost;
  if (contest.EnableFeed) info->FeedSourceId = contest.Id;
  return info;
}

std::shared_ptr<const IJoinedContestFullInfo> MakeJoinedFullInfo(const DetailedEntryDTO& entry,
                                                                 const std::vector<IContestGameInfo>& games) {
  auto info = std::make_shared<IJoinedContestFullInfo>();
  // Made before DescribeEntry, which gets the same object as ContestDefinition, so both members
  // share one contest.
  info->FullDefinition = MakeFullInfo(*entry.ContestDefinition, games, entry.SwapCount);
  DescribeEntry(*info, entry, info->FullDefinition);
  info->LineupSlots = SlotsOf(entry.ContestDefinition->ContestEntrySlots, CardsOf(entry));
  return info;
}

std::shared_ptr<const IContestScoringInfo> MakeScoringInfo(const ScoredEntryDTO& entry) {
  auto info = std::make_shared<IContestScoringInfo>();
  info->ContestInfo = MakeContestInfo(*entry.ContestDefinition, entry.SwapCount);
  static_cast<IStandingInfo&>(*info) = StandingOf(entry, entry.GetState());
  info->RewardState = RewardStateOf(entry, entry.GetState());
  info->EventsScoringId = entry.ContestDefinition->ScoringRubricId;
  // Events that came as null are left out, and the rest keep their order.
  if (entry.Scores)
    for (const auto& event : entry.Scores->ScoringEvents)
      if (event) info->Events.push_back(*event);
  return info;
}
}  // namespace Corvid
