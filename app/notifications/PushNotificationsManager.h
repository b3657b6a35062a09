// PushNotificationsManager: sets up, once somebody is signed in, how the app calls its users back: the
// device's token, the local reminders and the server's preferences, which it keeps equal to the settings.
#pragma once
#include <map>

#include "app/core/settings/NotificationEvents.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/net/Owed.h"
#include "app/net/ResponseInfo.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class PushNotificationsManager final : public StartupSingleton<PushNotificationsManager>,
                                       public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override;
  Task<bool> InitializePushNotification();
  // The local form of the platform asks nobody.
  Task<bool> RequestAuthorization() { co_return true; }
  Task<> RegisterToken(std::string token);
  // Reads the server's preferences, and sends what the user has switched since. Answers whether both agree.
  Task<bool> GetNotificationSettings();

 private:
  void OnMessagingStarted();
  void OnUserChanged();
  Task<> OnTokenReceived(const std::string& token) { return RegisterToken(token); }

  // What the user switches counts on this device at once, and is owed to the server until that has taken it,
  // also while somebody else is signed in; what it refuses is undone. Each user of the device finds all
  // switches as they were left.
  using Switches = std::map<std::string_view, bool>;  // by the setting's key
  static Switches GetSwitches();
  static void PutAside(const std::string& profile);
  static Switches GetLeft(const std::string& profile);
  void ChangeUser();
  void NoteSwitched();
  void OnReminderToggled();
  Task<> HandleNotificationsToggled();
  Task<> HandleNotificationsCancelled() { return HandleNotificationsToggled(); }
  Task<bool> Agree(Latest::Run run);
  Task<bool> ReadPreferences();
  Task<Reply<>> SendPreferences();
  void OnRefused(const ResponseInfo& reply);

  bool isSetUp = false;
  Switches switches;  // as last seen
  Owed agreement;
};
}  // namespace Corvid
