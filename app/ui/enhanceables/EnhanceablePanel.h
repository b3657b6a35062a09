// EnhanceablePanel: a panel that a button opens and closes, by the level of its controller.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class Enhanceable;

class EnhanceablePanel : public Component {
 public:
  bool IsMinimized() const { return minimized; }
  void Minimize() { SetState(true); }
  void Maximize() { SetState(false); }
  void Toggle() { SetState(!minimized); }
  // Minimizes or opens the panel at once, without raising any event.
  void ResetTo(bool isMinimized);
  void Reset() { ResetTo(true); }
  Engine::Event<> OnMinimize, OnMinimizeComplete, OnMaximize, OnMaximizeComplete;

  void ChangeButtonVisibility(bool showButton);
  void SetToggleButton(const Ref<Button>& button);

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void SetState(bool isMinimized);
  void TellMinimized() { OnMinimizeComplete.Raise(); }
  void TellMaximized() { OnMaximizeComplete.Raise(); }

  Ref<Enhanceable> controller;
  Ref<Button> toggleButton;
  Ref<Picture> toggleButtonImage;
  bool minimized = true;
};
}  // namespace Corvid
