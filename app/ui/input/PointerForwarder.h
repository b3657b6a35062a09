// PointerForwarder: base of components that hand what the pointer does here to another object, or to the
// nearest above that one which handles it.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"
#include "engine/ui/input/PointerEvent.h"

namespace Corvid {
class PointerForwarder : public Component,
                         public HoverHandler,
                         public PressHandler,
                         public Engine::ClickHandler,
                         public DragHandler {
 public:
  void OnEnter(PointerEvent& event) override;
  void OnLeave(PointerEvent& event) override;
  void OnPress(PointerEvent& event) override;
  void OnRelease(PointerEvent& event) override;
  void OnClick(PointerEvent& event) override;
  void OnDragReady(PointerEvent& event) override;
  void OnDragBegin(PointerEvent& event) override;
  void OnDragMove(PointerEvent& event) override;
  void OnDragEnd(PointerEvent& event) override;

  virtual Ref<SceneObject> GetTarget(bool forDrags) const = 0;

 protected:
  // An event that bubbles up from the target and arrives here again goes no further.
  void Pass(const std::function<void()>& send);

 private:
  template <class Kind>
  void Pass(void (Kind::*method)(PointerEvent&), PointerEvent& event);

  bool isPassing = false;
};
}  // namespace Corvid
