/*
 * Locks navigation on construction and leaves the unlocking to the Subscription, with a newly made
 * holder as the key that both calls share.
 */
#include "app/ui/navigation/NavigationLock.h"

#include "app/ui/navigation/NavigationManager.h"

namespace Corvid {
NavigationLock::NavigationLock() {
  const Ref<NavigationManager> navigation = NavigationManager::Instance();
  if (!navigation) return;
  const auto holder = std::make_shared<IDeepLinkLockable>();
  navigation->LockNavigation(*holder);
  held =
      Subscription([navigation, holder] { navigation.Try(&NavigationManager::UnlockNavigation, *holder); });
}
}  // namespace Corvid
