/*
 * Runs the prompts for a user who arrives at the home scene, one after another in a single
 * coroutine, so that each is awaited before the next begins. A tab selection for the home scene
 * starts it, unless an earlier run is still going.
 */
#include "app/home/HomeQuestions.h"

#include "app/account/AuthorizationManager.h"
#include "app/account/privacy/ConsentUtility.h"
#include "app/account/privacy/PrivacyManager.h"
#include "app/core/config/SceneNames.h"
#include "app/rewards/free/GiveawaysManager.h"
#include "app/ui/navigation/LayoutContainer.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/UrlBuilder.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(HomeQuestions)

void HomeQuestions::OnCreated() {
  Listen(LayoutContainer::TabSelectedEvent, &HomeQuestions::OnTabSelected);
}

void HomeQuestions::OnTabSelected(const UrlBuilder& url) {
  if (url.GetSceneName() == SceneNames::HomeMenu.Base && !asking.IsRunning())
    asking.Start(&HomeQuestions::AskInTurn);
}

Task<> HomeQuestions::AskInTurn() {
  co_await NavigationManager::Instance()->WhenSettled();
  if (const Ref<PrivacyManager> privacy = PrivacyManager::Instance()) co_await privacy->TryShowPrivacyPopup();

  if (AuthorizationManager::IsLoggedIn() && nextLogin.IsDone()) {
    // Set before the popup is awaited, so the question counts as asked whatever the answer. Later
    // runs skip this block until the task for the next login is done.
    nextLogin = AuthorizationManager::WaitForLoginFlow();
    co_await ConsentUtility::CreateConsentPopup();
  }
  // Giveaways come last and are fetched for guests too, since they stand outside the login check.
  if (const Ref<GiveawaysManager> giveaways = GiveawaysManager::Instance())
    co_await giveaways->FetchGiveawaysAsync();
}
}  // namespace Corvid
