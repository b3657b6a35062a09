#include "engine/draw/pictures/PictureSize.h"

#include <algorithm>
#include <limits>

namespace Engine {
namespace {
constexpr std::int64_t UNMEASURED = std::numeric_limits<std::int64_t>::max();

int Number16(std::string_view bytes, std::size_t at) {
  return at + 1 < bytes.size() ? std::uint8_t(bytes[at]) << 8 | std::uint8_t(bytes[at + 1]) : 0;
}

std::int64_t PixelsOfPng(std::string_view bytes) {
  if (bytes.size() < 24 || bytes.substr(12, 4) != "IHDR") return UNMEASURED;
  const auto side = [&](std::size_t at) {
    return std::int64_t(Number16(bytes, at)) << 16 | Number16(bytes, at + 2);
  };
  const std::int64_t width = side(16), height = side(20);
  return height > 0 && width > UNMEASURED / height ? UNMEASURED : width * height;
}

// Goes from mark to mark as decoders do, over filling and stray bytes, to the frame's, which tells the size.
std::int64_t PixelsOfJpeg(std::string_view bytes) {
  std::size_t at = 2;
  while ((at = bytes.find('\xff', at)) != bytes.npos &&
         (at = bytes.find_first_not_of('\xff', at)) != bytes.npos) {
    const int mark = std::uint8_t(bytes[at++]);
    const bool beginsFrame = mark >= 0xc0 && mark <= 0xcf && mark != 0xc4 && mark != 0xc8 && mark != 0xcc;
    if (beginsFrame && at + 7 > bytes.size()) return UNMEASURED;
    if (beginsFrame) return std::int64_t(Number16(bytes, at + 3)) * Number16(bytes, at + 5);
    const bool standsAlone = mark <= 0x01 || (mark >= 0xd0 && mark <= 0xd7);
    if (!standsAlone) at += std::size_t(std::max(2, Number16(bytes, at)));
  }
  return UNMEASURED;
}
}  // namespace

std::int64_t ClaimedPixels(std::string_view bytes) {
  if (bytes.starts_with("\x89PNG\r\n\x1a\n")) return PixelsOfPng(bytes);
  return bytes.starts_with("\xff\xd8\xff") ? PixelsOfJpeg(bytes) : UNMEASURED;
}

std::string LaneForPicture(std::string_view bytes) {
  constexpr std::int64_t MANY_PIXELS = 4'000'000;
  return ClaimedPixels(bytes) > MANY_PIXELS ? "large pictures" : "";
}
}  // namespace Engine
