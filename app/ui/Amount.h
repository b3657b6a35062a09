// Amount: a number in the text beside it that runs to its new value, as balances do.
#pragma once
#include "engine/ui/Text.h"

namespace Corvid {
class Amount : public Engine::Component {
 public:
  double GetValue() const { return value; }
  // At once.
  void SetValue(double amount);
  // By and by, if it is seen.
  void RunTo(double amount);

  void OnCreated() override { Write(value); }
  void OnLateFrame() override;

 private:
  void Write(double amount);

  double value = 0, shown = 0, from = 0, began = -1;
};
}  // namespace Corvid
