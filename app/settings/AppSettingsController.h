// AppSettingsController: runs the settings' fixed layout. Its switches have no items of their own; the master
// switch of the notices takes all the others along.
#pragma once
#include "app/Corvid.h"
#include "app/core/settings/LanguageChangedEvent.h"
#include "engine/scene/Component.h"

namespace Corvid {
class AppSettingsView;
class AppSettingToggleItem;
struct SettingSwitch;

class AppSettingsController final : public Component {
 public:
  using LanguageChangedEvent = Corvid::LanguageChangedEvent;

  // For controls that a scene binds to these settings. The last two also tell the older servers.
  void VibrationValueChanged(bool value);
  void ReceiveEmailsValueChanged(bool value);
  void SoundEffectsValueChanged(bool value);

 private:
  using Place = Ref<AppSettingToggleItem> AppSettingsView::*;

  void OnCreated() override;
  void OnEnabled() override;
  void ListenToSwitches();
  void ListenToButtons();

  void OnToggled(const SettingSwitch& setting, bool on);
  Task<> OnReceiveEmailsSwitched(bool on);
  Task<> MakeRequestToUpdateSettingsEndpoint();
  void ShowSwitch(Place place, bool isOn, bool isShown);
  void ShowNotices();
  void OnPauseChanged(bool isPaused);

  Ref<AppSettingsView> appSettingsView;
  bool isUserCreatingSupportTicket = false;
};
}  // namespace Corvid
