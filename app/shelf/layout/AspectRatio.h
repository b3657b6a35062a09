// Keep the shape of a child, or its scale, in step with the room there is. Ready for pictures that fill what
// room there is.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
// Lets the target fill its object, but no narrower (Min)
// or wider (Max) than a ratio, and keeps it in the middle.
class AspectRatioClamp : public Component {
 public:
  enum class ClampType { Min, Max };
  BOOST_DESCRIBE_NESTED_ENUM(ClampType, Min, Max)

  void Refresh();

  void OnStarted() override { Refresh(); }
  void OnResized() override { Refresh(); }

 private:
  Ref<Rectangle> targetTransform;
  double ratio = 1;  // width by height
  ClampType clamp = ClampType::Min;
};

// Scales the target by how the size of its object compares with the size that the target was made for.
class AspectRatioScaler : public Component {
 public:
  enum class Direction { Horizontal, Vertical, Both };
  BOOST_DESCRIBE_NESTED_ENUM(Direction, Horizontal, Vertical, Both)

  Vector2 ReferenceSize;

  void OnStarted() override { OnResized(); }
  void OnResized() override;

 private:
  double GetScale(Axis axis) const;

  Ref<SceneObject> targetTransform;
  Direction direction = Direction::Horizontal;
  bool useMinScaleClamp = false, useMaxScaleClamp = false;
  double minScaleClamp = 1, maxScaleClamp = 1;
};
}  // namespace Corvid
