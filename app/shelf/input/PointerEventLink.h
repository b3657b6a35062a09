// PointerEventLink: hands all that the pointer does here to another object, and being selected too. Ready for
// parts that act as one with a larger object.
#pragma once
#include "app/Corvid.h"
#include "app/ui/input/PointerForwarder.h"

namespace Corvid {
class PointerEventLink : public PointerForwarder, public SelectHandler {
 public:
  void SetLink(Ref<SceneObject> target) { link = std::move(target); }

  void OnSelect() override;
  void OnDeselect() override;

 private:
  Ref<SceneObject> GetTarget(bool) const override { return link; }

  Ref<SceneObject> link;
};
}  // namespace Corvid
