// AttributionDeeplinkManager: follows the tracked links that the attribution service hands in: one that
// brought the user back into the app at once, any other when home has loaded. Both wait for the login, the
// first run and whoever has locked the navigation. The latest counts.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
struct TrackedLink {
  // Reads "scheme://host", perhaps with "?id=argument" among its query.
  static std::optional<TrackedLink> Read(std::string_view link);
  bool operator==(const TrackedLink&) const = default;

  std::string Host;
  std::vector<std::string> Arguments;
};

class AttributionDeeplinkManager final : public Component {
 public:
  void OnAttributionLinkResolved(const std::string& link);

  void OnStarted() override;
  void OnFrame() override;

 private:
  void HandleHomeScreenWasLoadedAndNeedToDeeplink() { Deeplink(); }
  void Deeplink();

  std::optional<TrackedLink> pendingDeeplink;
  bool isDue = false;  // the link only waits for its way to be free
  bool reenteredApp = false;
};
}  // namespace Corvid
