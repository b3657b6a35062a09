// IContestsService: the one road to contests. ServiceLocator hands it out. It never throws: what fails comes
// back as a code and a text for logs, and what was cancelled without a word.
//
// A contest's id is that of its definition. Only ClaimReward and AssignLineupSlots want an entry's: its
// InstanceId.
#pragma once
#include "app/collectibles/binder/CollectibleLists.h"
#include "app/contests/ContestInfo.h"
#include "app/contests/ContestResultCodes.h"
#include "app/rewards/RedemptionResponse.h"

namespace Corvid {
struct IClaimContestRewardResponse {
  std::optional<RedemptionResponseData> Redemption;  // none: nothing was won, or the answer was lost
};

class IContestsService {
 public:
  using Ids = std::vector<std::string>;
  template <class T>
  using List = std::vector<std::shared_ptr<const T>>;
  template <class T, class ResultCode>
  using Answer = Task<ServiceResult<T, ResultCode>>;
  template <class T>
  struct PagedData {
    int Page = 1, PageCount = 0;  // from 1; how many were asked for
    std::optional<int> TotalCount;
    T Data;
  };
  using JoinedResult = ServiceResult<bool, IsContestJoinedResultCode>;

  // ---- To enter

  // The contests that the user may still enter.
  virtual Answer<List<IContestDetailedInfo>, DetailedUpcomingContestsResultCode>
  GetUpcomingContestsDetailedInfo(std::stop_token token = {}) = 0;
  // Answers all of these contests, or else why one of them can't be entered any more.
  virtual Answer<List<IContestFullInfo>, FullUpcomingContestsResultCode> GetUpcomingContestsFullInfo(
      Ids contestIds, std::stop_token token = {}) = 0;
  virtual Task<JoinedResult> IsContestJoined(std::string contestId, std::stop_token token = {}) = 0;
  // Enters the contest. The servers take the fee.
  virtual Answer<bool, JoinContestResultCode> JoinContest(std::string contestId) = 0;

  // ---- The user's entries

  virtual Answer<List<IJoinedContestInfo>, JoinedContestsResultCode> GetJoinedContestsInfo(
      JoinedContestsInfoFilterType filter, JoinedContestsInfoSortType sort, std::vector<int> seasons,
      std::stop_token token = {}) = 0;
  // Pages count from 1. Without seasons, the entries of all seasons are listed.
  virtual Answer<PagedData<List<IJoinedContestInfo>>, JoinedContestsResultCode> GetJoinedContestsInfo(
      int page, int pageCount, JoinedContestsInfoFilterType filter, JoinedContestsInfoSortType sort,
      std::vector<int> seasons, std::stop_token token = {}) = 0;
  // These two find cancelled contests too. They answer all that were asked for, or none.
  virtual Answer<List<IJoinedContestDetailedInfo>, DetailedJoinedContestsResultCode>
  GetJoinedContestsDetailedInfo(Ids contestIds, std::stop_token token = {}) = 0;
  virtual Answer<List<IJoinedContestFullInfo>, DetailedJoinedContestsResultCode> GetJoinedContestsFullInfo(
      Ids contestIds, std::stop_token token = {}) = 0;

  // Takes the whole lineup, by the numbers of the slots. A card's id is empty where no card is to be.
  // Cards that the caller knows already aren't fetched again.
  virtual Answer<bool, AssignLineupSlotsResultCode> AssignLineupSlots(std::string instanceId,
                                                                      std::map<int, std::string> lineup,
                                                                      CollectibleModels knownCards) = 0;
  virtual Answer<IClaimContestRewardResponse, ClaimRewardResultCode> ClaimReward(std::string instanceId) = 0;
  // How many prizes wait for the user.
  virtual Answer<int, GeneralResponseCode> GetClaimableContestsInfo(std::stop_token token = {}) = 0;

  // ---- About a contest

  virtual Answer<OrderedMap<std::string, IContestGameInfo>, ContestGamesResultCode> GetContestGamesInfo(
      Ids gameIds, std::stop_token token = {}) = 0;
  virtual Answer<std::vector<IContestGameInfo>, JoinedContestScheduleResultCode> GetJoinedContestScheduleInfo(
      std::string contestId, std::stop_token token = {}) = 0;
  virtual Answer<ContestPrizes, ContestPrizesResultCode> GetContestPrizesInfo(std::string contestId,
                                                                              bool joined,
                                                                              std::stop_token token = {}) = 0;
  virtual Answer<std::shared_ptr<const IContestScoringInfo>, ContestScoringResultCode> GetContestScoringInfo(
      std::string contestId, std::stop_token token = {}) = 0;
  // A rubric's id is found in a scoring, as EventsScoringId.
  virtual Answer<IContestEventsScoringInfo, ContestEventsScoringResultCode> GetContestEventsScoringInfo(
      std::string rubricId, std::stop_token token = {}) = 0;
  // A page of the standings. Who doesn't know the season leaves its type empty, and waits a little longer.
  virtual Answer<std::shared_ptr<const IContestStandingsInfo>, ContestStandingsResultCode>
  GetContestStandingsInfo(std::string seasonType, int season, std::string contestId,
                          ContestStandingsInfoFilterType filter, int page, int pageCount,
                          std::stop_token token = {}) = 0;
  // The page of the standings on which this profile is.
  virtual Answer<std::shared_ptr<const IContestStandingsInfo>, ContestStandingsResultCode>
  GetContestStandingsInfo(std::string seasonType, int season, std::string contestId, std::string profileId,
                          int pageCount, std::stop_token token = {}) = 0;

  // The cards that lineups name. All that is asked for in one frame costs one request. Ids that the server
  // doesn't know are left out.
  virtual Answer<CollectiblesById, CardsInfoResultCode> GetCardsInfo(Ids cardIds, bool allowCaching,
                                                                     std::stop_token token = {}) = 0;

 protected:
  ~IContestsService() = default;
};
}  // namespace Corvid
