/*
 * Connects the buttons of NavMenuView to the screens they open. OnStarted subscribes to the
 * clicks, puts the buttons in order and sets their states; opening the menu sets the states again.
 * A click may first pass checks for a locked or disabled feature or a guest, each of which can end
 * it with a popup, and then goes through NavigateToLayout, which clears the screen stack and
 * closes the menu. Tab selections are handed to the view, which marks the matching tab.
 */
#include "app/home/NavMenuController.h"

#include <span>

#include "app/account/LoginNavigationHandler.h"
#include "app/collectibles/collection/UserCollectionInitializationData.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/config/FeatureStateSettings.h"
#include "app/core/config/SceneNames.h"
#include "app/core/text/TermLookup.h"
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
using Features = FeatureStateSettings;

COMPONENT(NavMenuController, FIELD(navMenuView), FIELD(navMenuButtons))

void NavMenuController::OnStarted() {
  Listen(navMenuView->homeButton->Clicked, &NavMenuController::OnHomeClicked);
  Listen(navMenuView->collectionButton->Clicked, &NavMenuController::OnCollectionClicked);
  Listen(navMenuView->storeButton->Clicked, &NavMenuController::OnStoreClicked);
  Listen(navMenuView->newTradeButton->Clicked, &NavMenuController::OnNewTradeClicked);
  Listen(navMenuView->craftingButton->Clicked, &NavMenuController::OnCraftingClicked);
  Listen(navMenuView->awardsButton->Clicked, &NavMenuController::OnAwardsClicked);
  Listen(navMenuView->claimButton->Clicked, &NavMenuController::OnArcadeClicked);
  Listen(navMenuView->missionsButton->Clicked, &NavMenuController::OnMissionsClicked);
  Listen(navMenuView->contestsButton->Clicked, &NavMenuController::OnContestsClicked);
  Listen(navMenuView->campaignButton->Clicked, &NavMenuController::OnCampaignClicked);
  Listen(navMenuView->collectorTimelineButton->Clicked, &NavMenuController::OnCollectorTimelineClicked);
  Listen(navMenuView->newsButton->Clicked, &NavMenuController::OnNewsClicked);
  Listen(navMenuView->profileButton->Clicked, &NavMenuController::OnProfileClicked);
  Listen(navMenuView->settingsButton->Clicked, &NavMenuController::OnSettingsClicked);
  Listen(navMenuView->launcherButton->Clicked, &NavMenuController::OnLauncherClicked);
  // Visibility is decided once, here, and not by the feature states.
  navMenuView->launcherButton.Show(SceneNames::HasLauncher());
  Listen(navMenuView->OnShowNavMenu, &NavMenuController::OnNavOpen);
  Listen(navMenuView->OnHideNavMenu, &NavMenuController::OnNavClose);
  Listen(LayoutContainer::TabSelectedEvent, &NavMenuController::OnTabSelected);
  // The menu closes whenever a screen opens, by a link too, so that none comes behind it.
  NavigationManager::BeginNavigatingEvent.Add(navMenuView, &NavMenuView::ToggleNavMenuOff);
  // The order is fixed once, while the states are set again by OnNavOpen. Setting them here as
  // well matters for the tab bar, which is seen before the menu is first opened.
  SortButtons();
  SetButtonStates();
}

// Works like a selection sort over the list: each button takes the lowest index held by itself or
// a later button with the same parent. For a list A, B, C at indexes 2, 0, 1, A is given min(2, 0,
// 1) = 0. Only indexes held by listed buttons are handed out, so a sibling that is not in the list
// does not count in the minimum.
void NavMenuController::SortButtons() const {
  for (auto next = navMenuButtons.begin(); next != navMenuButtons.end(); ++next) {
    const Ref<SceneObject> button = (*next)->GetObject();
    // Read anew in each pass, because placing the earlier buttons may have shifted this one.
    int place = button->GetIndex();
    // The parent check keeps tab bar and menu apart: both share this list, but an index means
    // something only among siblings.
    for (const Ref<CustomButton>& later : std::span(next, navMenuButtons.end()))
      if (later->GetObject()->GetParent() == button->GetParent())
        place = std::min(place, later->GetObject()->GetIndex());
    button->SetIndex(place);
  }
}

void NavMenuController::SetButtonStates() {
  for (const Ref<CustomButton>& button : navMenuButtons)
    NavMenuView::SetButtonState(*button, Features::GetStateHere(button->name));
}

void NavMenuController::OnNavOpen() {
  // Comes first, so that the menu shows states as of this opening. They are not renewed while it
  // stays open, which is why some click handlers check again.
  SetButtonStates();
  AnalyticsManager::TrackEvent(AnalyticsConstants::NAV_MENU_CLICKED);
  // While the menu is open the back key closes it. The handler must be built from the same object
  // and method as in OnNavClose, which names it by value to remove it.
  BackButtonManager::Instance()->AddHandler({navMenuView, &NavMenuView::ToggleNavMenuOff});
}

void NavMenuController::OnNavClose() {
  BackButtonManager::Instance()->RemoveHandler({navMenuView, &NavMenuView::ToggleNavMenuOff});
}

void NavMenuController::OnTabSelected(const UrlBuilder& url) {
  const Ref<NavigationManager> navigation = NavigationManager::Instance();
  // The current scene name identifies the screen in the stack, and the url's scene tells what that
  // screen shows. The view needs both, since a tab can change the scene within one screen.
  navMenuView->MarkPlaceOf(navigation->CountScreens(), navigation->GetCurrentSceneName(), url.GetSceneName());
}

