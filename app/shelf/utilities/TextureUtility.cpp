/*
 * Compares textures pixel by pixel, and by that recognises the board that stands for an unreadable
 * picture, which is drawn anew each time.
 */
#include "app/shelf/utilities/TextureUtility.h"

#include "engine/draw/pictures/Texture.h"

namespace Corvid {
bool TextureUtility::CompareTextures(const Texture& a, const Texture& b) {
  if (a.GetWidth() != b.GetWidth() || a.GetHeight() != b.GetHeight()) return false;
  // The bounds come from a alone, so the sizes must have been found equal first.
  for (int y = 0; y < a.GetHeight(); ++y)
    for (int x = 0; x < a.GetWidth(); ++x)
      if (a.Pixel(x, y) != b.Pixel(x, y)) return false;
  return true;
}

// The bad texture is a chessboard in red and white, so that nobody overlooks it.
std::shared_ptr<Texture> TextureUtility::GetBadTexture() {
  Bitmap board{BadTextureWidth, BadTextureHeight, {}};
  for (int y = 0; y < board.Height; ++y)
    for (int x = 0; x < board.Width; ++x) {
      // (0, 0) is even and white; (1, 0) is odd and red.
      const std::uint8_t pale = (x + y) % 2 == 0 ? 255 : 0;
      board.Pixels.insert(board.Pixels.end(), {255, pale, pale, 255});
    }
  return Texture::Make(std::move(board));
}

bool TextureUtility::IsBadTexture(const std::shared_ptr<Texture>& texture) {
  // Null gives false, and a picture of another size is ruled out before a board is drawn.
  return texture && texture->GetWidth() == BadTextureWidth && texture->GetHeight() == BadTextureHeight &&
         CompareTextures(*texture, *GetBadTexture());
}
}  // namespace Corvid
