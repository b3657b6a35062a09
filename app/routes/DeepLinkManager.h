// DeepLinkManager: turns a link, "host:argument:argument", into the screen or the action that it names.
// The hosts are listed in its .cpp; what they make of their arguments is told in DeepLinkSteps.h.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/ui/navigation/DeepLinkSource.h"
#include "engine/scene/Component.h"

namespace Corvid {
class DeepLinkManager final : public SceneSingleton<DeepLinkManager>, public IStartupSystemAsync {
 public:
  using DeepLinkSource = Corvid::DeepLinkSource;

  Task<bool> StartupAsync() override;

  // A link is dropped while navigation is locked. Custom arguments, if there are any, replace the link's own.
  // A link from a notification closes the popups and leaves no way back.
  Task<> Navigate(std::string link, DeepLinkSource deepLinkSource, std::vector<std::string> customArgs = {});
  // Follows the link whoever holds the navigation lock, for the link that has waited for the app to start.
  // When this is done, the link's screen has been asked for, if the link has one.
  Task<> Follow(std::string link, DeepLinkSource deepLinkSource, std::vector<std::string> customArgs = {});
  // False for a link that is refused or bad. Most links count as handled while their feature is off.
  Task<bool> ProcessDeepLink(std::string host, std::vector<std::string> arguments, bool clearStack);

  static std::string GetDeepLinkWithoutArgument(std::string_view link);
  static bool HasArguments(std::string_view link) { return link.find(':') != link.npos; }
  // Whether this host stands for a web page.
  static bool CheckIfValidWebUrl(std::string_view text);
};
}  // namespace Corvid
