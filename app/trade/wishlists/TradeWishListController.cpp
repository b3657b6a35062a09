/*
 * Sets up the lists of one profile and keeps one of them open at a time. Initialize decides which
 * are shown and which is maximized; afterwards a list raises Wanted, and Open closes the others
 * before it opens that one.
 */
#include "app/trade/wishlists/TradeWishListController.h"

#include "app/profile/ProfileManager.h"
#include "app/trade/wishlists/ModeCollectionController.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Canvas.h"

namespace Corvid {
COMPONENT(TradeWishListController, FIELD(lists), FIELD(canvas))

void TradeWishListController::OnCreated() {
  for (const auto& list : lists) Listen(list->Wanted, &TradeWishListController::Open);
  Listen(canvas->Switched, &TradeWishListController::OnCanvasSwitched);
}

void TradeWishListController::Initialize(const TradeWishListInitializerData& shown) {
  data = shown;
  if (data.ProfileId.empty()) data.ProfileId = ProfileManager::GetCurrentId();
  ListSectionType open = data.Type.value_or(ListSectionType::Tradelist);
  for (const auto& list : lists) {
    const bool isShown = !data.Type || list->GetModeType() == *data.Type;
    list.Show(isShown);
    if (!isShown) continue;
    list->Init(data.ProfileId, data.Type.has_value());
    // A list that resumed its editing in Init is opened in place of the default, so unsaved
    // changes are in view.
    if (list->IsInEditMode()) open = list->GetModeType();
  }
  for (const auto& list : lists) list->SetMaximized(list->GetModeType() == open);
}

Task<> TradeWishListController::Open(Ref<ModeCollectionController> opened, bool toEdit) {
  for (const auto& list : lists)
    if (list != opened && !co_await list->TryCloseAsync()) co_return;
  // Reached only when the other lists have closed; if the user keeps editing one, the wanted list
  // stays as it was.
  opened->SetMaximized(true);
  if (toEdit) opened->SetInEditMode(true);
}

// The user's own lists may have been changed elsewhere. One that is being edited stays.
void TradeWishListController::OnCanvasSwitched() {
  if (!canvas->IsEnabled()) {
    wasHidden = true;
    return;
  }
  if (!std::exchange(wasHidden, false) || data.ProfileId != ProfileManager::GetCurrentId()) return;
  for (const auto& list : lists)
    if (list->IsActive() && !list->IsInEditMode()) list->RefreshCollection(true);
}
}  // namespace Corvid
