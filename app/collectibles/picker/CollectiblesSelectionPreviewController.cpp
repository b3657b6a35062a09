/*
 * Keeps the list of chosen cards, the cache tag and the layouts, and passes them to an inner
 * controller that displays them. Clicks, removals and refreshes travel the other way, as events
 * for the owner. Reloading and switching the layout both go through Show again with the kept
 * values.
 */
#include "app/collectibles/picker/CollectiblesSelectionPreviewController.h"

#include "app/collectibles/removable/IRemovableCollectiblesController.h"
#include "app/core/settings/AppSettings.h"
#include "app/profile/ProfileManager.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(CollectiblesSelectionPreviewController, FIELD(previewCollectiblesController), METHOD(Refresh))

void CollectiblesSelectionPreviewController::OnCreated() {
  if (!Check(previewCollectiblesController, "previewCollectiblesController")) return;
  using Self = CollectiblesSelectionPreviewController;
  Listen(previewCollectiblesController->CollectibleClicked, &Self::OnClicked);
  Listen(previewCollectiblesController->RemoveCollectibleSelected, &Self::OnRemove);
  Listen(previewCollectiblesController->RefreshSelected, &Self::Refresh);
  Listen(previewCollectiblesController->SwitchViewModeSelected, &Self::OnSwitchViewMode);
}

void CollectiblesSelectionPreviewController::Show(CollectibleModels cards, CacheTag tag,
                                                  std::vector<ViewMode> layouts) {
  // Makes sure that OnCreated has connected the inner controller's events before any cards are
  // shown.
  EnsureCreated();
  Show(true);
  collectibleModels = std::move(cards);
  cacheTag = std::move(tag);
  previewModes = std::move(layouts);
  // Chosen once, after previewModes is set, because ChooseViewMode reads it. Later showings keep
  // the layout, and OnSwitchViewMode changes it.
  if (!viewMode) viewMode = ChooseViewMode();
  if (!previewCollectiblesController) return;
  const CollectibleCreationData look = CollectibleCreationData::Default();
  previewCollectiblesController->SetViewMode(*viewMode, previewModes);
  previewCollectiblesController->Show(collectibleModels, ProfileManager::GetCurrentId(), cacheTag, look);
  previewCollectiblesController->SetEditing(true, look);
}

// Drops the cards but keeps viewMode, so the next showing has the same layout.
void CollectiblesSelectionPreviewController::Hide() {
  Show(false);
  previewCollectiblesController.Try(&IRemovableCollectiblesController::Hide);
  collectibleModels.clear();
}

// The inner controller decides first. The kept list follows only when it agrees, so that a later
// reload doesn't bring the removed card back.
bool CollectiblesSelectionPreviewController::RemoveCollectible(int index, const Card& card) {
  if (!previewCollectiblesController || !previewCollectiblesController->RemoveCollectible(index, card))
    return false;
  if (index >= 0 && index < std::ssize(collectibleModels))
    collectibleModels.erase(collectibleModels.begin() + index);
  return true;
}

bool CollectiblesSelectionPreviewController::AddCollectibles(const std::map<int, Card>& cards) {
  return previewCollectiblesController && previewCollectiblesController->AddCollectibles(cards);
}

void CollectiblesSelectionPreviewController::ReloadAndScrollToTop() {
  if (previewCollectiblesController) {
    previewCollectiblesController->ShowLoading();
    previewCollectiblesController->ResetLastScrollPosition();
  }
  // Show moves its arguments into these same members, so it is given copies.
  Show(CollectibleModels(collectibleModels), cacheTag, std::vector<ViewMode>(previewModes));
}

// ---- The layout

ViewMode CollectiblesSelectionPreviewController::ChooseViewMode() const {
  const ViewMode last = ViewMode(AppSettings::CollectiblesSelectionPreviewMode.GetValue());
  // The stored number may name a layout that isn't offered here, or none at all. With layouts
  // given, it has to be one of them, or the first is taken; without any, a known layout will do,
  // or else LIST.
  const bool isOffered = previewModes.empty() ? std::ranges::count(EnumValues<ViewMode>(), last) > 0
                                              : std::ranges::count(previewModes, last) > 0;
  if (isOffered) return last;
  return previewModes.empty() ? ViewMode::LIST : previewModes.front();
}

void CollectiblesSelectionPreviewController::OnSwitchViewMode(ViewMode next) {
  // Set before Show, which keeps a layout that is already there.
  viewMode = next;
  AppSettings::CollectiblesSelectionPreviewMode.SetValue(int(next));
  Show(CollectibleModels(collectibleModels), cacheTag, std::vector<ViewMode>(previewModes));
}
}  // namespace Corvid
