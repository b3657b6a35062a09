// SequenceAction: one step of a presentation, which can be awaited, skipped and cancelled. Steps stand in the
// scene and nest, by chains and groups, to any depth.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class SequenceAction : public Component {
 public:
  // Runs it once. False when it had something to play and could not.
  Task<bool> Execute();
  // What a tap does: the first brings running work to its end, the next releases a step that waits to be
  // advanced. False when there was nothing to skip.
  virtual bool Iterate();
  // Ends the run and shows the end state, also of a step that doesn't run.
  void Cancel();
  // When the sequence is discarded: ends the run, and leaves what it shows as it is.
  virtual void Cleanup();

  bool IsCancelled() const { return cancellationTokenSource.stop_requested(); }
  bool IsFinishedExecuting() const { return finishedExecuting; }

 protected:
  virtual Task<bool> ExecuteInternal();
  // Shows the end state.
  virtual void CancelInternal() {}
  // Of the present run.
  std::stop_token GetToken() const { return cancellationTokenSource.get_token(); }
  // Runs a step of its own. One that is missing, or destroyed meanwhile, has not played, and holds nobody up.
  static Task<bool> ExecuteMember(Ref<SequenceAction> member);
  static void CancelMembers(std::vector<Ref<SequenceAction>> members);
  static void CleanupMembers(std::vector<Ref<SequenceAction>> members);

 private:
  bool ReleaseWait();

  bool waitOnComplete = false;  // after its work it waits to be advanced
  bool finishedExecuting = false, isCancelling = false;
  std::stop_source cancellationTokenSource;
  AnyTask work;  // of the latest run
  std::optional<Completion<>> waitSource;
};
}  // namespace Corvid
