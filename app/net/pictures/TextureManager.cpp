#include "app/net/pictures/TextureManager.h"

#include <fmt/format.h>

#include "app/core/config/ConfigManager.h"
#include "app/core/device/MemoryManager.h"
#include "app/core/log/AppLog.h"
#include "app/net/pictures/MemoryCacheManager.h"
#include "app/ui/utilities/CanBeSeen.h"
#include "engine/base/OnExit.h"
#include "engine/scene/SceneObject.h"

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
  co_return co_await FetchInPlace(std::move(url), std::move(token), enableCaching);
}

// Ends with the fetch, or when its server has been silent for so many seconds.
static Task<> EndOrSilence(AnyTask fetch, Http::LastHeard heard, double seconds) {
  const AnyTask silence = Until([=] { return RealTime() - *heard >= seconds; });
  co_await FirstOf({fetch, silence});
  silence.Stop();
}

// A silent picture soon gives its place to the next, and may still come: a crowded line is slow to answer.
// Only so many may, since each holds one of the few connections to its server.
Task<FetchedTexture> TextureManager::FetchInPlace(std::string url, std::stop_token token,
                                                  bool enableCaching) {
  static constexpr double SILENCE_IN_PLACE = 3, LONGEST_SILENCE = 15;  // seconds
  const auto heard = std::make_shared<std::atomic<double>>(INFINITY);
  Linked stop(std::move(token), std::stop_token());
  ++currentRequestCount;
  const auto fetch = FetchTextureFromServiceAsync(std::move(url), stop.Token(), enableCaching, heard);
  co_await EndOrSilence(fetch, heard, SILENCE_IN_PLACE);
  --currentRequestCount;
  Forget(GrabNextRequestFromQueue());

  if (!fetch.IsDone() && silentCount < maxActiveRequests) {
    ++silentCount;
    co_await EndOrSilence(fetch, heard, LONGEST_SILENCE);
    --silentCount;
  }
  if (fetch.IsDone()) co_return co_await fetch.Or(FetchedTexture());
  stop.Stop();
  co_return FetchedTexture{.Error = "the server is silent", .MayCome = true};
}

// One timer serves all that are missing. They wait for their turn like any other.
Task<FetchedTexture> TextureManager::FetchLaterAsync(Ref<SceneObject> place, std::string url,
                                                     std::stop_token token, bool enableCaching) {
  ++missingCount;
  const OnExit ended([this] { --missingCount; });
  missing.KeepFetching([this] { return TryMissing(); });
  FetchedTexture fetched{.MayCome = true};
  while (fetched.MayCome) {
    const auto isDue = [=, this, tries = missingTries] {
      return !place || (missingTries > tries && place->IsActiveInTree() && CanBeSeen(*place));
    };
    if (!co_await Until(isDue, token) || !place) co_return FetchedTexture();
    fetched = co_await FetchTextureAsync(url, token, enableCaching);
  }
  co_return fetched;
}

Task<bool> TextureManager::TryMissing() {
  ++missingTries;
  co_return missingCount == 0;
}

Task<FetchedTexture> TextureManager::FetchTextureFromServiceAsync(std::string url, std::stop_token token,
                                                                  bool enableCaching, Http::LastHeard heard) {
  try {
    co_return co_await TextureService::Instance()->FetchTextureAsync(url, token, enableCaching, heard);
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
