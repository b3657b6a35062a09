// ScrollCell: the place where a scroll view shows one item after another.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
class LoadingScreenController;

class ScrollCell : public Component {
 public:
  Ref<Rectangle> GetRectTransform() const;
  // Finds what shows the item: a component of the cell, or else the first below it.
  template <class TView>
  Ref<TView> Find() const {
    return GetObject()->GetBelow<TView>(Inactive::Too);
  }
};

// A cell that can be on screen before its item has come.
class LoadableScrollCell : public ScrollCell {
 public:
  void ShowLoading();
  void HideLoading();

  void AttachObject(const Ref<SceneObject>& attached);
  const Ref<Rectangle>& GetAttachPoint() const { return attach; }

 private:
  Ref<LoadingScreenController> loadingScreen;
  Ref<SceneObject> blank, filled;  // blank stands in for filled while the item is awaited
  Ref<Rectangle> attach;
};
}  // namespace Corvid
