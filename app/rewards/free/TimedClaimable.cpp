/*
 * Works out from the last claim and the device's clock whether a reward can be claimed, and how
 * long until it can. IsThis tells whether the last claim lies in the present period, and both
 * Verify methods build on it: one for the reward's own period, one for the longer cap.
 * TimeUntilAfter is the counterpart that gives the time left, and GetTimeUntilNextClaim chooses
 * which of the two periods to ask it about. Nothing is stored, so each answer holds for the moment
 * of the call.
 */
#include "app/rewards/free/TimedClaimable.h"

#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/core/time/DateTimeUtility.h"
#include "app/profile/customization/CustomizationOptions.h"
#include "engine/base/Time.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(TimedClaimableData, FIELD(Id, "id"), FIELD(App, "app"), FIELD(Status, "status"), FIELD(Name, "name"),
       FIELD(Description, "des"), FIELD(InternalTag, "internal_tag"), FIELD(Period, "period"),
       FIELD(CapPeriod, "cap_period"), FIELD(CapCount, "cap_count"), FIELD(Redeemable, "redeemable"),
       FIELD(ShowNextClaimableTime, "show_next_claimable_time"))
RECORD(TimedClaimData, FIELD(Id, "id"), FIELD(App, "app"), FIELD(ProfileId, "profile_id"),
       FIELD(LastClaimedDate, "last_claimed"), FIELD(TotalClaimedCount, "total_claimed_count"),
       FIELD(PeriodClaimedCount, "period_claimed_count"), FIELD(TimedClaimableData, "timed_claimable"))

namespace {
constexpr std::string_view NO_CAP = "none";

// These names must all be known to IsThis, because VerifyClaimablePeriodCap reads its answer
// without a check.
bool IsCapPeriod(std::string_view period) {
  return period == "day" || period == "week" || period == "month" || period == "year";
}

// Periods of a day or less are told in hours; others count 0.
int HoursOf(std::string_view period) {
  // The number is the length of one period in hours, 24 divided by the times a day: "8xday" gives
  // 3.
  constexpr std::pair<std::string_view, int> PERIODS[] = {{"hour", 1},   {"12xday", 2}, {"8xday", 3},
                                                          {"6xday", 4},  {"4xday", 6},  {"3xday", 8},
                                                          {"2xday", 12}, {"day", 24}};
  const auto found = std::ranges::find(PERIODS, period, &std::pair<std::string_view, int>::first);
  return found == std::end(PERIODS) ? 0 : found->second;
}

// The time runs from now to the end of this date's period. Those of some hours are never over: the present
// one counts then.
TimeSpan TimeUntilAfter(std::string_view period, DateTime date) {
  using Dates = DateTimeExtensions;
  constexpr std::pair<std::string_view, TimeSpan (*)(DateTime)> ENDS[] = {
      {"year", Dates::TimeUntilNextYearUtc},
      {"month", Dates::TimeUntilNextMonthUtc},
      {"week", Dates::TimeUntilNextWeekUtc},
      {"day", Dates::TimeUntilNextDayUtc},
      {"hour", Dates::TimeUntilNextHourUtc}};
  // "day" and "hour" are found here, so just the "12xday" kind goes on to the reckoning in hours.
  for (const auto& [name, timeUntilEnd] : ENDS)
    if (name == period) return timeUntilEnd(date);
  const int hours = HoursOf(period);
  if (hours == 0) return {};
  const DateTime now = UtcNow(), last = std::max(date, now);
  // Periods are counted from midnight UTC. With "4xday" and a last claim at 14:30, 14 / 6 is 2, so
  // the period ends at (2 + 1) * 6 = 18:00. From 18:00 on the product is 24, which is the next
  // midnight.
  return last.Date() + TimeSpan::FromHours((last.Hour() / hours + 1) * hours) - now;
}
}  // namespace

std::optional<bool> TimedClaim::IsThis(std::string_view period) const {
  // After the clock was put back, the last claim lies ahead. It counts until its period has ended.
  const DateTime last = LastClaimedDate, now = std::max(UtcNow(), last);
  // The whole division numbers the periods of a day. With "6xday", 03:50 is in period 0 and 04:10
  // in period 1, so a claim is possible again after twenty minutes. For "day" both sides are 0,
  // and the date alone decides.
  if (const int hours = HoursOf(period))
    return DateTimeExtensions::IsSameDay(last, now) && last.Hour() / hours == now.Hour() / hours;
  if (period == "week")
    return DateTimeExtensions::IsSameMonth(last, now) && last.WeekOfYear() == now.WeekOfYear();
  if (period == "month") return DateTimeExtensions::IsSameMonth(last, now);
  if (period == "year") return DateTimeExtensions::IsSameYear(last, now);
  return std::nullopt;
}

