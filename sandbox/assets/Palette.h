// Palette: which of its colour's shades a picture is printed in, drawn by lot.
#pragma once
#include "sandbox/assets/Chance.h"
#include "sandbox/assets/Motif.h"
#include "sandbox/assets/Tint.h"

namespace Sandbox {

struct Palette {
  Tint Ground, A, B;
  Tint Pop;  // stands out from the others

  MotifFills Fills() const { return {Ground, A, B, Pop}; }
};

Palette DrawPalette(const Shades& shades, const Chance& chance);

}  // namespace Sandbox
