// HighlightToggle: the lit look of a filter or sort button that is in use.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Color.h"
#include "engine/scene/Component.h"

namespace Engine {
class Visual;
}

namespace Corvid {
class HighlightToggle : public Component {
 public:
  enum class HighlightField { Alpha, Color, Layers };  // Layers: the objects that appear and vanish

  void SetHighlightState(bool highlight);
  // Changes this aspect alone, and leaves the others as they are.
  void SetHighlightState(bool highlight, HighlightField field);

 private:
  std::vector<Ref<Visual>> highlightGraphics;
  std::vector<Ref<SceneObject>> highlightObjectsOn, highlightObjectsOff;
  bool controlHighlightColors = false;  // otherwise the graphics appear and vanish
  Color onColor, offColor;
};
}  // namespace Corvid
