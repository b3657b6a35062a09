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

  // Counted from the lower left corner; clear outside.
  Color At(int x, int y) const;
  // Half as wide and high, but never below one pixel.
  Bitmap Halved() const;
};

// From the bytes of a PNG or JPEG file; empty when they are neither, damaged, or claim more pixels than a
// phone can hold. A side longer than graphics take is halved. May run on any thread.
std::optional<Bitmap> ReadPicture(std::string_view bytes);
// False when the file can't be written; the log tells why.
bool SavePng(const Bitmap& bitmap, const std::string& path);
}  // namespace Engine
