// TextureService: turns an address into a picture: from memory, else from the disk, else from its server.
// Views ask TextureManager, which throttles it.
#pragma once
#include "app/net/Service.h"
#include "app/net/pictures/TextureHandle.h"

namespace Corvid {
// The RealTime when something of a picture last came from its server; infinite while nothing is awaited of
// it.
using LastHeard = std::shared_ptr<std::atomic<double>>;

class TextureService : public Service<TextureService> {
 public:
  Task<FetchedTexture> FetchTextureAsync(std::string url, std::stop_token token, bool enableCaching,
                                         LastHeard heard);

 private:
  Task<std::shared_ptr<Texture>> ReadStored(std::string url, std::stop_token token);
  Task<FetchedTexture> DownloadFromServer(std::string url, std::stop_token token, bool cacheResult,
                                          LastHeard heard);
};
}  // namespace Corvid
