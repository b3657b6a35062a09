// TextureFetchAsync: shows the picture of an address in a Picture, and a placeholder until it has come.
#pragma once
#include "app/net/pictures/TextureHandle.h"
#include "app/ui/loading/LoadingScreenType.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class LoadingScreenController;

class TextureFetchAsync : public Component {
 public:
  // Without a picture it keeps the one it has: `rawImage`, else the one on its own object.
  void Init(std::string address, Ref<Picture> image = {});
  Task<TextureHandle> Fetch();
  // Overtakes a fetch that is still running.
  Task<FetchedTexture> FetchAsync(bool caching = true);

  // Back to the placeholder, and no address.
  void Cleanup() { Cleanup(enableCaching); }
  void Cleanup(bool cacheTexture);

  // Whether it shows more than the placeholder.
  bool IsTextureValid() const;
  // The placeholder, if it isn't the picture's own.
  std::shared_ptr<Texture> GetAsset() const;

  // Asks the asset host for a picture as it is shown so many units wide: sharper, and much less to move.
  static std::string AtWidth(const std::string& address, double units);

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  Task<FetchedTexture> FetchInternal(Latest::Run run);
  void ShowPlaceholder();

  Ref<LoadingScreenController> loadingScreen;  // may be unset
  Ref<Picture> rawImage;
  LoadingScreenType loadingScreenType = LoadingScreenType::Texture;
  // Unset: the edition's for its category; without that the picture's own sprite, or nothing, stands in.
  std::shared_ptr<Texture> placeholder;
  std::string assetCategory;
  double width = 0;  // to ask for; 0: the picture's usual one
  std::string url;
  Latest fetching;
  bool enableCaching = true;
};
}  // namespace Corvid
