/*
 * Static entry points that pass navigation on and keep no state. Opening goes through a fresh
 * builder, which hands itself to NavigationManager, while the ways back go straight to that
 * manager. A refused opening isn't reported to the caller.
 */
#include "app/ui/navigation/Navigator.h"

#include "app/ui/navigation/LayoutTemplateData.h"
#include "app/ui/navigation/NavigationManager.h"

namespace Corvid {
std::shared_ptr<UrlBuilder> Navigator::Url() {
  return std::make_shared<UrlBuilder>();
}

std::shared_ptr<LoginUrl> Navigator::Login() {
  return std::make_shared<LoginUrl>();
}

std::shared_ptr<MaintenanceModeUrl> Navigator::MaintenanceModeUrl() {
  // Inside Navigator the plain name means this method, so the type needs its namespace.
  return std::make_shared<Corvid::MaintenanceModeUrl>();
}

std::shared_ptr<ForceUpdateUrl> Navigator::ForceUpdateUrl() {
  return std::make_shared<Corvid::ForceUpdateUrl>();
}

void Navigator::Open(LayoutTemplateData screen, NavigationOptions options) {
  // The builder has to be owned by a shared_ptr, because Navigate passes it on through
  // shared_from_this. Nothing opens if the middle section has no tab that is on.
  Url()->NavigateToUrl(LayoutMiddleMain, std::move(screen), std::move(options));
}

Task<bool> Navigator::TryNavigateBackAsync(std::string transitionAnimationInName,
                                           std::string transitionAnimationOutName) {
  return NavigationManager::Instance()->TryNavigateBackAsync(std::move(transitionAnimationInName),
                                                             std::move(transitionAnimationOutName));
}

void Navigator::NavigateBack(std::string transitionAnimationInName, std::string transitionAnimationOutName) {
  // Nobody waits here, so a refusal by the current screen goes unnoticed.
  Forget(TryNavigateBackAsync(std::move(transitionAnimationInName), std::move(transitionAnimationOutName)));
}

void Navigator::LeaveScreen(const Ref<Canvas>& screen, std::string transitionAnimationInName,
                            std::string transitionAnimationOutName) {
  if (const Ref<NavigationManager> navigation = NavigationManager::Instance())
    Forget(navigation->LeaveScreen(screen, std::move(transitionAnimationInName),
                                   std::move(transitionAnimationOutName)));
}

std::optional<UrlBuilderSettings> Navigator::GetUrlBuilderSettings(std::string_view url) {
  // The whole string must match: a leading slash or one more part gives nullopt.
  if (url != HomeMain) return std::nullopt;
  return UrlBuilderSettings{.ShowTopNavBar = true, .ShowBottomNavBar = false};
}
}  // namespace Corvid
