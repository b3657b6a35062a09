// PictureSize: how large the picture in a file claims to be, before anybody takes memory for it.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {
// A phone can show no more pixels at once, while a small file may claim any number.
constexpr std::int64_t MOST_PICTURE_PIXELS = 64'000'000;
// Pictures with a longer side than graphics take are halved.
constexpr int LONGEST_PICTURE_SIDE = 4096;

bool IsGif(std::string_view bytes);
// The width times the height of a PNG, JPEG, WebP or GIF.
// A very large number when the bytes are none of them, or can't be measured.
std::int64_t ClaimedPixels(std::string_view bytes);
// What the picture takes once it is read and shrunk to this width. Nothing when it is too large to be read.
std::int64_t UnpackedBytes(std::string_view bytes, int widest);
// The pool's lane in which to read the picture: pictures that take much memory come one after another.
std::string LaneForPicture(std::string_view bytes);
// A PNG's file with nothing but its pixels, when it has more: texts that unpack to gigabytes, or an end that
// never comes and is awaited for ever.
std::optional<std::string> WithoutExtras(std::string_view bytes);
// Whether a JPEG refines its pixels so often that decoding it would take for ever.
bool HasEndlessScans(std::string_view bytes);
}  // namespace Engine
