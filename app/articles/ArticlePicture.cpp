#include "app/articles/ArticlePicture.h"

#include "app/core/config/URLs.h"
#include "app/net/pictures/TextureFetchAsync.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/layout/SizeHint.h"

namespace Corvid {
COMPONENT(ArticlePicture, FIELD(textureFetchAsync), FIELD(parentLayout), FIELD(childImageRect))

Task<> ArticlePicture::ShowFile(std::string file) {
  imageTexture.reset();
  textureFetchAsync->Init(URLs::GetNewsImage(file));
  const TextureHandle fetched = co_await textureFetchAsync->Fetch();
  if (!fetched) co_return;  // it can't be had, or another one was asked for
  imageTexture = fetched;
  RecalculateTextureRect();
}

void ArticlePicture::RecalculateTextureRect() {
  if (!imageTexture || imageTexture->GetWidth() == 0) return;
  const double room = Rectangle::Of(*GetObject())->GetWidth();
  const double width = std::min<double>(imageTexture->GetWidth(), room);
  const double height = width * imageTexture->GetHeight() / imageTexture->GetWidth();
  parentLayout->SetMinimumHeight(height);
  childImageRect->SetSize({width, height});
}
}  // namespace Corvid
