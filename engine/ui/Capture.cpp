/*
 * Draws the interface to the window once a frame, or into a bitmap on request. Each way pairs a
 * view, which maps an area in units to a size in pixels, with the layers and targets to draw.
 */
#include "engine/ui/Capture.h"

#include "engine/draw/Display.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Layers.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Targets.h"

namespace Engine {
static View ViewOf(const Box& area, Vector2 size, const Color& ground) {
  return View::Around(area, size == Vector2{} ? area.Size() * Screen::GetPixelsPerUnit() : size, ground);
}

static View ViewOfScreen(Vector2 size) {
  const Vector2 units = Screen::GetUnits();
  return ViewOf({0, 0, units.X, units.Y}, size, BLACK);
}

static void DrawFrame() {
  if (!Display::IsOpen()) return;
  Display::Show(ViewOfScreen(Screen::GetPixels()), [](Renderer& renderer) {
    Layers::Draw(renderer);
    Targets::DrawFor(renderer);
  });
}
static const bool captureJoined = Loop::Join(Loop::Stage::Drawing, DrawFrame);

Bitmap Capture(Vector2 size) {
  // Brings the layout up to date first, since a capture may be asked for in the middle of a frame.
  LayOutNow();
  return Display::Capture(ViewOfScreen(size), [](Renderer& renderer) {
    Layers::Draw(renderer);
    Targets::DrawShownBy(renderer);
  });
}

Bitmap Capture(const Ref<Canvas>& canvas, Vector2 size) {
  LayOutNow();
  const Rectangle& rectangle = *Rectangle::Of(*canvas->GetObject());
  const Box shown = rectangle.GetOnScreen();
  const double scale = Screen::GetPixelsPerUnit();
  if (shown.IsEmpty()) return {};
  // From pixels to units: at 2 pixels per unit, a width of 200 becomes 100. With a size of zero,
  // ViewOf multiplies it back to 200.
  const Box area{shown.X / scale, shown.Y / scale, shown.Width / scale, shown.Height / scale};
  return Display::Capture(ViewOf(area, size, CLEAR), [&](Renderer& renderer) {
    Layers::DrawAlone(renderer, rectangle);
    Targets::DrawShownBy(renderer);
  });
}
}  // namespace Engine
