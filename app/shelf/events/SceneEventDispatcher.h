// SceneEventDispatcher: events that concern one scene alone. Its listeners go with it. Ready for scenes whose
// parts talk among themselves.
#pragma once
#include "app/Corvid.h"
#include "app/core/events/EventDispatcher.h"
#include "engine/scene/Component.h"

namespace Corvid {
class SceneEventDispatcher : public Component {
 public:
  void OnDestroyed() override;

  EventDispatcher dispatcher;
};
}  // namespace Corvid
