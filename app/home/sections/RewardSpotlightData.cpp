/*
 * Gives the mystery box its title and tells whether it can be claimed.
 */
#include "app/home/sections/RewardSpotlightData.h"

#include "app/core/text/TermLookup.h"
#include "engine/base/Time.h"

namespace Corvid {
std::string MysteryBoxRewardSpotlightData::GetSpotlightTitle() const {
  return TermLookup::Get("Claim/Mystery Box");
}

bool MysteryBoxRewardSpotlightData::GetSpotlightIsClaimable() const {
  // The exact moment of NextClaimableTime already counts.
  return NextClaimableTime <= UtcNow();
}
}  // namespace Corvid
