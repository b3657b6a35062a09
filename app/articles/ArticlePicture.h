// ArticlePicture: a picture of the news. It takes the width that there is, or its own if that is less, and
// asks its column for the height that goes with it. Without `childImageRect` it fills all of its place.
#pragma once
#include "app/Corvid.h"
#include "app/net/pictures/TextureHandle.h"
#include "engine/scene/Component.h"

namespace Engine {
class SizeHint;
}

namespace Corvid {
class TextureFetchAsync;

class ArticlePicture final : public Component {
 public:
  using Component::Show;
  // Takes the picture's name in the news folder.
  // Until the picture is there, and if it can't be had, the template's room stays empty.
  void ShowFile(const std::string& file);

  void OnCreated() override;
  void OnResized() override { RecalculateTextureRect(); }

 private:
  void OnPictureCame(const TextureHandle& texture);
  void RecalculateTextureRect();

  Ref<TextureFetchAsync> textureFetchAsync;
  Ref<SizeHint> parentLayout;
  Ref<Rectangle> childImageRect;  // may be unset

  TextureHandle imageTexture;
};
}  // namespace Corvid
