// MemoryCacheManager: pictures in memory, by their address. The first level holds them ready to show, and
// drops none that somebody holds; the second holds their bytes as they came.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/net/pictures/LRUCache.h"
#include "app/net/pictures/TextureHandle.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class MemoryCacheManager : public StartupSingleton<MemoryCacheManager>, public IStartupSystemAsync {
 public:
  MemoryCacheManager();
  Task<bool> StartupAsync() override;

  // Looks in the first level only. Absent when the picture isn't there.
  TextureHandle FetchTexture(const std::string& url);
  // Takes in a new picture, and gives the handle to show it by. A picture that finds no room now is offered
  // again when that handle goes.
  TextureHandle SaveToCache(const std::string& url, std::shared_ptr<Texture> texture);
  // Lets the picture leave the first level with its last holder.
  static void DontKeep(const TextureHandle& texture);

  std::optional<std::string> FetchBytes(const std::string& url);
  // False when the bytes are more than the second level holds.
  bool SaveToCache(const std::string& url, std::string bytes);

  // For when memory is short: drops the second level, and this share of the pictures that nobody holds.
  void Clear(float percentage);

  // Both count pictures of the first level.
  int GetCurrentCount() const { return l1Cache.GetCurrentCount(); }
  int GetActiveCount() const;

 private:
  struct TextureRef {
    std::shared_ptr<Engine::Texture> Texture;
    int Count = 0;  // of the handles that were given out

    std::int64_t Size() const;
  };
  struct ByteArrayRef {
    std::string Bytes;

    std::int64_t Size() const { return std::int64_t(Bytes.size()); }
  };
  struct Loan;
  struct Sizes {
    std::int64_t L1CacheSize, L2CacheSize;
  };

  explicit MemoryCacheManager(Sizes sizes) : l1Cache(sizes.L1CacheSize), l2Cache(sizes.L2CacheSize) {}
  static Sizes ConfigForDeviceMemory();
  bool TryKeep(const std::string& url, std::shared_ptr<Texture> texture);
  TextureHandle Lend(const std::string& url, const std::shared_ptr<Texture>& texture);
  void TakeBack(const Loan& loan);

  Caching::LRUCache<std::string, TextureRef> l1Cache;
  Caching::LRUCache<std::string, ByteArrayRef> l2Cache;
};
}  // namespace Corvid
