/*
 * Fills a carousel with one card for each award. Initialize keeps the models and callback, then
 * gives the scroll view their number; OnCellAdded looks up the model for each cell that is added.
 * Models must therefore be in place before the scroll view is set up.
 */
#include "app/rewards/awards/AwardsController.h"

#include "app/rewards/awards/AwardItemView.h"
#include "app/ui/enhanceables/EnhanceablePanel.h"
#include "app/ui/lists/scroll/SnapScrollView.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(AwardsController, FIELD(snapScrollView), FIELD(awardRoot), FIELD(enhanceablePanel))

void AwardsController::OnCreated() {
  Listen(snapScrollView->CellAdded, &AwardsController::OnCellAdded);
}

void AwardsController::Initialize(AwardModels awards, Handler<void()> onClaimCb, bool retainPosition,
                                  bool isClaimTracked) {
  // The listener from OnCreated has to be there before Init, or cells would be added without being
  // filled.
  EnsureCreated();
  if (awards.empty()) return SetActive(false);
  models = std::move(awards);
  onClaim = std::move(onClaimCb);
  trackClaimOrigin = isClaimTracked;
  SetActive(true);
  const int count = int(models.size());
  // Read before Clear, while the old place is still known. With index 4 of five awards and one now
  // gone, count is 4 and the place becomes 3. The early return above keeps count at 1 or more,
  // which clamp needs.
  const int start = retainPosition ? std::clamp(snapScrollView->GetItemIndex(), 0, count - 1) : 0;
  snapScrollView->Clear();
  snapScrollView->Init(count, start, count > 1);
}

void AwardsController::OnCellAdded(const Ref<ScrollCell>& cell, int index) {
  const auto card = cell->Find<AwardItemView>();
  Listen(card->ExpandButtonClicked, &AwardsController::OnToggleExpand);
  card->Initialize(models.at(size_t(index)), onClaim, int(models.size()), trackClaimOrigin);
}

void AwardsController::OnToggleExpand() {
  enhanceablePanel.Try(&EnhanceablePanel::Toggle);
}
}  // namespace Corvid
