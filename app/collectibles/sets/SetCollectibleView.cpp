/*
 * Switches the place of a card between loading, filled and coming soon. Each of the three Init
 * methods starts with Reset, which hides the parts that vary and drops the callback, and then
 * turns on what its own look needs. That lets a place be used again without traces of the card
 * before.
 */
#include "app/collectibles/sets/SetCollectibleView.h"

#include "app/collectibles/collection/ParallelView.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(SetCollectibleView, FIELD(title), FIELD(collectibleAttach), FIELD(ownedRoot), FIELD(forSaleTag),
          FIELD(soldOutTag), FIELD(unreleasedObjects), FIELD(comingSoonBackground), FIELD(loadingIndicator),
          FIELD(parallelView), FIELD(button))

void SetCollectibleView::OnCreated() {
  Listen(button->Clicked, &SetCollectibleView::Select);
}

void SetCollectibleView::Init(const CollectibleModel& collectible, Handler<void()> callback) {
  Reset();
  title.Show();
  title->SetText(collectible.GetFullName());
  ownedRoot.Show(collectible.GetMyOwnedCount() > 0);
  SetState(collectible.GetAvailability());
  // Parallels are shown only when the card has one and the layout has a view for it; otherwise the
  // view stays hidden from Reset.
  if (const auto parallel = collectible.GetParallel(); parallel && parallelView) {
    parallelView.Show();
    parallelView->Init(*parallel);
  }
  onSelect = std::move(callback);
  // The button is on only while onSelect is set, since Select calls it without checking.
  button->SetInteractable(true);
}

void SetCollectibleView::InitAsLoading() {
  Reset();
  loadingIndicator.Show();
}

void SetCollectibleView::InitAsEmpty() {
  Reset();
  comingSoonBackground.Show();
  SetState(AvailabilityState::ComingSoon);
}

void SetCollectibleView::Reset() {
  title.Show(false);
  ownedRoot.Show(false);
  parallelView.Show(false);
  comingSoonBackground.Show(false);
  loadingIndicator.Show(false);
  SetState("");
  onSelect = {};
  button->SetInteractable(false);
}

void SetCollectibleView::SetState(std::string_view availability) {
  // An availability other than these three leaves all the tags hidden.
  forSaleTag.Show(availability == AvailabilityState::ForSale);
  soldOutTag.Show(availability == AvailabilityState::SoldOut);
  for (const auto& object : unreleasedObjects) object.Show(availability == AvailabilityState::ComingSoon);
}
}  // namespace Corvid
