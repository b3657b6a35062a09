/*
 * Turns the bytes of picture files into premultiplied pixels, and such pixels back into a PNG.
 * ReadPicture first judges the file by its claimed size, then decodes it with SDL, or FFmpeg for a
 * GIF, and passes the result through ReadRows, which converts and premultiplies. Pictures with too
 * long a side go through in strips that Halved shrinks. SavePng goes the other way, through
 * Unmultiplied.
 */
#include "engine/draw/pictures/Bitmap.h"

#include <SDL2/SDL_image.h>
#include <algorithm>
#include <memory>

#include "engine/base/Log.h"
#include "engine/base/OnExit.h"
#include "engine/device/Ffmpeg.h"
#include "engine/draw/pictures/PictureSize.h"

namespace Engine {
namespace {
using SdlSurface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// Rounds to the nearest: 200 at opacity 128 gives (25600 + 127) / 255 = 100. Clear pixels lose
// their colour altogether.
void Premultiply(std::vector<std::uint8_t>& pixels) {
  std::uint8_t* const end = pixels.data() + pixels.size();
  for (std::uint8_t* pixel = pixels.data(); pixel != end; pixel += 4) {
    const unsigned opacity = pixel[3];
    if (opacity == 255) continue;
    for (int channel = 0; channel < 3; ++channel) {
      pixel[channel] = std::uint8_t((pixel[channel] * opacity + 127) / 255);
    }
  }
}

// The first picture of a GIF. SDL's own reader writes beyond its memory when a file's codes go in circles.
SdlSurface ReadGif(std::string_view bytes) try {
  constexpr int MOST_GIF_PIXELS = 4096 * 4096;
  const Ffmpeg& av = Ffmpeg::Get();
  AVCodecContext* decoder = av.avcodec_alloc_context3(av.avcodec_find_decoder(AV_CODEC_ID_GIF));
  AVPacket* packet = av.av_packet_alloc();
  AVFrame* frame = av.av_frame_alloc();
  // Runs on every way out, so failures below can simply return.
  const OnExit free([&] {
    av.av_frame_free(&frame);
    av.av_packet_free(&packet);
    av.avcodec_free_context(&decoder);
  });
  decoder->max_pixels = MOST_GIF_PIXELS;
  // FFmpeg may read a little past the end of its input and wants zeros there. The packet's size
  // leaves them out.
  std::string padded = std::string(bytes) + std::string(AV_INPUT_BUFFER_PADDING_SIZE, '\0');
  packet->data = reinterpret_cast<std::uint8_t*>(padded.data());
  packet->size = int(bytes.size());
  const bool isRead = av.avcodec_open2(decoder, nullptr, nullptr) == 0 &&
                      av.avcodec_send_packet(decoder, packet) == 0 &&
                      av.avcodec_receive_frame(decoder, frame) == 0;
  if (!isRead) return {nullptr, SDL_FreeSurface};
  const SdlSurface lent(SDL_CreateRGBSurfaceWithFormatFrom(frame->data[0], frame->width, frame->height, 32,
                                                           frame->linesize[0], SDL_PIXELFORMAT_BGRA32),
                        SDL_FreeSurface);
  // `lent` only borrows the frame's memory, which is freed on return, so the caller needs a copy.
  return {SDL_DuplicateSurface(lent.get()), SDL_FreeSurface};
} catch (const std::runtime_error&) {  // FFmpeg isn't installed
  return {nullptr, SDL_FreeSurface};
}

// The rows must lie within the surface. Its pitch may be more than the width takes, so the start
// is found by pitch.
Bitmap ReadRows(const SDL_Surface& from, int first, int count) {
  Bitmap rows{from.w, count, std::vector<std::uint8_t>(std::size_t(from.w) * count * 4)};
  SDL_ConvertPixels(from.w, count, from.format->format,
                    static_cast<const std::uint8_t*>(from.pixels) + std::ptrdiff_t(first) * from.pitch,
                    from.pitch, SDL_PIXELFORMAT_RGBA32, rows.Pixels.data(), from.w * 4);
  Premultiply(rows.Pixels);
  return rows;
}

// 100 at opacity 128 becomes (25500 + 64) / 128 = 199. Clear pixels are skipped, since they would
// divide by zero, and the limit catches channels that exceed their opacity.
std::vector<std::uint8_t> Unmultiplied(std::vector<std::uint8_t> pixels) {
  for (std::size_t i = 0; i < pixels.size(); i += 4) {
    const unsigned opacity = pixels[i + 3];
    if (opacity == 255 || opacity == 0) continue;
    for (int channel = 0; channel < 3; ++channel) {
      pixels[i + channel] = std::uint8_t(std::min(255u, (pixels[i + channel] * 255 + opacity / 2) / opacity));
    }
  }
  return pixels;
}
}  // namespace

Color Bitmap::At(int x, int y) const {
  if (x < 0 || y < 0 || x >= Width || y >= Height) return CLEAR;
  // Rows are stored from the top, so y = 0 in a picture 10 high is row 9. The colour answered is
  // no longer premultiplied: 64 at opacity 128 gives 0.5.
  const std::uint8_t* pixel = &Pixels[(std::size_t(Height - 1 - y) * Width + x) * 4];
  if (pixel[3] == 0) return CLEAR;
  const float opacity = pixel[3];
  return {pixel[0] / opacity, pixel[1] / opacity, pixel[2] / opacity, opacity / 255};
}

// Each pixel is the rounded mean of four. Since they are premultiplied, clear neighbours add no
// colour. An odd last row or column is dropped, so 5 becomes 2.
Bitmap Bitmap::Halved() const {
  Bitmap half{std::max(1, Width / 2), std::max(1, Height / 2), {}};
  half.Pixels.resize(std::size_t(half.Width) * half.Height * 4);
  // In a picture one pixel wide or high, the neighbour is the pixel itself, which keeps the reads
  // inside.
  const std::size_t right = Width > 1 ? 4 : 0, down = Height > 1 ? std::size_t(Width) * 4 : 0;
  for (int y = 0; y < half.Height; ++y) {
    const std::uint8_t* from = &Pixels[std::size_t(y) * 2 * Width * 4];
    std::uint8_t* to = &half.Pixels[std::size_t(y) * half.Width * 4];
    for (int x = 0; x < half.Width; ++x, from += 8, to += 4) {
      const std::uint8_t *beside = from + right, *below = from + down, *across = below + right;
      for (int i = 0; i < 4; ++i) to[i] = std::uint8_t((from[i] + beside[i] + below[i] + across[i] + 2) / 4);
    }
  }
  return half;
}

// SDL keeps a slot for errors on each thread, and frees only those of the threads that it has started.
static void FreeErrorSlotWithThread() {
  static thread_local const OnExit freeErrorSlot(SDL_TLSCleanup);
}

std::optional<Bitmap> ReadPicture(std::string_view bytes) {
  // Comes before any decoding, so that no memory is spent on a refused file. Bytes whose size
  // can't be measured claim the largest number and are refused as well.
  if (ClaimedPixels(bytes) > MOST_PICTURE_PIXELS || HasEndlessScans(bytes)) return {};
  FreeErrorSlotWithThread();
  const std::optional<std::string> plain = WithoutExtras(bytes);
  // `bytes` now looks into `plain`, which has to live until decoding is over.
  if (plain) bytes = *plain;
  SdlSurface read =
      IsGif(bytes)
          ? ReadGif(bytes)
          : SdlSurface(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1), SDL_FreeSurface);
  // SDL_ConvertPixels gets only a format, without the palette or the key colour, so such surfaces
  // are made plain RGBA first.
  if (read && (read->format->palette || SDL_HasColorKey(read.get())))
    read.reset(SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0));
  if (!read) return {};

  int halvings = 0;
  while (std::max(read->w, read->h) >> halvings > LONGEST_PICTURE_SIDE) ++halvings;
  if (halvings == 0) return ReadRows(*read, 0, read->h);
  // A few rows at a time, since the whole picture would take its memory twice.
  Bitmap small{std::max(1, read->w >> halvings), std::max(1, read->h >> halvings), {}};
  // With two halvings, each strip of 4 rows shrinks to one. Of 10 rows the last 2 are dropped,
  // while a picture with fewer than 4 rows is a single strip.
  for (int y = 0; y < small.Height; ++y) {
    Bitmap rows = ReadRows(*read, y << halvings, std::min(1 << halvings, read->h));
    for (int i = 0; i < halvings; ++i) rows = rows.Halved();
    small.Pixels.insert(small.Pixels.end(), rows.Pixels.begin(), rows.Pixels.end());
  }
  return small;
}

bool SavePng(const Bitmap& bitmap, const std::string& path) {
  // PNG keeps colours that aren't premultiplied. The surface borrows this memory, so it must
  // outlive the surface.
  std::vector<std::uint8_t> pixels = Unmultiplied(bitmap.Pixels);
  const SdlSurface surface(SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), bitmap.Width, bitmap.Height, 32,
                                                              bitmap.Width * 4, SDL_PIXELFORMAT_RGBA32),
                           SDL_FreeSurface);
  if (surface && IMG_SavePNG(surface.get(), path.c_str()) == 0) return true;
  FreeErrorSlotWithThread();
  Log(LogLevel::Error, "The picture " + path + " can't be written: " + SDL_GetError());
  return false;
}
}  // namespace Engine
