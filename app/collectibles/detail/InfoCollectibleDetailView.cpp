/*
 * Fills a cell's info page when its small card arrives and blanks it when the card goes. The
 * overrides are the steps in which cards are placed: GetHolder names the spot on the page, and the
 * other two follow the card's coming and going. Init should run before the first card, because
 * showsSetName is read at each arrival.
 */
#include "app/collectibles/detail/InfoCollectibleDetailView.h"

#include "app/collectibles/cards/CollectibleController.h"
#include "app/collectibles/detail/CollectibleDetailInfoView.h"
#include "app/collectibles/detail/CollectibleDetailModeData.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(InfoCollectibleDetailView)

static Ref<CollectibleDetailInfoView> PageOf(const Ref<SceneObject>& cell) {
  // Inactive objects are searched too, so a page is found even while it isn't shown.
  return cell->GetBelow<CollectibleDetailInfoView>(Inactive::Too);
}

void InfoCollectibleDetailView::Init(const CollectibleDetailModeData& modeData) {
  showsSetName = modeData.CanSetName();
}

Ref<SceneObject> InfoCollectibleDetailView::GetHolder(const Ref<SceneObject>& cell) const {
  return PageOf(cell)->GetInfoCollectibleWindow();
}

void InfoCollectibleDetailView::OnCardCame(const Ref<SceneObject>& cell,
                                           const Ref<CollectibleController>& card) {
  PageOf(cell)->UpdateInfoView(*card->GetModel(), showsSetName);
}

void InfoCollectibleDetailView::OnCardGoes(const Ref<SceneObject>& cell, const Ref<CollectibleController>&) {
  PageOf(cell).Try(&CollectibleDetailInfoView::Reset);
}
}  // namespace Corvid
