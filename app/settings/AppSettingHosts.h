// The hosts of the settings' rows: a switch, a button, a title, and a switch that hides the rows below it.
// What they are about is told by an IAppSettingsItem on the same node, or by whoever listens.
#pragma once
#include "app/Corvid.h"
#include "app/settings/IAppSettingsItem.h"
#include "engine/scene/Component.h"

namespace Corvid {
class AppSettingToggleItem final : public Component {
 public:
  Engine::Event<> ToggleButtonClicked;  // without an IAppSettingsItem the listener calls Toggle()
  Engine::Event<bool> BroadcastStateChange;

  void SetToggle(bool toggleEnabled);
  // Answers the new state.
  bool Toggle();

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnToggleButtonClicked();
  void ShowState();

  Ref<Engine::Toggle> myComplexToggle;
  Ref<Button> button;         // another place to tap
  Ref<SceneObject> goldFoil;  // shown only while the switch is on
  Ref<IAppSettingsItem<bool>> settingsItem;
  bool isEnabled = true;
};

class AppSettingButtonItem final : public Component {
 public:
  Engine::Event<> ButtonClicked;

 private:
  void OnCreated() override;
  void OnButtonClicked();

  Ref<Button> button;
};

class AppSettingsTitleItem final : public Component {
  void OnCreated() override;
  void OnEnabled() override;

  Ref<Text> title;
};

class AppSettingNesterToggleItem final : public Component {
  void OnCreated() override;
  void ToggleNested(bool show) { content.Show(show); }

  Ref<AppSettingToggleItem> nestingToggle;
  Ref<SceneObject> content;
};
}  // namespace Corvid
