// PushNotificationsManager: sets up, once somebody is signed in, how the app calls its users back: the
// device's token, the local reminders and the server's preferences, which it keeps equal to the settings.
#pragma once
#include "app/core/settings/NotificationEvents.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Latest.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class PushNotificationsManager final : public StartupSingleton<PushNotificationsManager>,
                                       public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override;
  // Answers whether the preferences have come.
  Task<bool> InitializePushNotification();
  // The local form of the platform asks nobody.
  Task<bool> RequestAuthorization() { co_return true; }
  Task<> RegisterToken(std::string token);
  Task<bool> GetNotificationSettings();

 private:
  void OnMessagingStarted();
  void OnUserChanged();
  Task<> OnTokenReceived(const std::string& token) { return RegisterToken(token); }
  Task<> HandleNotificationsToggled();
  Task<> HandleNotificationsCancelled(const NotificationsDisabledEvent& event);
  Task<> KeepOrReadAgain(Task<bool> update);

  bool isSetUp = false;
  Latest reading, writing;
};
}  // namespace Corvid
