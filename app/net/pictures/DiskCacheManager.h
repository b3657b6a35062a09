// DiskCacheManager: owns the cache of downloaded pictures on the device.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/net/pictures/LRUDiskCache.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class DiskCacheManager : public StartupSingleton<DiskCacheManager>, public IStartupSystemAsync {
 public:
  static constexpr const char* ImageCacheFolder = "Cache/ImageCache";

  // Also empties the folders in which former versions kept their files.
  Task<bool> StartupAsync() override;
  std::shared_ptr<Caching::LRUDiskCache> GetTextureDiskCache();
  // Deletes all that is kept of downloads, behind the loading overlay.
  Task<> ClearImages();

 private:
  void OnEngagementInitialized();

  std::shared_ptr<Caching::LRUDiskCache> textureDiskCache;
};
}  // namespace Corvid
