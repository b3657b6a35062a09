// RectReader: the `rect` of a node, as content has it.
//
//   "rect": "fill"
//   "rect": { "top": 0, "height": 96 }               // an axis that isn't named is filled
//   "rect": { "left": 24, "right": 24, "height": 72 }  // a size alone stands in the middle
//   "rect": { "top": 0 }                             // with FitContent: grows downward from there
//   "rect": { "anchors": [0, 1], "pivot": [0, 1], "position": [24, -44], "width": 80, "height": 80 }
#pragma once
#include "engine/base/records/Json.h"

namespace Engine {
class Reading;
class Rectangle;

void ReadRect(Rectangle& rectangle, const Json& json, Reading& reading);
}  // namespace Engine
