/*
 * Keeps an image in main memory, in graphics memory or in both, and moves it between them on
 * demand. Bind comes before drawing with a surface: it uploads what the graphics memory lacks,
 * sends changed rows, or clears a target that was wiped or lost. A surface with `again` drops its
 * pixels after the upload and calls `again` when they are needed. A target has pixels in main
 * memory only as a copy that GetPixels reads back, and that copy goes with the next drawing or
 * wiping.
 */
#include "engine/draw/pictures/Surface.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <atomic>
#include <bit>
#include <cstring>

#include "engine/draw/Graphics.h"

namespace Engine {
Surface::Surface(int width, int height) : width(width), height(height), sizeCount(1) {
  // The bitmap starts without rows and grows in Put, while `height` is the full height that the
  // texture is allocated with.
  sizes.push_back({width, 0, {}});
}

Surface::Surface(Bitmap pixels) : width(pixels.Width), height(pixels.Height), sizeCount(1) {
  sizes.push_back(std::move(pixels));
}

// Members are initialised in the order of their declaration, so `sizes` is filled before the width
// is taken from it. An empty list throws there.
Surface::Surface(std::vector<Bitmap> given, std::function<std::vector<Bitmap>()> again)
    : sizes(std::move(given)),
      again(std::move(again)),
      width(sizes.at(0).Width),
      height(sizes[0].Height),
      sizeCount(int(sizes.size())) {}

std::shared_ptr<Surface> Surface::MakeTarget(int width, int height) {
  static constexpr int MOST_SIZES = 4;
  const auto surface = std::make_shared<Surface>(width, height);
  // The shorter side sets the limit: 300 x 5 gets bit_width(5) = 3 sizes, the last of them 75 x 1.
  // From 8 pixels on it is 4.
  surface->sizeCount = std::min<int>(MOST_SIZES, std::bit_width(unsigned(std::min(width, height))));
  // GetPixels takes an empty list as the sign to read the target back, so the constructor's bitmap
  // has to go.
  surface->sizes.clear();
  surface->isTarget = true;
  return surface;
}

std::uint64_t Surface::NextStamp() {
  static std::atomic<std::uint64_t> last;
  return ++last;
}

Surface::~Surface() {
  // Storage is named only for surfaces with `again`, the same ones for which Upload takes a spare.
  if (texture)
    Graphics::Free(texture, generation,
                   again ? Graphics::Storage{width, height, sizeCount} : Graphics::Storage());
}

std::size_t Surface::GetBytes() const {
  std::size_t bytes = 0;
  // A surface of 4 x 2 with 3 sizes counts 32 + 8 + 4 = 44 bytes.
  for (int i = 0; i < sizeCount; ++i)
    bytes += std::size_t(std::max(1, width >> i)) * std::max(1, height >> i) * 4;
  return width && height ? bytes : 0;
}

const Bitmap& Surface::GetPixels() {
  if (!sizes.empty()) return sizes[0];
  if (!isTarget) return (sizes = again())[0];
  return sizes.emplace_back(Read());
}

// Reads a target. Where it was drawn smaller, each pixel stands for those that it takes the place of.
Bitmap Surface::Read() {
  Bitmap read{width, height, std::vector<std::uint8_t>(std::size_t(width) * height * 4)};
  if (isWiped || !IsUploaded()) return read;
  const int drawnWidth = std::max(1, width >> drawnSize), drawnHeight = std::max(1, height >> drawnSize);
  std::vector<std::uint32_t> drawn(std::size_t(drawnWidth) * drawnHeight);
  Attach([&] { glReadPixels(0, 0, drawnWidth, drawnHeight, GL_RGBA, GL_UNSIGNED_BYTE, drawn.data()); });
  // With drawnSize 1, a target 8 wide has 4 drawn columns, and x = 5 copies column 5 * 4 / 8 = 2.
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x)
      std::memcpy(&read.Pixels[(std::size_t(y) * width + x) * 4],
                  &drawn[std::size_t(y * drawnHeight / height) * drawnWidth + x * drawnWidth / width], 4);
  return read;
}

bool Surface::IsUploaded() const {
  return texture && generation == Graphics::Generation();
}

