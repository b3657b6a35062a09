// ImageView: the picture of an address, with marks for one that came and one that didn't. It keeps the
// picture's proportions, unless its place has nearly the same. Its content is the template "kit/ImageView".
#pragma once
#include "app/Corvid.h"
#include "app/net/pictures/TextureHandle.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Engine {
class KeepAspect;
}

namespace Corvid {
class LoadingScreenController;
class TextureFetchAsync;

class ImageView final : public Component {
 public:
  using Component::Show;
  void Show(const std::string& url);
  void Show(const char* url) { Show(std::string(url)); }
  // Answers the picture. None when it can't be had now, or another address was asked for since.
  Task<TextureHandle> SetImageAsync(std::string url);
  static Task<TextureHandle> SetImage(std::string url, Ref<Picture> image, Ref<TextureFetchAsync> fetch);

  void ShowLoading();
  void ShowInvalid();
  void Hide();

  void OnCreated() override;

 private:
  void Clear(bool isInvalid);
  void ShowResult(const TextureHandle& fetched);
  void ResetFitting();
  void Fit(const Texture& picture);

  Ref<Picture> image;
  Ref<TextureFetchAsync> imageTextureFetch;
  Ref<SceneObject> invalidImageMark, validImageMark;  // may be unset
  Ref<LoadingScreenController> loadingScreen;         // unset: the one beside it, if any
  // How far the proportions may differ, as a share of the picture's, for it to fill its place.
  float stretchedThreshold = 0.02F;

  Ref<KeepAspect> imageAspectRatioFitter;
  std::shared_ptr<Texture> defaultImageTexture;  // shown when no picture comes
  Ref<Rectangle> parentTransform;
  Latest showing;
};
}  // namespace Corvid
