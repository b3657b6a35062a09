// Scrollbar: shows which part of something larger is seen, and moves it. 1 is the upper or right end.
#pragma once
#include "engine/ui/controls/Slider.h"

namespace Engine {
class Scrollbar : public Slider {
 public:
  Scrollbar() { Way = SliderWay::Up; }
};
}  // namespace Engine
