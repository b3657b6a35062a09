// CanvasSpamBlocker: keeps a screen from taking a second tap while the first one leads away from it.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CanvasSpamBlocker : public Component {
 public:
  void PreventSpam(bool shouldPreventSpam);

 private:
  Ref<Group> canvasGroup;  // the one beside it, if unset
};
}  // namespace Corvid
