// ScrollCell: the place where a scroll view shows one item after another.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
class LoadingScreenController;

class ScrollCell : public Component {
 public:
  Ref<Rectangle> GetRectTransform() const;
  // What shows the item: a component of the cell, or else the first below it.
  template <class TView>
  Ref<TView> Find() const {
    return GetObject()->GetBelow<TView>(Inactive::Too);
  }
};

// A cell that is there before its item is.
class LoadableScrollCell : public ScrollCell {
 public:
  void ShowLoading();
  void HideLoading();

  void AttachObject(const Ref<SceneObject>& attached);
  const Ref<Rectangle>& GetAttachPoint() const { return attach; }

 private:
  Ref<LoadingScreenController> loadingScreen;
  Ref<SceneObject> blank, filled;  // the one stands in for the other while it waits
  Ref<Rectangle> attach;
};
}  // namespace Corvid
