// ScrollIndicator: shows marks at those edges of a scroll area beyond which there is more.
#pragma once
#include "app/Corvid.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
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
}  // namespace Corvid
