// PointerEventLink: hands all that the pointer does here to another object, or to the nearest above that one
// which handles it.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"
#include "engine/ui/PointerEvent.h"

namespace Corvid {
class PointerEventLink : public Component,
                         public SelectHandler,
                         public HoverHandler,
                         public PressHandler,
                         public Engine::ClickHandler,
                         public DragHandler {
 public:
  void SetLink(Ref<SceneObject> target) { link = std::move(target); }

  void OnSelect() override;
  void OnDeselect() override;
  void OnEnter(PointerEvent& event) override;
  void OnLeave(PointerEvent& event) override;
  void OnPress(PointerEvent& event) override;
  void OnRelease(PointerEvent& event) override;
  void OnClick(PointerEvent& event) override;
  void OnDragReady(PointerEvent& event) override;
  void OnDragBegin(PointerEvent& event) override;
  void OnDragMove(PointerEvent& event) override;
  void OnDragEnd(PointerEvent& event) override;

 private:
  template <class Method, class... A>
  void Pass(Method method, A&... event);

  Ref<SceneObject> link;
  bool isPassing = false;
};
}  // namespace Corvid
