// Meter: how much of something is reached, as a bar.
#pragma once
#include "app/Corvid.h"
#include "engine/ui/Visual.h"
#include "engine/ui/controls/Glide.h"

namespace Corvid {
class Meter final : public Visual {
 public:
  // From 0 to 1. SetValue shows the value at once, RunTo moves there.
  double GetValue() const { return value.GetEnd(); }
  void SetValue(double reached);
  // Moves the bar to its new value, if it is seen.
  void RunTo(double reached);
  // The part of the value that was just won. It lies at the bar's end.
  double GetWon() const { return won; }
  void SetWon(double value);

  void OnLateFrame() override;

 private:
  void Draw(Painter& painter) override;

  Glide value{"count"};
  double won = 0;
};
}  // namespace Corvid
