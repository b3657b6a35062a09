// PushNotificationsManager: sets up, once somebody is signed in, how the app calls its users back: the
// device's token, the local reminders and the server's preferences, which it keeps equal to the settings.
#pragma once
#include <map>
#include <set>

#include "app/core/settings/NotificationEvents.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/net/Owed.h"
#include "app/net/ResponseInfo.h"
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

  using Switches = std::map<std::string_view, bool>;  // by the setting's key
  static Switches GetSwitches();
  Task<> HandleNotificationsToggled();
  Task<> HandleNotificationsCancelled() { return HandleNotificationsToggled(); }
  Task<bool> ReadPreferences();
  static Task<Reply<>> Send(const Switches& switches);
  void Settle(const ResponseInfo& reply);

  bool isSetUp = false;
  Owed preferences;
  bool areKnown = false;
  Latest sending;
  Switches agreed;                      // as the server has last told or taken them
  std::set<std::string_view> switched;  // by the user since then, and maybe back again
};
}  // namespace Corvid
