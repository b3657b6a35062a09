// ContestsService: the client of the contest servers.
#pragma once
#include <set>

#include "app/contests/IContestsService.h"
#include "app/net/Service.h"

namespace Corvid {
// Besides sending requests, the service remembers what it has learned of joined and claimed
// contests. That memory lives in the private sets below and lasts only as long as the object.
class ContestsService final : public Service<ContestsService>, public IContestsService {
 public:
  // Also has the prizes that wait counted for the badge.
  ContestsService();

  Answer<List<IContestDetailedInfo>, DetailedUpcomingContestsResultCode> GetUpcomingContestsDetailedInfo(
      std::stop_token token) override;
  Answer<List<IContestFullInfo>, FullUpcomingContestsResultCode> GetUpcomingContestsFullInfo(
      Ids contestIds, std::stop_token token) override;
  // A contest known to be joined is answered from memory; a no always comes from the server.
  Task<JoinedResult> IsContestJoined(std::string contestId, std::stop_token token) override;
  // True comes with SUCCESS, also when the join was confirmed only by looking up the entry
  // afterwards.
  Answer<bool, JoinContestResultCode> JoinContest(std::string contestId) override;

  Answer<List<IJoinedContestInfo>, JoinedContestsResultCode> GetJoinedContestsInfo(
      JoinedContestsInfoFilterType filter, JoinedContestsInfoSortType sort, std::vector<int> seasons,
      std::stop_token token) override;
  Answer<PagedData<List<IJoinedContestInfo>>, JoinedContestsResultCode> GetJoinedContestsInfo(
      int page, int pageCount, JoinedContestsInfoFilterType filter, JoinedContestsInfoSortType sort,
      std::vector<int> seasons, std::stop_token token) override;
  Answer<List<IJoinedContestDetailedInfo>, DetailedJoinedContestsResultCode> GetJoinedContestsDetailedInfo(
      Ids contestIds, std::stop_token token) override;
  Answer<List<IJoinedContestFullInfo>, DetailedJoinedContestsResultCode> GetJoinedContestsFullInfo(
      Ids contestIds, std::stop_token token) override;

  // The lineup maps slots to card ids, and an empty id leaves the slot free. Cards that the caller
  // already holds go in knownCards. A card without an external key makes the whole call fail
  // before anything is sent.
  Answer<bool, AssignLineupSlotsResultCode> AssignLineupSlots(std::string instanceId,
                                                              std::map<int, std::string> lineup,
                                                              CollectibleModels knownCards) override;
  // A success may carry an empty redemption, namely when the claim went through but its answer
  // didn't arrive.
  Answer<IClaimContestRewardResponse, ClaimRewardResultCode> ClaimReward(std::string instanceId) override;
  // Gives the number of prizes waiting, which CountClaimable passes on to the activity counter.
  Answer<int, GeneralResponseCode> GetClaimableContestsInfo(std::stop_token token) override;

  Answer<OrderedMap<std::string, IContestGameInfo>, ContestGamesResultCode> GetContestGamesInfo(
      Ids gameIds, std::stop_token token) override;
  Answer<std::vector<IContestGameInfo>, JoinedContestScheduleResultCode> GetJoinedContestScheduleInfo(
      std::string contestId, std::stop_token token) override;
  Answer<ContestPrizes, ContestPrizesResultCode> GetContestPrizesInfo(std::string contestId, bool joined,
                                                                      std::stop_token token) override;
  // An empty contest id is turned down without a request.
  Answer<std::shared_ptr<const IContestScoringInfo>, ContestScoringResultCode> GetContestScoringInfo(
      std::string contestId, std::stop_token token) override;
  Answer<IContestEventsScoringInfo, ContestEventsScoringResultCode> GetContestEventsScoringInfo(
      std::string rubricId, std::stop_token token) override;
  // With an empty seasonType the season is taken from the contest itself and the number is
  // ignored. That costs time, as the leaderboard can then be requested only after the contest has
  // come.
  Answer<std::shared_ptr<const IContestStandingsInfo>, ContestStandingsResultCode> GetContestStandingsInfo(
      std::string seasonType, int season, std::string contestId, ContestStandingsInfoFilterType filter,
      int page, int pageCount, std::stop_token token) override;
  // Here the profile decides which page comes back; its number is in the result.
  Answer<std::shared_ptr<const IContestStandingsInfo>, ContestStandingsResultCode> GetContestStandingsInfo(
      std::string seasonType, int season, std::string contestId, std::string profileId, int pageCount,
      std::stop_token token) override;
  Answer<CollectiblesById, CardsInfoResultCode> GetCardsInfo(Ids cardIds, bool allowCaching,
                                                             std::stop_token token) override;

 private:
  using EntryList =
      std::tuple<std::string /*profile*/, JoinedContestsInfoFilterType, std::vector<int> /*seasons*/>;

  // These find out what a lost answer would have told.
  Task<bool> HasEntry(std::string contestId);
  // True only if the server shows the entry as claimed. A failed request also gives false.
  Task<bool> WasClaimed(std::string instanceId);
  // The only way into joinedContestsSet in the code of entering: it first empties the sets if they
  // belong to another profile.
  void MarkContestAsJoined(const std::string& profileId, std::string contestId);
  void NoticeRefunds(const EntryList& list, std::set<std::string> unclaimed);
  // No value means that the count failed, which is different from 0.
  Task<std::optional<int>> CountClaimable(bool refresh, std::stop_token token);

  // Contests that the user is known to have entered.
  // Nobody leaves a contest, so the server isn't asked again.
  std::set<std::string> joinedContestsSet;
  std::set<std::string> unlistedContests;  // those of them that no list has shown yet
  // The profile that joinedContestsSet and unlistedContests belong to. Compare it with the current
  // profile before trusting either.
  std::string joinedContestsSetProfileId;
  std::set<std::string> claimedEntries;  // so that an older answer doesn't offer their prizes again
  std::map<EntryList, std::set<std::string>> unclaimedEntries;  // at the top of each list
};
}  // namespace Corvid
