// IRewardSpotlightData: what an entry of the free rewards shows of its reward.
#pragma once
#include "app/Corvid.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
class IRewardSpotlightData {
 public:
  virtual ~IRewardSpotlightData() = default;

  virtual std::string GetSpotlightTitle() const = 0;
  virtual bool GetSpotlightIsClaimable() const = 0;
  virtual DateTime GetSpotlightClaimableTime() const = 0;  // in UTC
};
}  // namespace Corvid
