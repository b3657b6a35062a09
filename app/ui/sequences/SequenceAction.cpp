#include "app/ui/sequences/SequenceAction.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(SequenceAction, FIELD(waitOnComplete), METHOD(Execute), METHOD(Iterate), METHOD(Cancel))

Task<bool> SequenceAction::Execute() {
  // A cancelled run may still wait for its next frame, where it would take this run for its own and go on.
  if (IsCancelled()) AnyTask(work).Stop();
  finishedExecuting = false;
  cancellationTokenSource = {};
  const Task<bool> ownWork = ExecuteInternal();
  work = ownWork;
  const bool played = co_await ownWork.Or(false);
  // The action's owner hears of a cancelled run's end only when all steps show their end state.
  if (isCancelling || (waitOnComplete && !IsCancelled())) {
    if (!waitSource) waitSource.emplace(this);
    co_await waitSource->Answer();
  }
  finishedExecuting = true;
  co_return played;
}

Task<bool> SequenceAction::ExecuteInternal() {
  co_return true;
}

Task<bool> SequenceAction::ExecuteMember(Ref<SequenceAction> member) {
  if (!member) co_return false;
  co_return co_await member->Execute().Or(false);
}

void SequenceAction::CancelMembers(std::vector<Ref<SequenceAction>> members) {
  for (const Ref<SequenceAction>& member : members) member.Try(&SequenceAction::Cancel);
}

void SequenceAction::CleanupMembers(std::vector<Ref<SequenceAction>> members) {
  for (const Ref<SequenceAction>& member : members) member.Try(&SequenceAction::Cleanup);
}

bool SequenceAction::Iterate() {
  return ReleaseWait();
}

void SequenceAction::Cancel() {
  cancellationTokenSource.request_stop();
  isCancelling = true;
  Guard([this] { CancelInternal(); });
  isCancelling = false;
  ReleaseWait();
}

void SequenceAction::Cleanup() {
  cancellationTokenSource.request_stop();
  ReleaseWait();
}

bool SequenceAction::ReleaseWait() {
  auto wait = std::exchange(waitSource, std::nullopt);
  return wait && wait->Complete();
}
}  // namespace Corvid
