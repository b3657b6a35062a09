// SkipButtonController: the button that leaves the guided tutorial. It steps aside for a celebration.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
// Raised when the user wants to leave the running guide, and has confirmed that.
struct GuideSkipRequestedEvent {};

class SkipButtonController : public Component {
 public:
  Task<> HandleSkipPressed();
  void SendSkipEvent();
  void ToggleGuideSkipButtonVisible(bool enable);

  void OnStarted() override;

 private:
  void StepAside() { ToggleGuideSkipButtonVisible(false); }
  void ComeBack() { ToggleGuideSkipButtonVisible(true); }

  Ref<SceneObject> skipButtonPanel;  // what is hidden; the button, if unset
  Ref<Button> skipButton;
};
}  // namespace Corvid
