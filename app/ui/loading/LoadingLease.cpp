/*
 * Opens a request with the loading manager and keeps its number, by which Release closes just that
 * one.
 */
#include "app/ui/loading/LoadingLease.h"

#include "app/net/Owed.h"
#include "app/ui/loading/LoadingManager.h"

namespace Corvid {
LoadingLease::LoadingLease(const LoadingRequest& request)
    : manager(Owed::IsSilent() ? nullptr : LoadingManager::Instance()) {
  if (manager) number = manager->Open(request, true);
}

LoadingLease& LoadingLease::operator=(LoadingLease&& other) noexcept {
  if (this == &other) return *this;
  Release();
  manager = std::move(other.manager);
  number = other.number;
  return *this;
}

void LoadingLease::Release() {
  // Emptying `manager` here makes a second Release, such as the destructor's, do nothing.
  std::exchange(manager, nullptr).Try(&LoadingManager::Close, number);
}
}  // namespace Corvid
