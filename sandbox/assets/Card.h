// Card: the front and the back of a trading card.
#pragma once
#include "sandbox/Assets.h"
#include "sandbox/assets/Chance.h"
#include "sandbox/assets/Motif.h"
#include "sandbox/assets/Pen.h"

namespace Sandbox {

inline constexpr double CARD_WIDTH = 736, CARD_HEIGHT = 1024, CARD_RADIUS = 48;
inline constexpr int LEAST_LARGE_WIDTH = 240;  // below, a first name could not be read

// The layers of a face.
// A card in space moves them against each other, and laid over each other they are the whole face.
enum Layer { GroundLayer = 1, MotifLayer = 2, LetteringLayer = 4, AllLayers = 7 };

struct FaceStyle {
  bool Large = false;  // with the first name
  int Layers = AllLayers;
};

// All of these draw to the very corners. Who wants round corners cuts them.
void DrawLight(Pen& pen, double width, double height);  // from a lamp above
void DrawFace(Pen& pen, const FaceData& face, const FaceStyle& style);
void DrawBack(Pen& pen, const FaceData& face, bool large);
// Draws a mask that is black where effects stay away, and white where they are strongest.
void DrawMask(Pen& pen, const FaceData& face);

}  // namespace Sandbox
