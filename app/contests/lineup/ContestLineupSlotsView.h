// ContestLineupSlotsView: the slots of a lineup in rows, as far as they can be changed now. Its content is
// the template "contests/Slots".
//
//   slots->Show(contest->LineupSlots, ContestLineupSlotsViewState::UNSELECTABLE);
#pragma once
#include "app/contests/lineup/ContestLineupSlotView.h"
#include "app/ui/lists/views/PooledView.h"

namespace Engine {
class Grid;
}

namespace Corvid {
// SELECTABLE: empty slots can be chosen. CLEARABLE: cards can only be taken out.
BOOST_DEFINE_ENUM_CLASS(ContestLineupSlotsViewState, UNSELECTABLE, SELECTABLE, CLEARABLE, EDITABLE)

class ContestLineupSlotsView final : public PooledView<ContestLineupSlotView> {
 public:
  using Card = ContestLineupSlotView::Card;
  using Slots = std::vector<IContestSlotInfo>;

  Engine::Event<IContestSlotInfo> SlotSelected, SlotClearClicked;
  Engine::Event<IContestSlotInfo, Card> CardClicked;

  using PooledView::Show;
  // Slots are named by their numbers. Those that are blocked can't be changed.
  void Show(const Slots& slots, ContestLineupSlotsViewState state, std::optional<int> selectedSlot = {},
            const std::vector<int>& blockedSlotIDs = {}, const std::optional<Color>& slotsColorTint = {});

  void OnCreated() override;
  void OnResized() override { ResetViewsPreferredSize(); }

 private:
  void OnViewCreate(const Ref<ContestLineupSlotView>& view) override;
  void OnViewHide(const Ref<ContestLineupSlotView>& view) override { view->Hide(); }
  void ResetViewsPreferredSize();
  void OnSlotSelected(const IContestSlotInfo& slot) { SlotSelected.Raise(slot); }
  void OnSlotClearClicked(const IContestSlotInfo& slot) { SlotClearClicked.Raise(slot); }
  void OnCardClicked(const IContestSlotInfo& slot, const Card& card) { CardClicked.Raise(slot, card); }

  Ref<Grid> grid;
  int maxLineupSlotRowCount = 5;  // the most slots in a row
  float rowHeight = 0;            // 0: the rows share the height that there is
  float slotWidth = 0;            // 0: a row shares the width; else wide screens have more slots in it
};
}  // namespace Corvid
