// Working: a button that waits for what it began. The app's mark stands in place of its text, and it can't be
// pressed again.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
class Working : public Component {
 public:
  bool IsOn() const { return on; }
  void SetOn(bool value);

  void OnCreated() override;

 private:
  void ShowState();

  Ref<SceneObject> mark;
  bool on = false;
};
}  // namespace Corvid
