// LoadingBar: how far something has loaded, as a fill and in percent. It runs to each new value.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class LoadingBar final : public Component {
 public:
  // From 0 to 1.
  double GetPercent() const { return completionPercent; }
  void SetPercent(double value);

 private:
  Task<> RunToTarget();
  void UpdateDisplay(double pct);

  Ref<Picture> fill;
  Ref<Text> percent;
  double lerpDuration = 0.5;
  std::string suffix = "%";
  double displayedPercent = 0, completionPercent = 0;
  Routine lerpRoutine{this};
};
}  // namespace Corvid
