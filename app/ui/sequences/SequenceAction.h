// SequenceAction: one step of a presentation, which can be awaited, skipped and cancelled. Steps stand in the
// scene and nest, by chains and groups, to any depth.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class SequenceAction : public Component {
 public:
  // Runs the step once. False when it had something to play and couldn't.
  Task<bool> Execute();
  // What a tap does: the first brings running work to its end, the next releases a step that waits to be
  // advanced. False when there was nothing to skip.
  virtual bool Iterate();
  // Ends the run and shows the end state, even if the step isn't running.
  void Cancel();
  // For when the sequence is discarded: ends the run, and leaves what the step shows as it is.
  virtual void Cleanup();

  bool IsCancelled() const { return cancellationTokenSource.stop_requested(); }
  bool IsFinishedExecuting() const { return finishedExecuting; }

 protected:
  virtual Task<bool> ExecuteInternal();
  // Overrides show the step's end state.
  virtual void CancelInternal() {}
  // The token of the present run.
  std::stop_token GetToken() const { return cancellationTokenSource.get_token(); }
  // Runs a step that belongs to this one. A missing step, or one that is destroyed meanwhile, counts as not
  // played, and holds nobody up.
  static Task<bool> ExecuteMember(Ref<SequenceAction> member);
  static void CancelMembers(std::vector<Ref<SequenceAction>> members);
  static void CleanupMembers(std::vector<Ref<SequenceAction>> members);

 private:
  bool ReleaseWait();

  bool waitOnComplete = false;  // after its work the step waits to be advanced
  bool finishedExecuting = false, isCancelling = false;
  std::stop_source cancellationTokenSource;
  AnyTask work;  // of the latest run
  std::optional<Completion<>> waitSource;
};
}  // namespace Corvid
