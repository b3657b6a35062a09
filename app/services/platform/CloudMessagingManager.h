// CloudMessagingManager: the bridge to the platform's push messages. It keeps the device's token, follows the
// link of a message that the user has opened, and passes on those that come while the app runs.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Singleton.h"

namespace Corvid {
struct PushMessage;

struct CloudMessagingStartupEvent {};

// The system shows no notice for a message that comes while the app runs: that is for whoever hears this.
struct ForegroundPushEvent {
  std::string Title, Body, DeepLink;
};

class CloudMessagingManager final : public StartupSingleton<CloudMessagingManager>,
                                    public IStartupSystemAsync {
 public:
  static constexpr const char *DEEPLINK_KEY = "deeplink", *REMOTE = "remote", *NOT_APPLICABLE = "N/A";

  Task<bool> StartupAsync() override;
  // True whatever it finds; only with all of them available are there a token and messages.
  Task<bool> CheckPlatformDependencies();

  // Empty until the first has come.
  const std::string& GetCachedMessagingToken() const { return cachedMessagingToken; }
  Engine::Event<const std::string&> TokenReceived;

 private:
  void InitializeCloudMessaging();
  void OnTokenReceived(const std::string& token);
  void OnMessageReceived(const PushMessage& message);

  std::string cachedMessagingToken;
};
}  // namespace Corvid
