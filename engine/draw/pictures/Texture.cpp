/*
 * Holds a surface that can be exchanged while the texture is in use. Exchanges go through Hold,
 * which counts changes of size and notes the change. Bytes are decoded in the background, and
 * `replacements` tells on return whether the result is still wanted.
 */
#include "engine/draw/pictures/Texture.h"

#include "engine/base/Census.h"
#include "engine/base/Changes.h"
#include "engine/base/Queue.h"
#include "engine/draw/pictures/PictureSize.h"
#include "engine/draw/pictures/Surface.h"

namespace Engine {
namespace {
// Adds the picture at half its size, and half of that, so that it can be shown smaller without a shimmer.
std::vector<Bitmap> WithSmallerSizes(Bitmap bitmap) {
  // The list goes down to 1 x 1, so a picture of 8 x 8 gives 4 bitmaps.
  std::vector<Bitmap> sizes;
  sizes.push_back(std::move(bitmap));
  while (sizes.back().Width > 1 || sizes.back().Height > 1) sizes.push_back(sizes.back().Halved());
  return sizes;
}

// A picture in graphics memory keeps only its file here, a tenth of its pixels' size, and reads it if need
// be.
std::shared_ptr<Surface> ReadSurface(std::string bytes) {
  std::optional<Bitmap> bitmap = ReadPicture(bytes);
  if (!bitmap) return {};
  // The later reading is used unchecked: it relies on bytes that were read once being readable
  // again.
  return std::make_shared<Surface>(WithSmallerSizes(std::move(*bitmap)), [bytes = std::move(bytes)] {
    return WithSmallerSizes(*ReadPicture(bytes));
  });
}
}  // namespace

std::shared_ptr<Texture> Texture::Make(int width, int height) {
  return Make(Bitmap{width, height, std::vector<std::uint8_t>(std::size_t(width) * height * 4)});
}

std::shared_ptr<Texture> Texture::Make(Bitmap pixels) {
  auto texture = std::make_shared<Texture>();
  texture->Replace(std::move(pixels));
  return texture;
}

Task<std::shared_ptr<Texture>> Texture::Read(std::string bytes) {
  const auto texture = std::make_shared<Texture>();
  const bool isPicture = co_await texture->Replace(std::move(bytes));
  co_return isPicture ? texture : nullptr;
}

Task<bool> Texture::Replace(std::string bytes) {
  // Two calls get 1 and 2. If the first ends last, it finds 2 here and drops its surface, yet
  // still answers true.
  const int own = ++replacements;
  // The lane must be found before the bytes move into the task.
  const std::string lane = LaneForPicture(bytes);
  std::shared_ptr<Surface> read = co_await Background(
      [bytes = std::move(bytes)]() mutable { return ReadSurface(std::move(bytes)); }, lane);
  if (!read) co_return false;
  if (own == replacements) Hold(std::move(read));
  co_return true;
}

void Texture::Replace(Bitmap pixels) {
  // Outdates readings that are still under way, so they can't cover this bitmap later.
  ++replacements;
  const bool empty = pixels.Width <= 0 || pixels.Height <= 0;
  Hold(empty ? nullptr : std::make_shared<Surface>(std::move(pixels)));
}

void Texture::Hold(std::shared_ptr<Surface> value) {
  const int width = GetWidth(), height = GetHeight();
  surface = std::move(value);
  Census<Texture>::Note(weak_from_this().lock());
  if (width != GetWidth() || height != GetHeight()) ++sizeChanges;
  NoteChange();
}

int Texture::GetWidth() const {
  return surface ? surface->GetWidth() : 0;
}

int Texture::GetHeight() const {
  return surface ? surface->GetHeight() : 0;
}

std::size_t Texture::GetBytes() const {
  return surface ? surface->GetBytes() : 0;
}

Color Texture::Pixel(int x, int y) const {
  // For a picture file whose pixels were dropped after the upload, this decodes the whole file
  // again.
  return surface ? surface->GetPixels().At(x, y) : CLEAR;
}
}  // namespace Engine
