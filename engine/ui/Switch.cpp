/*
 * Paints the state of the toggle above it, with `way` going from 0 for off to 1 for on.
 * OnLateFrame moves it, and Draw eases it into the knob's place and the colours.
 */
#include "engine/ui/Switch.h"

#include "engine/draw/Painter.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Theme.h"

namespace Engine {
COMPONENT(Switch, BASE(Visual))

void Switch::OnEnabled() {
  toggle = GetObject()->GetAbove<Toggle>();
  // Starts at the end, so nothing slides on enabling.
  way = toggle && toggle->IsOn() ? 1 : 0;
  Redraw();
}

void Switch::OnLateFrame() {
  if (!toggle) return;
  const bool wasOff = std::exchange(isOff, toggle->GetState() == ControlState::Disabled);
  const double end = toggle->IsOn() ? 1 : 0;
  // At rest, only a change of the disabled state needs a redraw.
  if (way == end && wasOff == isOff) return;
  // A motion of 0.2 seconds at 0.05 a frame gives steps of 0.25. The minimum avoids dividing by
  // zero.
  const double step = FrameTime() / std::max(0.001, Theme::GetMotion("move").Seconds);
  way = std::clamp(end, way - step, way + step);
  Redraw();
}

void Switch::Draw(Painter& painter) {
  static constexpr double MARGIN = 4;
  static constexpr float FADED = 0.7f;
  const float share = float(Theme::GetMotion("move").At(way));
  const auto shade = [&](const char* off, const char* on) {
    const Color color = Mix(Theme::GetColor(off), Theme::GetColor(on), share);
    return isOff ? Mix(color, Theme::GetColor("ground"), FADED) : color;
  };
  const Box area = GetArea();
  const double knob = area.Height - 2 * MARGIN, room = area.Width - 2 * MARGIN - knob;
  painter.Fill(area, shade("line-strong", "accent"), area.Height / 2);
  painter.Fill({area.X + MARGIN + room * share, area.Y + MARGIN, knob, knob}, shade("text", "ink"), knob / 2);
}
}  // namespace Engine
