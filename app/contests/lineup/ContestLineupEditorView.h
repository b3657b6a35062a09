// ContestLineupEditorView: a lineup that is being changed, under the contest's title, with the swaps that are
// left. It doesn't let its user confirm more swaps than there are.
#pragma once
#include "app/contests/lineup/EditableLineup.h"
#include "app/contests/screens/LoadableView.h"

namespace Corvid {
class ContestLineupSlotsView;
class ContestTitleView;
class PopupPanel;
class TimeoutView;

class ContestLineupEditorView final : public LoadableView {
 public:
  using Card = std::shared_ptr<CollectibleModel>;

  Engine::Event<IContestSlotInfo> SlotSelected, SlotClearClicked;
  Engine::Event<IContestSlotInfo, Card> SlotCardClicked;
  Engine::Event<> Confirmed, Cleared;

  using LoadableView::Show;
  void Show(const EditableLineup& lineup, std::optional<int> selectedSlot);
  // Scrolls to the slot at this index, which may be beyond the lineup's end.
  void BringIntoView(int slotIndex);
  void Hide() override;

  void OnCreated() override;
  void OnDestroyed() override { HideSwapLimitError(); }

 private:
  void ShowSwapCount(const IJoinedContestDetailedInfo& contest, std::optional<int> swapCount);
  void ShowSwapLimit(bool isExceeded);
  void ShowSwapLimitError();
  void HideSwapLimitError();
  void OnConfirm();
  void OnClear() { Cleared.Raise(); }
  void OnSlotSelected(const IContestSlotInfo& slot) { SlotSelected.Raise(slot); }
  void OnSlotClearClicked(const IContestSlotInfo& slot) { SlotClearClicked.Raise(slot); }
  void OnCardClicked(const IContestSlotInfo& slot, const Card& card) { SlotCardClicked.Raise(slot, card); }

  Ref<ContestTitleView> contestTitleView;
  Ref<TimeoutView> timeoutView;
  Ref<SceneObject> startCaption;  // before the time that is left until the start
  Ref<ContestLineupSlotsView> contestLineupSlotsView;
  Ref<Button> confirmButton, clearButton;
  Ref<Text> swapCountText, swapCountCaption;
  std::string swapCountTextTemplate = "Contests/SWAPS_REMAINING",
              swapCountInitializationTextTemplate = "Contests/SWAPS_REMAINING_AFTER_CHANGE",
              swapCountBeforeStartTextTemplate = "Contests/SWAPS_REMAINING_AFTER_CONTEST_START",
              noSwapLimitText = "Contests/UNLIMITED", quickPlaySwapCountText = "Contests/NONE_LIMIT";

  bool swapLimitExited = false;
  Ref<PopupPanel> swapLimitErrorPopupPanel;
};
}  // namespace Corvid
