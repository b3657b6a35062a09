// Finish: how a run of triangles is drawn that doesn't take the interface's own program.
#pragma once
#include <array>
#include <memory>
#include <vector>

namespace Engine {
class Material;
class Surface;
class ValueBlock;

struct Finish {
  std::shared_ptr<const Material> Of;
  std::shared_ptr<const ValueBlock> Over;  // the material's values
  bool InSpace = false;

  bool operator==(const Finish&) const = default;
  // Makes the material's program the current one, with all its values and its way to blend. `page` is what it
  // draws from, null for the material's main texture.
  // `toClip` holds the factors and offsets from pixels to -1…1.
  void Use(Surface* page, const std::array<float, 4>& toClip) const;
  // Changes whenever the result would look otherwise. Needs a context.
  std::size_t GetFingerprint() const;
  // The surfaces of the material's textures.
  std::vector<Surface*> GetSurfaces() const;
};
}  // namespace Engine
