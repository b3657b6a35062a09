// LiveObjects: all that the engine holds just now, with its size. For finding leaks: it takes its time.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace Engine {
struct LiveObject {
  // Particles and meshes are components too, but have kinds of their own. `Other` are managers and scenes.
  enum class Kind { SceneObject, Particles, Texture, Mesh, Sound, Material, Component, Other };

  std::uint64_t Id = 0;  // never used again
  Kind Is = Kind::Other;
  std::string Name;
  std::int64_t Bytes = 0;              // its own, and the pixels or samples that it holds
  std::string Holder;                  // the name of a component's scene object
  std::vector<std::string> Ancestors;  // of the holder, or of the object itself: the nearest first
  int Width = 0, Height = 0;           // of a texture
};

// All live objects, by their ids. A material counts from when something is found to draw with it.
std::vector<LiveObject> LiveObjects();

// The memory of the whole process, in bytes.
struct MemoryUse {
  std::int64_t Heap = 0, HeapUsed = 0, Resident = 0, Reserved = 0;
};
MemoryUse GetMemoryUse();
}  // namespace Engine
