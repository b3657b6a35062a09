// Texture: a picture that can be drawn. Shared by all who show it, and freed with the last of them.
#pragma once
#include <cstdint>
#include <memory>
#include <span>
#include <string>

#include "engine/base/Color.h"

namespace Engine {
class Surface;

class Texture {
 public:
  // A clear one. 0 x 0 is the empty texture, which draws nothing.
  static std::shared_ptr<Texture> Make(int width, int height);
  // Red, green, blue, opacity, premultiplied, from the uppermost row down.
  static std::shared_ptr<Texture> Make(int width, int height, std::span<const std::uint8_t> pixels);

  Texture();
  ~Texture();
  Texture(const Texture&) = delete;

  std::string Name;

  int GetWidth() const;
  int GetHeight() const;
  // What it takes in memory.
  std::size_t GetBytes() const;
  // Counted from the lower left corner; clear outside.
  Color Pixel(int x, int y) const;
  const std::shared_ptr<Surface>& GetSurface() const { return surface; }

 private:
  std::shared_ptr<Surface> surface;
};
}  // namespace Engine
