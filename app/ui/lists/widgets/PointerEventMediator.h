// PointerEventMediator: hands what the finger does on an overlay to another object, or else to its parent.
#pragma once
#include "app/Corvid.h"
#include "app/ui/input/PointerForwarder.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
class PointerEventMediator : public PointerForwarder {
 public:
  void Init(Ref<SceneObject> to, bool withDrags);
  void Reset() { Init({}, false); }

 private:
  Ref<SceneObject> GetTarget(bool forDrags) const override;

  Ref<SceneObject> handler;
  bool enableDrag = false;
};
}  // namespace Corvid
