/*
 * Keeps the active components in a list and calls their started, frame and late frame hooks. Each
 * component stores its index in `frameSlot`, so Remove can blank its entry without a search and
 * without shifting a round that is under way. RunFrame closes the gaps before its rounds and
 * renumbers the slots.
 */
#include "engine/scene/FrameHooks.h"

#include "engine/scene/SceneObject.h"

namespace Engine {
static std::vector<Component*> active;  // with gaps, where one left
static bool hasGaps = false;

void FrameHooks::Add(Component& component) {
  if (component.frameSlot >= 0 || (component.started && !component.hasFrame && !component.hasLateFrame))
    return;
  component.frameSlot = int(active.size());
  active.push_back(&component);
}

void FrameHooks::Remove(Component& component) {
  if (component.frameSlot < 0) return;
  active[size_t(std::exchange(component.frameSlot, -1))] = nullptr;
  hasGaps = true;
}

// Components that enter during a round wait for the next one.
template <class Visit>
void FrameHooks::Each(Visit visit) {
  // Walked by index, since a hook may add components and so move the vector's storage.
  const size_t count = active.size();
  for (size_t i = 0; i < count; ++i)
    if (active[i]) visit(*active[i]);
}

void FrameHooks::RunFrame() {
  if (std::exchange(hasGaps, false)) {
    std::erase(active, nullptr);
    for (size_t i = 0; i < active.size(); ++i) active[i]->frameSlot = int(i);
  }
  Each([](Component& component) {
    // The flag is set before the hook runs, so OnStarted is called once.
    if (!std::exchange(component.started, true)) component.CallHook(&Component::OnStarted);
  });
  Each([](Component& component) {
    if (component.started && component.hasFrame) component.CallHook(&Component::OnFrame);
  });
}

void FrameHooks::RunLateFrame() {
  Each([](Component& component) {
    if (component.started && component.hasLateFrame) component.CallHook(&Component::OnLateFrame);
    if (component.started && !component.hasFrame && !component.hasLateFrame) Remove(component);
  });
}
}  // namespace Engine
