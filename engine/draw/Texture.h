// Texture: a picture that can be drawn. Shared by all who show it, and freed with the last of them.
#pragma once
#include <cstdint>
#include <memory>
#include <span>
#include <string>

#include "engine/base/Color.h"
#include "engine/draw/Bitmap.h"

namespace Engine {
class Surface;

class Texture {
 public:
  // A clear one. 0 x 0 is the empty texture, which draws nothing.
  static std::shared_ptr<Texture> Make(int width, int height);
  static std::shared_ptr<Texture> Make(Bitmap pixels);
  // From the bytes of a PNG or JPEG file; absent when they are neither or damaged.
  static std::shared_ptr<Texture> Read(std::string bytes);

  // What it showed before stays when the bytes are no picture; the answer tells.
  bool Replace(std::string bytes);
  void Replace(Bitmap pixels);

  std::string Name;

  int GetWidth() const;
  int GetHeight() const;
  // What it takes in the graphics memory.
  std::size_t GetBytes() const;
  // Counted from the lower left corner; clear outside.
  Color Pixel(int x, int y) const;
  // Absent while it is empty.
  const std::shared_ptr<Surface>& GetSurface() const { return surface; }

 private:
  std::shared_ptr<Surface> surface;
};
}  // namespace Engine
