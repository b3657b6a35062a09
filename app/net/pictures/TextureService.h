// TextureService: turns an address into a picture: from memory, else from the disk, else from its server.
// Views ask TextureManager, which throttles it.
#pragma once
#include "app/net/Service.h"
#include "app/net/pictures/TextureHandle.h"
#include "engine/device/Http.h"

namespace Corvid {
class TextureService : public Service<TextureService> {
 public:
  // `heard` tells how long the server has been silent. It is infinite while nothing is asked of it.
  Task<FetchedTexture> FetchTextureAsync(std::string url, std::stop_token token, bool enableCaching,
                                         Http::LastHeard heard);

 private:
  Task<std::shared_ptr<Texture>> ReadStored(std::string url, std::stop_token token);
  Task<FetchedTexture> DownloadFromServer(std::string url, std::stop_token token, bool cacheResult,
                                          Http::LastHeard heard);
};
}  // namespace Corvid
