// TimedClaimable: a free reward that may be claimed once in each period, and perhaps only so often in a
// longer one. Periods are those of the device's clock in UTC, so the answers change with it: ask again
// instead of keeping them.
#pragma once
#include "app/home/sections/IRewardSpotlightData.h"
#include "app/rewards/Redeemable.h"

namespace Corvid {
struct TimedClaimableData {
  std::string Id, App, Status, Name, Description, InternalTag;
  std::string Period;     // "hour", "day", "week", "month", "year", or so many times a day: "4xday"
  std::string CapPeriod;  // "none", "day", "week", "month" or "year"
  int CapCount = 0;       // 0: no cap
  std::optional<RedeemableData> Redeemable;
  bool ShowNextClaimableTime = false;  // the reward stays in sight until it can be claimed again
};

struct TimedClaimData {
  std::string Id, App, ProfileId;
  std::optional<DateTime> LastClaimedDate;
  int TotalClaimedCount = 0, PeriodClaimedCount = 0;  // claims ever, and in the cap's period
  Corvid::TimedClaimableData TimedClaimableData;
};

// The user's claims of one timed reward.
class TimedClaim {
 public:
  TimedClaim(TimedClaimData data, DateTime lastClaimedDate)
      : Data(std::move(data)), LastClaimedDate(lastClaimedDate) {}

  TimedClaimData Data;
  DateTime LastClaimedDate;

  // Whether the last claim was in the present period of this name. None for an unknown name.
  // A week that spans two months counts as two.
  std::optional<bool> IsThis(std::string_view period) const;
};

class TimedClaimable : public IRewardSpotlightData {
 public:
  static constexpr int UnlimitedClaims = -1;

  explicit TimedClaimable(TimedClaimableData data, std::optional<TimedClaim> claim = {})
      : Data(std::move(data)), Claim(std::move(claim)), Redeemable(Data.Redeemable) {}

  TimedClaimableData Data;
  std::optional<TimedClaim> Claim;  // none: the reward was never claimed
  Corvid::Redeemable Redeemable;

  bool IsClaimable() const { return VerifyClaimablePeriod() && VerifyClaimablePeriodCap(); }
  bool IsVisible() const { return Data.ShowNextClaimableTime || IsClaimable(); }
  bool HasCapPeriod() const;
  bool HitPeriodCap() const;
  int GetRemainingClaims() const;

  TimeSpan GetTimeUntilNextClaim() const;
  // Both are below zero once that period has begun.
  TimeSpan GetTimeUntilNextPeriod() const;
  TimeSpan GetTimeUntilNextCapPeriod() const;

  // Names what the reward holds.
  std::string GetSpotlightTitle() const override;
  bool GetSpotlightIsClaimable() const override { return IsClaimable(); }
  DateTime GetSpotlightClaimableTime() const override;

 private:
  bool VerifyClaimablePeriod() const;
  bool VerifyClaimablePeriodCap() const;
};
}  // namespace Corvid
