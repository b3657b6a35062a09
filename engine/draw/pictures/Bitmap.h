// Bitmap: pixels in memory, with the ways from and to picture files.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math/Color.h"

namespace Engine {
struct Bitmap {
  int Width = 0, Height = 0;
  std::vector<std::uint8_t> Pixels;  // red, green, blue, opacity, premultiplied, from the uppermost row down

  // The pixel at a place that is counted from the lower left corner. Transparent outside the picture.
  Color At(int x, int y) const;
  // The picture at half its width and height, but never below one pixel.
  Bitmap Halved() const;
};

// Reads the bytes of a PNG, JPEG, WebP or GIF file, and of an animated GIF its first picture. Empty when they
// are none, an animated WebP, damaged, or claim more pixels than a phone can hold. A side that is longer than
// graphics take is halved. May run on any thread.
std::optional<Bitmap> ReadPicture(std::string_view bytes);
// False when the file can't be written. The log then tells why.
bool SavePng(const Bitmap& bitmap, const std::string& path);
}  // namespace Engine
