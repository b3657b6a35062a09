// TimelinePlayer: plays a timeline on the objects that are bound to its tracks.
//
//   "TimelinePlayer": { "timeline": "motion/Reveal", "bindings": { "Card": "Stage/Card" } }
#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/motion/Timeline.h"

namespace Engine {
class TimelinePlayer final : public Component {
 public:
  const std::shared_ptr<Timeline>& GetTimeline() const { return timeline; }
  void SetTimeline(std::shared_ptr<Timeline> value);
  double GetLength() const { return length; }

  // A new time is seen from the next frame of playing on, or after Apply.
  double GetTime() const { return time; }
  void SetTime(double value);
  void Apply() { ShowTracks(0); }

  // Plays from the present time.
  // At the end the player holds, and still counts as playing. While it is hidden it waits.
  void Play();
  // Leaves the picture and the time as they are.
  void Stop();
  bool IsPlaying() const { return isPlaying; }
  bool PlayAtStart = false;

  // An object that was bound before is put back as it was found. False when there is no such track.
  bool SetBinding(int track, const Ref<Object>& object);
  // Binds all tracks of this name.
  void SetBinding(const std::string& trackName, const Ref<Object>& object);
  Ref<Object> GetBinding(int track) const;

 private:
  struct Lane;  // a track, as this player has it

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnDestroyed() override;

  static void StepAll();
  void ShowTracks(double step);
  void EndLanes();

  static const bool joined;  // in the frame

  std::shared_ptr<Timeline> timeline;
  OrderedMap<std::string, Ref<SceneObject>> bindings;  // as authored, by the tracks' names
  std::vector<std::shared_ptr<Lane>> lanes;
  double time = 0, length = 0;
  bool isPlaying = false;
};
}  // namespace Engine
