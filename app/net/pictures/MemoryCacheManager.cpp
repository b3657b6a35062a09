/*
 * Lends out pictures as handles whose deleter, a Loan, brings them back. FetchTexture counts a
 * loan on the picture's entry and TakeBack counts it down; an entry with a count above zero can't
 * be evicted to make room. A picture without an entry is lent uncounted, and offered to the cache
 * on its return. The byte level has no loans, as it gives out copies.
 */
#include "app/net/pictures/MemoryCacheManager.h"

#include <fmt/format.h>

#include "app/core/device/MemoryManager.h"
#include "app/core/log/AppLog.h"
#include "engine/draw/pictures/Texture.h"

namespace Corvid {
// A loan gives the texture back to the cache when the last copy of its handle goes.
struct MemoryCacheManager::Loan {
  Ref<MemoryCacheManager> Lender;
  std::string Url;
  std::shared_ptr<Engine::Texture> Texture;
  bool IsKept = true;

  void operator()(Engine::Texture*) {
    Lender.Try(&MemoryCacheManager::TakeBack, *this);
    // The deleter lives on while weak references to the handle remain, so the texture must be let
    // go here.
    Texture = nullptr;
  }
};

std::int64_t MemoryCacheManager::TextureRef::Size() const {
  return std::int64_t(Texture->GetBytes());
}

MemoryCacheManager::MemoryCacheManager() : MemoryCacheManager(ConfigForDeviceMemory()) {}

Task<bool> MemoryCacheManager::StartupAsync() {
  co_return true;
}

MemoryCacheManager::Sizes MemoryCacheManager::ConfigForDeviceMemory() {
  static constexpr std::int64_t MEBIBYTE = 1 << 20;
  // By DeviceMemoryLevel.
  static constexpr Sizes SIZES[] = {{5, 5}, {10, 10}, {50, 100}, {100, 200}};
  // The level's number picks the row, so the rows must match the enum's order: level 2 gives 50
  // MiB for textures and 100 MiB for bytes.
  const Sizes sizes = SIZES[int(MemoryManager::GetDeviceMemoryLevel())];
  return {sizes.L1CacheSize * MEBIBYTE, sizes.L2CacheSize * MEBIBYTE};
}

TextureHandle MemoryCacheManager::Lend(const std::string& url, const std::shared_ptr<Texture>& texture) {
  return {texture.get(), Loan{this, url, texture}};
}

TextureHandle MemoryCacheManager::FetchTexture(const std::string& url) {
  TextureRef* entry = l1Cache.Find(url);
  if (!entry) return nullptr;
  ++entry->Count;
  return Lend(url, entry->Texture);
}

bool MemoryCacheManager::TryKeep(const std::string& url, std::shared_ptr<Texture> texture) {
  return l1Cache.TryPut(url, {std::move(texture)}, [](const TextureRef& entry) { return entry.Count == 0; });
}

TextureHandle MemoryCacheManager::SaveToCache(const std::string& url, std::shared_ptr<Texture> texture) {
  TryKeep(url, texture);
  TextureHandle shared = FetchTexture(url);  // perhaps the texture of a fetch that was quicker
  return shared ? shared : Lend(url, texture);
}

void MemoryCacheManager::TakeBack(const Loan& loan) {
  TextureRef* entry = l1Cache.Find(loan.Url);
  if (!entry && loan.IsKept) TryKeep(loan.Url, loan.Texture);
  // An entry with another texture isn't the one this loan was counted on. After TryKeep `entry` is
  // still null, so the new entry keeps its count of 0.
  if (!entry || entry->Texture != loan.Texture) return;
  if (--entry->Count == 0 && !loan.IsKept) l1Cache.Purge(loan.Url);
}

void MemoryCacheManager::DontKeep(const TextureHandle& texture) {
  // Copies of a handle share one Loan, but each FetchTexture makes its own, and the last loan to
  // return decides. A handle without a Loan is left alone.
  if (Loan* loan = std::get_deleter<Loan>(texture)) loan->IsKept = false;
}

std::optional<std::string> MemoryCacheManager::FetchBytes(const std::string& url) {
  const ByteArrayRef* entry = l2Cache.Find(url);
  return entry ? std::optional(entry->Bytes) : std::nullopt;
}

bool MemoryCacheManager::SaveToCache(const std::string& url, std::string bytes) {
  return l2Cache.Find(url) || l2Cache.TryPut(url, {std::move(bytes)});
}

int MemoryCacheManager::GetActiveCount() const {
  return int(std::ranges::count_if(l1Cache.GetItems(), [](const auto& item) { return item.Held.Count > 0; }));
}

void MemoryCacheManager::Clear(float percentage) {
  l2Cache.Purge();
  // The keys are copied first, because Purge takes items out of the list that is being walked.
  std::vector<std::string> idle;  // the most recently used picture first
  for (const auto& item : l1Cache.GetItems())
    if (item.Held.Count == 0) idle.push_back(item.Id);
  // Rounded up, and taken from the end, where the longest unused are: of 5 idle pictures at 0.5,
  // ceil(2.5) = 3 go, those at indexes 2 to 4.
  const int all = int(idle.size()), removed = std::clamp(int(std::ceil(float(all) * percentage)), 0, all);
  for (int i = all - removed; i < all; ++i) l1Cache.Purge(idle[i]);
  if (removed > 0)
    AppLog::LogWarning(fmt::format("MemoryCacheManager removed {}/{} unused texture{} from the L1 cache",
                                   removed, all, removed > 1 ? "s" : ""));
}
}  // namespace Corvid