// The menu's buttons show the states from when it was opened: a feature may have been switched off meanwhile.
static bool IsStillOn(const char* feature, PopupData otherwise) {
  // The caller builds the popup data in either case; it is used only when the feature is off. A
  // false result means the user has been told and the click should end.
  if (Features::IsOn(feature)) return true;
  PopupManager::Instance()->Instantiate(std::move(otherwise));
  return false;
}

// The common way out of the click handlers. An empty `transitionInName` is passed on as it is, so
// only handlers that want a particular transition name one.
void NavMenuController::NavigateToLayout(const std::string& analyticsEvent,
                                         LayoutTemplateData initializerData, std::string transitionInName) {
  OpenFeature({}, analyticsEvent, {}, std::move(initializerData),
              {.clearStack = true, .transitionInName = std::move(transitionInName)});
  // Closes the menu whether or not the call above raises BeginNavigatingEvent, which closes it
  // too.
  navMenuView->ToggleNavMenuOff();
}

void NavMenuController::OnHomeClicked() {
  NavigateToLayout(AnalyticsConstants::NAV_MENU_HOME_CLICKED, LayoutDefinitions::GetHomeScreen(),
                   TRANSITION_IN_SCALE);
}

void NavMenuController::OnCollectionClicked() {
  // The id is read at the click, not kept from OnStarted, so the screen opens for whoever is the
  // current profile now.
  const UserCollectionInitializationData own{ProfileManager::GetCurrentId()};
  NavigateToLayout(AnalyticsConstants::NAV_MENU_COLLECTION_CLICKED,
                   LayoutDefinitions::GetLocalUserCollectionScreen(own));
}

void NavMenuController::OnStoreClicked() {
  NavigateToLayout(AnalyticsConstants::NAV_MENU_STORE_CLICKED, LayoutDefinitions::GetStoreScreen());
}

void NavMenuController::OnNewTradeClicked() {
  // The lock is checked before the guest check, so a guest sees only the popup about locked
  // trades. Either check returning true means that the click has been dealt with.
  if (PopupManager::TradesLockedPopup()) return;
  // The guest popup gets an event of its own here, distinct from the one tracked when the trade
  // screen opens.
  if (LoginNavigationHandler::ShowGuestPopup(AnalyticsConstants::NAV_MENU_TRADE_BUTTON_CLICKED)) return;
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

void NavMenuController::OnMissionsClicked() {
  if (IsStillOn(Features::FEATURE_KEY_MISSIONS, {.message = TermLookup::Get("Common/Coming Soon")}))
    NavigateToLayout(AnalyticsConstants::NAV_MENU_MISSIONS_CLICKED, LayoutDefinitions::GetMissionsScreen());
  // Needed for the case where the feature is off: the popup comes up and the menu closes behind
  // it. After a navigation the menu has already been told to close.
  navMenuView->ToggleNavMenuOff();
}

void NavMenuController::OnContestsClicked() {
  const PopupData soon{.title = TermLookup::Get("Error/CONTESTS_COMING_SOON_TITLE"),
                       .message = TermLookup::Get("Error/GENERIC_STAY_TUNED")};
  // This setting overrules the feature state: when it is true the popup appears even if contests
  // are on. It defaults to false, which leaves the decision to IsStillOn.
  if (ConfigManager::Get(ConfigSection::UI, "ContestsBetaComingSoon", false)) {
    PopupManager::Instance()->Instantiate(soon);
    return;
  }
  // Returns without closing the menu, unlike the missions button, so the popup stands over the
  // open menu.
  if (!IsStillOn(Features::FEATURE_KEY_CONTESTS, soon)) return;
  if (LoginNavigationHandler::ShowGuestPopup(AnalyticsConstants::NAV_MENU_CONTESTS_CLICKED)) return;
  NavigateToLayout(
      AnalyticsConstants::NAV_MENU_CONTESTS_CLICKED,
      LayoutDefinitions::GetContestsScreen(LayoutDefinitions::ContestsScreenTab::UPCOMING_CONTESTS));
}

void NavMenuController::OnCampaignClicked() {
  // When campaigns are off only the popup appears, and the menu stays open.
  if (IsStillOn(Features::FEATURE_KEY_CAMPAIGNS,
                {.message = TermLookup::Get("Campaigns/CAMPAIGNS_COMING_SOON")}))
    NavigateToLayout(AnalyticsConstants::NAV_MENU_CAMPAIGNS_CLICKED,
                     LayoutDefinitions::GetCampaignHubScreen());
}

void NavMenuController::OnCollectorTimelineClicked() {
  // Unlike missions, contests and campaigns, this one ends silently when the feature is off. The
  // check comes before the guest popup, so that a guest is not asked about a feature that cannot
  // be opened.
  if (!Features::IsOn(Features::FEATURE_KEY_COLLECTOR_TIMELINE)) return;
  if (LoginNavigationHandler::ShowGuestPopup(AnalyticsConstants::NAV_MENU_TIMELINE_CLICKED)) return;
  NavigateToLayout(AnalyticsConstants::NAV_MENU_TIMELINE_CLICKED,
                   LayoutDefinitions::GetCollectorTimelinePostsScreen());
}

void NavMenuController::OnNewsClicked() {
  NavigateToLayout(AnalyticsConstants::NAV_MENU_NEWS_CLICKED, LayoutDefinitions::GetArticlesScreen());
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
  // The switch of edition is not awaited, so the menu closes at once. ReturnToLauncher is static
  // and does not depend on this controller while it runs.
  Forget(BundleLauncherController::ReturnToLauncher());
  navMenuView->ToggleNavMenuOff();
}
}  // namespace Corvid
