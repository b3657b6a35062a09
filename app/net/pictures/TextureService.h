// TextureService: turns an address into a picture: from memory, else from the disk, else from its server.
// Views ask TextureManager, which throttles it.
#pragma once
#include "app/net/Service.h"
#include "app/net/pictures/TextureHandle.h"

namespace Corvid {
class TextureService : public Service<TextureService> {
 public:
  Task<FetchedTexture> FetchTextureAsync(std::string url, std::stop_token token, bool enableCaching);

 private:
  Task<std::shared_ptr<Texture>> ReadStored(std::string url, std::stop_token token);
  Task<FetchedTexture> DownloadFromServer(std::string url, std::stop_token token, bool cacheResult);
};
}  // namespace Corvid
