/*
 * Runs its steps in order and passes taps to the one in `activeAction`, or cancels them all with
 * `skipAllOnIterate`. A step that fails makes the result false but doesn't stop the chain.
 */
#include "app/ui/sequences/SequenceActionChain.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(SequenceActionChain, FIELD(skipAllOnIterate), FIELD(actions), BASE(SequenceAction))

Task<bool> SequenceActionChain::ExecuteInternal() {
  bool played = true;
  // Loops over a copy, as SetActions may replace the list during a wait.
  for (const Ref<SequenceAction>& action : std::vector(actions)) {
    activeAction = action;
    if (!co_await ExecuteMember(action)) played = false;
    if (IsCancelled()) break;
  }
  activeAction = nullptr;
  co_return played;
}

bool SequenceActionChain::Iterate() {
  if (!activeAction || (skipAllOnIterate && IsCancelled())) return SequenceAction::Iterate();
  if (skipAllOnIterate)
    Cancel();
  else
    activeAction->Iterate();
  return true;
}

void SequenceActionChain::CancelInternal() {
  CancelMembers(actions);
}

void SequenceActionChain::Cleanup() {
  // Stops the chain first, so that a member's end can't lead to the next step.
  SequenceAction::Cleanup();
  CleanupMembers(actions);
}
}  // namespace Corvid
