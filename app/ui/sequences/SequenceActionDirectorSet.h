// SequenceActionDirectorSet: a step that plays a director set, once that is shown, to its end or to one of
// its events. It ends as well when the set is stopped, played by another, hidden or destroyed.
#pragma once
#include "app/Corvid.h"
#include "app/ui/sequences/SequenceAction.h"

namespace Corvid {
class DirectorSet;

class SequenceActionDirectorSet : public SequenceAction {
 public:
  bool IsAtEnd() const { return !isPending || IsCancelled(); }
  // Jumps to the step's event, from where the timeline plays on, or else to the timeline's end.
  void JumpToEnd(bool ignoreEvent);
  void MarkComplete() { isPending = false; }

  bool Iterate() override;
  void Cleanup() override;

 protected:
  Task<bool> ExecuteInternal() override;
  void CancelInternal() override;

 private:
  Task<> PlaySet();

  Ref<DirectorSet> directorSet;
  std::string timelineEventKey;
  bool resetOnComplete = false;
  bool isPending = false;
};
}  // namespace Corvid
