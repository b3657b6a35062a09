// PictureSize: how large the picture in a file claims to be, before anybody takes memory for it.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace Engine {
// The width times the height of a PNG or JPEG.
// A very large number when the bytes are neither, or can't be measured.
std::int64_t ClaimedPixels(std::string_view bytes);
// The pool's lane in which to read the picture: pictures that take much memory come one after another.
std::string LaneForPicture(std::string_view bytes);
}  // namespace Engine
