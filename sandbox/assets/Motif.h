// Motif: the twelve patterns that cards, packs, trophies and pictures are printed with.
#pragma once
#include "sandbox/assets/Chance.h"
#include "sandbox/assets/Pen.h"

namespace Sandbox {

// The part of a card that shows art, in the units that all motifs are drawn in.
inline constexpr double ART_WIDTH = 736, ART_HEIGHT = 836;

struct MotifFills {
  Fill Ground, A, B, C;
};

void DrawMotif(Pen& pen, const Chance& chance, const MotifFills& fills);
// The two halves of a motif.
void DrawGround(Pen& pen, const MotifFills& fills);
void DrawFigures(Pen& pen, const Chance& chance, const MotifFills& fills);

}  // namespace Sandbox
