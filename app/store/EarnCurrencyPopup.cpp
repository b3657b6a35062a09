#include "app/store/EarnCurrencyPopup.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(EarnCurrencyPopup, FIELD(watchVideoButton), FIELD(playAppsButton), BASE(CancellablePopup))

void EarnCurrencyPopup::OnCreated() {
  CancellablePopup::OnCreated();
  Wire(watchVideoButton, &EarnCurrencyPopup::OnWatchVideo);
  Wire(playAppsButton, &EarnCurrencyPopup::OnPlayApps);
}

void EarnCurrencyPopup::Initialize(PopupCallback watchVideoCallback, PopupCallback playAppsCallback,
                                   PopupCallback cancelCallback) {
  watchVideoEvent = std::move(watchVideoCallback);
  playAppsEvent = std::move(playAppsCallback);
  cancelEvent = std::move(cancelCallback);
}
}  // namespace Corvid
