/*
 * Keeps running totals of the folder's size and the free disk space, and decides from them whether
 * to write or purge, without listing the folder for each file added. Measure sets the totals; Add,
 * Remove and Purge adjust them by the bytes they move. Writes, deletions and measurements queue up
 * under the folder's name, while reads go to the pool without waiting for that queue.
 */
#include "app/net/pictures/LRUDiskCache.h"

#include <fmt/format.h>

#include "app/core/config/ConfigManager.h"
#include "app/core/log/AppLog.h"
#include "app/ui/loading/LoadingLease.h"
#include "engine/base/Crypto.h"
#include "engine/base/OnExit.h"
#include "engine/base/Queue.h"
#include "engine/device/Files.h"

namespace Corvid::Caching {
static constexpr std::int64_t MEBIBYTE = 1 << 20;
static constexpr double SHARE_AFTER_PURGE = 0.9;

static std::int64_t SizeOf(const std::vector<Files::Entry>& files) {
  std::int64_t size = 0;
  for (const Files::Entry& file : files) size += file.Size;
  return size;
}

template <class Work>
auto LRUDiskCache::InTurn(Work work) const {
  return Background(std::move(work), directory.string());
}

std::shared_ptr<LRUDiskCache> LRUDiskCache::Open(const std::string& name, CacheMode cacheMode) {
  auto cache = std::make_shared<LRUDiskCache>();
  cache->directory = Files::GetDataFolder() / name;
  // Must be set before ChangeMode, whose ClearSpace waits for it: with both totals still 0 it
  // would find nothing to purge.
  cache->measuring = cache->Measure();
  cache->ChangeMode(cacheMode);
  return cache;
}

Task<> LRUDiskCache::Measure() {
  std::tie(totalSize, availableDiskSpace) = co_await InTurn([folder = directory] {
    Files::MakeFolder(folder);
    return std::pair(SizeOf(Files::List(folder)), Files::GetFreeSpace());
  });
}

void LRUDiskCache::AdjustTotalSize(std::int64_t bytes) {
  totalSize += bytes;
  availableDiskSpace -= bytes;
}

std::filesystem::path LRUDiskCache::GetPath(const std::string& key) const {
  return directory / Sha256Hex(key);
}

Task<std::optional<std::string>> LRUDiskCache::Read(std::string key) const {
  return Background([file = GetPath(key)]() -> std::optional<std::string> {
    if (!Files::Has(file)) return {};
    Files::Touch(file);
    return Files::Read(file);
  });
}

Task<> LRUDiskCache::Add(std::string key, std::string data) {
  // Measure overwrites the totals when it ends, so an adjustment made before that would be lost.
  co_await measuring;
  const auto size = std::int64_t(data.size());
  if (size > maxSize || purges > 0) co_return;
  if (availableDiskSpace - size < DefaultUnwritableSpace || totalSize > maxSize)
    co_return co_await ClearSpace();
  // Booked before the write, so that another Add in the meantime sees the space as taken. It is
  // given back below when the file was there already or couldn't be written.
  AdjustTotalSize(size);
  const bool isWritten = co_await InTurn([file = GetPath(key), data = std::move(data)] {
    return !Files::Has(file) && Files::WriteAtOnce(file, data);
  });
  if (!isWritten) AdjustTotalSize(-size);
}

Task<> LRUDiskCache::Remove(std::string key) {
  AdjustTotalSize(-co_await InTurn([file = GetPath(key)] {
    // Takes the error in place of an exception. A file that is missing or can't be deleted yields
    // 0, which leaves the totals as they are.
    std::error_code missing;
    const auto size = std::int64_t(std::filesystem::file_size(file, missing));
    return !missing && Files::Delete(file) ? size : 0;
  }));
}

void LRUDiskCache::ChangeMode(CacheMode newMode) {
  mode = newMode;
  maxSize = MEBIBYTE * (mode == CacheMode::High
                            ? ConfigManager::Get(ConfigSection::Cache, "HighCacheModeSize", 2000)
                            : ConfigManager::Get(ConfigSection::Cache, "MediumCacheModeSize", 1000));
  // A running purge aims at the old size, so it is told to stop before a new target is worked out.
  purge.Forget();
  Forget(ClearSpace());
}

Task<> LRUDiskCache::ClearSpace() {
  co_await measuring;
  // With 200 MiB free the shortfall is 100. If the files take 800 of an allowed 1000, the bound is
  // 700 and the purge aims at 630, which leaves some room before the next one. A shortfall larger
  // than the cache gives 0, and then all files are tried.
  const std::int64_t shortfall = DefaultUnwritableSpace - availableDiskSpace;
  const std::int64_t bound =
      shortfall > 0 ? std::max<std::int64_t>(0, std::min(totalSize - shortfall, maxSize)) : maxSize;
  const double desiredSize = double(bound) * SHARE_AFTER_PURGE;
  if (desiredSize < double(totalSize)) co_await Purge(desiredSize);
}

// The answer is how many bytes were freed.
static std::int64_t DeleteOldest(const Files::Path& folder, double desiredSize,
                                 const std::stop_token& token) {
  std::vector<Files::Entry> files = Files::List(folder);
  std::ranges::sort(files, {}, &Files::Entry::LastUse);
  const std::int64_t before = SizeOf(files);
  std::int64_t freed = 0;
  for (const Files::Entry& file : files) {
    if (double(before - freed) < desiredSize || token.stop_requested()) break;
    if (Files::Delete(folder / file.Name)) freed += file.Size;
  }
  return freed;
}

Task<> LRUDiskCache::Purge(double desiredSize) {
  // A count and not a flag, because a purge that was told to stop may still be ending when the
  // next begins, and Add must hold off until both are over.
  ++purges;
  const OnExit ended([this] { --purges; });
  AppLog::Log(fmt::format("Deleting files. Current total file size (MB){}", totalSize / MEBIBYTE));
  AdjustTotalSize(-co_await InTurn([folder = directory, desiredSize, token = purge.Begin().Token()] {
    return DeleteOldest(folder, desiredSize, token);
  }));
  AppLog::Log(fmt::format("Updated total file size (MB){}", totalSize / MEBIBYTE));
}

Task<> LRUDiskCache::Empty() {
  purge.Forget();
  const LoadingLease loading;
  // Queued ahead of the measuring, which then makes the folder anew and sets the totals. Replacing
  // `measuring` makes later calls of Add wait for that.
  Forget(InTurn([folder = directory] { Files::Delete(folder); }));
  measuring = Measure();
  co_await measuring;
}
}  // namespace Corvid::Caching
