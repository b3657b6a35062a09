// Surface: pixels in memory that go to the graphics memory when they are drawn first, and again after it was
// lost.
#pragma once
#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "engine/draw/pictures/Bitmap.h"

namespace Engine {
class Surface {
 public:
  // A transparent surface, to be filled from the top down: rows take memory once something is put there.
  Surface(int width, int height);
  // A surface whose pixels stay in memory, and may be changed.
  explicit Surface(Bitmap pixels);
  // A picture with smaller sizes of itself.
  // They all leave the memory once they are drawn, and `again` brings them back.
  Surface(std::vector<Bitmap> sizes, std::function<std::vector<Bitmap>()> again);
  // A surface that is drawn into. Its pixels are in the graphics memory alone, and lost with that.
  static std::shared_ptr<Surface> MakeTarget(int width, int height);
  ~Surface();
  Surface(const Surface&) = delete;

  int GetWidth() const { return width; }
  int GetHeight() const { return height; }
  int GetSizeCount() const { return sizeCount; }
  // Counts the smaller sizes too.
  std::size_t GetBytes() const;
  const Bitmap& GetPixels();
  // Puts pixels in at a place that is counted from the upper left corner, the uppermost row first.
  void Put(int x, int y, int width, int height, std::span<const std::uint8_t> pixels);

  // Makes this surface the texture to draw with. Needs a current context.
  void Bind();
  bool IsUploaded() const;
  // A number that no other surface has, and that changes whenever the pixels do.
  std::uint64_t GetStamp() const { return stamp; }

  bool IsTarget() const { return isTarget; }
  // Calls `draw` with this surface as the context's target. The uppermost row is the lowest there. What will
  // be shown smaller may be drawn just so: at half the width and height, or half of that, and so on.
  void DrawInto(const std::function<void()>& draw, int size = 0);
  // Makes a target transparent again.
  void Wipe();

 private:
  static std::uint64_t NextStamp();
  void Upload();
  void Attach(const std::function<void()>& use);
  Bitmap Read();

  std::vector<Bitmap> sizes;
  std::function<std::vector<Bitmap>()> again;
  int width, height, sizeCount;
  int drawnSize = 0;                   // of a target
  int changedFrom = 0, changedTo = 0;  // rows that the graphics memory doesn't have yet
  unsigned texture = 0, generation = 0;
  std::uint64_t stamp = NextStamp();
  bool isTarget = false, isWiped = false;
};
}  // namespace Engine
