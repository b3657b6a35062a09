// IconArtwork: a vector icon, drawn as white pixels for the size shown.
#pragma once
#include "engine/draw/pictures/Artwork.h"

namespace Engine {
class IconArtwork : public Artwork {
 public:
  // The icon is so wide and high in units, with its lower left corner in the origin. `part` is how much of
  // its width is shown, from the left.
  IconArtwork(char32_t codePoint, double size, double part = 1)
      : codePoint(codePoint), size(size), part(part) {}
  const std::vector<Piece>& At(double pixelsPerUnit) override;

 private:
  char32_t codePoint;
  double size, part, scale = 0;
  std::vector<Piece> pieces;
};
}  // namespace Engine
