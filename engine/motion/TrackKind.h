// TRACK_KIND: lists the settings of a kind of timeline track, and makes it known by its name.
//
//   RECORD(LightClip, FIELD(Intensity, "intensity"), BASE(TimelineClip))
//   TRACK_KIND(LightTrack, FIELD(Flickers, "flickers"))
//
// Include it only where such a list stands.
#pragma once
#include "engine/base/records/FieldList.h"
#include "engine/motion/Timeline.h"

namespace Engine {
using TrackReader = std::shared_ptr<TimelineTrack> (*)(const Json& json, Reading& reading);
void RegisterTrackKind(const std::type_info& type, TrackReader read);

template <class T>
std::shared_ptr<TimelineTrack> ReadTrack(const Json& json, Reading& reading) {
  const auto track = std::make_shared<T>();
  Codec<T>::Read(*track, json, reading);
  return track;
}
}  // namespace Engine

#define TRACK_KIND(Type, ...)                                                           \
  ENGINE_TABLE(Type,                                                                    \
               (::Engine::FieldTable::Register(typeid(Self), &Table),                   \
                ::Engine::RegisterTrackKind(typeid(Self), &::Engine::ReadTrack<Self>)), \
               __VA_ARGS__ __VA_OPT__(, ) FIELD(Kind, "kind"), FIELD(Name, "name"), FIELD(Clips, "clips"))
