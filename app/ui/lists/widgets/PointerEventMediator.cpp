/*
 * Picks the object that forwarded pointer events go to: the handler, or the parent of its own
 * object.
 */
#include "app/ui/lists/widgets/PointerEventMediator.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(PointerEventMediator, FIELD(handler), FIELD(enableDrag))

void PointerEventMediator::Init(Ref<SceneObject> to, bool withDrags) {
  handler = std::move(to);
  enableDrag = withDrags;
}

Ref<SceneObject> PointerEventMediator::GetTarget(bool forDrags) const {
  // With a handler but enableDrag false, drags still go to the parent while other events go to the
  // handler.
  return handler && (enableDrag || !forDrags) ? handler : GetObject()->GetParent();
}
}  // namespace Corvid
