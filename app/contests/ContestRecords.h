// Contests and entries as they travel, and what the app makes of them. Only the contests' service reads
// these.
#pragma once
#include "app/contests/ContestInfo.h"
#include "app/net/Request.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
// ---- A contest. Each kind of request asks for one of these.

struct ContestDefinitionDTO {
  std::string Id, DisplayName, Status, SeasonType;
  int Season = 0;
  std::optional<int> MaxSwapCount;  // below 0: none
  int NumParticipants = 0;
  std::optional<int> MaxParticipants;  // below 0: none
  std::optional<DateTime> ContestStart;
  std::optional<RedeemableData> TopPrize;
  bool EnableFeed = false;

  ContestState GetState() const { return ContestStateOf(Status); }
  bool IsBetween(ContestState from, ContestState to) const { return from <= GetState() && GetState() <= to; }
  bool IsFull() const { return MaxParticipants.value_or(-1) >= 0 && NumParticipants >= *MaxParticipants; }
};

struct ContestEntrySlotDTO {
  int Number = 0;
  std::optional<IContestSlotFilterInfo> Filters;
};

// A contest, with what an entry's lineup has to keep to.
struct LineupContestDefinitionDTO : ContestDefinitionDTO {
  std::vector<ContestEntrySlotDTO> ContestEntrySlots;
  std::optional<int> CardInstanceLimit;
  std::optional<double> MaxBoost;
};

struct EntryCost {
  bool Free = false;
  int Gems = 0, Coins = 0;
};

struct PrizeBucket {
  int LowPlace = 0, HighPlace = 0;
  std::optional<RedeemableData> Redeemable;
};

// A contest with all that there is to know of it.
struct DetailedContestDefinitionDTO : LineupContestDefinitionDTO {
  std::string Description;
  std::optional<Corvid::EntryCost> EntryCost;
  std::vector<std::string> GameIds;
  std::vector<PrizeBucket> PrizeBuckets;
};

struct ScoredContestDefinitionDTO : ContestDefinitionDTO {
  std::string ScoringRubricId;
};

// ---- An entry

struct ContestScoresDTO {
  std::optional<double> Total = 0;
  std::vector<std::optional<IContestEventInfo>> ScoringEvents;
};

struct ContestInstanceDTO {
  std::string Id, ContestDefinitionId;
  int Place = 0;  // below 1: none yet
  bool Claimed = false;
  int SwapCount = 0;
  bool IsFinal = false;
  std::optional<RedeemableData> Redeemable;
  std::optional<ContestScoresDTO> Scores;
};

struct PlayerDefinition {
  std::string Name, Position;
  OrderedMap<std::string, std::vector<int>> DefinitionIds;  // the slots of each of the player's cards
};
struct Lineup {
  OrderedMap<std::string, PlayerDefinition> Players;
};

struct JoinedContestInstance : ContestInstanceDTO {
  std::optional<Lineup> CurrentLineup;
  int NumEntrySlots = 0;
  bool Initialized = false;
};

// An entry and its contest, in the kinds that a request asks for.
template <class Instance, class Definition>
struct ContestEntryDTO : Instance {
  using Contest = Definition;
  std::optional<Definition> ContestDefinition;

  ContestState GetState() const {
    return ContestDefinition ? ContestDefinition->GetState() : ContestState::UNKNOWN;
  }
  TEMPLATE_FIELDS(ContestEntryDTO, FIELD(ContestDefinition, "contest_definition"), BASE(Instance))
};
using ListedEntryDTO = ContestEntryDTO<JoinedContestInstance, ContestDefinitionDTO>;
using LineupEntryDTO = ContestEntryDTO<JoinedContestInstance, LineupContestDefinitionDTO>;
using DetailedEntryDTO = ContestEntryDTO<JoinedContestInstance, DetailedContestDefinitionDTO>;
using ScoredEntryDTO = ContestEntryDTO<ContestInstanceDTO, ScoredContestDefinitionDTO>;
using PlainEntryDTO = ContestEntryDTO<ContestInstanceDTO, ContestDefinitionDTO>;

// ---- What a request names to get one of them

std::vector<Json> AsSelection(std::vector<std::string> names);
template <class Record>
std::vector<Json> SelectFieldsOf() {
  return AsSelection(FieldNames<Record>());
}
// Names the fields of an entry, and within them those of its contest.
template <class Entry>
std::vector<Json> SelectEntryFieldsOf() {
  std::vector<Json> fields = SelectFieldsOf<Entry>();
  for (Json& field : fields)
    if (field == "contest_definition")
      field = {{"contest_definition", boost::json::value_from(FieldNames<typename Entry::Contest>())}};
  return fields;
}

// ---- What the app makes of them. From any thread.

std::shared_ptr<const IContestInfo> MakeContestInfo(const ContestDefinitionDTO& contest, int swapCount);
std::shared_ptr<const IContestDetailedInfo> MakeDetailedInfo(const DetailedContestDefinitionDTO& contest);
// Takes those of the games that belong to the contest.
std::shared_ptr<const IContestFullInfo> MakeFullInfo(const DetailedContestDefinitionDTO& contest,
                                                     const std::vector<IContestGameInfo>& games,
                                                     int swapCount = 0);
std::vector<IContestGameInfo> GamesOf(const std::vector<std::string>& gameIds,
                                      const std::vector<IContestGameInfo>& games);
ContestPrizes PrizesOf(const std::vector<PrizeBucket>& buckets);

// These only take entries that came with their contest.
std::shared_ptr<const IJoinedContestInfo> MakeJoinedInfo(const ListedEntryDTO& entry);
std::shared_ptr<const IJoinedContestDetailedInfo> MakeJoinedDetailedInfo(const LineupEntryDTO& entry);
std::shared_ptr<const IJoinedContestFullInfo> MakeJoinedFullInfo(const DetailedEntryDTO& entry,
                                                                 const std::vector<IContestGameInfo>& games);
std::shared_ptr<const IContestScoringInfo> MakeScoringInfo(const ScoredEntryDTO& entry);

IStandingInfo StandingOf(const ContestInstanceDTO& entry, ContestState state);
ContestRewardState RewardStateOf(const ContestInstanceDTO& entry, ContestState state);
}  // namespace Corvid
