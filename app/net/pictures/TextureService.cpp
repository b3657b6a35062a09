#include "app/net/pictures/TextureService.h"

#include "app/core/log/AppLog.h"
#include "app/net/pictures/DiskCacheManager.h"
#include "app/net/pictures/MemoryCacheManager.h"
#include "engine/base/Queue.h"
#include "engine/base/Ration.h"
#include "engine/draw/pictures/Texture.h"

namespace Corvid {
// Pictures may be wanted before start-up has come to the caches.
static Ref<MemoryCacheManager> Memory() {
  return MemoryCacheManager::Create();
}
static std::shared_ptr<Caching::LRUDiskCache> Disk() {
  return DiskCacheManager::Create()->GetTextureDiskCache();
}

// Bytes a frame. A new picture goes to the graphics memory in the frame that shows it, which a dozen at once
// would make too long.
static Ration newPictures(1 << 20);

// A slow picture may take this long. Those who wait for it give up a silent one much sooner.
static constexpr double LONGEST_DOWNLOAD = 300;  // seconds

// Another try may bring what the line or the server failed to send, but not what the server lacks.
static bool MayCome(const std::string& url, const Http::Answer& answer) {
  static constexpr int REQUEST_TIMEOUT = 408, TOO_MANY_REQUESTS = 429, SERVER_ERROR = 500;
  if (!url.starts_with("https://")) return false;  // no server is ever asked for that
  if (answer.Kind != Http::Result::StatusError) return answer.Kind != Http::Result::TooLarge;
  return answer.Status >= SERVER_ERROR || answer.Status == REQUEST_TIMEOUT ||
         answer.Status == TOO_MANY_REQUESTS;
}

Task<FetchedTexture> TextureService::FetchTextureAsync(std::string url, std::stop_token token,
                                                       bool enableCaching, Http::LastHeard heard) {
  if (url.empty()) co_return FetchedTexture();
  FetchedTexture fetched;
  if (enableCaching) {
    if (TextureHandle ready = Memory()->FetchTexture(url)) co_return FetchedTexture{std::move(ready)};
    fetched.Texture = co_await ReadStored(url, token);
  }
  if (!fetched.Texture) fetched = co_await DownloadFromServer(url, token, enableCaching, heard);
  if (fetched.Texture) {
    const auto bytes = std::int64_t(fetched.Texture->GetBytes());
    while (!token.stop_requested() && !newPictures.Take(bytes)) co_await NextFrame();
    fetched.Texture->Name = url;
    if (enableCaching) fetched.Texture = Memory()->SaveToCache(url, std::move(fetched.Texture));
  }
  co_return token.stop_requested() ? FetchedTexture() : std::move(fetched);
}

Task<std::shared_ptr<Texture>> TextureService::ReadStored(std::string url, std::stop_token token) {
  std::optional<std::string> bytes = Memory()->FetchBytes(url);
  if (!bytes) bytes = co_await Disk()->Read(url);
  if (!bytes || token.stop_requested()) co_return nullptr;
  std::shared_ptr<Texture> texture = co_await Texture::Read(std::move(*bytes));
  if (!texture) co_await Disk()->Remove(url);
  co_return texture;
}

Task<FetchedTexture> TextureService::DownloadFromServer(std::string url, std::stop_token token,
                                                        bool cacheResult, Http::LastHeard heard) {
  *heard = RealTime();
  Http::Answer answer =
      co_await Http::Send({.Address = url, .Timeout = LONGEST_DOWNLOAD, .Heard = heard}, token);
  *heard = INFINITY;
  if (answer.Kind != Http::Result::Success)
    co_return FetchedTexture{.Error = answer.Error, .MayCome = MayCome(url, answer)};
  // The memory cache grows for long, and the first touch of fresh memory may take longer than a frame: a
  // worker makes the copy that stays.
  Task<std::string> copying = Background([bytes = cacheResult ? answer.Bytes : ""] { return bytes; });
  std::shared_ptr<Texture> texture = co_await Texture::Read(answer.Bytes);
  if (!texture) co_return FetchedTexture{.Error = "Bad texture received! " + url};
  if (cacheResult) {
    std::string kept = co_await std::move(copying);
    if (!Memory()->SaveToCache(url, std::move(kept)))
      AppLog::LogWarning("TextureService.DownloadFromServer() Failed to SaveToCache! url=" + url);
    Forget(Disk()->Add(url, std::move(answer.Bytes)));
  }
  co_return FetchedTexture{std::move(texture)};
}
}  // namespace Corvid
