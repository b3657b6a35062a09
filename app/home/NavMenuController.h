// NavMenuController: leads from the buttons of tab bar and menu to their features. Each becomes the first
// screen.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CustomButton;
class NavMenuView;
class UrlBuilder;
struct LayoutTemplateData;

class NavMenuController : public Component {
  void OnStarted() override;
  void SortButtons() const;
  void SetButtonStates();
  void NavigateToLayout(const std::string& analyticsEvent, LayoutTemplateData initializerData,
                        std::string transitionInName = {});

  void OnNavOpen();
  void OnNavClose();
  void OnTabSelected(const UrlBuilder& url);

  void OnHomeClicked();
  void OnCollectionClicked();
  void OnStoreClicked();
  void OnNewTradeClicked();
  void OnCraftingClicked();
  void OnAwardsClicked();
  void OnArcadeClicked();
  void OnMissionsClicked();
  void OnContestsClicked();
  void OnCampaignClicked();
  void OnCollectorTimelineClicked();
  void OnNewsClicked();
  void OnProfileClicked();
  void OnSettingsClicked();
  void OnLauncherClicked();

  Ref<NavMenuView> navMenuView;
  // The buttons in display order, those of the tab bar and of the menu each among themselves. Each button is
  // named after its feature.
  std::vector<Ref<CustomButton>> navMenuButtons;
};
}  // namespace Corvid
