/*
 * Draws a placeholder shape that waits a moment, fades in and is crossed by a band of light. Blank
 * passes its own area and the time it was enabled; DrawBlank does the same for any visual that
 * supplies these.
 */
#include "app/ui/kit/Blank.h"

#include "engine/draw/Painter.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Theme.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

COMPONENT(Blank, FIELD(radius), BASE(Visual))

namespace {
constexpr double HALF_WIDTH = 42;           // of the band of light
constexpr Vector2 ACROSS{0.9397, -0.3420};  // the band leans by 20 degrees

// The band of light passes over the whole screen, so that all blanks shine together: this is a point in its
// middle.
Vector2 FindLight() {
  const double seconds = Theme::GetMotion("wait").Seconds;
  const Vector2 screen = Screen::GetUnits();
  // ACROSS.Y is negative, so the way starts at the far end of Y: on a screen of 400 x 800 it runs
  // from -315.6 to 417.9, which puts the band off the screen at both ends, where it jumps back.
  const double first = screen.Y * ACROSS.Y - HALF_WIDTH, last = screen.X * ACROSS.X + HALF_WIDTH;
  return ACROSS * Mix(first, last, std::fmod(RealTime(), seconds) / seconds);
}
}  // namespace

void DrawBlank(Painter& painter, const Visual& where, const Box& area, double radius, const Color& color,
               double since) {
  static constexpr double PATIENCE = 0.3;
  static constexpr float LIGHT = 0.065f;
  // Zero or less for the first 0.3 seconds, so a short wait shows no blank.
  const double shown = (RealTime() - since - PATIENCE) / Theme::GetMotion("fade").Seconds;
  if (shown <= 0 || area.IsEmpty()) return;
  const Color ground = color.WithOpacity(color.A * float(std::min(1., shown)));
  const Color lit = Mix(ground, WHITE.WithOpacity(ground.A), LIGHT);
  const Vector2 light = Rectangle::Of(*where.GetObject())->FromSpace(FindLight());
  const auto share = [&](double way) {
    // The blend's ends are given as shares of the area, and may lie outside 0 to 1.
    const Vector2 at = light + ACROSS * way - area.Corner();
    return Vector2{at.X / area.Width, at.Y / area.Height};
  };
  painter.Draw(area, Shape{.Radius = std::min({radius, area.Width / 2, area.Height / 2}),
                           .Blend = {.Stops = {{0, ground}, {0.5, lit}, {1, ground}},
                                     .From = share(-HALF_WIDTH),
                                     .To = share(HALF_WIDTH)}});
}

void Blank::OnEnabled() {
  since = RealTime();
}

void Blank::Draw(Painter& painter) {
  DrawBlank(painter, *this, GetArea(), radius, GetColor(), since);
}
}  // namespace Corvid
