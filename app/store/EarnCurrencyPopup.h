// EarnCurrencyPopup: offers a video or the offer wall, to earn currency without paying.
#pragma once
#include "app/ui/popups/Popup.h"

namespace Corvid {
class EarnCurrencyPopup final : public CancellablePopup {
 public:
  // Without a header the popup keeps that of its template.
  void Initialize(PopupCallback watchVideoCallback, PopupCallback playAppsCallback,
                  PopupCallback cancelCallback, const std::string& header = {}, const std::string& body = {});

  void OnCreated() override;

 private:
  void OnWatchVideo() { Answer(watchVideoEvent); }
  void OnPlayApps() { Answer(playAppsEvent); }

  Ref<Button> watchVideoButton, playAppsButton;
  Ref<Text> popupHeader, popupBody;  // may be unset
  PopupCallback watchVideoEvent, playAppsEvent;
};
}  // namespace Corvid
