// NavigationLock: while one is held, deep links are not followed. It can be handed on.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
// Whoever holds the lock, as far as NavigationManager knows them.
class IDeepLinkLockable {};

class [[nodiscard]] NavigationLock {
 public:
  NavigationLock();

 private:
  Subscription held;
};
}  // namespace Corvid
