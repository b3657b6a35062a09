// GradientColor: the colours of a text's four corners: written out, or in a file that several name.
#pragma once
#include "app/Corvid.h"
#include "engine/draw/Tint.h"

namespace Corvid {
struct GradientColor {
  Tint ColorGradient;
  std::shared_ptr<Tint> ColorGradientPreset;  // counts where it is set
};
}  // namespace Corvid