void Surface::Attach(const std::function<void()>& use) {
  GLint before = 0;
  GLuint frame = 0;
  // A scissor rectangle left on would also cut what is cleared or drawn in here.
  const bool isCut = glIsEnabled(GL_SCISSOR_TEST);  // as a frame is that is drawn in part
  glDisable(GL_SCISSOR_TEST);
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
  glGenFramebuffers(1, &frame);
  glBindFramebuffer(GL_FRAMEBUFFER, frame);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, drawnSize);
  use();
  glBindFramebuffer(GL_FRAMEBUFFER, before);
  glDeleteFramebuffers(1, &frame);
  if (isCut) glEnable(GL_SCISSOR_TEST);
}

void Surface::DrawInto(const std::function<void()>& draw, int size) {
  if (!IsUploaded()) Upload();
  isWiped = false;
  drawnSize = size;
  Attach(draw);
  glBindTexture(GL_TEXTURE_2D, texture);
  // Sampling has to start at the size just drawn, since the others may hold older pixels or none.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_BASE_LEVEL, drawnSize);
  sizes.clear();
  stamp = NextStamp();
}

void Surface::Wipe() {
  // Needs no context: the clearing waits for Bind, and until then Read answers with zeros.
  isWiped = true;
  sizes.clear();
  stamp = NextStamp();
}

void Surface::Put(int x, int y, int partWidth, int partHeight, std::span<const std::uint8_t> pixels) {
  const std::size_t row = std::size_t(partWidth) * 4;
  // Rows are appended at full width, so those already there keep their place when the bitmap
  // grows.
  if (sizes[0].Height < y + partHeight) {
    sizes[0].Height = y + partHeight;
    sizes[0].Pixels.resize(std::size_t(width) * sizes[0].Height * 4);
  }
  for (int i = 0; i < partHeight; ++i) {
    std::memcpy(&sizes[0].Pixels[(std::size_t(y + i) * width + x) * 4], &pixels[i * row], row);
  }
  stamp = NextStamp();
  // One range covers all changes, its end exclusive: rows 10 to 20 and then 40 to 50 give 10 to
  // 50. An empty range starts afresh at y.
  changedFrom = changedTo > changedFrom ? std::min(changedFrom, y) : y;
  changedTo = std::max(changedTo, y + partHeight);
}

void Surface::Bind() {
  // Clearing the smallest size is enough, since one colour looks the same stretched: 32 x 32
  // pixels stand for 256 x 256. DrawInto leaves the texture bound.
  if (isTarget && (isWiped || !IsUploaded())) {
    return DrawInto(
        [] {
          glClearColor(0, 0, 0, 0);
          glClear(GL_COLOR_BUFFER_BIT);
        },
        sizeCount - 1);
  }
  if (IsUploaded()) {
    glBindTexture(GL_TEXTURE_2D, texture);
    if (changedTo <= changedFrom) return;
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, changedFrom, width, changedTo - changedFrom, GL_RGBA,
                    GL_UNSIGNED_BYTE, &sizes[0].Pixels[std::size_t(changedFrom) * width * 4]);
  } else {
    Upload();
  }
  changedFrom = changedTo = 0;
}

void Surface::Upload() {
  if (!isTarget) GetPixels();
  generation = Graphics::Generation();
  // A spare texture still holds other pixels, and only a picture file is sure to cover all of them.
  texture = again ? Graphics::TakeSpare({width, height, sizeCount}) : 0;
  const bool isNew = texture == 0;
  if (isNew) glGenTextures(1, &texture);
  glBindTexture(GL_TEXTURE_2D, texture);
  // This storage can't change its size later, which is why a spare must match in width, height and
  // number of sizes.
  if (isNew) glTexStorage2D(GL_TEXTURE_2D, sizeCount, GL_RGBA8, width, height);
  for (int i = 0; i < sizeCount && !isTarget; ++i) {
    glTexSubImage2D(GL_TEXTURE_2D, i, 0, 0, sizes[i].Width, sizes[i].Height, GL_RGBA, GL_UNSIGNED_BYTE,
                    sizes[i].Pixels.data());
  }
  const bool hasSmaller = sizeCount > 1 && !isTarget;  // of a target only one size is drawn
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, hasSmaller ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  if (again) sizes.clear();
}
}  // namespace Engine
