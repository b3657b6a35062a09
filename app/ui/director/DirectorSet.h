// DirectorSet: a timeline with named moments, and word of its end. Who plays it may wait for either.
#pragma once
#include <functional>

#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Engine {
class TimelinePlayer;
}

namespace Corvid {
struct DirectorTimelineEvent {
  std::string Key;  // several may share one
  double Time = 0;
  Engine::Event<> Event;
};

// The callback comes once, at the first event of this key.
struct DirectorTimelineEventCallback {
  std::string Key;
  Handler<void()> Callback;
};

class DirectorSet : public Component {
 public:
  // Takes the place of a run under way, whose callbacks never come. Events before the start time are left
  // out; those at the start time fire within the call.
  void Play(double startTime = 0, Handler<void()> completedCallback = {},
            std::vector<DirectorTimelineEventCallback> eventCallbacks = {});
  // Stop, JumpToEnd and Reset end a run without a callback: where it is, on its last frame, or on its first.
  void Stop();
  void JumpToEnd();
  void Reset();

  // The first event of this key that is still to come.
  std::optional<DirectorTimelineEvent> GetActiveEvent(const std::string& key) const;
  bool IsComplete() const { return isComplete; }
  // Changes with each Play and Reset, so that who waits can tell one run from the next.
  int GetRun() const { return run; }
  double GetDuration() const;
  Ref<TimelinePlayer> GetDirector() const { return director; }

  void OnFrame() override;

 private:
  void PlayFromStart() { Play(); }
  void ClearTriggers();
  void SetActiveEvents(double startTime);
  void CheckEventTriggers();
  void EvaluateAt(double time);
  void Complete();

  Ref<TimelinePlayer> director;
  bool loop = false;
  std::vector<DirectorTimelineEvent> timelineEvents;  // in any order
  Engine::Event<> onComplete;

  std::vector<size_t> activeEventTriggers;  // indices into timelineEvents, the next one first
  std::vector<DirectorTimelineEventCallback> oneTimeEventTriggers;
  Handler<void()> oneTimeCompletedTrigger;
  bool completedTrigger = false;  // whether `onComplete` is armed
  bool isComplete = false;
  int run = 0;
};
}  // namespace Corvid
