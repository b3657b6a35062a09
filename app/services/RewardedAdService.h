// RewardedAdService: videos of the device's own advertising service, whose reward reaches the servers without
// the app. Where there is no such service, as on a desk, no video is ever ready.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class IAdsService {
 public:
  virtual ~IAdsService() = default;
  virtual bool IsReady(const std::string& placementId) const = 0;
  // The identifier tells the servers whom to reward, and with what.
  virtual void Show(const std::string& placementId, const std::string& userIdentifier) = 0;
};

class RewardedAdService final : public StartupSingleton<RewardedAdService>, public IStartupSystemAsync {
 public:
  std::optional<bool> IsEnabled() const override;
  Task<bool> StartupAsync() override { co_return true; }
  void Use(std::shared_ptr<IAdsService> service) { ads = std::move(service); }

  void ShowCoinsVideo();
  void ShowGemsVideo();
  // False, and the user is told, when it isn't ready.
  bool ShowPlacement(const std::string& placementId, const std::string& adType);

 private:
  std::shared_ptr<IAdsService> ads;
};
}  // namespace Corvid
