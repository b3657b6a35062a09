// TextureManager: how any picture is fetched. Only so many fetches run at once; the others wait their turn.
//
//   auto [texture, error] = co_await TextureManager::Instance()->FetchTextureAsync(url, run.Token());
#pragma once
#include <deque>

#include "app/core/startup/IStartupSystemAsync.h"
#include "app/net/pictures/TextureHandle.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class TextureManager : public StartupSingleton<TextureManager>, public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override;

  Task<FetchedTexture> FetchTextureAsync(std::string url, std::stop_token token = {},
                                         bool enableCaching = true);
  // Dropping a handle is enough to free its picture.
  // This is for a picture that isn't worth its place in the memory cache.
  static void FreeTexture(TextureHandle& texture, bool cacheTexture);

 private:
  static int DetermineMaxNumRequests();
  Task<FetchedTexture> FetchTextureFromServiceAsync(std::string url, std::stop_token token,
                                                    bool enableCaching);
  Task<> GrabNextRequestFromQueue();

  std::deque<Completion<>> requestQueue;
  int maxActiveRequests = 2, currentRequestCount = 0;
  bool isGrabbing = false;
};
}  // namespace Corvid
