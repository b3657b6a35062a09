/*
 * Takes destroyed objects and components out of the scene in stages. Take marks them as gone and
 * stops their routines, BuryAll runs the destroyed hooks and cuts the links between objects, and
 * Free lets go of the memory in portions. The lists are shared, so hooks that destroy more simply
 * add to them.
 */
#include "engine/scene/Graveyard.h"

#include <deque>

#include "engine/scene/SceneObject.h"

namespace Engine {
static std::vector<SceneObject*> roots;
static std::vector<Component*> singles;  // removed from an object that lives on
static std::deque<Object*> buried;       // whose memory is still to go

static void Free(size_t count) {
  for (; count > 0 && !buried.empty(); --count) {
    Object* const next = buried.front();
    // Taken off the queue before Unpin, so that the queue never holds an object whose memory may
    // be gone.
    buried.pop_front();
    next->Unpin();
  }
}

Graveyard::Plot Graveyard::Collect(const std::vector<SceneObject*>& trees,
                                   std::vector<Component*> components) {
  Plot plot{{}, std::move(components)};
  for (SceneObject* tree : trees) tree->AddAllBelow(plot.objects);
  for (const SceneObject* object : plot.objects)
    plot.components.insert(plot.components.end(), object->components.begin(), object->components.end());
  return plot;
}

void Graveyard::Take(SceneObject& root) {
  roots.push_back(&root);
  const Plot plot = Collect({&root}, {});
  for (SceneObject* object : plot.objects) object->MarkGone();
  std::vector<AnyTask> running;
  for (Component* component : plot.components) {
    component->MarkGone();
    // The routines are moved out of every component first, so that stopping one can't change a
    // list that is still being walked.
    std::ranges::move(std::exchange(component->routines, {}), std::back_inserter(running));
  }
  for (const AnyTask& task : running) task.Stop();
}

void Graveyard::Take(Component& component) {
  singles.push_back(&component);
  component.MarkGone();
  component.Leave();  // if a hook has enabled it again
  component.StopRoutines();
}

// Hooks may destroy more objects: those are buried in the next round of the same frame.
void Graveyard::BuryAll() {
  TaskCore::UnwindStopped();
  while (!roots.empty() || !singles.empty()) {
    // Emptied before any hook runs: what a hook destroys lands in the fresh lists, and the loop
    // takes another round for it.
    const std::vector<SceneObject*> trees = std::exchange(roots, {});
    const std::vector<Component*> alone = std::exchange(singles, {});

    Identity::HooksRun = true;
    for (Component* component : Collect(trees, alone).components)
      if (component->created && !std::exchange(component->ended, true))
        component->CallHook(&Component::OnDestroyed);
    Identity::HooksRun = false;

    const Plot plot = Collect(trees, alone);  // with what the hooks still made in there
    for (SceneObject* object : plot.objects) object->Bury();
    for (Component* component : plot.components) component->Bury();
    // The links are cut only now, since Collect needs them to walk the trees. Afterwards the
    // objects may be freed in different frames without leading to each other.
    for (SceneObject* object : plot.objects) {
      object->parent = nullptr;
      object->children.clear();
      object->components.clear();
    }
    buried.insert(buried.end(), plot.components.begin(), plot.components.end());
    buried.insert(buried.end(), plot.objects.begin(), plot.objects.end());
    TaskCore::UnwindStopped();
  }
  static constexpr size_t FREED_A_FRAME = 500, MOST_FRAMES = 16;
  // Of 16000 buried things 1000 go in this frame, of 1600 the minimum of 500. Objects and
  // components count alike.
  Free(std::max(FREED_A_FRAME, buried.size() / MOST_FRAMES));
}

void Graveyard::FreeAll() {
  BuryAll();
  // Freeing may bring about more destruction, so each pass is followed by another burial until the
  // queue stays empty.
  while (!buried.empty()) {
    Free(buried.size());
    BuryAll();
  }
}
}  // namespace Engine
