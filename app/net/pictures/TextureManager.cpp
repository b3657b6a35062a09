#include "app/net/pictures/TextureManager.h"

#include <fmt/format.h>

#include "app/core/config/ConfigManager.h"
#include "app/core/device/MemoryManager.h"
#include "app/core/log/AppLog.h"
#include "app/net/pictures/MemoryCacheManager.h"
#include "app/net/pictures/TextureService.h"
#include "engine/base/OnExit.h"

namespace Corvid {
Task<bool> TextureManager::StartupAsync() {
  maxActiveRequests = DetermineMaxNumRequests();
  Forget(GrabNextRequestFromQueue());
  co_return true;
}

int TextureManager::DetermineMaxNumRequests() {
  // By DeviceMemoryLevel.
  static constexpr std::pair<const char*, int> LIMITS[] = {{"LowDeviceMaxRequest", 2},
                                                           {"MedLowDeviceMaxRequest", 4},
                                                           {"MedDeviceMaxRequest", 6},
                                                           {"HighDeviceMaxRequest", 8}};
  const auto [key, usual] = LIMITS[int(MemoryManager::GetDeviceMemoryLevel())];
  return std::max(1, ConfigManager::Get(ConfigSection::Cache, key, usual));
}

Task<FetchedTexture> TextureManager::FetchTextureAsync(std::string url, std::stop_token token,
                                                       bool enableCaching) {
  if (token.stop_requested()) co_return FetchedTexture();
  // A picture that is ready to show waits for no download.
  if (TextureHandle ready = enableCaching ? MemoryCacheManager::Create()->FetchTexture(url) : nullptr)
    co_return FetchedTexture{std::move(ready)};
  if (currentRequestCount >= maxActiveRequests) co_await requestQueue.emplace_back(this).Answer();
  if (token.stop_requested()) co_return FetchedTexture();

  ++currentRequestCount;
  FetchedTexture fetched =
      co_await FetchTextureFromServiceAsync(url, token, enableCaching).Or(FetchedTexture());
  --currentRequestCount;
  Forget(GrabNextRequestFromQueue());
  co_return fetched;
}

Task<FetchedTexture> TextureManager::FetchTextureFromServiceAsync(std::string url, std::stop_token token,
                                                                  bool enableCaching) {
  try {
    co_return co_await TextureService::Instance()->FetchTextureAsync(url, token, enableCaching);
  } catch (const Cancelled&) {
    co_return FetchedTexture();
  } catch (const std::exception& error) {
    const std::string message = fmt::format(
        "TextureManager failed to fetch '{}' texture because of an exception: {}", url, error.what());
    AppLog::LogError(message);
    co_return FetchedTexture{.Error = message};
  }
}

// One loop wakes all waiting requests: a fast scroll leaves thousands of cancelled ones, too many to wake
// each other.
Task<> TextureManager::GrabNextRequestFromQueue() {
  static constexpr double SECONDS_BETWEEN_LOOKS = 0.5;
  if (std::exchange(isGrabbing, true)) co_return;
  const OnExit ended([this] { isGrabbing = false; });
  while (MemoryManager::IsCleaningUp()) co_await Delay(SECONDS_BETWEEN_LOOKS, Clock::Real);
  while (!requestQueue.empty() && currentRequestCount < maxActiveRequests) {
    Completion<> next = std::move(requestQueue.front());
    requestQueue.pop_front();
    next.Complete();
  }
}

void TextureManager::FreeTexture(TextureHandle& texture, bool cacheTexture) {
  if (!cacheTexture) MemoryCacheManager::DontKeep(texture);
  texture = nullptr;
}
}  // namespace Corvid
