/*
 * Passes the request for a new layout on to Space.
 */
#include "engine/ui/Part.h"

#include "engine/ui/layout/Space.h"

namespace Engine {
void Part::AskForLayout() {
  Space::Ask();
}
}  // namespace Engine
