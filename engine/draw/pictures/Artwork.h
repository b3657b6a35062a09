// Artwork: what is drawn anew for the size at which it is shown, such as texts and icons.
#pragma once
#include <vector>

#include "engine/base/math/Box.h"
#include "engine/draw/pictures/Atlas.h"

namespace Engine {
class Artwork {
 public:
  struct Piece {
    Box Area;  // in units from the artwork's origin, y up. Sharp where its size is that of the patch in
               // pixels
    PatchRef Pixels;
  };

  virtual ~Artwork() = default;
  // The pieces at so many pixels a unit. This is asked for in every drawn frame, nearly always with the same
  // number, so an artwork keeps its pieces and draws anew only for another number.
  virtual const std::vector<Piece>& At(double pixelsPerUnit) = 0;
  // Where the pieces may lie. Pieces out of view aren't asked for. Empty means anywhere.
  virtual Box GetExtent() const { return {}; }
};
}  // namespace Engine
