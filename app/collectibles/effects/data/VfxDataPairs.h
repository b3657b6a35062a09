// The colours and pictures of an effect, and the keys by which its attributes ask for them.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "engine/base/math/Color.h"

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(VfxColorDataKey, Primary)
BOOST_DEFINE_ENUM_CLASS(VfxImageDataKey, Primary)

// The server's pictures have an address, those of content a texture.
struct VfxImageData {
  std::string Url;
  std::shared_ptr<Engine::Texture> Texture;
};

struct VfxDataColorPair {
  VfxColorDataKey Key = VfxColorDataKey::Primary;
  Engine::Color Color;
};

struct VfxDataTexture2DPair {
  VfxImageDataKey Key = VfxImageDataKey::Primary;
  std::shared_ptr<Engine::Texture> Texture;
};
}  // namespace Corvid
