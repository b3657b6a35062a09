// Atlas: pages that texts, icons, shadows and a white spot share, so that they are drawn in one go.
#pragma once
#include <cstdint>
#include <memory>
#include <span>

namespace Engine {
class Surface;

// A place in the atlas. It is counted: the pixels stay until the last holder drops it, then others may take
// it.
struct Patch {
  std::shared_ptr<Surface> Page;
  int X = 0, Y = 0, Width = 0, Height = 0;  // pixels from the page's upper left corner
};
using PatchRef = std::shared_ptr<const Patch>;

namespace Atlas {
inline constexpr int PAGE_SIZE = 1024;

// Keeps these pixels: red, green, blue, opacity, premultiplied, from the uppermost row down. Large pictures
// get a page of their own. Needs no graphics: pages reach the screen's memory when they are drawn first.
PatchRef Add(int width, int height, std::span<const std::uint8_t> pixels);
// One opaque white pixel, for everything that has just a colour.
const PatchRef& WhiteSpot();
}  // namespace Atlas
}  // namespace Engine
