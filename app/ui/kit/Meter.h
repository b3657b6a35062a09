// Meter: how much of something is reached, as one bar or in steps.
#pragma once
#include "app/Corvid.h"
#include "engine/ui/Glide.h"
#include "engine/ui/Visual.h"

namespace Corvid {
class Meter final : public Visual {
 public:
  // From 0 to 1; at once.
  double GetValue() const { return value.GetEnd(); }
  void SetValue(double reached);
  // Runs to its new value, if it is seen.
  void RunTo(double reached);
  // The last part of the value, which was just won.
  double GetWon() const { return won; }
  void SetWon(double value);
  // As many pieces; 0: one bar.
  int GetSteps() const { return steps; }
  void SetSteps(int value);

  void OnLateFrame() override;

 private:
  void Draw(Painter& painter) override;
  void DrawSteps(Painter& painter) const;

  Glide value{"count"};
  double won = 0;
  int steps = 0;
};
}  // namespace Corvid
