// FitContent: makes a rectangle as large as its content prefers, around its pivot.
#pragma once
#include "engine/ui/Part.h"
#include "engine/ui/layout/Needs.h"

namespace Engine {
class FitContent final : public Part {
 public:
  bool GetWidth() const { return width; }
  void SetWidth(bool value) { Set(width, value); }
  bool GetHeight() const { return height; }
  void SetHeight(bool value) { Set(height, value); }
  bool Fits(Axis axis) const { return axis == Axis::X ? width : height; }

 private:
  void Join(Parts& parts) override { parts.Fit = this; }

  bool width = true, height = true;
};
}  // namespace Engine
