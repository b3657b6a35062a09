/*
 * Keeps the veils in a roster, which they enter through Enlist, and lists anew at each call the
 * objects whose veil is active.
 */
#include "engine/ui/input/Veil.h"

#include "engine/scene/ComponentTable.h"
#include "engine/scene/Roster.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
COMPONENT(Veil)

static Roster<Veil> veils;

void Veil::Enlist() {
  veils.Add(*this);
}

std::vector<Ref<SceneObject>> Veil::GetShown() {
  std::vector<Ref<SceneObject>> shown;
  veils.Each([&shown](const Veil& veil) {
    if (veil.IsActive()) shown.push_back(veil.GetObject());
  });
  return shown;
}
}  // namespace Engine
