// Track: one value that a state of an animator changes. It is found by name once, then read and written as
// what it is.
#pragma once
#include <memory>

#include "engine/motion/Animation.h"
#include "engine/scene/ContentReading.h"

namespace Engine {
// A state, and the node from which its paths lead.
struct StatePlace {
  std::shared_ptr<const Animation> Source;
  const Animation::State& State;
  Ref<SceneObject> Node;

  // For reading what stands behind a key of "change" or "events".
  ContentReading Open(std::string_view part, std::string_view key) const {
    return {Source->GetFile(), {State.Name, std::string(part), std::string(key)}, &*Node};
  }
};

class Track {
 public:
  virtual ~Track() = default;
  virtual void Begin() {}  // from where it is now
  virtual void Show(double share) = 0;

  // Makes a track of "Panel:Group.opacity" or "Panel.scale", and of the values that are written behind it.
  // Null for a mistake, which is told.
  static std::unique_ptr<Track> Make(const StatePlace& place, std::string_view name, const Json& values);
};
}  // namespace Engine
