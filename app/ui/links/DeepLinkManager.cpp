/*
 * Takes a link apart and sends the app to the place its first piece names. Navigate adds the check
 * of the navigation lock and then hands over to Follow, which splits the link and calls
 * ProcessDeepLink.
 */
#include "app/ui/links/DeepLinkManager.h"

#include "app/core/log/AppLog.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/ui/navigation/NavigationManager.h"
#include "engine/base/Text.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(DeepLinkManager)

Task<bool> DeepLinkManager::StartupAsync() {
  co_return true;
}

Task<> DeepLinkManager::Navigate(std::string link, DeepLinkSource deepLinkSource,
                                 std::vector<std::string> customArgs) {
  if (NavigationManager::Instance()->IsNavigationLocked()) co_return;
  co_await Follow(std::move(link), deepLinkSource, std::move(customArgs));
}

Task<> DeepLinkManager::Follow(std::string link, DeepLinkSource deepLinkSource,
                               std::vector<std::string> customArgs) {
  if (!VenzoPlayerPrefs::FtueCompleted.GetValue()) co_return AppLog::Log("Deep link returning");
  const auto pieces = Split(Trim(link), ':');
  // " Home:a:b " gives the host "home" and the arguments "a" and "b"; with custom arguments "x",
  // only "x" is passed on. Split has to give at least one piece here.
  if (customArgs.empty()) customArgs.assign(pieces.begin() + 1, pieces.end());
  co_await ProcessDeepLink(ToLower(pieces.front()), std::move(customArgs),
                           deepLinkSource == DeepLinkSource::NOTIFICATION);
}

// The comparison is case-sensitive, so a caller must pass the host in lower case, as Follow does.
Task<bool> DeepLinkManager::ProcessDeepLink(std::string host, std::vector<std::string>, bool) {
  if (host != "home") {
    AppLog::LogError("Bad deeplink received!");
    co_return false;
  }
  NavigationManager::Instance()->NavigateHome();
  co_return true;
}
}  // namespace Corvid
