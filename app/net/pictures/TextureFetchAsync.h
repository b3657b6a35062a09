// TextureFetchAsync: shows the picture of an address in a Picture, and a placeholder until it has come. One
// that failed comes later by itself.
#pragma once
#include "app/net/pictures/TextureHandle.h"
#include "app/ui/loading/LoadingScreenType.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class LoadingScreenController;

class TextureFetchAsync : public Component {
 public:
  // Raised for each picture that is shown, at once or later.
  Engine::Event<const TextureHandle&> PictureCame;

  // Without an image the picture stays the present one: `rawImage`, else the one on this component's object.
  void Init(std::string address, Ref<Picture> image = {});
  Task<TextureHandle> Fetch();
  // Overtakes a fetch that is still running.
  Task<FetchedTexture> FetchAsync(bool caching = true);

  // Goes back to the placeholder, and forgets the address.
  void Cleanup() { Cleanup(enableCaching); }
  void Cleanup(bool cacheTexture);

  // Whether more than the placeholder is shown.
  bool IsTextureValid() const;
  // The placeholder, if it isn't the picture's own.
  std::shared_ptr<Texture> GetAsset() const;

  // The address at which the asset host has the picture as it is shown so many units wide: sharper, and much
  // less to move.
  static std::string AtWidth(const std::string& address, double units);

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  Task<FetchedTexture> FetchInternal(Latest::Run run);
  Task<> FetchLater(std::string wanted, Latest::Run run);
  void ShowPicture(const TextureHandle& texture);
  void ShowPlaceholder();

  Ref<LoadingScreenController> loadingScreen;  // may be unset
  Ref<Picture> rawImage;
  LoadingScreenType loadingScreenType = LoadingScreenType::Texture;
  // When this is unset, the edition's placeholder for `assetCategory` stands in. Without that it is the
  // picture's own sprite, or nothing.
  std::shared_ptr<Texture> placeholder;
  std::string assetCategory;
  Ref<SceneObject> missingMark;  // seen on the placeholder once the picture has failed; may be unset
  double width = 0;              // units to ask for; 0: the picture's usual width
  std::string url;
  Latest fetching;
  bool enableCaching = true;
};
}  // namespace Corvid
