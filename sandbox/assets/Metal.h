// Metal: the shine of a parallel, on edges, foil and trophies.
#pragma once
#include "sandbox/assets/Parallels.h"
#include "sandbox/assets/Pen.h"

namespace Sandbox {

inline constexpr int RAREST = PARALLELS.size() - 1;

inline bool IsFoil(int parallel) {
  return parallel >= static_cast<int>(PARALLELS.size() / 2);
}
Fill Metal(int parallel, Point from, Point to);

}  // namespace Sandbox
