// UpcomingContestDetailsController: the details of a contest to enter, and the way into it: over the fee, and
// on to the lineup.
#pragma once
#include "app/contests/join/ContestDetailsControllerBase.h"

namespace Corvid {
class UpcomingContestDetailsView;
enum class CurrencyType;

class UpcomingContestDetailsController final : public ContestDetailsControllerBase {
 public:
  using Contest = std::shared_ptr<const IContestDetailedInfo>;

  // Opens a contest that has just been listed. Only its games have to be fetched, unless it has started: it
  // may have been cancelled then.
  void Open(const Contest& listed);
  void Initialize(std::string contestId) override;

 private:
  using JoinResult = ServiceResult<bool, JoinContestResultCode>;

  void OnScreenCreated() override;
  Ref<ContestDetailsView> GetContestDetailsView() const override;
  bool IsJoined() const override { return false; }

  Task<bool> UpdateDataAsync(std::stop_token cancellationToken) override;
  Task<bool> ShowGames(Contest listed, std::stop_token cancellationToken);
  void ShowContest(const Contest& contest, std::vector<IContestGameInfo> games);
  template <class Value, class Code>
  bool CheckDetails(const ServiceResult<Value, Code>& result);

  void OnJoinSelected(const Contest& contest);
  bool PreverifyPurchase(const IContestDetailedInfo& contest);
  bool Affords(const IContestDetailedInfo& contest, CurrencyType currency, int balance, const char* gate);
  Task<> JoinContestAsync(Contest contest);
  Task<JoinResult> Join(Contest contest) const;
  Task<JoinResult> CheckEligibleCards(Contest contest) const;
  Task<JoinResult> CheckCost(Contest contest) const;
  void ShowJoinError(const std::string& contestId, const JoinResult& result);
  void OfferStore(const std::string& contestId);
  Task<> ShowLineupEditor(std::string contestId);

  void OnSeeEligibleCardsSelected(const IContestInfo& contest) override;
  void OnSeePrizesSelected(const IContestInfo& contest) override;
  void OnSeeScheduleSelected(const IContestInfo& contest) override;

  Ref<UpcomingContestDetailsView> upcomingContestDetailsView;

  std::string contestId;
  Contest justListed;  // a listed contest, to be shown once as it is
  Contest data;        // the contest that is shown
};
}  // namespace Corvid
