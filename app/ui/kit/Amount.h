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
  // From here on it reads 1.2K from a thousand on, and has so many decimals below.
  void Shorten(int decimals) { shortDecimals = decimals; }

  void OnCreated() override { Write(); }
  void OnLateFrame() override;

 private:
  void Write();

  Glide amount{"count"};
  std::optional<int> shortDecimals;
};
}  // namespace Corvid
