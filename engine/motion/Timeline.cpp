/*
 * Measures clips and timelines, finds the scene object behind a binding, and reads and writes
 * tracks by their kind. RegisterTrackKind puts a reader under a type's name, and reading a track
 * looks up its "kind" there, so a kind must be registered before content that names it is read.
 */
#include "engine/motion/Timeline.h"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <map>

#include "engine/base/TypeName.h"
#include "engine/motion/TrackKind.h"

namespace Engine {
RECORD(TimelineClip, FIELD(Start, "start"), FIELD(Length, "length"), FIELD(FadeIn, "fadeIn"),
       FIELD(FadeOut, "fadeOut"))
RECORD(Timeline, FIELD(Tracks, "tracks"))

double TimelineClip::ShareAt(double time) const {
  // The end is tested first, so a clip of length 0 gives 1 from its start on and nothing is
  // divided by 0.
  return time >= GetEnd() ? 1 : time <= Start ? 0 : (time - Start) / Length;
}

double Timeline::GetLength() const {
  double length = 0;
  for (const auto& track : Tracks)
    if (track)
      for (const TimelineClip* clip : track->GetClips()) length = std::max(length, clip->GetEnd());
  return length;
}

Ref<SceneObject> ObjectOfBinding(const Ref<Object>& bound) {
  const Ref<Component> component = bound.As<Component>();
  return component ? component->GetObject() : bound.As<SceneObject>();
}

// ---- Kinds of track

static std::map<std::string, TrackReader>& Kinds() {
  static std::map<std::string, TrackReader> kinds;
  return kinds;
}

void RegisterTrackKind(const std::type_info& type, TrackReader read) {
  Kinds()[TypeName(type)] = read;
}

void ReadValue(std::shared_ptr<TimelineTrack>& value, const Json& json, Reading& reading) {
  const Json* kind = json.is_object() ? json.get_object().if_contains("kind") : nullptr;
  if (!kind || !kind->is_string()) return reading.Expected("a track with its \"kind\"", json);
  const std::string name(kind->get_string());
  if (const auto known = Kinds().find(name); known != Kinds().end()) {
    value = known->second(json, reading);
    return;
  }
  // With an unknown kind the value stays as it was.
  std::vector<std::string> names;
  for (const auto& [other, read] : Kinds()) names.push_back(other);
  reading.Report(fmt::format("'{}' is no kind of track. There are: {}", name, fmt::join(names, ", ")));
}

void WriteValue(const std::shared_ptr<TimelineTrack>& value, Json& json) {
  json = nullptr;
  // The table is that of the track's actual class, so it gets the address of the whole object, not
  // of its base.
  if (const TimelineTrack* track = value.get())
    FindTable(typeid(*track)).Write(dynamic_cast<const void*>(track), json);
}
}  // namespace Engine
