/*
 * Opens the picture cache at startup or at first use, whichever comes first, in the mode the user
 * chose. The mode is set again once engagement is ready, which makes the cache read its sizes
 * anew. A failed folder deletion fails the startup, but is only logged by ClearImages.
 */
#include "app/net/pictures/DiskCacheManager.h"

#include "app/core/log/AppLog.h"
#include "app/services/engagement/EngagementManager.h"
#include "engine/base/Queue.h"
#include "engine/device/Files.h"

namespace Corvid {
static CacheMode GetChosenMode() {
  return AppSettings::GetValueForSetting<CacheMode>(AppSettings::CACHE_MODE_KEY);
}

static Task<bool> DeleteDirectory(const char* name) {
  // A folder that isn't there counts as success and isn't made; one that is there must be both
  // deleted and made again.
  return Background([folder = Files::GetDataFolder() / name] {
    return !Files::Has(folder) || (Files::Delete(folder) && Files::MakeFolder(folder));
  });
}

Task<bool> DiskCacheManager::StartupAsync() {
  GetTextureDiskCache();
  if (const Ref<EngagementManager> engagement = EngagementManager::Instance())
    Listen(engagement->OnEngagementReady, &DiskCacheManager::OnEngagementInitialized);
  // Both deletions are asked for before either is awaited, so a failure of the first doesn't
  // prevent the second.
  const Task<bool> images = DeleteDirectory("ImageManager"), sounds = DeleteDirectory("SoundManager");
  co_return (co_await images) && (co_await sounds);
}

Task<> DiskCacheManager::ClearImages() {
  const Task<bool> other = DeleteDirectory("HTTPCache");
  co_await GetTextureDiskCache()->Empty();
  if (!co_await other) AppLog::LogWarning("The folder HTTPCache could not be emptied");
}

std::shared_ptr<Caching::LRUDiskCache> DiskCacheManager::GetTextureDiskCache() {
  if (!textureDiskCache) textureDiskCache = Caching::LRUDiskCache::Open(ImageCacheFolder, GetChosenMode());
  return textureDiskCache;
}

// Remote settings may give the cache's modes other sizes.
void DiskCacheManager::OnEngagementInitialized() {
  GetTextureDiskCache()->ChangeMode(GetChosenMode());
}
}  // namespace Corvid
