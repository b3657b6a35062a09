// ContestsControllerBase: a screen of contests, which keeps its data fresh. It tells its user of failures and
// of how a contest has ended, reports what they do, and opens the cards of lineups.
#pragma once
#include "app/contests/ContestProgress.h"
#include "app/contests/IContestsService.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/screens/FailureText.h"
#include "app/ui/screens/UpdateableScreenControllerBase.h"
#include "app/ui/utilities/Renewal.h"

namespace Corvid {
class ContestsControllerBase : public UpdateableScreenControllerBase {
 public:
  // The screen uses these in place of the app's own.
  void Init(Ref<IContestsService> service, Ref<PopupManager> popups, Ref<ProfileManager> profiles);

 protected:
  void OnScreenCreated() override;

  void ShowCardDetails(const std::string& cardId);
  // Opens all cards of the lineup, beginning with that of the slot.
  void ShowCardDetails(const std::vector<IContestSlotInfo>& slots, const IContestSlotInfo& slot);
  Task<std::optional<CollectiblesById>> GetCollectibleDetailsAsync(std::vector<std::string> collectiblesIDs,
                                                                   std::stop_token cancellationToken,
                                                                   std::string cacheTag,
                                                                   std::string search) override;

  // Reports an event with the contest's id, and then these pairs.
  static void TrackContestEvent(const char* eventKey, const std::string& contestId,
                                const AnalyticsManager::Pairs& further = {});

  // True on success. Otherwise the user is told why.
  // `action`, such as "update contest scoring", is for the log. Not all codes know all of the cases.
  template <class Value, class Code>
  bool CheckError(const ServiceResult<Value, Code>& result, const std::string& action) {
    const std::string code = EnumName(result.Code);
    if (code == "SUCCESS" || code == "CANCELLED") return code == "SUCCESS";
    isFailureTold = true;
    if (code == "COMING_SOON") {
      TellComingSoon();
      return false;
    }
    ShowError(result.Code,
              DescribeFailure(*this, action, code == "UNKNOWN_ERROR" ? "" : code, result.Message));
    return false;
  }
  // The same for the answer to an update. After a failure the next update follows by itself, and the user is
  // told only once until one succeeds.
  template <class Value, class Code>
  bool CheckUpdate(const ServiceResult<Value, Code>& result, const std::string& action) {
    if (result.Code != Code::SUCCESS && result.Code != Code::CANCELLED) {
      RestartDelayedUpdateData(true);
      if (isFailureTold) return false;
    }
    return CheckError(result, action);
  }
  // For who knows only the text of a failure. It is empty on success.
  bool CheckUpdate(const std::string& failure, const std::string& action);

  // Checks the answer for the user's entry in a contest. A user without an entry is led back.
  template <class Value>
  bool CheckEntry(const ServiceResult<Value, DetailedJoinedContestsResultCode>& result) {
    using enum DetailedJoinedContestsResultCode;
    if (result.Code != NOT_EXISTS && result.Code != NOT_JOINED)
      return CheckUpdate(result, "update contest details");
    TellNoEntry(result.Code);
    return false;
  }

  // Tells what has become of a contest since the last update, and sees to the next one. That comes after a
  // popup, and never for a cancelled contest. Null when the answer came without the contest.
  void FollowContest(ContestProgress& progress, const std::shared_ptr<const IContestInfo>& contest,
                     ContestRewardState rewardState,
                     const char* endedMessageTerm = "Contests/MSG_VIEW_RESULTS_HERE");
  // Sees to news of contests that are to start: some are cancelled then. To be called with each answer.
  void UpdateAtStart(const std::vector<DateTime>& starts);
  void Tell(const char* titleTerm, const char* messageTerm, Action onClose);
  void TellCancelled(Action onClose);

  Ref<IContestsService> contestsService;

 private:
  Task<bool> UpdateUnlessPaused();
  void TellComingSoon();
  void TellNoEntry(DetailedJoinedContestsResultCode code);

  Renewal renewal{this};
};
}  // namespace Corvid
