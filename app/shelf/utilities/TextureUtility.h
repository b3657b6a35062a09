// TextureUtility: tells a picture from the one that stands for "could not be read". Ready for pictures that
// come from outside.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class TextureUtility {
 public:
  static constexpr int BadTextureWidth = 8, BadTextureHeight = 8;

  static bool CompareTextures(const Texture& a, const Texture& b);
  static std::shared_ptr<Texture> GetBadTexture();
  static bool IsBadTexture(const std::shared_ptr<Texture>& texture);
};
}  // namespace Corvid
