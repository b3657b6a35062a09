// Padding: the room that a layout keeps free within its edges.
#pragma once
#include "engine/base/records/Json.h"
#include "engine/ui/layout/Needs.h"

namespace Engine {
class Reading;

struct Padding {
  int Left = 0, Right = 0, Top = 0, Bottom = 0;

  bool operator==(const Padding&) const = default;
  constexpr int Before(Axis axis) const { return axis == Axis::X ? Left : Bottom; }
  constexpr int Along(Axis axis) const { return axis == Axis::X ? Left + Right : Top + Bottom; }
};

// Reads one number for all sides, or the sides that are named: { "left": 16, "top": 12 }.
void ReadValue(Padding& value, const Json& json, Reading& reading);
void WriteValue(const Padding& value, Json& json);
}  // namespace Engine
