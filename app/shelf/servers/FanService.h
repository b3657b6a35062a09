// FanService: what the oldest server knows of users. It asks once for each, and logs its failures. Ready for
// screens that show what only the oldest server knows.
#pragma once
#include "app/net/Service.h"
#include "app/net/ServiceCache.h"
#include "app/shelf/servers/FanData.h"
#include "engine/base/math/Color.h"

namespace Corvid {
struct DailyLoginData {
  int coins = 0, experience = 0;
  std::string rewardMessage, streakMessage;

  bool operator==(const DailyLoginData&) const = default;
};

class FanService : public Service<FanService> {
 public:
  static constexpr const char* GetFanProfileEndpoint = "profile/show";
  static constexpr const char* NoProfileImageID = "0";

  FanService();

  // Without a name this asks for the signed-in user. Null after a failure.
  Task<std::shared_ptr<FanData>> GetFan(std::string fanName = {});
  void CacheFan(std::string fanName = {}) { Forget(GetFan(std::move(fanName))); }
  // The colour is transparent after a failure.
  Task<Color> GetFavoriteTeamColor(std::string fanName = {});
  // The reward is empty after a failure.
  Task<DailyLoginData> GetDailyLoginReward();

 private:
  void ForgetUser();

  ServiceCache<std::string, std::shared_ptr<FanData>> fanCache;
  ServiceCache<DailyLoginData> dailyLoginCache;
};
}  // namespace Corvid
