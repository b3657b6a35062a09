// Popups that only show something, until their exit button is pressed.
#pragma once
#include "app/ui/popups/Popup.h"

namespace Corvid {
class DisplayPopup : public CancellablePopup {};

// Lies over a card that fills the screen.
class TheaterModePopup : public DisplayPopup {
 public:
  void Initialize(PopupCallback exitCb = {}) { cancelEvent = std::move(exitCb); }
};
}  // namespace Corvid
