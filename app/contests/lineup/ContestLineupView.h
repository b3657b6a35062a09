// ContestLineupView: how the user stands in a contest, and the lineup that got them there.
#pragma once
#include "app/contests/ContestInfo.h"
#include "app/contests/screens/LoadableView.h"

namespace Corvid {
class ContestLineupSlotsView;
class JoinedContestInfoView;

class ContestLineupView final : public LoadableView {
 public:
  using Card = std::shared_ptr<CollectibleModel>;

  Engine::Event<> EditSelected, SeeScheduleSelected;
  // Both carry the slot as it was shown.
  Engine::Event<IContestSlotInfo> SlotSelected, SlotCardClicked;

  using LoadableView::Show;
  // Can be called again with a newer contest: the content, the slots' state and the edit button
  // are all set anew.
  void Show(const IJoinedContestDetailedInfo& contest);
  void Hide() override;

  void OnCreated() override;

 private:
  void OnEdit() { EditSelected.Raise(); }
  void OnSeeSchedule() { SeeScheduleSelected.Raise(); }
  void OnSlotSelected(const IContestSlotInfo& slot) { SlotSelected.Raise(slot); }
  // The card is dropped here, so a listener has to find it through the slot.
  void OnCardClicked(const IContestSlotInfo& slot, const Card&) { SlotCardClicked.Raise(slot); }

  // Any of these may be unset: OnCreated checks them, and Show and Hide pass over those that are
  // missing.
  Ref<JoinedContestInfoView> contestInfoView;
  Ref<ContestLineupSlotsView> contestLineupSlotsView;
  Ref<Button> editButton;
};
}  // namespace Corvid
