// Amount: a number in the text beside it that runs to its new value, as balances do.
#pragma once
#include "app/Corvid.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Glide.h"

namespace Corvid {
class Amount : public Component {
 public:
  double GetValue() const { return amount.GetEnd(); }
  // At once.
  void SetValue(double value);
  // By and by, if it is seen.
  void RunTo(double value);

  void OnCreated() override { Write(); }
  void OnLateFrame() override;

 private:
  void Write();

  Glide amount{"count"};
};
}  // namespace Corvid
