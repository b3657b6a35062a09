// AwardTimeLine: the line about time on an award's card: how long it can still be had, or when it was earned.
#pragma once
#include "app/Corvid.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
class AwardModel;

struct AwardTimeLine {
  std::string Term;              // empty: there is no such line
  std::optional<DateTime> Date;  // to count down to, or since when it is so

  static AwardTimeLine Of(const AwardModel& award, DateTime now);
  // Before its date: how long it is until then stands behind this.
  std::string GetPrefix() const;
  // Once the date has come.
  std::string GetText() const;
};
}  // namespace Corvid
