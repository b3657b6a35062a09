/*
 * Brings a tracked link from its arrival to the navigation in three steps.
 * OnAttributionLinkResolved reads it into pendingDeeplink, Deeplink marks it as due, and OnFrame
 * follows it in the first frame in which MayFollowTrackedLinks agrees. Deeplink runs at once when
 * the user has come back to the app, and otherwise when home has loaded. A newer link replaces one
 * that is still waiting, and quitting drops it.
 */
#include "app/services/attribution/AttributionDeeplinkManager.h"

#include "app/account/AuthorizationManager.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/startup/StartupManager.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/home/HomeEvents.h"
#include "app/routes/DeepLinkConstants.h"
#include "app/routes/DeepLinkManager.h"
#include "app/services/attribution/IAttributionService.h"
#include "app/ui/navigation/NavigationManager.h"
#include "engine/base/text/Text.h"
#include "engine/device/Phone.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(AttributionDeeplinkManager)

std::optional<TrackedLink> TrackedLink::Read(std::string_view link) {
  static constexpr std::string_view SLASHES = "//", ID = "id=";
  const size_t slashes = link.find(SLASHES);
  if (slashes == link.npos) return std::nullopt;
  link.remove_prefix(slashes + SLASHES.size());
  link = link.substr(0, link.find('#'));

  TrackedLink read{ToLower(link.substr(0, link.find_first_of("/?")))};
  if (read.Host.empty() || read.Host.find_first_of("=& ") != std::string::npos) return std::nullopt;
  if (link.find('?') == link.npos) return read;
  // The first id counts, even an empty one, since it too puts an element into Arguments:
  // "id=a&id=b" gives "a". Unescaping comes after the split, so an escaped "&" stays within its
  // argument.
  for (const std::string& field : Split(link.substr(link.find('?') + 1), '&'))
    if (field.starts_with(ID) && read.Arguments.empty())
      read.Arguments = {UnescapeUrl(field.substr(ID.size()))};
  return read;
}

static bool MayFollowTrackedLinks() {
  return StartupManager::IsFinished() && VenzoPlayerPrefs::FtueCompleted.GetValue() &&
         AuthorizationManager::IsAdmitted() && !NavigationManager::Instance()->IsNavigationLocked();
}

void AttributionDeeplinkManager::OnStarted() {
  Listen(AttributionServices::Instance()->Service->LinkResolved,
         &AttributionDeeplinkManager::OnAttributionLinkResolved);
  Listen(GlobalEventDispatcher::Of<HomeScreenLoadedEvent>(),
         &AttributionDeeplinkManager::HandleHomeScreenWasLoadedAndNeedToDeeplink);
  // Gaining the focus and ending a pause both count as coming back. The flag then survives a later
  // loss of focus, until a link uses it up.
  Phone::FocusChanged.Add(this, [this](bool hasFocus) { reenteredApp |= hasFocus; });
  Phone::PauseChanged.Add(this, [this](bool isPaused) { reenteredApp |= !isPaused; });
  Phone::QuitBegun.Add(this, [this] { pendingDeeplink.reset(); });
}

void AttributionDeeplinkManager::OnAttributionLinkResolved(const std::string& link) {
  std::optional<TrackedLink> read = TrackedLink::Read(link);
  if (!read) return AppLog::LogWarning("A tracked link names no host, and is dropped");
  pendingDeeplink = std::move(read);
  if (!reenteredApp) return;
  // Deeplink reads reenteredApp, so the flag may be cleared only afterwards. Otherwise a link to
  // home would not become due.
  Deeplink();
  reenteredApp = false;
}

// A link to home leads nowhere at the start, since the app begins there by itself.
void AttributionDeeplinkManager::Deeplink() {
  if (pendingDeeplink && (pendingDeeplink->Host != DeepLinkConstants::HOME || reenteredApp)) isDue = true;
}

void AttributionDeeplinkManager::OnFrame() {
  if (!isDue || !pendingDeeplink || !MayFollowTrackedLinks()) return;
  // Both the mark and the link are cleared before the navigation starts, so that later frames
  // don't follow the same link again.
  isDue = false;
  const TrackedLink link = *std::exchange(pendingDeeplink, std::nullopt);
  Forget(DeepLinkManager::Instance()->ProcessDeepLink(link.Host, link.Arguments, true));
}
}  // namespace Corvid
