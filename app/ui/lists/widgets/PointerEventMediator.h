// PointerEventMediator: passes what the finger does on an overlay on to another object, or else to its
// parent.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/PointerEvent.h"

namespace Corvid {
class PointerEventMediator : public Component,
                             public HoverHandler,
                             public PressHandler,
                             public Engine::ClickHandler,
                             public DragHandler {
 public:
  void Init(Ref<SceneObject> to, bool withDrags);
  void Reset() { Init({}, false); }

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
  Ref<SceneObject> GetTarget(bool forwards = true) const;

  Ref<SceneObject> handler;
  bool enableDrag = false;
};
}  // namespace Corvid
