/*
 * Remembers whether an engagement message is showing and passes on the deep links of message
 * buttons. OnShow puts up the scrim and sets the flag, OnDismiss reverses both, and
 * CheckForAllowOnboardingStart blocks a guide while the flag is set.
 */
#include "app/services/engagement/EngagementListeners.h"

#include "app/core/config/SceneNames.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/popups/PopupManager.h"

namespace Corvid {
void EngagementMessageListener::OnShow() {
  if (!AllowEngagementMessage.ShouldAllowEvent()) return;
  PopupManager::Instance().Try(&PopupManager::ShowEngagementScrim);
  showingEngagementMessage = true;
}

void EngagementMessageListener::OnDismiss() {
  PopupManager::Instance().Try(&PopupManager::HideEngagementScrim);
  showingEngagementMessage = false;
}

void EngagementMessageListener::CheckForAllowOnboardingStart(VetoEventBaseArg& argument) {
  if (showingEngagementMessage) argument.Block();
}

void EngagementButtonListener::OnAction(const std::string& customAction) {
  const Ref<NavigationManager> navigation = NavigationManager::Instance();
  if (!navigation) return;
  const std::string scene = navigation->GetMostRecentlyViewedSceneName();
  // An empty name means that no screen has been viewed yet. The home name may be just part of the
  // scene's name. On other scenes the action is dropped, not kept for later.
  if (scene.empty() || scene.find(SceneNames::Home.Get()) != std::string::npos)
    navigation->SetDeepLink(customAction, DeepLinkSource::ENGAGEMENT);
}
}  // namespace Corvid
