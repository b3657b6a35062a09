// TextureHandle: a fetched picture, counted. When its last copy goes, the picture returns to the memory
// cache.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
// Picture::SetTexture and materials take a handle as it is, and count as holders.
using TextureHandle = std::shared_ptr<Texture>;

struct FetchedTexture {
  TextureHandle Texture;  // absent after a failure, or when the fetch was cancelled
  std::string Error;
  bool MayCome = false;  // it failed, but another try may bring it: see TextureManager::FetchLaterAsync
};
}  // namespace Corvid
