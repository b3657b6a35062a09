/*
 * Removes all listeners from the scene's dispatcher when the component is destroyed.
 */
#include "app/shelf/events/SceneEventDispatcher.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(SceneEventDispatcher)

void SceneEventDispatcher::OnDestroyed() {
  dispatcher.RemoveAllListeners();
}
}  // namespace Corvid
