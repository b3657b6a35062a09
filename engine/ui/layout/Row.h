// Row and Column: children side by side, or one below the other.
#pragma once
#include "engine/ui/layout/Layout.h"

namespace Engine {
// Each child gets what it prefers. What is left over goes to the flexible children. When there is less room
// they give way first, then the others, each down to its least size. Across the line, each child gets what it
// prefers, or all there is if it is flexible.
class Line : public Layout {
 public:
  double GetSpacing() const { return spacing; }
  void SetSpacing(double value) { Set(spacing, value); }

  // Whether the line decides the children's sizes, or leaves them as their rectangles say.
  bool GetControlWidth() const { return controls[0]; }
  void SetControlWidth(bool value) { Set(controls[0], value); }
  bool GetControlHeight() const { return controls[1]; }
  void SetControlHeight(bool value) { Set(controls[1], value); }
  // Whether every child is flexible. What is left over is shared out on top of the preferred sizes, so for
  // equal children let them prefer 0.
  bool GetStretchWidth() const { return stretches[0]; }
  void SetStretchWidth(bool value) { Set(stretches[0], value); }
  bool GetStretchHeight() const { return stretches[1]; }
  void SetStretchHeight(bool value) { Set(stretches[1], value); }

 protected:
  explicit Line(Axis main) : main(main) {}
  Needs Measure(Axis axis) override;
  void Arrange(Axis axis) override;

 private:
  Needs Ask(Rectangle& child, Axis axis) const;
  void ArrangeAlong();
  void ArrangeAcross(Axis axis);
  void PutInto(Rectangle& child, Axis axis, double start, double length) const;

  const Axis main;
  double spacing = 0;
  bool controls[2] = {true, true}, stretches[2] = {false, false};
};

class Row final : public Line {
 public:
  Row() : Line(Axis::X) {}
};

class Column final : public Line {
 public:
  Column() : Line(Axis::Y) {}
};
}  // namespace Engine
