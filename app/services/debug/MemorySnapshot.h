// MemorySnapshot: which of the engine's objects there were at one moment, and how much memory the app took.
// It keeps none of them alive: its report lists those that are still there.
#pragma once
#include <map>
#include <set>

#include "app/Corvid.h"
#include "engine/debug/LiveObjects.h"

namespace Corvid {
// These are flags. Only `All` also has a section with every object of any kind.
enum class ObjectType {
  None = 0,
  SceneObject = 1,
  ParticalSystem = 2,
  Texture2D = 4,
  Meshes = 8,
  AudioClip = 16,
  Material = 32,
  Component = 64,
  All = 255
};

constexpr ObjectType operator|(ObjectType a, ObjectType b) {
  return ObjectType(int(a) | int(b));
}

struct ReportStyle {
  bool ShowOnlyRoot = false;  // without the names of an object's ancestors
  bool OnlySum = false;       // a line for each kind
};

struct MemorySnapshot {
  static MemorySnapshot Take(ObjectType types);
  // What this snapshot holds and the earlier one doesn't, and by how much the figures have grown.
  MemorySnapshot Since(const MemorySnapshot& earlier) const;

  // The objects of one kind, or of `All`. None if the snapshot wasn't asked for that section.
  const std::set<std::uint64_t>& GetIds(ObjectType section) const;
  std::string Report(ObjectType types, ReportStyle style = {}) const;

  std::map<ObjectType, std::set<std::uint64_t>> Sections;
  MemoryUse Memory;
};

// Writes whole megabytes from one on, and otherwise whole kilobytes: "3Mb", "512kb".
std::string GenerateMemorySizeString(std::int64_t bytes);
}  // namespace Corvid
