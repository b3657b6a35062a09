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
  // Without a loading manager it does nothing.
  explicit LoadingLease(const LoadingRequest& request);
  LoadingLease(LoadingLease&& other) noexcept = default;
  LoadingLease& operator=(LoadingLease&& other) noexcept;
  ~LoadingLease() { Release(); }

  // Sooner than its end. It gives back only its own request, also after that has timed out.
  void Release();

 private:
  Ref<LoadingManager> manager;
  int number = 0;
};
}  // namespace Corvid
