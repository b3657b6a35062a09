// BaseTabVisualButton: tells the binders beside it the state of their tab, by its name: "Highlighted". Ready
// for tabs whose look is data.
#pragma once
#include "app/Corvid.h"
#include "app/ui/widgets/tabs/BaseTabItem.h"

namespace Corvid {
class PropertyField;

class BaseTabVisualButton final : public Component {
 public:
  void OnCreated() override;

 private:
  void OnStateChange(BaseTabItem::TabState state);

  Ref<BaseTabItem> myBaseTabItem;  // unset: the tab on the same object
  std::vector<Ref<PropertyField>> visualPropertyFields;
};
}  // namespace Corvid
