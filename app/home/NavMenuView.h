// NavMenuView: the tab bar, and the menu that rises from it with the buttons that have no room there.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CustomButton;
class NavMenuToggle;
enum class FeatureState;

class NavMenuView : public Component {
 public:
  static constexpr double TEMP_OFF_ALPHA = 0.3;

  // A button of the tab bar, and the scenes that count as being there.
  struct Place {
    Ref<Toggle> toggle;
    std::vector<std::string> scenes;
  };

  Engine::Event<> OnShowNavMenu, OnHideNavMenu;
  Ref<Button> homeButton, collectionButton, storeButton, newTradeButton, craftingButton, awardsButton,
      claimButton, missionsButton, contestsButton, campaignButton, collectorTimelineButton, newsButton,
      profileButton, settingsButton, launcherButton;

  // Always true: as a handler of the back key this takes the press.
  bool ToggleNavMenuOff();
  static void SetButtonState(const CustomButton& customButton, FeatureState featureState);
  // To be called when a screen has come, or was gone back to. `screens` counts the open ones, `screen` is its
  // name among them, and `scene` what it shows. A screen that belongs to no place is marked where the back
  // key leads from it: the first one at home.
  void MarkPlaceOf(int screens, const std::string& screen, const std::string& scene);

 private:
  struct OpenScreen {
    std::string Name;
    Ref<Toggle> Place;
  };

  void OnCreated() override;
  void OnMenuToggled(bool visible);

  Ref<NavMenuToggle> navMenuToggle;
  std::vector<Place> places;  // home first

  std::vector<OpenScreen> openScreens;
};
}  // namespace Corvid
