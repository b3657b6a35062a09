// Timeline: what happens when, as tracks of clips. A data asset; a TimelinePlayer plays it on objects.
//
//   { "Timeline": { "tracks": [
//       { "kind": "PlacementTrack", "name": "Card",
//         "clips": [{ "start": 0.5, "length": 1, "fadeIn": 0.2, "from": { "scale": [0, 0, 1] } }] } ] } }
//
// A kind of track is a class, made from TrackOf<its clip> and listed with TRACK_KIND (TrackKind.h).
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/records/Json.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
class Reading;
class TimelinePlayer;

struct TimelineClip {
  double Start = 0, Length = 0, FadeIn = 0, FadeOut = 0;

  virtual ~TimelineClip() = default;
  double GetEnd() const { return Start + Length; }
  // How far along the clip is: 0 before it, 1 after it.
  double ShareAt(double time) const;

  // For clips that act without a mixer. Enter is called when the time has come into the clip, and Leave when
  // it is no longer there.
  virtual void Enter(const Ref<Object>& /*bound*/) const {}
  virtual void Leave(const Ref<Object>& /*bound*/) const {}
};

struct TimelineFrame {
  struct Input {
    const TimelineClip* Clip;
    double Weight;  // by the clip's fades; 0 outside it

    template <class T>
    const T& As() const {
      return static_cast<const T&>(*Clip);
    }
  };

  double Time = 0, Length = 0;
  double Step = 0;  // since the last frame; 0 when a time is only shown
  bool Playing = false;
  std::vector<Input> Inputs;  // every clip of the track
};

// Shows one track on one object, for one player.
class Mixer {
 public:
  virtual ~Mixer() = default;
  virtual void Mix(const Ref<Object>& bound, const TimelineFrame& frame) = 0;
  virtual void Started() {}
  virtual void Paused() {}
  // Called when the player dies, or the track is bound anew. Puts back what the mixer has changed.
  virtual void Ended() {}
};

// A track is shared by all players, so it keeps nothing of any of them.
class TimelineTrack {
 public:
  std::string Kind, Name;

  virtual ~TimelineTrack() = default;
  virtual std::vector<const TimelineClip*> GetClips() const = 0;
  // Null when the clips act by themselves. The bound object may be absent.
  virtual std::unique_ptr<Mixer> MakeMixer(TimelinePlayer& /*player*/, const Ref<Object>& /*bound*/) const {
    return nullptr;
  }
};
void ReadValue(std::shared_ptr<TimelineTrack>& value, const Json& json, Reading& reading);
void WriteValue(const std::shared_ptr<TimelineTrack>& value, Json& json);

template <class Clip>
class TrackOf : public TimelineTrack {
 public:
  std::vector<Clip> Clips;

  std::vector<const TimelineClip*> GetClips() const final {
    std::vector<const TimelineClip*> all;
    for (const Clip& clip : Clips) all.push_back(&clip);
    return all;
  }
};

// The scene object that is bound, or the one whose component is.
Ref<SceneObject> ObjectOfBinding(const Ref<Object>& bound);
// The bound object itself, or the component of this type beside it.
template <class T>
Ref<T> ComponentOfBinding(const Ref<Object>& bound) {
  if (Ref<T> itself = bound.As<T>()) return itself;
  const Ref<SceneObject> object = ObjectOfBinding(bound);
  return object ? object->Get<T>() : nullptr;
}

struct Timeline {
  std::vector<std::shared_ptr<TimelineTrack>> Tracks;  // null for one that could not be read

  // The time until the end of the last clip.
  double GetLength() const;
};
}  // namespace Engine
