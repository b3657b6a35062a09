// Surface: pixels in memory that go to the graphics memory when they are drawn first, and again after it was
// lost.
#pragma once
#include <functional>
#include <span>
#include <vector>

#include "engine/draw/Bitmap.h"

namespace Engine {
class Surface {
 public:
  // Clear, to be filled from the top down: rows take memory once something is put there.
  Surface(int width, int height);
  // Pixels that stay in memory and may be changed.
  explicit Surface(Bitmap pixels);
  // Pictures with smaller sizes of themselves, which leave the memory once they are drawn: `again` brings
  // them back.
  Surface(std::vector<Bitmap> sizes, std::function<std::vector<Bitmap>()> again);
  ~Surface();
  Surface(const Surface&) = delete;

  int GetWidth() const { return width; }
  int GetHeight() const { return height; }
  // With the smaller sizes.
  std::size_t GetBytes() const;
  const Bitmap& GetPixels();
  // From the upper left corner, the uppermost row first.
  void Put(int x, int y, int width, int height, std::span<const std::uint8_t> pixels);

  // Makes it the texture to draw with; needs a current context.
  void Bind();

 private:
  void Upload();

  std::vector<Bitmap> sizes;
  std::function<std::vector<Bitmap>()> again;
  int width, height, sizeCount;
  int changedFrom = 0, changedTo = 0;  // rows that the graphics memory doesn't have yet
  unsigned texture = 0, generation = 0;
};
}  // namespace Engine
