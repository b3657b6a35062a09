// Shape: a rounded rectangle with a fill or gradient, a border and a soft shadow.
#pragma once
#include <vector>

#include "engine/base/math/Color.h"
#include "engine/base/math/Vector.h"
#include "engine/base/records/Json.h"

namespace Engine {
class Reading;

// Colours along a line, or from the middle of the box to its sides.
struct Gradient {
  struct Stop {
    double At = 0;  // 0 to 1, growing
    Color Shade;
    bool operator==(const Stop&) const = default;
  };
  std::vector<Stop> Stops;
  Vector2 From{0, 1}, To{0, 0};  // shares of the box: 0, 0 is its lower left corner
  bool Round = false;            // from the middle, whatever From and To say

  bool operator==(const Gradient&) const = default;
  Color At(double share) const;
};

struct Shadow {
  double Fall = 0;  // how far below the shape it lies
  double Blur = 0;  // twice the sigma of its Gaussian
  Color Shade = CLEAR;
  bool operator==(const Shadow&) const = default;
};
void ReadValue(Shadow& value, const Json& json, Reading& reading);  // by its name in the theme, or whole
void WriteValue(const Shadow& value, Json& json);

struct Shape {
  Color Fill = WHITE;
  double Radius = 0;
  double Border = 0;  // drawn inside the edge
  Color Line = CLEAR;
  Shadow Under;
  Gradient Blend;  // in place of the fill, when it has stops

  bool operator==(const Shape&) const = default;
};
}  // namespace Engine
