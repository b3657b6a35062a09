// AwardTimeLine: the line about time on an award's card: how long it can still be had, or when it was earned.
#pragma once
#include "app/Corvid.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
class AwardModel;

struct AwardTimeLine {
  std::string Term;              // empty: the card has no such line
  std::optional<DateTime> Date;  // the time to count down to, or since when the line holds

  static AwardTimeLine Of(const AwardModel& award, DateTime now);
  // Stands before the time that is left until the date.
  std::string GetPrefix() const;
  // The whole line, once the date has come.
  std::string GetText() const;
};
}  // namespace Corvid
