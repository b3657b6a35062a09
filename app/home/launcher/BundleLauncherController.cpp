/*
 * Drives the launcher screen, where the user picks an edition. On creation it fetches the
 * account's profiles, retrying until that succeeds or the user leaves or is logged out, and then
 * disables editions without a profile. Picking an edition switches the app and leads home. Each of
 * these waits runs under a loading overlay.
 */
#include "app/home/launcher/BundleLauncherController.h"

#include "app/account/AuthorizationManager.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/core/text/TermLookup.h"
#include "app/home/launcher/BundleLauncherView.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/Ask.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(BundleLauncherController, FIELD(bundleLauncherView))

template <class T>
static Task<T> UnderOverlay(Task<T> task) {
  // Held in the coroutine's frame, so the lease lasts until the task has finished and is released
  // on every way out.
  const LoadingLease loading;
  co_return co_await task;
}

Task<> BundleLauncherController::ReturnToLauncher() {
  // The switch must finish before the launcher opens. If the default app is already set, no
  // overlay appears.
  if (!GameConfig::IsDefaultAppSet()) co_await UnderOverlay(GameConfig::SwitchToDefaultApp());
  Navigator::Open(LayoutDefinitions::GetBundleLauncherScreen(), {.clearStack = true});
}

void BundleLauncherController::OnCreated() {
  Listen(bundleLauncherView->LauncherItemSelected, &BundleLauncherController::OnLauncherItemSelected);
  if (const std::shared_ptr<ProfileModel> profile = ProfileManager::GetCurrent())
    bundleLauncherView->SetUsername(profile->GetUsername());
  Forget(FetchAssociatedProfileAsync());
}

// The way here may have left the other edition's card data behind.
static Task<bool> FetchWhatEditionsNeed() {
  // The profiles are fetched only if the binder settings succeeded; either failure makes the
  // caller try both again.
  co_return co_await CollectibleManager::Instance()->EnsureBinderSettings() &&
      co_await ProfileManager::Instance()->FetchAssociatedProfiles();
}

Task<> BundleLauncherController::FetchAssociatedProfileAsync() {
  while (!co_await UnderOverlay(FetchWhatEditionsNeed())) {
    // The component may have gone during the wait, so this is checked before anything of it is
    // used. Logged out, a retry would have no account to ask for.
    if (IsGone() || !AuthorizationManager::IsLoggedIn()) co_return;
    co_await AskToTryAgain();
    // During maintenance nobody is asked and the answer comes at once, so the next try waits until the app is
    // free.
    co_await Until([] { return !PopupManager::IsAppCovered(); });
  }
  if (!IsGone()) ShowWhichHaveProfiles();
}

// The default edition does not count as another. With A as default and B and C supported, a
// profile in A alone disables B and C and brings up the popup; profiles in A and C disable only B.
void BundleLauncherController::ShowWhichHaveProfiles() {
  bool hasAnother = false;
  for (const GameConfig::AppName app : GameConfig::GetSupportedApps()) {
    if (!ProfileManager::Instance()->HasProfileForApp(app))
      bundleLauncherView->DisableLauncherItem(app);
    else if (app != GameConfig::GetDefaultApp())
      hasAnother = true;
  }
  if (!hasAnother) PopupManager::Instance()->Instantiate(TermLookup::Get("Error/ARKLET_NO_ACCOUNTS"));
}

Task<> BundleLauncherController::OnLauncherItemSelected(GameConfig::AppName app) {
  if (co_await UnderOverlay(GameConfig::SwitchApp(app)))
    co_return NavigationManager::Instance()->NavigateHome();
  // A failed switch may leave the app between editions, so the default one is restored before the
  // error is shown.
  co_await UnderOverlay(GameConfig::SwitchToDefaultApp());
  PopupManager::Instance()->DisplayServerErrorPopup();
}
}  // namespace Corvid
