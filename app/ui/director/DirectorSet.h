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

// Is called once, at the first event of its key.
struct DirectorTimelineEventCallback {
  std::string Key;
  Handler<void()> Callback;
};

class DirectorSet : public Component {
 public:
  // In place of the former run, whose callbacks never come. Events before the start are left out; those at
  // the start fire within the call.
  void Play(double startTime = 0, Handler<void()> completedCallback = {},
            std::vector<DirectorTimelineEventCallback> eventCallbacks = {});
  // These three end a run without a word: where it is, on its last frame, on its first.
  void Stop();
  void JumpToEnd();
  void Reset();

  // The first of this key that is still to come.
  std::optional<DirectorTimelineEvent> GetActiveEvent(const std::string& key) const;
  bool IsComplete() const { return isComplete; }
  // Another number after each Play and Reset.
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

  std::vector<size_t> activeEventTriggers;  // which of the events, the next one first
  std::vector<DirectorTimelineEventCallback> oneTimeEventTriggers;
  Handler<void()> oneTimeCompletedTrigger;
  bool completedTrigger = false;  // whether `onComplete` is armed
  bool isComplete = false;
  int run = 0;
};
}  // namespace Corvid
