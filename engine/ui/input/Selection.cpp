/*
 * Holds the selected object and tells the old and the new one of each change. Set loops over a
 * single pending wish: a call from within a listener only replaces that wish, and the outer call
 * carries it out afterwards.
 */
#include "engine/ui/input/Selection.h"

#include "engine/scene/Loop.h"
#include "engine/ui/input/Pointer.h"

namespace Engine::Selection {
static Ref<SceneObject> selected;
static std::optional<Ref<SceneObject>> next;
static bool isChanging = false;

static const bool selectionJoined = Loop::AtEnd([] {
  selected = nullptr;
  next.reset();
});

Ref<SceneObject> Get() {
  return selected ? selected : nullptr;
}

void Set(const Ref<SceneObject>& object) {
  static constexpr int MOST_CHANGES = 8;  // two that always want it back would never end
  next = object;
  if (isChanging) return;
  isChanging = true;
  for (int i = 0; next && i < MOST_CHANGES; ++i) {
    const Ref<SceneObject> to = *std::exchange(next, std::nullopt);
    if (to == selected) continue;
    // The new object is in place before anyone is told, so Get answers it even within OnDeselect.
    const Ref<SceneObject> from = std::exchange(selected, to);
    Pointer::Send(from, &SelectHandler::OnDeselect);
    Pointer::Send(to, &SelectHandler::OnSelect);
  }
  // A wish still left after the eighth round is dropped.
  next.reset();
  isChanging = false;
}

void Clear() {
  Set(nullptr);
}

bool IsChanging() {
  return isChanging;
}
}  // namespace Engine::Selection
