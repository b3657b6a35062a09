// ContestLineupController: the first tab of a contest that the user has entered: their lineup, the way to
// change it, and the contest's comments. It is opened with the contest's id.
#pragma once
#include "app/contests/screens/ContestsControllerBase.h"
#include "app/ui/navigation/IInitializer.h"
#include "app/ui/utilities/Countdown.h"

namespace Corvid {
class ContestFeedController;
class ContestLineupView;

class ContestLineupController final : public ContestsControllerBase,
                                      public ITypedInitializer<std::string>,
                                      public IEditableInitializer {
 public:
  void Initialize(const std::string& initializerData) override;
  Task<bool> TryHaltAsync() override;

 private:
  void OnScreenCreated() override;
  void OnCanvasInvisible() override;
  void ShowDataLoading() override;
  Task<bool> UpdateDataAsync(std::stop_token cancellationToken) override;
  void ShowContest();

  void OnEditSelected();
  void OnSlotSelected(const IContestSlotInfo& slot);
  void OnSeeScheduleSelected();
  void OnSlotCardClicked(const IContestSlotInfo& slot);
  void OpenEditor(const char* eventKey, std::optional<int> slotIndex);

  Ref<ContestLineupView> contestLineupView;
  Ref<ContestFeedController> feedController;

  std::string contestId;
  std::shared_ptr<const IJoinedContestDetailedInfo> data;
  ContestProgress progress;
  Countdown start{this};
};
}  // namespace Corvid
