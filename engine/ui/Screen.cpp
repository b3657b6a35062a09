/*
 * Keeps the size in pixels, taken from the window while one is open, and derives the interface's
 * units from it.
 */
#include "engine/ui/Screen.h"

#include "engine/draw/Display.h"
#include "engine/scene/Loop.h"
#include "engine/ui/layout/Space.h"

namespace Engine::Screen {
namespace {
constexpr Vector2 LEAST_UNITS{540, 960};
constexpr double USUAL_DPI = 160;

Vector2 pixels = LEAST_UNITS;
std::optional<Box> safeArea;

void FollowWindow() {
  if (Display::IsOpen()) SetPixels(Display::GetSize());
}
const bool screenJoined = Loop::Join(Loop::Stage::Input, FollowWindow);
}  // namespace

Vector2 GetPixels() {
  return pixels;
}

void SetPixels(Vector2 size) {
  // Empty sizes are dropped, which keeps GetPixelsPerUnit above zero for those who divide by it.
  if (size == pixels || size.X <= 0 || size.Y <= 0) return;
  pixels = size;
  Space::Ask();
}

Vector2 GetUnits() {
  return pixels / GetPixelsPerUnit();
}

double GetPixelsPerUnit() {
  // The tighter side decides: 1080 by 2400 gives min(2, 2.5) = 2, so 540 by 1200 units.
  return std::min(pixels.X / LEAST_UNITS.X, pixels.Y / LEAST_UNITS.Y);
}

Box GetSafeArea() {
  return safeArea.value_or(Box{0, 0, pixels.X, pixels.Y});
}

void SetSafeArea(const Box& area) {
  safeArea = area;
  Space::Ask();
}

double GetDpi() {
  const double known = Display::GetDpi();
  return known > 0 ? known : USUAL_DPI;
}
}  // namespace Engine::Screen
