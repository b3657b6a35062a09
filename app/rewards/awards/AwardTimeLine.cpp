/*
 * Chooses the term and date that describe an award at a given moment. Of goes by the status, and
 * an award on offer is further judged by its end, its give-out time and the way it is given out.
 * The result holds no link to the award, so it has to be made anew when time or status changes.
 */
#include "app/rewards/awards/AwardTimeLine.h"

#include "app/core/text/TermLookup.h"
#include "app/rewards/awards/AwardModel.h"
#include "app/ui/formatting/UIUtility.h"

namespace Corvid {
static constexpr char ENDED[] = "Awards/AWARDS_EXPIRED";

// The order matters: an end that has passed wins over a give-out time still ahead. An immediate
// award ignores the give-out time, and without an end it has no line at all.
static AwardTimeLine LineOfAvailable(const AwardModel& award, DateTime now) {
  const auto end = award.GetExpirationTime(), giveOut = award.GetGiveOutTime();
  if (end && *end <= now) return {ENDED, end};
  if (award.CanClaimImmediately()) return end ? AwardTimeLine{"Common/Expires In", end} : AwardTimeLine();
  if (giveOut && *giveOut > now) return {"Awards/REWARDS_IN", giveOut};
  return end ? AwardTimeLine{"Common/Expires In", end} : AwardTimeLine{"Awards/IN_PROGRESS"};
}

AwardTimeLine AwardTimeLine::Of(const AwardModel& award, DateTime now) {
  switch (award.GetStatus()) {
    case AwardStatus::Available:
      return LineOfAvailable(award, now);
    case AwardStatus::Expired:
      // An award can expire without an end being set; the give-out time then stands in for it.
      return {ENDED, award.GetExpirationTime() ? award.GetExpirationTime() : award.GetGiveOutTime()};
    case AwardStatus::Claimable:
      return {"Awards/EARNED", award.GetEarnedAt()};
    case AwardStatus::Claimed:
      return {"Awards/CLAIMED", award.GetClaimedAt()};
  }
  return {};
}

std::string AwardTimeLine::GetPrefix() const {
  return TermLookup::Get(Term);
}

std::string AwardTimeLine::GetText() const {
  // A line without a date, such as the one for an award in progress, passes an empty text to the
  // term.
  return TermLookup::Get(Term, Date ? UIUtility::GetTimestamp(Date->UnixSeconds()) : "");
}
}  // namespace Corvid
