/*
 * Draws a toggle as a rounded track with a knob. Each late frame hands the toggle's position to a
 * glide, and redraws only while that moves or when the disabled look changes. Draw takes the
 * knob's place and the colours from the glide's share.
 */
#include "engine/ui/controls/Switch.h"

#include "engine/draw/Painter.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Theme.h"

namespace Engine {
COMPONENT(Switch, BASE(Visual))

void Switch::OnEnabled() {
  toggle = GetObject()->GetAbove<Toggle>();
  way.Put(toggle && toggle->IsOn());
  Redraw();
}

void Switch::OnLateFrame() {
  if (!toggle) return;
  const bool wasOff = std::exchange(isOff, toggle->GetState() == ControlState::Disabled);
  way.GoTo(toggle->IsOn());
  // Step stands first in the condition, as it has to run in each frame.
  if (way.Step() || wasOff != isOff) Redraw();
}

void Switch::Draw(Painter& painter) {
  static constexpr double MARGIN = 4;
  static constexpr float FADED = 0.7f;
  const double share = way.Get();
  const auto shade = [&](const char* off, const char* on) {
    const Color color = Mix(Theme::GetColor(off), Theme::GetColor(on), float(share));
    return isOff ? Mix(color, Theme::GetColor("ground"), FADED) : color;
  };
  const Box area = GetArea();
  // An area of 52 by 28 gives a knob of 20 and 24 of room.
  const double knob = area.Height - 2 * MARGIN, room = area.Width - 2 * MARGIN - knob;
  painter.Fill(area, shade("line-strong", "accent"), area.Height / 2);
  painter.Fill({area.X + MARGIN + room * share, area.Y + MARGIN, knob, knob}, shade("text", "ink"), knob / 2);
}
}  // namespace Engine
