// TabLook: gives the text beside it the colour and weight for the state of the tab above.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class BaseTabItem;

class TabLook : public Component {
 public:
  void OnEnabled() override;

 private:
  void Follow();

  Ref<BaseTabItem> tab;
};
}  // namespace Corvid
