// ShaderProperty: one value of a material, by the name of its look's uniform: "_Intensity".
#pragma once
#include <string>

namespace Corvid {
using ShaderProperty = std::string;
}  // namespace Corvid
