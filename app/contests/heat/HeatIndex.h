// HeatIndex: a gauge of four boxes that shows a heat level, "1" being the hottest.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Color.h"
#include "engine/scene/Component.h"

namespace Corvid {
class HeatIndex final : public Component {
 public:
  // "2-Hot" fills three boxes, and an unknown level fills none.
  void SetValue(const std::string& heat);

 private:
  std::vector<Ref<SceneObject>> m_HeatBoxes;  // each with a picture in its child "Fill"
  std::vector<Color> m_HeatColors;            // for one filled box, two, three and four
};
}  // namespace Corvid
