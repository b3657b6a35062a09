#include "app/settings/AppSettingHosts.h"

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/settings/NotificationEvents.h"
#include "engine/base/text/Terms.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"

namespace Corvid {
COMPONENT(AppSettingToggleItem, FIELD(myComplexToggle), FIELD(button), FIELD(goldFoil))
COMPONENT(AppSettingButtonItem, FIELD(button))
COMPONENT(AppSettingsTitleItem, FIELD(title))
COMPONENT(AppSettingNesterToggleItem, FIELD(nestingToggle), FIELD(content))

// ---- A switch

void AppSettingToggleItem::OnCreated() {
  if (!myComplexToggle) myComplexToggle = GetObject()->Get<Engine::Toggle>();
  settingsItem = GetObject()->Get<IAppSettingsItem<bool>>();
  if (myComplexToggle) Listen(myComplexToggle->Changed, &AppSettingToggleItem::OnToggleButtonClicked);
  if (button) Listen(button->Clicked, &AppSettingToggleItem::OnToggleButtonClicked);
  Listen(GlobalEventDispatcher::Of<PushNotificationsReadEvent>(), &AppSettingToggleItem::OnEnabled);
}

// The setting may have been changed elsewhere while its row was hidden.
void AppSettingToggleItem::OnEnabled() {
  if (!settingsItem) return;
  SetToggle(settingsItem->GetValue());
  BroadcastStateChange.Raise(isEnabled);
}

void AppSettingToggleItem::SetToggle(bool toggleEnabled) {
  isEnabled = toggleEnabled;
  ShowState();
}

bool AppSettingToggleItem::Toggle() {
  SetToggle(!isEnabled);
  return isEnabled;
}

void AppSettingToggleItem::OnToggleButtonClicked() {
  if (settingsItem) settingsItem->HandleValueChange(Toggle());
  ToggleButtonClicked.Raise();
  ShowState();  // the control has switched itself, whether anybody followed or not
  BroadcastStateChange.Raise(isEnabled);
}

void AppSettingToggleItem::ShowState() {
  myComplexToggle.Try(&Engine::Toggle::SetQuietly, isEnabled);
  goldFoil.Show(isEnabled);
}

// ---- A button

void AppSettingButtonItem::OnCreated() {
  if (Check(button, "button")) Listen(button->Clicked, &AppSettingButtonItem::OnButtonClicked);
}

void AppSettingButtonItem::OnButtonClicked() {
  if (const auto item = GetObject()->Get<IAppSettingsItem<AppSettingsButton>>()) item->HandleValueChange({});
  ButtonClicked.Raise();
}

// ---- A title

void AppSettingsTitleItem::OnCreated() {
  Listen(Terms::LanguageChanged, &AppSettingsTitleItem::OnEnabled);
}

void AppSettingsTitleItem::OnEnabled() {
  if (const auto item = GetObject()->Get<IAppSettingsItem<std::string>>()) title->SetText(item->GetValue());
}

// ---- A switch with rows of its own

void AppSettingNesterToggleItem::OnCreated() {
  if (nestingToggle) Listen(nestingToggle->BroadcastStateChange, &AppSettingNesterToggleItem::ToggleNested);
}
}  // namespace Corvid
