// CloudMessagingManager: the bridge to the platform's push messages. It keeps the device's token, follows the
// link of a message that the user has opened, and passes on those that come while the app runs.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Singleton.h"

namespace Corvid {
struct PushMessage;

struct CloudMessagingStartupEvent {};

// Raised for a message that comes while the app runs. The system shows no notice for it then: that is up to
// whoever hears this.
struct ForegroundPushEvent {
  std::string Title, Body, DeepLink;
};

class CloudMessagingManager final : public StartupSingleton<CloudMessagingManager>,
                                    public IStartupSystemAsync {
 public:
  static constexpr const char *DEEPLINK_KEY = "deeplink", *REMOTE = "remote", *NOT_APPLICABLE = "N/A";

  Task<bool> StartupAsync() override;
  // Always answers true. Token and messages only come when all dependencies are available.
  Task<bool> CheckPlatformDependencies();

  // Empty until the first token has come.
  const std::string& GetCachedMessagingToken() const { return cachedMessagingToken; }
  Engine::Event<const std::string&> TokenReceived;

 private:
  void InitializeCloudMessaging();
  void OnTokenReceived(const std::string& token);
  void OnMessageReceived(const PushMessage& message);

  std::string cachedMessagingToken;
};
}  // namespace Corvid
