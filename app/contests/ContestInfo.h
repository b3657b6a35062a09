// What the screens know of a contest, and of the signed-in user's entry in one. IContestsService answers
// these records; they never change, a refresh brings new ones.
//
//   IContestInfo                 a contest
//   IContestDetailedInfo         … with the details to join it
//   IContestFullInfo             … and its games
//   IJoinedContestInfo           an entry
//   IJoinedContestDetailedInfo   … with the limits of its lineup
//   IJoinedContestFullInfo       … with all there is to its contest
#pragma once
#include <map>

#include "app/contests/ContestStates.h"
#include "app/rewards/Redeemable.h"
#include "app/store/CurrencyType.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
class CollectibleModel;

// ---- Contests

struct IContestCardsSwappingInfo {
  std::optional<int> CardSwapLimit;  // none: as many as one likes
  int CardSwapCount = 0;             // swaps that the user's entry has made

  ContestCardsSwappingType GetCardsSwappingType() const;
};
// How many swaps are left: "2", "Unlimited" or "None".
std::string GetSwapsLeftText(const IContestCardsSwappingInfo& swapping);

struct IContestInfo : IContestCardsSwappingInfo {
  std::string Id, Title, SeasonType;
  int Season = 0, PlayerCount = 0;
  ContestState State = ContestState::UNKNOWN;
  DateTime Time = DateTime::Greatest();  // when the contest starts
  std::optional<Redeemable> Prize;       // the best one; none in an entry's contest
  bool HasComments = false;
  // The servers leave these open.
  std::string PrizeImage, ShortDescription;
  std::optional<DateTime> FinishTime;

  // Goes by the contest's state, and by the clock while the state doesn't follow.
  bool IsStarted() const;
};

struct IContestPrizeInfo {
  std::string Description;
  std::optional<Redeemable> Reward;
};
// The prizes, by the last place that wins each of them.
using ContestPrizes = std::map<int, IContestPrizeInfo>;

// The cards that a slot takes: one of each list. An empty list takes all.
struct IContestSlotFilterInfo {
  std::vector<std::string> PositionDesignationIdList, RarityParallelIdList, AffiliationIdList,
      EligibleCardIdList, Tags;
  std::vector<int> Years;
};

struct IContestSlotInfo {
  int Id = 0;  // the slot's number
  std::string AssignedCardId;
  std::optional<IContestSlotFilterInfo> FilterInfo;                // none in lists of entries
  std::shared_ptr<CollectibleModel> AssignedCardCollectibleModel;  // if it is at hand; the servers send none

  bool IsAssigned() const { return !AssignedCardId.empty(); }
  std::vector<std::string> GetRestrictionDesignationIdList() const;
};

// The index of the first empty slot, if there is one.
std::optional<int> FindFreeSlot(const std::vector<IContestSlotInfo>& slots);

struct IContestDetailedInfo : IContestInfo {
  std::string Description;
  std::vector<IContestSlotInfo> LineupSlots;  // all empty
  std::optional<int> CardInstanceLimit;       // how many slots of a lineup may hold the same card
  std::optional<double> MaxCardBoost;
  OrderedMap<CurrencyType, int> Cost;  // empty: free
  std::vector<std::string> GameIds;
  ContestPrizes Prizes;
};

// A game of the real teams that contests score. A logo is found by the team's key where it has no address.
struct IContestGameInfo {
  std::string Id;
  ContestGameState State = ContestGameState::UNKNOWN;
  DateTime Time = DateTime::Greatest();
  std::string HomeTeamName, HomeTeamLogo, HomeTeamKey;
  std::string VisitingTeamName, VisitingTeamLogo, VisitingTeamKey;
  std::optional<std::pair<int, int>> Score;  // home, visiting; from the beginning of the game
};

struct IContestFullInfo : IContestDetailedInfo {
  std::vector<IContestGameInfo> Games;
};

// ---- The user's entries

struct IStandingInfo {
  std::optional<int> Rank;
  std::optional<double> Score;
};

struct IJoinedContestInfo : IStandingInfo {
  std::string InstanceId;
  std::shared_ptr<const IContestInfo> ContestDefinition;  // always there, with the swaps of this entry
  std::vector<IContestSlotInfo> LineupSlots;
  ContestRewardState RewardState = ContestRewardState::PENDING;
  std::optional<Redeemable> MyReward;
  bool IsInitialized = false;  // the first lineup is complete

  // Whether changes to the lineup count as swaps by now.
  bool IsCharged() const;
  bool IsLineupEditable() const;
};

struct IJoinedContestDetailedInfo : IJoinedContestInfo {
  std::optional<int> CardInstanceLimit;
  std::optional<double> MaxCardBoost;
  std::string FeedSourceId;  // where the contest's comments are; empty: it has none
};

struct IJoinedContestFullInfo : IJoinedContestInfo {
  std::shared_ptr<const IContestFullInfo> FullDefinition;  // the ContestDefinition, with all there is to it
};

// ---- Scoring and standings

struct IContestEventInfo {
  DateTime Time = DateTime::Greatest();
  float Points = 0;
  std::string PlayerName, EventTypeKey;
  std::string PlayerTypeKey, Description;  // the servers leave these open
};

struct IContestScoringInfo : IStandingInfo {
  std::shared_ptr<const IContestInfo> ContestInfo;
  ContestRewardState RewardState = ContestRewardState::PENDING;
  std::vector<IContestEventInfo> Events;  // the earliest first
  std::string EventsScoringId;            // the id of the rubric that the scoring goes by
};

// What each event is worth, by the kind of player and then by the event.
struct IContestEventsScoringInfo {
  OrderedMap<std::string, OrderedMap<std::string, float>> EventsScoring;
};

struct IUserStandingInfo : IStandingInfo {
  std::string ProfileId, UserName, AvatarId;
};

struct IStandingsInfo {
  int Page = 1, PageCount = 0;  // from 1; how many were asked for
  int PlayerCount = 0;          // on all pages
  IStandingInfo MyStanding;
  std::vector<IUserStandingInfo> Standings;
};

struct IContestStandingsInfo {
  std::shared_ptr<const IContestInfo> ContestInfo;
  ContestRewardState RewardState = ContestRewardState::PENDING;
  IStandingsInfo StandingsInfo;
};
}  // namespace Corvid
