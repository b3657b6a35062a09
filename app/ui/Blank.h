// Blank: the shape of something that will come. One band of light crosses all that are shown.
#pragma once
#include "engine/ui/Visual.h"

namespace Corvid {
// Draws it in the place of a visual, so that things which load can look like one. `since`: when it began to
// wait; quick answers are not announced.
void DrawBlank(Engine::Painter& painter, const Engine::Visual& where, const Engine::Box& area, double radius,
               const Engine::Color& color, double since);

class Blank final : public Engine::Visual {
 public:
  void OnEnabled() override;
  void OnLateFrame() override { Redraw(); }

 private:
  void Draw(Engine::Painter& painter) override;

  double radius = 0, since = 0;
};
}  // namespace Corvid
