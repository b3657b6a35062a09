/*
 * Learns from a file's first bytes how large its picture claims to be, and finds or strips what
 * would burden a decoder, all without decoding. Measure tells the formats apart and feeds
 * ClaimedPixels, UnpackedBytes and LaneForPicture. FindMark walks through a JPEG for both its size
 * and its scans. WithoutExtras rebuilds a PNG from its needed blocks.
 */
#include "engine/draw/pictures/PictureSize.h"

#include <algorithm>
#include <array>
#include <limits>
#include <vector>

namespace Engine {
namespace {
constexpr std::int64_t UNMEASURED = std::numeric_limits<std::int64_t>::max();

// By default the product is the largest number, so what can't be measured exceeds every limit.
struct Sides {
  std::int64_t Width = UNMEASURED, Height = 1;
};

bool IsPng(std::string_view bytes) {
  return bytes.starts_with("\x89PNG\r\n\x1a\n");
}

bool IsJpeg(std::string_view bytes) {
  return bytes.starts_with("\xff\xd8\xff");
}

// Highest byte first. Answers 0 past the end, so callers may read on in a file that is cut short.
int Number16(std::string_view bytes, std::size_t at) {
  return at + 1 < bytes.size() ? std::uint8_t(bytes[at]) << 8 | std::uint8_t(bytes[at + 1]) : 0;
}

std::int64_t Number32(std::string_view bytes, std::size_t at) {
  return std::int64_t(Number16(bytes, at)) << 16 | Number16(bytes, at + 2);
}

// Goes from mark to mark as decoders do, over filling and stray bytes. Answers where the first of the sought
// ones from `at` on ends.
std::size_t FindMark(std::string_view jpeg, std::size_t at, bool (*isSought)(int mark)) {
  while ((at = jpeg.find('\xff', at)) != jpeg.npos &&
         (at = jpeg.find_first_not_of('\xff', at)) != jpeg.npos) {
    const int mark = std::uint8_t(jpeg[at++]);
    if (isSought(mark)) return at;
    const bool standsAlone = mark <= 0x01 || (mark >= 0xd0 && mark <= 0xd7);
    // The length counts its own two bytes: after ff e0, a length of 00 10 leads 16 bytes on, to
    // the next mark. At least 2 are skipped, even when the length is broken.
    if (!standsAlone) at += std::size_t(std::max(2, Number16(jpeg, at)));
  }
  return jpeg.npos;
}

// Reads a number of so many bits. Its lowest byte comes first.
std::int64_t LowFirst(std::string_view bytes, std::size_t at, int bits) {
  const std::string_view four = bytes.substr(at, 4);
  std::int64_t value = 0;
  for (std::size_t i = 0; i < four.size(); ++i) value |= std::int64_t(std::uint8_t(four[i])) << (8 * i);
  return value & ((1 << bits) - 1);
}

// Its first block tells the size in one of three ways.
Sides MeasureWebp(std::string_view bytes) {
  switch (bytes[15]) {
    case ' ':
      return {LowFirst(bytes, 26, 14), LowFirst(bytes, 28, 14)};
    case 'L':
      return {LowFirst(bytes, 21, 14) + 1, (LowFirst(bytes, 21, 28) >> 14) + 1};
    case 'X':
      return {LowFirst(bytes, 24, 24) + 1, LowFirst(bytes, 27, 24) + 1};
    default:
      return {};
  }
}

Sides Measure(std::string_view bytes) {
  if (IsPng(bytes) && bytes.size() >= 24 && bytes.substr(12, 4) == "IHDR")
    return {Number32(bytes, 16), Number32(bytes, 20)};
  if (bytes.size() >= 10 && IsGif(bytes)) return {LowFirst(bytes, 6, 16), LowFirst(bytes, 8, 16)};
  if (bytes.size() >= 30 && bytes.starts_with("RIFF") && bytes.substr(8, 7) == "WEBPVP8")
    return MeasureWebp(bytes);
  if (!IsJpeg(bytes)) return {};
  // The mark that begins the frame tells its size.
  const std::size_t frame = FindMark(bytes, 2, [](int mark) {
    // The three marks left out lie in the same range but don't begin a frame.
    return mark >= 0xc0 && mark <= 0xcf && mark != 0xc4 && mark != 0xc8 && mark != 0xcc;
  });
  if (frame == bytes.npos || frame + 7 > bytes.size()) return {};
  return {Number16(bytes, frame + 5), Number16(bytes, frame + 3)};
}

// Divides before it multiplies, so that huge sides give UNMEASURED instead of an overflow.
std::int64_t Product(Sides sides) {
  return sides.Height > 0 && sides.Width > UNMEASURED / sides.Height ? UNMEASURED
                                                                     : sides.Width * sides.Height;
}
}  // namespace

bool IsGif(std::string_view bytes) {
  return bytes.starts_with("GIF8");
}

std::int64_t ClaimedPixels(std::string_view bytes) {
  return Product(Measure(bytes));
}

// Halves as ReadPicture does, then scales to `widest`: 400 x 300 with a widest of 100 counts as
// 100 x 75, so 30,000 bytes. Pictures that wouldn't be read count as 0.
std::int64_t UnpackedBytes(std::string_view bytes, int widest) {
  Sides sides = Measure(bytes);
  if (Product(sides) > MOST_PICTURE_PIXELS) return 0;
  while (std::max(sides.Width, sides.Height) > LONGEST_PICTURE_SIDE)
    sides = {std::max<std::int64_t>(1, sides.Width / 2), std::max<std::int64_t>(1, sides.Height / 2)};
  if (sides.Width > widest) sides = {widest, std::max<std::int64_t>(1, sides.Height * widest / sides.Width)};
  return 4 * Product(sides);
}

// Empty when the bytes are no PNG or reach their end block without extras; the caller then keeps
// the bytes it has.
std::optional<std::string> WithoutExtras(std::string_view bytes) {
  static constexpr std::array<std::string_view, 4> NEEDED{"IHDR", "PLTE", "tRNS", "IDAT"};  // in this order
  static constexpr std::size_t FRAME = 12;  // around the content of a block
  if (!IsPng(bytes)) return {};
  std::vector<std::string_view> blocks{bytes.substr(0, 8)};
  auto next = NEEDED.begin();
  bool hasExtras = false;
  for (std::string_view rest = bytes.substr(8); rest.size() >= FRAME;) {
    const std::size_t size = std::size_t(Number32(rest, 0)) + FRAME;
    const std::string_view name = rest.substr(4, 4);
    if (name == "IEND" && !hasExtras) return {};
    if (size > rest.size()) break;
    // The search starts at `next`, so a block that is repeated or out of order counts as extra.
    // IDAT alone may repeat, since `next` stays on it.
    const auto kind = std::find(next, NEEDED.end(), name);
    if (kind == NEEDED.end() || size == FRAME) {
      hasExtras = true;
    } else {
      blocks.push_back(rest.substr(0, size));
      next = *kind == "IDAT" ? kind : kind + 1;
    }
    rest.remove_prefix(size);
  }
  // The length is given because the text begins with zeros. A file that breaks off gets this end
  // too.
  blocks.emplace_back("\0\0\0\0IEND\xae\x42\x60\x82", FRAME);
  std::string plain;
  for (const std::string_view block : blocks) plain += block;
  return plain;
}

// Answers true at the 51st scan. Other formats start at npos, where FindMark finds nothing, and so
// answer false at once.
bool HasEndlessScans(std::string_view bytes) {
  constexpr int MOST_SCANS = 50, SCAN = 0xda, END = 0xd9;
  std::size_t at = IsJpeg(bytes) ? 2 : bytes.npos;
  for (int scans = 0; scans <= MOST_SCANS; ++scans) {
    at = FindMark(bytes, at, [](int mark) { return mark == SCAN || mark == END; });
    if (at == bytes.npos || std::uint8_t(bytes[at - 1]) == END) return false;
    at += std::size_t(std::max(2, Number16(bytes, at)));
  }
  return true;
}

std::string LaneForPicture(std::string_view bytes) {
  constexpr std::int64_t MANY_PIXELS = 4'000'000;
  // 2000 x 2000 pixels are just not large yet. Bytes that can't be measured count as large.
  return ClaimedPixels(bytes) > MANY_PIXELS ? "large pictures" : "";
}
}  // namespace Engine
