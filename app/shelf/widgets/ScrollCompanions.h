// Small components that stand in a scroll area. Ready for lists with tall elements, or with a button beneath.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"
#include "engine/ui/input/PointerEvent.h"

namespace Corvid {
// Moves its object up by as much as that is higher than the viewport, whenever the object's size changes.
class ScrollRectOffSet : public Component {
 public:
  void OnResized() override;
};

// Tells of taps on a scroll area's own object, but not of its drags.
class ScrollRectButtonNoDrag : public Component, public Engine::ClickHandler {
 public:
  Engine::Event<> onClick;

  void OnClick(PointerEvent& event) override;
};
}  // namespace Corvid
