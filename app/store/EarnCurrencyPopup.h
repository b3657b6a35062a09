// EarnCurrencyPopup: offers a video or the offer wall, to earn currency without paying.
#pragma once
#include "app/ui/popups/Popup.h"

namespace Corvid {
class EarnCurrencyPopup final : public CancellablePopup {
 public:
  void Initialize(PopupCallback watchVideoCallback, PopupCallback playAppsCallback,
                  PopupCallback cancelCallback);

  void OnCreated() override;

 private:
  void OnWatchVideo() { Answer(watchVideoEvent); }
  void OnPlayApps() { Answer(playAppsEvent); }

  Ref<Button> watchVideoButton, playAppsButton;
  PopupCallback watchVideoEvent, playAppsEvent;
};
}  // namespace Corvid
