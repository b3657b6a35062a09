// BoundsScaler: fits its object, taken to be one unit large, to the box of a touch surface, when an event of
// content calls Attach. Ready for objects in space behind a touch surface.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "engine/base/math/Vector.h"
#include "engine/scene/Component.h"

namespace Engine {
class TouchSurface;
}

namespace Corvid {
class BoundsScaler final : public Component {
 public:
  // The uniform axes all take the largest size among the `Uniform` ones.
  enum class Type { None, Stretch, Uniform, UniformExclusive };
  BOOST_DESCRIBE_NESTED_ENUM(Type, None, Stretch, Uniform, UniformExclusive)

  void Attach();

 private:
  Vector3 ScaleFor(Vector3 size) const;

  Ref<TouchSurface> bounds;  // with a shape of its own
  Type xType = Type::None, yType = Type::None, zType = Type::None;
  Vector3 pivot{.5, .5, .5};  // 0 and 1: at the box's low and high sides
};
}  // namespace Corvid
