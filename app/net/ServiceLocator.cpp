/*
 * Hands out the one ContestsService as its interface, sparing callers its header.
 */
#include "app/net/ServiceLocator.h"

#include "app/contests/ContestsService.h"

namespace Corvid {
Ref<IContestsService> ServiceLocator::GetContestsService() {
  return ContestsService::Instance();
}
}  // namespace Corvid
