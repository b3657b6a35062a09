/*
 * Fetches a news picture and fits it to the width of its own object. ShowFile starts the fetch,
 * OnPictureCame keeps the texture, and RecalculateTextureRect works out the size, again at each
 * resize.
 */
#include "app/articles/ArticlePicture.h"

#include "app/core/config/URLs.h"
#include "app/net/pictures/TextureFetchAsync.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/layout/SizeHint.h"

namespace Corvid {
COMPONENT(ArticlePicture, FIELD(textureFetchAsync), FIELD(parentLayout), FIELD(childImageRect))

void ArticlePicture::OnCreated() {
  Listen(textureFetchAsync->PictureCame, &ArticlePicture::OnPictureCame);
}

void ArticlePicture::ShowFile(const std::string& file) {
  EnsureCreated();
  textureFetchAsync->Init(URLs::GetNewsImage(file));
  // Without this, a resize during the fetch would still measure by the picture shown before.
  if (!textureFetchAsync->IsTextureValid()) imageTexture.reset();
  Forget(textureFetchAsync->Fetch());
}

void ArticlePicture::OnPictureCame(const TextureHandle& texture) {
  imageTexture = texture;
  RecalculateTextureRect();
}

void ArticlePicture::RecalculateTextureRect() {
  // Resizes can come before the picture does, and a width of zero would make the division below
  // fail.
  if (!imageTexture || imageTexture->GetWidth() == 0) return;
  const double room = Rectangle::Of(*GetObject())->GetWidth();
  const double width = std::min<double>(imageTexture->GetWidth(), room);
  // Keeps the proportions: an 800 x 400 picture in a room of 600 becomes 600 x 300, while one of
  // 400 x 200 keeps its size.
  const double height = width * imageTexture->GetHeight() / imageTexture->GetWidth();
  parentLayout->SetMinimumHeight(height);
  childImageRect.Try(&Rectangle::SetSize, Vector2{width, height});
}
}  // namespace Corvid
