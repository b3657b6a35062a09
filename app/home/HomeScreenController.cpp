#include "app/home/HomeScreenController.h"

#include "app/account/AuthorizationManager.h"
#include "app/account/privacy/ConsentUtility.h"
#include "app/account/privacy/PrivacyManager.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/guide/GuideManager.h"
#include "app/home/ActivityManager.h"
#include "app/rewards/free/GiveawaysManager.h"
#include "app/services/AnalyticsManager.h"
#include "app/services/ads/AdUnitsProvider.h"
#include "app/ui/lists/scroll/Anchoring.h"
#include "app/ui/navigation/BackButtonManager.h"
#include "app/ui/navigation/LayoutContainer.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/UrlBuilder.h"
#include "app/ui/popups/PopupRefusal.h"
#include "engine/device/Phone.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/ScrollArea.h"

namespace Corvid {
COMPONENT(HomeScreenController, FIELD(page), FIELD(pageContent))

// After each login registered users are asked for their age until they answer, by whichever home page comes
// first.
struct AgeQuestion : Singleton<AgeQuestion> {
  Task<bool> NextLogin, Asking;

  static Task<> Ask() {
    const Ref<AgeQuestion> self = Instance();
    if (!AuthorizationManager::IsLoggedIn() || !self->NextLogin.IsDone()) co_return;
    if (!self->Asking.IsDone()) co_return co_await Outcome{self->Asking};
    self->Asking = ConsentUtility::CreateConsentPopup();
    if (co_await self->Asking.Or(false)) self->NextLogin = AuthorizationManager::WaitForLoginFlow();
  }
};

void HomeScreenController::OnCreated() {
  Listen(LayoutContainer::TabSelectedEvent, &HomeScreenController::OnTabSelected);
  Listen(GetObject()->Get<Canvas>()->Switched, &HomeScreenController::OnCanvasSwitched);
  Listen(page->Scrolled, &HomeScreenController::OnScrolled);
  Listen(GlobalEventDispatcher::Of<PopupsClearedEvent>(), &HomeScreenController::OnPopupsCleared);
}

// The settings button has no place of its own: it lies on the first section, and gives way to the others.
void HomeScreenController::OnScrolled() {
  static constexpr double WAY = 40;
  const auto container =
      NavigationManager::FindMiddleLayoutContainer(NavigationManager::Instance()->GetCurrentSceneName());
  if (container && GetObject()->Get<Canvas>()->IsEnabled())
    container->FadeSettingsButton(1 - GetScrollOffset(*pageContent, Axis::Y) / WAY);
}

// Only the selected page begins its visit, since another home page may stand for a moment while this one
// goes.
void HomeScreenController::OnTabSelected(const UrlBuilder& url) {
  if (url.GetViewObject() == GetObject() && !visit.IsRunning()) visit.Start(&HomeScreenController::Visit);
}

// A screen that is covered stays active: it only isn't drawn.
void HomeScreenController::OnCanvasSwitched(bool isVisible) {
  if (!isVisible) EndVisit();
}

// Popups are cleared when the user is led elsewhere. What was still to come waits for the next visit.
void HomeScreenController::OnPopupsCleared() {
  if (!visit.IsRunning()) return;
  visit.Stop();
  TakeBackKey();
}

void HomeScreenController::EndVisit() {
  visit.Stop();
  backKey.Drop();
}

Task<> HomeScreenController::Visit() {
  cameHome = RealTime();
  if (const Ref<ActivityManager> activities = ActivityManager::Instance())
    for (const ActivityType type : {ActivityType::Mail, ActivityType::Threads})
      activities->RefreshActivity(type);

  co_await NavigationManager::Instance()->WhenSettled();
  if (const Ref<GiveawaysManager> giveaways = GiveawaysManager::Instance())
    co_await giveaways->FetchGiveawaysAsync();
  if (const Ref<PrivacyManager> privacy = PrivacyManager::Instance()) co_await privacy->TryShowPrivacyPopup();
  co_await AgeQuestion::Ask();
  if (const Ref<GuideManager> guides = GuideManager::Instance()) guides->StartFTUEGuide();

  TakeBackKey();
  if (VenzoPlayerPrefs::FtueCompleted.GetValue()) AnalyticsManager::TrackEvent(AnalyticsConstants::HOME_VIEW);
  ActivityManager::Instance().Try(&ActivityManager::RefreshActivity, ActivityType::Awards, 0, true);
  if (!AdUnitsProvider::IsInitialized()) AdUnitsProvider::Initialize();
}

void HomeScreenController::TakeBackKey() {
  const BackButtonManager::BackHandler quit(this, &HomeScreenController::OnQuit);
  const Ref<BackButtonManager> backKeys = BackButtonManager::Instance();
  backKey.Drop();  // it would take the new handler for its own
  backKeys->AppendHandler(quit);
  backKey = Subscription([backKeys, quit] { backKeys.Try(&BackButtonManager::RemoveHandler, quit); });
}

// The back key ends the app only where that is meant: not while the next screen is opening, nor right after
// the user has come home, since whoever goes back quickly may press it once too often.
bool HomeScreenController::OnQuit() {
  static constexpr double PAUSE = 1.5;  // seconds
  if (!NavigationManager::Instance()->IsNavigating() && RealTime() >= cameHome + PAUSE) Phone::Quit();
  return true;
}
}  // namespace Corvid
