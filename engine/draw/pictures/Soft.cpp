#include "engine/draw/pictures/Soft.h"

#include <algorithm>
#include <cmath>
#include <tuple>
#include <vector>

#include "engine/draw/PatchCache.h"

namespace Engine {
namespace {
// The blur's sigma in pixels: enough for a picture that stays smooth when it is stretched.
constexpr int SIGMA = 4, REACH = 3 * SIGMA;

// Answers how much of each pixel a rounded box covers that lies REACH inside the picture.
std::vector<float> Coverage(int width, int height, double radius) {
  std::vector<float> covered(std::size_t(width) * height);
  const double halfWidth = width / 2. - REACH, halfHeight = height / 2. - REACH;
  radius = std::min({radius, halfWidth, halfHeight});
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      const double right = std::abs(x + .5 - width / 2.) - halfWidth + radius;
      const double up = std::abs(y + .5 - height / 2.) - halfHeight + radius;
      const double distance =
          std::hypot(std::max(right, 0.), std::max(up, 0.)) + std::min(std::max(right, up), 0.) - radius;
      covered[std::size_t(y) * width + x] = float(std::clamp(.5 - distance, 0., 1.));
    }
  }
  return covered;
}

// Blurs along the rows and swaps rows and columns, so that calling it twice blurs both ways.
std::vector<float> BlurredRows(const std::vector<float>& from, int width, int height) {
  float weights[REACH + 1], sum = 0;
  for (int i = 0; i <= REACH; ++i) {
    weights[i] = std::exp(-float(i * i) / (2 * SIGMA * SIGMA));
    sum += i ? 2 * weights[i] : weights[i];
  }
  std::vector<float> to(from.size());
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      float value = 0;
      for (int i = std::max(-REACH, -x); i <= std::min(REACH, width - 1 - x); ++i) {
        value += from[std::size_t(y) * width + x + i] * weights[std::abs(i)];
      }
      to[std::size_t(x) * height + y] = value / sum;
    }
  }
  return to;
}

PatchRef DrawSoftBox(int width, int height, int radius) {
  std::vector<float> soft = BlurredRows(Coverage(width, height, radius), width, height);
  soft = BlurredRows(soft, height, width);
  std::vector<std::uint8_t> pixels;
  pixels.reserve(soft.size() * 4);
  for (float value : soft) pixels.insert(pixels.end(), 4, std::uint8_t(std::lround(value * 255)));
  return Atlas::Add(width, height, pixels);
}

}  // namespace

SoftBox FindSoftBox(Vector2 size, double radius, double blur) {
  // A shadow that is hardly blurred gets no larger picture for the sake of its large radius.
  const double unit = std::max(blur / 2 / SIGMA, radius / 64);
  const int corner = 2 * REACH + int(std::lround(radius / unit));
  // A side takes two corners and a pixel to stretch between them, or all of the box where that is smaller.
  const auto extent = [&](double length) {
    return std::min(2 * corner + 1, 2 * REACH + std::max(1, int(std::lround(length / unit))));
  };
  const int width = extent(size.X), height = extent(size.Y), round = int(std::lround(radius / unit));

  static auto& known = *new PatchCache<std::tuple<int, int, int>>;
  SoftBox box;
  box.Pixels = known.Find({width, height, round}, [&] { return DrawSoftBox(width, height, round); });
  box.Spread = REACH * unit;
  box.Corner = Vector2{double(width / 2), double(height / 2)} * unit;
  box.CornerShare = {width / 2 / double(width), height / 2 / double(height)};
  return box;
}

PatchRef FindRoundBlend(const Gradient& gradient) {
  constexpr int SIZE = 128;
  std::vector<float> key;
  for (const Gradient::Stop& stop : gradient.Stops) {
    key.insert(key.end(), {float(stop.At), stop.Shade.R, stop.Shade.G, stop.Shade.B, stop.Shade.A});
  }
  static auto& known = *new PatchCache<std::vector<float>>;
  return known.Find(key, [&] {
    std::vector<std::uint8_t> pixels;
    pixels.reserve(SIZE * SIZE * 4);
    for (int i = 0; i < SIZE * SIZE; ++i) {
      const double x = (i % SIZE + .5) / SIZE * 2 - 1, y = (i / SIZE + .5) / SIZE * 2 - 1;
      const Color color = gradient.At(std::hypot(x, y));
      for (float channel : {color.R * color.A, color.G * color.A, color.B * color.A, color.A}) {
        pixels.push_back(std::uint8_t(std::lround(std::clamp(channel, 0.f, 1.f) * 255)));
      }
    }
    return Atlas::Add(SIZE, SIZE, pixels);
  });
}
}  // namespace Engine
