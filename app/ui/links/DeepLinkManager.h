// DeepLinkManager: turns a link, "host:argument:argument", into the screen or the action that it names.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/ui/links/DeepLinkSource.h"
#include "engine/scene/Component.h"

namespace Corvid {
class DeepLinkManager final : public SceneSingleton<DeepLinkManager>, public IStartupSystemAsync {
 public:
  using DeepLinkSource = Corvid::DeepLinkSource;

  Task<bool> StartupAsync() override;

  // A link is dropped while navigation is locked. Custom arguments, if there are any, replace its own.
  Task<> Navigate(std::string link, DeepLinkSource deepLinkSource, std::vector<std::string> customArgs = {});
  // The same whoever holds the lock: for the link that has waited for the app to start. When this is done,
  // the link's screen has been asked for, if it has one.
  Task<> Follow(std::string link, DeepLinkSource deepLinkSource, std::vector<std::string> customArgs = {});
  // False for a link that is refused or bad.
  Task<bool> ProcessDeepLink(std::string host, std::vector<std::string> arguments, bool clearStack);
};
}  // namespace Corvid
