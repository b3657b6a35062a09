// ContestLineupEditorController: the screen on which the user fills the lineup of a contest, slot by slot.
// The changes stay here until they are saved: neither newer data nor a look at another screen touches them.
#pragma once
#include "app/contests/ContestInitializationData.h"
#include "app/contests/lineup/EditableLineup.h"
#include "app/contests/screens/ContestsControllerBase.h"
#include "app/ui/navigation/IInitializer.h"
#include "app/ui/utilities/Countdown.h"

namespace Corvid {
class ContestCardSelectionController;
class ContestLineupEditorView;

class ContestLineupEditorController final : public ContestsControllerBase,
                                            public ITypedInitializer<ContestLineupEditorInitializationData>,
                                            public IEditableInitializer {
 public:
  void Initialize(const ContestLineupEditorInitializationData& data) override;
  Task<bool> TryHaltAsync() override;

 private:
  using Card = std::shared_ptr<CollectibleModel>;

  void OnScreenCreated() override;
  void OnCanvasInvisible() override { start.Stop(); }
  void ShowDataLoading() override;
  Task<bool> UpdateDataAsync(std::stop_token cancellationToken) override;
  bool TellWhyClosed(const IJoinedContestDetailedInfo& contest);
  void TellStarted();

  void SelectLineupCardFor(std::optional<int> slotId);
  void BringSlotIntoView();
  void ShowLineup();
  void AwaitStart();
  void OnContestStarted();

  void OnSlotSelected(const IContestSlotInfo& slot) { SelectLineupCardFor(slot.Id); }
  void OnSlotClearClicked(const IContestSlotInfo& slot);
  void OnSlotCardClicked(const IContestSlotInfo& slot, const Card& card);
  void OnCardSelected(int slotId, const Card& card);
  void OnCleared();

  void OnConfirmed();
  Task<> AssignLineupSlotsAsync();
  void OnLineupChanged(const IJoinedContestDetailedInfo& contest);
  Task<> TellOfEnd();
  void ShowAssignError(const ServiceResult<bool, AssignLineupSlotsResultCode>& result);
  void Leave();

  Ref<ContestLineupEditorView> contestLineupEditorView;
  Ref<ContestCardSelectionController> contestCardSelectionController;

  std::string contestId;
  std::optional<int> slotIndex;
  bool navigateToLineupOnConfirm = false;
  std::optional<EditableLineup> lineup;  // none until the contest has come, and once it is saved
  std::optional<int> selectedSlot;
  Countdown start{this};
};
}  // namespace Corvid
