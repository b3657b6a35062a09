// ParallelView: a parallel's name beside its colour.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Engine {
class Visual;
}

namespace Corvid {
class ParallelModel;

class ParallelView final : public Component {
 public:
  void Init(const ParallelModel& parallel);

 private:
  Ref<Text> nameText;
  Ref<Visual> colorGraphic;
  float colorAlpha = 0.5;
};
}  // namespace Corvid
