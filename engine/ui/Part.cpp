#include "engine/ui/Part.h"

#include "engine/ui/Space.h"

namespace Engine {
void Part::AskForLayout() {
  Space::Ask();
}
}  // namespace Engine
