// TabMissionFooterView: the foot of a mission's item, which opens and closes it.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class RectTransformEnhanceable;

class TabMissionFooterView final : public Component {
 public:
  const Ref<Button>& GetExpansionButton() const { return expansionButton; }
  // What moves while the item opens.
  const Ref<RectTransformEnhanceable>& GetRectTransformEnhanceable() const {
    return rectTransformEnhanceable;
  }

 private:
  Ref<Button> expansionButton;
  Ref<RectTransformEnhanceable> rectTransformEnhanceable;
};
}  // namespace Corvid
