/*
 * Wires the popup's two buttons on creation, while Initialize supplies its texts and the callbacks
 * for both buttons and for cancelling.
 */
#include "app/store/EarnCurrencyPopup.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(EarnCurrencyPopup, FIELD(watchVideoButton), FIELD(playAppsButton), FIELD(popupHeader),
          FIELD(popupBody), BASE(CancellablePopup))

void EarnCurrencyPopup::OnCreated() {
  // This override replaces the base version, whose own setup runs only through this call.
  CancellablePopup::OnCreated();
  Wire(watchVideoButton, &EarnCurrencyPopup::OnWatchVideo);
  Wire(playAppsButton, &EarnCurrencyPopup::OnPlayApps);
}

void EarnCurrencyPopup::Initialize(PopupCallback watchVideoCallback, PopupCallback playAppsCallback,
                                   PopupCallback cancelCallback, const std::string& header,
                                   const std::string& body) {
  // An empty header leaves the present text standing, and a popup without a header is accepted.
  if (popupHeader && !header.empty()) popupHeader->SetText(header);
  FillOrRemove(popupBody, body);
  watchVideoEvent = std::move(watchVideoCallback);
  playAppsEvent = std::move(playAppsCallback);
  cancelEvent = std::move(cancelCallback);
}
}  // namespace Corvid
