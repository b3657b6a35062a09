// ConsoleGui, TimeScaler, DebugUtility: developers' helpers that scenes and callers may name, and that this
// build keeps switched off. Ready for scenes that come with such helpers.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Color.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ConsoleGui : public Component {};
class TimeScaler : public Component {};

struct DebugUtility {
  // Leaves the text as it is, since the console shows no colours.
  static std::string GetColoredString(std::string text, Color) { return text; }
};
}  // namespace Corvid
