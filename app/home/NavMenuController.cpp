#include "app/home/NavMenuController.h"

#include "app/account/LoginNavigationHandler.h"
#include "app/collectibles/browser/UserCollectionInitializationData.h"
#include "app/core/config/FeatureStateSettings.h"
#include "app/core/config/SceneNames.h"
#include "app/home/NavMenuView.h"
#include "app/home/launcher/BundleLauncherController.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/input/ComplexButton.h"
#include "app/ui/navigation/BackButtonManager.h"
#include "app/ui/navigation/LayoutContainer.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/OpenFeature.h"
#include "app/ui/navigation/UrlBuilder.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupPanel.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(NavMenuController, FIELD(navMenuView), FIELD(navMenuButtons))

void NavMenuController::OnStarted() {
  Listen(navMenuView->homeButton->Clicked, &NavMenuController::OnHomeClicked);
  Listen(navMenuView->collectionButton->Clicked, &NavMenuController::OnCollectionClicked);
  Listen(navMenuView->storeButton->Clicked, &NavMenuController::OnStoreClicked);
  Listen(navMenuView->newTradeButton->Clicked, &NavMenuController::OnNewTradeClicked);
  Listen(navMenuView->craftingButton->Clicked, &NavMenuController::OnCraftingClicked);
  Listen(navMenuView->awardsButton->Clicked, &NavMenuController::OnAwardsClicked);
  Listen(navMenuView->claimButton->Clicked, &NavMenuController::OnArcadeClicked);
  Listen(navMenuView->profileButton->Clicked, &NavMenuController::OnProfileClicked);
  Listen(navMenuView->settingsButton->Clicked, &NavMenuController::OnSettingsClicked);
  Listen(navMenuView->launcherButton->Clicked, &NavMenuController::OnLauncherClicked);
  navMenuView->launcherButton.Show(SceneNames::HasLauncher());
  Listen(navMenuView->OnShowNavMenu, &NavMenuController::OnNavOpen);
  Listen(navMenuView->OnHideNavMenu, &NavMenuController::OnNavClose);
  Listen(LayoutContainer::TabSelectedEvent, &NavMenuController::OnTabSelected);
  // However a screen comes, by a link too, it doesn't come behind the menu.
  NavigationManager::BeginNavigatingEvent.Add(navMenuView, &NavMenuView::ToggleNavMenuOff);
  SetButtonStates();
}

void NavMenuController::SetButtonStates() {
  for (const Ref<CustomButton>& button : navMenuButtons)
    NavMenuView::SetButtonState(*button,
                                FeatureStateSettings::GetFeatureState(button->name, FeatureState::On));
}

void NavMenuController::OnNavOpen() {
  SetButtonStates();
  AnalyticsManager::TrackEvent(AnalyticsConstants::NAV_MENU_CLICKED);
  BackButtonManager::Instance()->AddHandler({navMenuView, &NavMenuView::ToggleNavMenuOff});
}

void NavMenuController::OnNavClose() {
  BackButtonManager::Instance()->RemoveHandler({navMenuView, &NavMenuView::ToggleNavMenuOff});
}

void NavMenuController::OnTabSelected(const UrlBuilder& url) {
  navMenuView->MarkPlaceOf(url.GetSceneName(), !NavigationManager::Instance()->CanNavigateBack());
}

// A button of a feature that is off can't be pressed, so there is no gate to pass here.
void NavMenuController::NavigateToLayout(const std::string& analyticsEvent,
                                         LayoutTemplateData initializerData, std::string transitionInName) {
  OpenFeature({}, analyticsEvent, {}, std::move(initializerData),
              {.clearStack = true, .transitionInName = std::move(transitionInName)});
  navMenuView->ToggleNavMenuOff();
}

void NavMenuController::OnHomeClicked() {
  NavigateToLayout(AnalyticsConstants::NAV_MENU_HOME_CLICKED, LayoutDefinitions::GetHomeScreen(),
                   TRANSITION_IN_SCALE);
}

void NavMenuController::OnCollectionClicked() {
  const UserCollectionInitializationData own{ProfileManager::GetCurrentId()};
  NavigateToLayout(AnalyticsConstants::NAV_MENU_COLLECTION_CLICKED,
                   LayoutDefinitions::GetLocalUserCollectionScreen(own));
}

void NavMenuController::OnStoreClicked() {
  NavigateToLayout(AnalyticsConstants::NAV_MENU_STORE_CLICKED, LayoutDefinitions::GetStoreScreen());
}

void NavMenuController::OnNewTradeClicked() {
  if (PopupManager::TradesLockedPopup()) return;
  if (LoginNavigationHandler::ShowGuestPopup("nav_menu_trade_button_clicked")) return;
  NavigateToLayout(AnalyticsConstants::NAV_MENU_TRADE_CLICKED, LayoutDefinitions::GetTradeScreen());
}

void NavMenuController::OnCraftingClicked() {
  NavigateToLayout(AnalyticsConstants::NAV_MENU_FUSION_CLICKED, LayoutDefinitions::GetCraftingScreen());
}

void NavMenuController::OnAwardsClicked() {
  NavigateToLayout(AnalyticsConstants::NAV_MENU_AWARDS_CLICKED,
                   LayoutDefinitions::GetSetsScreen(LayoutDefinitions::SetsScreenType::AWARDS));
}

void NavMenuController::OnArcadeClicked() {
  NavigateToLayout(AnalyticsConstants::NAV_MENU_WHEEL_CLICKED, LayoutDefinitions::GetArcadeScreen());
}

void NavMenuController::OnProfileClicked() {
  NavigateToLayout(AnalyticsConstants::NAV_MENU_PROFILE_CLICKED,
                   LayoutDefinitions::GetLocalUserProfileScreen({}), TRANSITION_IN_SCALE);
}

void NavMenuController::OnSettingsClicked() {
  NavigateToLayout(AnalyticsConstants::NAV_MENU_SETTINGS_CLICKED, LayoutDefinitions::GetSettingsScreen(),
                   TRANSITION_IN_SCALE);
}

void NavMenuController::OnLauncherClicked() {
  Forget(BundleLauncherController::ReturnToLauncher());
  navMenuView->ToggleNavMenuOff();
}
}  // namespace Corvid
