// Align: the nine places where something may stand within a larger box.
#pragma once
#include <boost/describe/enum.hpp>

#include "engine/base/math/Vector.h"

namespace Engine {
BOOST_DEFINE_ENUM_CLASS(Align, UpperLeft, Upper, UpperRight, Left, Center, Right, LowerLeft, Lower,
                        LowerRight)

// Which share of the room left over lies to the left of the thing and below it, from 0 to 1.
constexpr Vector2 ShareBefore(Align align) {
  return {int(align) % 3 / 2.0, int(align) / 3 == 0 ? 1 : int(align) / 3 == 1 ? 0.5 : 0};
}
}  // namespace Engine
