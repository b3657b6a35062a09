/*
 * While the sandbox setting is on, stands in for what a device would be sent. OnFrame looks about
 * once a second for a push or a link left in the data folder, and starts a fetch of waiting
 * messages at a slower pace. What it finds is raised through the events of the platform and
 * attribution services, so their listeners handle it as they would the real thing. A file that
 * can't be delivered yet stays where it is until a later look.
 */
#include "app/services/LocalServices.h"

#include "app/account/AuthorizationManager.h"
#include "app/account/UserChanged.h"
#include "app/core/config/IniSettings.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/startup/StartupManager.h"
#include "app/net/Call.h"
#include "app/notifications/CloudMessagingManager.h"
#include "app/notifications/NoticeToast.h"
#include "app/profile/ProfileManager.h"
#include "app/services/attribution/IAttributionService.h"
#include "app/services/platform/PlatformServices.h"
#include "engine/base/text/Text.h"
#include "engine/device/Files.h"
#include "engine/device/Phone.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
struct WaitingPush {
  std::string Title, Body, DeepLink;
};
// The reply's form: {"pushes": [{"title": "…", "body": "…", "deeplink": "…"}]}.
struct WaitingPushes {
  std::vector<WaitingPush> Pushes;
};
RECORD(WaitingPush, FIELD(Title, "title"), FIELD(Body, "body"), FIELD(DeepLink, "deeplink"))
RECORD(WaitingPushes, FIELD(Pushes, "pushes"))
COMPONENT(LocalServices)

// A file that is still empty is being written.
static std::optional<std::string> TakeSentFile(const char* file) {
  std::optional<std::string> text = Files::Has(file) ? Files::Read(file) : std::nullopt;
  // The text counts as taken only once the file is gone. One that can't be deleted would otherwise
  // be delivered again at each look.
  return text && !text->empty() && Files::Delete(file) ? text : std::nullopt;
}

static void DeliverSentPush() {
  const auto& received = PlatformServices::Instance()->Messaging->MessageReceived;
  // With no listener the file isn't touched, so a push sent during startup waits for one.
  const std::optional<std::string> text = received.HasListeners() ? TakeSentFile("push.json") : std::nullopt;
  if (!text) return;
  // The file is deleted by now, so a malformed one is logged once and not at each look.
  if (const std::optional<PushMessage> message = ReadJson<PushMessage>(*text))
    return received.Raise(*message);
  AppLog::LogError(R"(push.json is no JSON object. Try { "opened": true, "data": { "deeplink": "store" } })");
}

// Trimmed, since an editor may end the file with a line break, which would become part of the
// link.
static void DeliverSentLink() {
  if (const std::optional<std::string> link = TakeSentFile("link.txt"))
    AttributionServices::Instance()->Service->LinkResolved.Raise(Trim(*link));
}

// Fetches the messages that wait for this user on the servers. A device would be sent them.
Task<> LocalServices::FetchWaitingPushes() {
  const auto& received = PlatformServices::Instance()->Messaging->MessageReceived;
  if (!received.HasListeners() || !AuthorizationManager::IsAdmitted()) co_return;
  // Noted before the wait: if the profile changes while the call is under way, the reply belongs
  // to the former user and is dropped.
  const std::string receiver = ProfileManager::GetCurrentId();
  const auto reply = co_await Call<WaitingPushes>(Keeps("outside://pushes"), {});
  if (!reply || receiver != ProfileManager::GetCurrentId()) co_return;
  for (const WaitingPush& push : reply.Data->Pushes)
    received.Raise({.Notification = PushMessage::Notice{push.Title, push.Body},
                    .Data = {{CloudMessagingManager::DEEPLINK_KEY, push.DeepLink}}});
}

bool LocalServices::HasSandbox() {
  return IniSettings::Get(ConfigSection::API, "UseSandbox", false);
}

void LocalServices::OnCreated() {
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &LocalServices::Clear);
  Phone::FocusChanged.Add(this, [this](bool hasFocus) { isInFront = hasFocus; });
}

// Both times are moved on before the work they guard. A look at 12.4 seconds sets the next to
// 13.4, even with the sandbox off, so turning it on takes effect at the next look.
void LocalServices::OnFrame() {
  if (RealTime() < nextLook) return;
  nextLook = RealTime() + 1;
  if (!HasSandbox()) return;
  DeliverSentPush();
  if (isInFront) DeliverSentLink();
  if (StartupManager::IsFinished()) NoticeToast::ShowDue();
  // Starts at 0, so the first fetch needs no wait. A fetch that ends at once, for want of a
  // listener or an admitted user, still uses up its 30 seconds.
  if (RealTime() < nextPushes || !IniSettings::Get(ConfigSection::Notifications, "FetchPushes", true)) return;
  nextPushes = RealTime() + SECONDS_BETWEEN_PUSHES;
  Forget(FetchWaitingPushes());
}
}  // namespace Corvid
