// Card: the front and the back of a trading card.
#pragma once
#include "sandbox/Assets.h"
#include "sandbox/assets/Chance.h"
#include "sandbox/assets/Motif.h"
#include "sandbox/assets/Pen.h"

namespace Sandbox {

inline constexpr double CARD_WIDTH = 736, CARD_HEIGHT = 1024;
inline constexpr int LEAST_LARGE_WIDTH = 240;  // below, a first name could not be read

// A face may come in layers that a card in space moves against each other; drawn over each other they are the face.
enum Layer { ArtLayer = 1, NameLayer = 2, EdgeLayer = 4, AllLayers = 7 };

struct CardStyle {
  bool Large = false;   // with the first name, or the set's name on the back
  bool CutOut = true;  // else the corners are filled, for formats without opacity
  int Layers = AllLayers;
};

void DrawFace(Pen& pen, const FaceData& face, const CardStyle& style);
void DrawBack(Pen& pen, const FaceData& face, const CardStyle& style);

}  // namespace Sandbox
