// Blank: the shape of something that will come. One band of light crosses all that are shown.
#pragma once
#include "app/Corvid.h"
#include "engine/ui/Visual.h"

namespace Corvid {
// Draws a blank in the place of a visual, so that things which load can look like one. `since` is when the
// wait began: short waits aren't shown.
void DrawBlank(Painter& painter, const Visual& where, const Box& area, double radius, const Color& color,
               double since);

class Blank final : public Visual {
 public:
  void OnEnabled() override;
  void OnLateFrame() override { Redraw(); }

 private:
  void Draw(Painter& painter) override;

  double radius = 0, since = 0;
};
}  // namespace Corvid
