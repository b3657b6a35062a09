// Badge: how many are new: 1, 2, 3, then 3+. With none it is hidden.
#pragma once
#include "app/Corvid.h"
#include "engine/ui/Text.h"

namespace Corvid {
class Badge : public Component {
 public:
  int GetCount() const { return count; }
  void SetCount(int value);

  void OnCreated() override { ShowCount(); }

 private:
  void ShowCount();

  Ref<Text> label;
  int count = 0;
};
}  // namespace Corvid
