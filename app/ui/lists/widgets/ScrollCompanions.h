// Small components that stand beside a scroll area, or in it.
#pragma once
#include "app/Corvid.h"
#include "engine/ui/input/PointerEvent.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
// Shows marks at those edges of a scroll area beyond which there is more.
class ScrollIndicator : public Component {
 public:
  void OnCreated() override;
  void OnStarted() override { Evaluate(); }

 private:
  void Evaluate();

  Ref<ScrollArea> scrollView;
  Ref<Rectangle> viewportOverride;
  std::vector<Ref<SceneObject>> up, down, left, right;
};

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
