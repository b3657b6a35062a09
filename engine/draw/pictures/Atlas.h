// Atlas: pages that texts, icons, shadows and a white spot share, so that they are drawn in one go.
#pragma once
#include <cstdint>
#include <memory>
#include <span>

namespace Engine {
class Surface;

// A place in the atlas. Its holders are counted: the pixels stay until the last one drops the patch, and then
// others may take the place.
struct Patch {
  std::shared_ptr<Surface> Page;
  int X = 0, Y = 0, Width = 0, Height = 0;  // pixels from the page's upper left corner
  bool Alone = false;                       // too large to share a page
};
using PatchRef = std::shared_ptr<const Patch>;

namespace Atlas {
inline constexpr int PAGE_SIZE = 1024;
// The upper left corner of each shared page is white this far: shaders find it there as the picture of what
// has just a colour.
inline constexpr int WHITE_SPOT = 4;

// Keeps these pixels: red, green, blue, opacity, premultiplied, from the uppermost row down. Large pictures
// get a page of their own.
// Needs no graphics, since pages reach the graphics memory when they are first drawn.
PatchRef Add(int width, int height, std::span<const std::uint8_t> pixels);
// Any one of the shared pages.
std::shared_ptr<Surface> AnyPage();
}  // namespace Atlas
}  // namespace Engine
