// LRUDiskCache: a folder of files that is bounded by size and by age. It works on the calling thread.
// (Pictures have a cache of their own, Caching::LRUDiskCache.) Ready for files that can be fetched again.
#pragma once
#include <filesystem>

#include "app/Corvid.h"

namespace Corvid {
class LRUDiskCache {
 public:
  static constexpr std::int64_t DEFAULT_UNWRITABLE_SPACE = 300 << 20;  // of the device, which stays free

  // The folder lies in the data folder. What it holds already is purged at once.
  LRUDiskCache(const std::string& name, std::int64_t maxSize, TimeSpan lifeSpan);

  // Never replaces a file. Without `deleteIfNeeded`, data for which there is no room aren't kept.
  void Add(std::string_view key, std::string_view data, bool deleteIfNeeded);
  bool Remove(std::string_view key);
  // Counts as a use of the file. Unset when there is no such file.
  std::optional<std::filesystem::path> GetPath(std::string_view key) const;

  // Deletes the files that weren't used within the life span, then the oldest until the rest fits.
  void Purge();
  void Clear();

  // For callers who write a file themselves: where it goes,
  // and by how much that has changed the folder's size.
  std::filesystem::path GetFilePath(std::string_view key) const;
  void AdjustTotalSize(std::int64_t bytes) { m_TotalSize += bytes; }
  static std::filesystem::path GetCacheDirectoryWithName(const std::string& name);

 private:
  bool HasRoomFor(std::int64_t bytes) const;
  bool DeleteFile(const std::filesystem::path& file, std::int64_t size);

  std::filesystem::path m_CacheDirectoryPath;
  std::int64_t m_MaxSize, m_TotalSize = 0;
  TimeSpan m_LifeSpan;
};
}  // namespace Corvid
