/*
 * Shows the size and mode of the disk cache for pictures, and lets the user empty it or switch its
 * mode. The controller asks the cache again in each frame and passes the answers to the view,
 * while taps go the other way, to the cache.
 */
#include "app/settings/CacheSettingsController.h"

#include "app/net/pictures/DiskCacheManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"

namespace Corvid {
COMPONENT(CacheSettingsView, FIELD(cacheLabel), FIELD(clearCacheButton), FIELD(performanceToggle))
COMPONENT(CacheSettingsController, FIELD(cacheSettingsView))

static std::shared_ptr<Caching::LRUDiskCache> GetImageCache() {
  return DiskCacheManager::Instance()->GetTextureDiskCache();
}

// High shows as on, any other mode as off. It is set quietly because this runs in every frame, and
// a change event would lead back to ChangeMode.
void CacheSettingsView::SelectToggle(CacheMode cacheMode) {
  performanceToggle->SetQuietly(cacheMode == CacheMode::High);
}

void CacheSettingsView::SetCacheSize(float cacheSize) {
  cacheLabel->SetTerm("Common/Cache: {0}Mb", cacheSize);
}

// The view, its button and its toggle are used unchecked, so the scene has to supply them.
void CacheSettingsController::OnCreated() {
  Listen(cacheSettingsView->clearCacheButton->Clicked, &CacheSettingsController::ClearCacheClicked);
  Listen(cacheSettingsView->performanceToggle->Changed,
         &CacheSettingsController::OnPerformanceToggleSelected);
}

// Pictures come and go while the screen is shown, and another row may change the mode.
void CacheSettingsController::OnFrame() {
  // 1 << 20 is 1048576, so a size of 5242880 is 5 megabytes.
  static constexpr float MEGABYTE = 1 << 20;
  const std::shared_ptr<Caching::LRUDiskCache> cache = GetImageCache();
  cacheSettingsView->SelectToggle(cache->GetMode());
  if (std::exchange(shownSize, cache->GetTotalSize()) != shownSize)
    cacheSettingsView->SetCacheSize(float(shownSize) / MEGABYTE);
}

// Off means Medium, which SelectToggle shows as off again.
void CacheSettingsController::OnPerformanceToggleSelected(bool isOn) {
  GetImageCache()->ChangeMode(isOn ? CacheMode::High : CacheMode::Medium);
}

Task<> CacheSettingsController::ClearCacheClicked() {
  return DiskCacheManager::Instance()->ClearImages();
}
}  // namespace Corvid
