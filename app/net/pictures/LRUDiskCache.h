// LRUDiskCache: downloaded files in one folder, within the size that the user allows and never on the
// device's last 300 MiB. What was used longest ago goes first. All work on files is done on the worker pool.
#pragma once
#include <filesystem>

#include "app/core/settings/AppSettings.h"
#include "engine/base/Latest.h"

namespace Corvid::Caching {
class LRUDiskCache : public std::enable_shared_from_this<LRUDiskCache> {
 public:
  static constexpr std::int64_t DefaultUnwritableSpace = 300 << 20;

  // The name is that of a folder in the data folder.
  static std::shared_ptr<LRUDiskCache> Open(const std::string& name, CacheMode cacheMode);

  // Keys are any text: a file is named by the digest of its key.
  std::filesystem::path GetPath(const std::string& key) const;
  // Counts as a use of the file.
  Task<std::optional<std::string>> Read(std::string key) const;
  // Never overwrites a file. The data are dropped while there is no room for them, or room is being made.
  Task<> Add(std::string key, std::string data);
  Task<> Remove(std::string key);

  void ChangeMode(CacheMode newMode);
  CacheMode GetMode() const { return mode; }
  // Deletes all files, behind the loading overlay.
  Task<> Empty();

  std::int64_t GetTotalSize() const { return totalSize; }

 private:
  Task<> Measure();
  void AdjustTotalSize(std::int64_t bytes);
  Task<> ClearSpace();
  Task<> Purge(double desiredSize);
  // Does the work after all that was asked for before.
  template <class Work>
  auto InTurn(Work work) const;

  std::filesystem::path directory;
  CacheMode mode = CacheMode::Medium;
  std::int64_t maxSize = 0, totalSize = 0, availableDiskSpace = 0;
  Task<> measuring;
  Latest purge;
  int purges = 0;  // how many haven't ended yet
};
}  // namespace Corvid::Caching
