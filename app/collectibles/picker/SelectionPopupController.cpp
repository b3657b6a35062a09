/*
 * Opens a popup panel in the size remembered for whoever asks, and fits its margins to the height
 * of the page. Open takes over this showing's margins and key, then picks small or large. The
 * panel's minimize and maximize events store each change under that key.
 */
#include "app/collectibles/picker/SelectionPopupController.h"

#include "app/ui/enhanceables/EnhanceablePanel.h"
#include "app/ui/enhanceables/LayoutEnhanceable.h"
#include "engine/base/TypeName.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(SelectionPopupController, FIELD(enhanceablePanel), FIELD(layoutEnhanceable), FIELD(minMargin),
          FIELD(maxMargin), FIELD(leastHeight))

void SelectionPopupController::OnCreated() {
  FitToPage();
  if (enhanceablePanel) {
    Listen(enhanceablePanel->OnMinimize, &SelectionPopupController::OnMinimize);
    Listen(enhanceablePanel->OnMaximize, &SelectionPopupController::OnMaximize);
  }
  // Open may have come before this; then the popup is in use and mustn't be hidden.
  if (!initialized) Show(false);
}

void SelectionPopupController::Open(std::optional<int> minimum, std::optional<int> maximum, std::string key) {
  initialized = true;
  Show(true);
  askedMinMargin = minimum;
  askedMaxMargin = maximum;
  FitToPage();
  // Set before the panel changes size below, because that change raises an event which is stored
  // under this key.
  settingsKey = std::move(key);
  if (!enhanceablePanel || settingsKey.empty()) return;
  const bool isMinimized = !GetRememberedState().GetValue();
  if (isMinimized == enhanceablePanel->IsMinimized()) return;
  isMinimized ? enhanceablePanel->Minimize() : enhanceablePanel->Maximize();
}

void SelectionPopupController::FitToPage() const {
  if (!layoutEnhanceable) return;
  const double minimum = askedMinMargin.value_or(minMargin), maximum = askedMaxMargin.value_or(maxMargin);
  const double room = Rectangle::Of(*GetObject())->GetHeight() - leastHeight;
  // On a low page the small panel's margin gives way to leastHeight. With the usual margins and a
  // leastHeight of 500, a page 1000 high gives 430, one of 800 gives 300, and one of 400 gives 0.
  layoutEnhanceable->SetMinValues(Clamp(room, maximum, minimum));
  layoutEnhanceable->SetMaxValues(maximum);
  layoutEnhanceable->RefreshLevel();
}

PlayerPrefRecord<bool> SelectionPopupController::GetRememberedState() const {
  return PlayerPrefRecord<bool>(Format("{0}['{1}']", TypeName(*this), settingsKey));
}

// A panel also minimizes itself when its page goes, which is no choice of the user's to remember.
void SelectionPopupController::Remember(bool isMaximized) const {
  if (!settingsKey.empty() && !WasDestroyed()) GetRememberedState().SetValue(isMaximized);
}
}  // namespace Corvid
