/*
 * Keeps data in files of one folder and their total size in memory, so that Add can compare it
 * with the limit without listing the folder. The files' times of last use decide what Purge
 * deletes first. Deletions go through DeleteFile, which keeps the total in step; callers who write
 * files themselves must report the change with AdjustTotalSize.
 */
#include "app/shelf/storage/LRUDiskCache.h"

#include "engine/base/text/Text.h"
#include "engine/device/Files.h"

namespace Corvid {
namespace fs = std::filesystem;

LRUDiskCache::LRUDiskCache(const std::string& name, std::int64_t maxSize, TimeSpan lifeSpan)
    : m_CacheDirectoryPath(GetCacheDirectoryWithName(name)), m_MaxSize(maxSize), m_LifeSpan(lifeSpan) {
  Files::MakeFolder(m_CacheDirectoryPath);
  // Files from earlier runs count too, and must be summed before Purge compares the total with the
  // limit.
  for (const Files::Entry& file : Files::List(m_CacheDirectoryPath)) m_TotalSize += file.Size;
  Purge();
}

fs::path LRUDiskCache::GetCacheDirectoryWithName(const std::string& name) {
  return fs::absolute(Files::GetDataFolder() / name);
}

// A file is named after its key, escaped so that no key leads out of the folder, or names the folder itself.
fs::path LRUDiskCache::GetFilePath(std::string_view key) const {
  const bool isFolder = key.empty() || key == "." || key == "..";
  return m_CacheDirectoryPath / ((isFolder ? "%" : "") + EscapeUrl(key));
}

bool LRUDiskCache::HasRoomFor(std::int64_t bytes) const {
  return m_TotalSize + bytes <= m_MaxSize && Files::GetFreeSpace() - bytes >= DEFAULT_UNWRITABLE_SPACE;
}

void LRUDiskCache::Add(std::string_view key, std::string_view data, bool deleteIfNeeded) {
  const std::int64_t size = std::ssize(data);
  if (Files::Has(GetFilePath(key)) || size > m_MaxSize) return;
  const bool hasRoom = HasRoomFor(size);
  if (!hasRoom && !deleteIfNeeded) return;
  // The new size is counted before the purge, so that Purge makes room for it. With a limit of
  // 100, 90 in use and 30 to add, the total is 120, and files go until it is at most 100. A failed
  // write takes the 30 off again.
  m_TotalSize += size;
  if (!hasRoom) Purge();
  if (!Files::WriteAtOnce(GetFilePath(key), data)) m_TotalSize -= size;
}

bool LRUDiskCache::Remove(std::string_view key) {
  std::error_code missing;
  // The size must be read while the file still exists, as DeleteFile takes it off the total.
  const auto size = std::int64_t(fs::file_size(GetFilePath(key), missing));
  return !missing && DeleteFile(GetFilePath(key), size);
}

std::optional<fs::path> LRUDiskCache::GetPath(std::string_view key) const {
  const fs::path file = GetFilePath(key);
  if (!Files::Has(file)) return std::nullopt;
  Files::Touch(file);
  return file;
}

void LRUDiskCache::Purge() {
  std::vector<Files::Entry> files = Files::List(m_CacheDirectoryPath);
  std::ranges::sort(files, {}, &Files::Entry::LastUse);
  for (const Files::Entry& file : files) {
    const std::chrono::duration<double> age = fs::file_time_type::clock::now() - file.LastUse;
    // The files are sorted by last use, oldest first, so once one is young enough and the total
    // fits, the rest can stay too.
    if (age.count() <= m_LifeSpan.TotalSeconds() && m_TotalSize <= m_MaxSize) return;
    DeleteFile(m_CacheDirectoryPath / file.Name, file.Size);
  }
}

void LRUDiskCache::Clear() {
  for (const Files::Entry& file : Files::List(m_CacheDirectoryPath))
    DeleteFile(m_CacheDirectoryPath / file.Name, file.Size);
}

bool LRUDiskCache::DeleteFile(const fs::path& file, std::int64_t size) {
  if (!Files::Delete(file)) return false;
  m_TotalSize -= size;
  return true;
}
}  // namespace Corvid
