/*
 * Runs a timeline and, as its time passes them, fires events in order of time, then reports the
 * end. Play arms the events and callbacks, OnFrame fires those that are due, and Complete closes
 * the run. Handlers may start another run from within, so the loops compare `run` before going on.
 */
#include "app/ui/director/DirectorSet.h"

#include "engine/motion/TimelinePlayer.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

RECORD(DirectorTimelineEvent, FIELD(Key, "key"), FIELD(Time, "time"), FIELD(Event, "event"))
COMPONENT(DirectorSet, FIELD(director), FIELD(loop), FIELD(timelineEvents), FIELD(onComplete),
          MethodItem<Self, &Self::PlayFromStart, "Play">, METHOD(Stop), METHOD(JumpToEnd))

double DirectorSet::GetDuration() const {
  return director->GetLength();
}

void DirectorSet::Play(double startTime, Handler<void()> completedCallback,
                       std::vector<DirectorTimelineEventCallback> eventCallbacks) {
  // Comes first, so that the old run's callbacks are dropped before the new ones are stored.
  ClearTriggers();
  Stop();
  SetActiveEvents(startTime);
  oneTimeEventTriggers = std::move(eventCallbacks);
  oneTimeCompletedTrigger = std::move(completedCallback);
  completedTrigger = true;
  isComplete = false;
  // The time must be set before the check below, which compares events with it.
  director->SetTime(startTime);
  director->Play();
  CheckEventTriggers();
}

void DirectorSet::Stop() {
  isComplete = true;
  director.Try(&TimelinePlayer::Stop);
}

void DirectorSet::JumpToEnd() {
  // Does nothing once the run has ended.
  if (!std::exchange(isComplete, true)) EvaluateAt(GetDuration());
}

void DirectorSet::Reset() {
  ClearTriggers();
  EvaluateAt(0);
}

void DirectorSet::EvaluateAt(double time) {
  director->SetTime(time);
  director->Apply();
  director->Stop();
}

void DirectorSet::ClearTriggers() {
  // Tells CheckEventTriggers, OnFrame and Complete that the run they began with is over.
  ++run;
  activeEventTriggers.clear();
  oneTimeEventTriggers.clear();
  oneTimeCompletedTrigger = {};
  completedTrigger = false;
}

// Events of the same time keep their order.
void DirectorSet::SetActiveEvents(double startTime) {
  const auto timeOf = [this](size_t event) { return timelineEvents[event].Time; };
  // Inserts each index behind those of equal or earlier time: times 2, 1, 2 give the order 1, 0,
  // 2.
  for (size_t event = 0; event < timelineEvents.size(); ++event)
    if (timeOf(event) >= startTime)
      activeEventTriggers.insert(std::ranges::upper_bound(activeEventTriggers, timeOf(event), {}, timeOf),
                                 event);
}

std::optional<DirectorTimelineEvent> DirectorSet::GetActiveEvent(const std::string& key) const {
  for (const size_t event : activeEventTriggers)
    if (timelineEvents[event].Key == key) return timelineEvents[event];
  return std::nullopt;
}

// An event leaves the list before its callbacks run: they may play, stop or reset this very set.
void DirectorSet::CheckEventTriggers() {
  const int thisRun = run;
  while (run == thisRun && !isComplete && !activeEventTriggers.empty()) {
    const DirectorTimelineEvent& event = timelineEvents[activeEventTriggers.front()];
    if (event.Time > director->GetTime()) return;
    activeEventTriggers.erase(activeEventTriggers.begin());
    std::vector<Handler<void()>> callbacks;
    // Taken out before the event is raised, as a handler that calls Play replaces this list.
    for (DirectorTimelineEventCallback& trigger : oneTimeEventTriggers)
      if (trigger.Key == event.Key) callbacks.push_back(std::exchange(trigger.Callback, {}));
    event.Event.Raise();
    for (const Handler<void()>& callback : callbacks) callback();
  }
}

void DirectorSet::OnFrame() {
  if (isComplete || !director->IsPlaying()) return;
  const int thisRun = run;
  CheckEventTriggers();
  // Events due in this frame have fired by now, so those at the very end come before completion.
  if (run == thisRun && !isComplete && director->GetTime() >= GetDuration()) Complete();
}

void DirectorSet::Complete() {
  const int thisRun = run;
  // Puts the timeline on its last frame before anyone hears of the end.
  JumpToEnd();
  const Handler<void()> callback = std::exchange(oneTimeCompletedTrigger, {});
  if (std::exchange(completedTrigger, false)) onComplete.Raise();
  callback();
  // Loops unless a handler called Play or Reset, which change `run`, or destroyed the set. The new
  // round has no one-time callbacks, so those come in the first round only.
  if (loop && run == thisRun && !WasDestroyed()) Play();
}
}  // namespace Corvid
