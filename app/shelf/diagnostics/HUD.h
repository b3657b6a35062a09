// HUD: the root of what only developers see over the app. It begins hidden. Ready for what developers want to
// see over the app.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class HUD : public Component {
 public:
  void OnCreated() override { Show(false); }
};
}  // namespace Corvid
