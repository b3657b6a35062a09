/*
 * Passes the clicks of two optional buttons on as events, and leaves the display of the settings
 * button to its feature switch.
 */
#include "app/profile/page/ProfileShortcutBar.h"

#include "app/core/config/FeatureStateSettings.h"
#include "app/profile/page/ProfileDetailPanel.h"
#include "app/ui/utilities/OptionalWidgets.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(ProfileShortcutBar, FIELD(settingsButton), FIELD(customizeButton))

void ProfileShortcutBar::OnCreated() {
  if (settingsButton) settingsButton->Clicked.Add(this, [this] { OnSettingsButtonClicked.Raise(); });
  if (customizeButton) customizeButton->Clicked.Add(this, [this] { OnCustomizeButtonClicked.Raise(); });
  // The customize button has no such switch here, so it stays as the scene has it.
  HandleButtonDisplay(FeatureStateSettings::FEATURE_KEY_SETTINGS, settingsButton);
}
}  // namespace Corvid
