// BundleLauncherView: the user's name, and a button for each edition of this build.
#pragma once
#include "app/core/config/GameConfig.h"
#include "engine/scene/Component.h"

namespace Corvid {
// One edition's button. It must be given its edition by Initialize before a click can report
// anything useful.
class BundleLauncherItem final : public Component {
 public:
  static constexpr double DISABLED_ALPHA = 0.5;

  Engine::Event<GameConfig::AppName> LauncherItemSelected;

  void Initialize(GameConfig::AppName app);
  // Lasts for the item's lifetime, as the class has no method to enable it again.
  void DisableItem();

 private:
  void OnCreated() override;
  void ButtonClicked() { LauncherItemSelected.Raise(appName); }

  // Unknown until Initialize has run.
  GameConfig::AppName appName = GameConfig::AppName::Unknown;
  Ref<Button> button;
  Ref<Group> canvasGroup;
  Ref<Text> nameText;
};

// Pairs an item with its edition, because the item keeps its own private.
struct AppBundleLauncherItem {
  GameConfig::AppName App = GameConfig::AppName::Unknown;
  Ref<BundleLauncherItem> Item;
};

class BundleLauncherView final : public Component {
 public:
  // Raised with the edition of whichever item was clicked, so listeners need not know the items.
  Engine::Event<GameConfig::AppName> LauncherItemSelected;

  void SetUsername(const std::string& text);
  void DisableLauncherItem(GameConfig::AppName app);

 private:
  void OnCreated() override;
  void OnLauncherItemSelected(GameConfig::AppName app) { LauncherItemSelected.Raise(app); }

  // Only cloned, and never listed among the items itself.
  Ref<BundleLauncherItem> itemTemplate;
  Ref<Text> usernameText;
  // Filled once in OnCreated, in the order of the supported editions.
  std::vector<AppBundleLauncherItem> bundleLauncherItems;
};
}  // namespace Corvid
