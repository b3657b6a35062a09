/*
 * Turns clicks and calls into a minimized or open state and leads the controller to the matching
 * level. SetState is the animated way: it raises the start event, and the controller's callback
 * later raises the matching complete event. ResetTo is the quiet way and goes past both.
 */
#include "app/ui/enhanceables/EnhanceablePanel.h"

#include "app/ui/enhanceables/Enhanceable.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(EnhanceablePanel, FIELD(controller), FIELD(toggleButton), FIELD(toggleButtonImage),
          FIELD(minimized), FIELD(OnMinimize, "onMinimize"), FIELD(OnMaximize, "onMaximize"),
          METHOD(Minimize), METHOD(Maximize), METHOD(Toggle))

void EnhanceablePanel::OnCreated() {
  SetToggleButton(toggleButton);
  SetState(minimized);
}

// The controller may outlive the panel, and mustn't stay enlarged for it.
void EnhanceablePanel::OnDestroyed() {
  if (!minimized) SetState(true);
}

void EnhanceablePanel::SetState(bool isMinimized) {
  minimized = isMinimized;
  (minimized ? OnMinimize : OnMaximize).Raise();
  // Without a controller the state and the start event still change hands, but no complete event
  // follows.
  if (!controller) return;
  if (minimized)
    controller->Minimize({this, &EnhanceablePanel::TellMinimized});
  else
    controller->Maximize({this, &EnhanceablePanel::TellMaximized});
}

void EnhanceablePanel::ResetTo(bool isMinimized) {
  minimized = isMinimized;
  // Reset comes first even when opening: a transition overrides it to stop its running routine,
  // which would otherwise go on moving the level after SetLevel.
  controller.Try(&Enhanceable::Reset);
  if (!minimized) controller.Try(&Enhanceable::SetLevel, 1.0);
}

void EnhanceablePanel::ChangeButtonVisibility(bool showButton) {
  toggleButtonImage.Show(showButton);
  toggleButton.Try(&Button::SetInteractable, showButton);
}

void EnhanceablePanel::SetToggleButton(const Ref<Button>& button) {
  // The old button lets go before the field changes, or its clicks would still toggle this panel.
  if (toggleButton) toggleButton->Clicked.Remove(this, &EnhanceablePanel::Toggle);
  toggleButton = button;
  if (toggleButton) Listen(toggleButton->Clicked, &EnhanceablePanel::Toggle);
}
}  // namespace Corvid