bool TimedClaimable::VerifyClaimablePeriod() const {
  if (!Claim) return true;
  const std::optional<bool> isClaimed = Claim->IsThis(Data.Period);
  if (!isClaimed) AppLog::LogError("Invalid period for TimedClaimable id=" + Data.Id);
  // An unknown period gives nullopt, which doesn't equal false, so such a reward can't be claimed
  // again.
  return isClaimed == false;
}

bool TimedClaimable::VerifyClaimablePeriodCap() const {
  if (!Claim || Data.CapPeriod == NO_CAP) return true;
  // The count belongs to the cap period of the last claim, so it matters just while that period
  // lasts. After three claims last week with a cap of 3 a week, HitPeriodCap is still true, but
  // IsThis is false and the reward can be claimed.
  if (IsCapPeriod(Data.CapPeriod)) return !(*Claim->IsThis(Data.CapPeriod) && HitPeriodCap());
  AppLog::LogError("Invalid period cap for TimedClaimable id=" + Data.Id);
  return false;
}

bool TimedClaimable::HasCapPeriod() const {
  return Data.CapCount > 0 && IsCapPeriod(Data.CapPeriod);
}

bool TimedClaimable::HitPeriodCap() const {
  return Claim && Data.CapCount > 0 && Claim->Data.PeriodClaimedCount >= Data.CapCount;
}

int TimedClaimable::GetRemainingClaims() const {
  // Without a cap the answer is -1, so compare it with UnlimitedClaims before using it as a
  // number.
  if (!HasCapPeriod()) return UnlimitedClaims;
  return Data.CapCount - (Claim ? Claim->Data.PeriodClaimedCount : 0);
}

TimeSpan TimedClaimable::GetTimeUntilNextClaim() const {
  // A full cap outlasts the shorter period. Take "4xday" with a cap of 2 a day, claimed at 01:00
  // and 07:00: at 08:00 the next period is 4 hours away, but the answer is the 16 hours until
  // midnight.
  return HasCapPeriod() && HitPeriodCap() ? GetTimeUntilNextCapPeriod() : GetTimeUntilNextPeriod();
}

TimeSpan TimedClaimable::GetTimeUntilNextPeriod() const {
  return Claim ? TimeUntilAfter(Data.Period, Claim->LastClaimedDate) : TimeSpan();
}

TimeSpan TimedClaimable::GetTimeUntilNextCapPeriod() const {
  return Claim ? TimeUntilAfter(Data.CapPeriod, Claim->LastClaimedDate) : TimeSpan();
}

DateTime TimedClaimable::GetSpotlightClaimableTime() const {
  return UtcNow() + GetTimeUntilNextClaim();
}

std::string TimedClaimable::GetSpotlightTitle() const {
  std::string title;
  // Kinds that the reward lacks add nothing, so the comma depends on what is there already and not
  // on the kind.
  const auto add = [&](const std::string& part) { title += (title.empty() ? "" : ", ") + part; };
  if (const int coins = Redeemable.GetCoins(); coins > 0)
    add(TermLookup::Get("Claim/TIMED_CLAIMABLE_COINS", coins));
  if (const int gems = Redeemable.GetGems(); gems > 0)
    add(TermLookup::Get("Claim/TIMED_CLAIMABLE_GEMS", gems));
  // Avatars are the one sort of customization counted here; a reward with others doesn't name
  // them.
  if (const auto avatars = Redeemable.UnlockedCustomizationIdsOfType(CustomizationOptions::TYPE_AVATAR);
      !avatars.empty())
    add(TermLookup::GetPlural("Claim/TIMED_CLAIMABLE_CUSTOMIZATION_PLURAL", double(avatars.size())));
  if (const int packs = Redeemable.GetPackCount(); packs > 0)
    add(TermLookup::GetPlural("Claim/TIMED_CLAIMABLE_PACKS_PLURAL", packs));
  return title;
}
}  // namespace Corvid
