// TextureManager: how any picture is fetched. Only so many fetches run at once; the others wait their turn.
//
//   FetchedTexture fetched = co_await textures->FetchTextureAsync(url, run.Token());
//   if (fetched.MayCome) fetched = co_await textures->FetchLaterAsync(GetObject(), url, run.Token());
#pragma once
#include <deque>

#include "app/core/startup/IStartupSystemAsync.h"
#include "app/net/Owed.h"
#include "app/net/pictures/TextureService.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class TextureManager : public StartupSingleton<TextureManager>, public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override;

  Task<FetchedTexture> FetchTextureAsync(std::string url, std::stop_token token = {},
                                         bool enableCaching = true);
  // For a picture that failed. While its place can be seen, it is asked for again, less and less often, until
  // it has come, the server lacks it, the token stops or the place is gone.
  Task<FetchedTexture> FetchLaterAsync(Ref<SceneObject> place, std::string url, std::stop_token token = {},
                                       bool enableCaching = true);
  // Dropping a handle is enough to free its picture.
  // This is for a picture that isn't worth its place in the memory cache.
  static void FreeTexture(TextureHandle& texture, bool cacheTexture);

 private:
  static int DetermineMaxNumRequests();
  Task<FetchedTexture> FetchTextureFromServiceAsync(std::string url, std::stop_token token,
                                                    bool enableCaching, Http::LastHeard heard);
  Task<FetchedTexture> FetchInPlace(std::string url, std::stop_token token, bool enableCaching);
  Task<> GrabNextRequestFromQueue();
  Task<bool> TryMissing();

  std::deque<Completion<>> requestQueue;
  int maxActiveRequests = 2, currentRequestCount = 0;
  int silentCount = 0;  // of those that go on without a place
  bool isGrabbing = false;

  Owed missing = Owed::ToEverybody();  // all pictures that failed
  int missingCount = 0, missingTries = 0;
};
}  // namespace Corvid
