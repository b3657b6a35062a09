// For layouts that follow other rectangles: word of a new size, and a size that is taken from others. Ready
// for frames that go with what they frame.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class RectTransformChangeTrigger : public Component {
 public:
  Engine::Event<Ref<Rectangle>> OnDimensionsChanged;
  Ref<Rectangle> GetRectTransform() const;

  void OnResized() override { OnDimensionsChanged.Raise(GetRectTransform()); }
};

// Makes its object as wide as one rectangle and as high as another. Each of the two may be unset.
class RectSizeFilter : public Component {
 public:
  void OnFrame() override;

 private:
  Ref<Rectangle> withTarget, heightTarget;
};
}  // namespace Corvid
