/*
 * Draws a bar for a value that can glide, with the part just won set off by a gap. All input is
 * clamped to 0 to 1, so Draw needs to guard only against a won share that is larger than the
 * value. Changes ask for a redraw, and while the value runs each step does.
 */
#include "app/ui/kit/Meter.h"

#include "engine/draw/Painter.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Theme.h"

namespace Corvid {

COMPONENT(Meter, PROPERTY(Value), PROPERTY(Won), METHOD(RunTo), BASE(Visual))

void Meter::SetValue(double reached) {
  value.Put(std::clamp(reached, 0., 1.));
  Redraw();
}

void Meter::RunTo(double reached) {
  if (!IsActive()) return SetValue(reached);
  value.GoTo(std::clamp(reached, 0., 1.));
}

void Meter::SetWon(double share) {
  won = std::clamp(share, 0., 1.);
  Redraw();
}

void Meter::OnLateFrame() {
  if (value.Step()) Redraw();
}

// A round bar may show up to three stretches, each with sharp edges of its own.
static void DrawBar(Painter& painter, const Box& area, double first, const Color& left, double second,
                    const Color& right) {
  // Edges come in as lengths and become shares of this box. Two stops at the same share make a
  // sharp edge, with nothing drawn between a and b.
  const double a = std::clamp(first / area.Width, 0., 1.), b = std::clamp(second / area.Width, 0., 1.);
  painter.Draw(
      area, Shape{.Radius = area.Height / 2,
                  .Blend = {.Stops = {{0, left}, {a, left}, {a, CLEAR}, {b, CLEAR}, {b, right}, {1, right}},
                            .From = {0, 0},
                            .To = {1, 0}}});
}

void Meter::Draw(Painter& painter) {
  static constexpr double GAP = 3;
  const Box area = GetArea();
  const Color ground = Theme::GetColor("pressed");
  // At 200 wide, a value of 0.6 and 0.2 won, end is 120 and old is 80. Where more is won than
  // reached, old is 0 and the gap vanishes.
  const double end = value.Get() * area.Width, old = std::max(0., end - won * area.Width);
  // A bar that is shorter than it is high couldn't have round ends.
  const Box reached{area.X, area.Y, std::max(end, area.Height), area.Height};
  if (won <= 0 || end <= 0) {
    painter.Fill(area, ground, area.Height / 2);
    if (end > 0) painter.Fill(reached, GetColor(), area.Height / 2);
  } else {
    // The ground has the same gap as the bar on it, or it would show through there.
    DrawBar(painter, area, old - GAP, ground, old, ground);
    DrawBar(painter, reached, old - GAP, GetColor(), old, Theme::GetColor("text"));
  }
}
}  // namespace Corvid
