/*
 * Plays a director set and waits until `isPending` is cleared, by the timeline event, a skip or a
 * cancel, or until the set itself stops. The step's end and the timeline's end are separate: after
 * an event the step is over while the timeline plays on.
 */
#include "app/ui/sequences/SequenceActionDirectorSet.h"

#include "app/ui/director/DirectorSet.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(SequenceActionDirectorSet, FIELD(directorSet), FIELD(timelineEventKey), FIELD(resetOnComplete),
          BASE(SequenceAction))

Task<bool> SequenceActionDirectorSet::ExecuteInternal() {
  isPending = true;
  // Needs no token, because IsAtEnd covers a cancelled run too.
  co_await Until([this] { return IsAtEnd() || !directorSet || directorSet->IsActive(); });
  const bool plays = directorSet && !IsCancelled();
  if (plays && isPending) co_await PlaySet();
  MarkComplete();
  if (resetOnComplete) directorSet.Try(&DirectorSet::Reset);
  co_return plays;
}

Task<> SequenceActionDirectorSet::PlaySet() {
  const Handler<void()> markComplete(this, &SequenceActionDirectorSet::MarkComplete);
  std::vector<DirectorTimelineEventCallback> atEvent;
  if (!timelineEventKey.empty()) atEvent.push_back({timelineEventKey, markComplete});
  // The run is read after this call, so a different number later means that the set was played
  // anew.
  directorSet->Play(0, {}, atEvent);
  // A set that loops begins another run at its end.
  co_await Until([this, run = directorSet->GetRun()] {
    return IsAtEnd() || !directorSet || !directorSet->IsActive() || directorSet->IsComplete() ||
           directorSet->GetRun() != run;
  });
}

void SequenceActionDirectorSet::JumpToEnd(bool ignoreEvent) {
  if (IsAtEnd()) return;
  MarkComplete();
  if (!directorSet) return;
  if (ignoreEvent || timelineEventKey.empty()) return directorSet->JumpToEnd();
  // With the event at Time 2, the timeline goes on from 2. Without an active event it plays on
  // from where it is.
  if (const auto event = directorSet->GetActiveEvent(timelineEventKey)) directorSet->Play(event->Time);
}

bool SequenceActionDirectorSet::Iterate() {
  if (IsAtEnd()) return SequenceAction::Iterate();
  JumpToEnd(false);
  return true;
}

void SequenceActionDirectorSet::CancelInternal() {
  // Addresses the set directly: the run is already cancelled here, so the step's own JumpToEnd
  // would return at once.
  directorSet.Try(&DirectorSet::JumpToEnd);
  MarkComplete();
}

void SequenceActionDirectorSet::Cleanup() {
  directorSet.Try(&DirectorSet::Reset);
  SequenceAction::Cleanup();
}
}  // namespace Corvid
