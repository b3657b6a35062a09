// Fixture: marks what stands at the same place on every screen, such as the way back. Users take it for one
// thing, so it takes their taps as fast as they come, whatever screen has come up in between.
#pragma once
#include "engine/scene/Component.h"

namespace Engine {
class Fixture final : public Component {};
}  // namespace Engine
