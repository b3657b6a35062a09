// Amount: a number in the text beside it that runs to its new value, as balances do.
#pragma once
#include "app/Corvid.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Glide.h"

namespace Corvid {
class Amount : public Component {
 public:
  double GetValue() const { return amount.GetEnd(); }
  // Shows the value at once, where RunTo counts up or down to it.
  void SetValue(double value);
  // Counts up or down to the value if the text is seen, and shows it at once otherwise.
  void RunTo(double value);
  // From now on a thousand and more read as 1.2K, and smaller amounts have this many decimals.
  void Shorten(int decimals) { shortDecimals = decimals; }

  void OnCreated() override { Write(); }
  void OnLateFrame() override;

 private:
  void Write();

  Glide amount{"count"};
  std::optional<int> shortDecimals;
};
}  // namespace Corvid
