// KeepAspect: makes a rectangle as large as fits into its parent while it keeps its proportions.
#pragma once
#include <algorithm>
#include <boost/describe/enum.hpp>

#include "engine/base/math/Vector.h"
#include "engine/ui/Part.h"

namespace Engine {
BOOST_DEFINE_ENUM_CLASS(AspectMode, None, Inside)

class KeepAspect final : public Part {
 public:
  AspectMode GetMode() const { return mode; }
  void SetMode(AspectMode value) { Set(mode, value); }
  // The ratio is the width by the height.
  double GetRatio() const { return ratio; }
  void SetRatio(double value) { Set(ratio, value); }
  // Where it would be narrower than this, nothing is shown.
  double GetLeastWidth() const { return leastWidth; }
  void SetLeastWidth(double value) { Set(leastWidth, value); }

  bool IsOn() const { return IsEnabled() && mode != AspectMode::None && ratio > 0; }
  Vector2 FitInto(Vector2 room) const {
    const double width = std::min(room.X, room.Y * ratio);
    return width < leastWidth ? Vector2() : Vector2{width, width / ratio};
  }

 private:
  void Join(Parts& parts) override { parts.Aspect = this; }

  AspectMode mode = AspectMode::Inside;
  double ratio = 1, leastWidth = 0;
};
}  // namespace Engine
