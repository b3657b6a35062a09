// LoadingLease: keeps the loading overlay up, and navigation locked, for as long as it lives.
//
//   const LoadingLease loading;
//   co_await SignIn();
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class LoadingManager;

struct LoadingRequest {
  double Timeout = 0;  // seconds until the overlay gives up; 0: the usual time
  std::string Text;
  bool ShowOverlay = true, ShowAnimation = true;
};

class LoadingLease {
 public:
  LoadingLease() : LoadingLease(LoadingRequest()) {}
  // Without a loading manager the lease does nothing, nor in a further try for what is Owed.
  explicit LoadingLease(const LoadingRequest& request);
  LoadingLease(LoadingLease&& other) noexcept = default;
  LoadingLease& operator=(LoadingLease&& other) noexcept;
  ~LoadingLease() { Release(); }

  // Ends the lease early. Only its own request ends, even when that had timed out before.
  void Release();

 private:
  Ref<LoadingManager> manager;
  int number = 0;
};
}  // namespace Corvid
