// Veil: marks what lies over the screen without barring it, such as a short message. A press clicks it, which
// should put it away, and goes on to what lies beneath.
#pragma once
#include "engine/scene/Component.h"

namespace Engine {
class Veil final : public Component {};
}  // namespace Engine
