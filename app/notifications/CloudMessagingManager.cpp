/*
 * Connects the platform's push messaging with the app's events, deep links and analytics.
 * StartupAsync merely announces itself; CheckPlatformDependencies has to run before any token or
 * message can arrive, as it attaches the listeners once the platform is ready. From then on a
 * token is cached and raised again, and a message may set a deep link, dispatch an event and be
 * tracked.
 */
#include "app/notifications/CloudMessagingManager.h"

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/services/AnalyticsManager.h"
#include "app/services/platform/PlatformServices.h"
#include "app/ui/navigation/NavigationManager.h"

namespace Corvid {
static std::string WithoutQuotes(std::string text) {
  std::erase_if(text, [](char letter) { return letter == '\'' || letter == '"'; });
  return text;
}

Task<bool> CloudMessagingManager::StartupAsync() {
  GlobalEventDispatcher::Dispatch(CloudMessagingStartupEvent{});
  co_return true;
}

Task<bool> CloudMessagingManager::CheckPlatformDependencies() {
  const Ref<PlatformServices> platform = PlatformServices::Instance();
  platform->Analytics->SetCollectionEnabled(true);
  const std::string status = co_await platform->Messaging->CheckAndFixDependencies();
  if (status == IPlatformMessaging::AVAILABLE)
    InitializeCloudMessaging();
  else
    Engine::Log(LogLevel::Error, "Could not resolve all of the platform's dependencies: " + status);
  co_return true;
}

void CloudMessagingManager::InitializeCloudMessaging() {
  IPlatformMessaging& messaging = *PlatformServices::Instance()->Messaging;
  // Both listeners are in place before the token is requested, so that a quick answer isn't
  // missed.
  Listen(messaging.TokenReceived, &CloudMessagingManager::OnTokenReceived);
  Listen(messaging.MessageReceived, &CloudMessagingManager::OnMessageReceived);
  messaging.RequestToken();
}

void CloudMessagingManager::OnTokenReceived(const std::string& token) {
  AppLog::Log("Received a registration token");
  // Cached before the event is raised: a listener that calls GetCachedMessagingToken then gets the
  // new token.
  cachedMessagingToken = token;
  TokenReceived.Raise(token);
}

void CloudMessagingManager::OnMessageReceived(const PushMessage& message) {
  const auto sent = message.Data.find(DEEPLINK_KEY);
  // An empty link counts as none. Both become NOT_APPLICABLE, which LocalNotificationManager knows
  // not to navigate to.
  const bool hasLink = sent != message.Data.end() && !sent->second.empty();
  const std::string link = hasLink ? sent->second : NOT_APPLICABLE;
  if (message.WasOpened && hasLink)
    NavigationManager::Instance()->SetDeepLink(link, DeepLinkSource::NOTIFICATION);
  // A message with data alone has had its link followed by now, and has no title or body to pass
  // on.
  if (!message.Notification) return;

  const auto& [title, body] = *message.Notification;
  if (!message.WasOpened) GlobalEventDispatcher::Dispatch(ForegroundPushEvent{title, body, link});
  AnalyticsManager::TrackEvent(AnalyticsConstants::NOTIFICATION_CLICKED,
                               {"notification_type", REMOTE, "notification_title", WithoutQuotes(title),
                                "notification_text", WithoutQuotes(body), "notification_deeplink", link});
}
}  // namespace Corvid
