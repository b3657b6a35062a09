/*
 * Runs all its steps side by side and ends when the last one has. `running` holds their joint
 * task, by which Iterate tells whether there is still something to skip.
 */
#include "app/ui/sequences/SequenceActionGroup.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(SequenceActionGroup, FIELD(actions), BASE(SequenceAction))

Task<bool> SequenceActionGroup::ExecuteInternal() {
  std::vector<Task<bool>> tasks;
  for (const Ref<SequenceAction>& action : actions) tasks.push_back(ExecuteMember(action));
  running = AllOf(Each(tasks));
  co_await running;
  // Each task has a value here, since ExecuteMember turns a failure into false. An empty group
  // counts as played.
  co_return std::ranges::all_of(tasks, [](const Task<bool>& task) { return *task.Peek(); });
}

bool SequenceActionGroup::Iterate() {
  std::vector<Ref<SequenceAction>> unfinished;
  if (!running.IsDone())
    std::ranges::copy_if(actions, std::back_inserter(unfinished), [](const Ref<SequenceAction>& action) {
      // A step that waits to be advanced isn't finished yet, so the same tap releases it.
      return action && !action->IsCancelled() && !action->IsFinishedExecuting();
    });
  if (unfinished.empty()) return SequenceAction::Iterate();
  CancelMembers(unfinished);
  return true;
}

void SequenceActionGroup::CancelInternal() {
  CancelMembers(actions);
}

void SequenceActionGroup::Cleanup() {
  SequenceAction::Cleanup();
  CleanupMembers(actions);
}
}  // namespace Corvid
