/*
 * Answers offsets, names and conversions between UTC and shown time from ICU's zones. A TimeZone
 * shares its Rules with its copies, so copying one doesn't copy the ICU zone. The device's zone is
 * the one set by hand or else ICU's default, and a mutex guards both. DateTime::In builds on all
 * this to move a time from one zone to another.
 */
#include "engine/base/text/TimeZone.h"

#include <mutex>
#include <unicode/basictz.h>
#include <unicode/locid.h>
#include <unicode/timezone.h>

namespace Engine {
struct TimeZone::Rules {
  std::unique_ptr<icu::TimeZone> Icu;

  struct Offsets {
    int32_t Base = 0, Daylight = 0;  // in milliseconds
  };
  // Takes the time as UTC. In a New York summer Base is -18000000 and Daylight 3600000, together
  // four hours behind.
  Offsets At(const DateTime& utc) const {
    Offsets offsets;
    UErrorCode error = U_ZERO_ERROR;
    Icu->getOffset(UnixMilliseconds(utc), false, offsets.Base, offsets.Daylight, error);
    return offsets;
  }
  // Rounds towards the past also before 1970, where cutting off the fraction would round the other
  // way.
  static double UnixMilliseconds(const DateTime& date) { return std::floor(date.UnixSeconds() * 1000); }

  std::string NameIn(const Culture& culture, bool isDaylight, icu::TimeZone::EDisplayType type) const {
    const icu::Locale locale(culture.Language.empty() ? "en_US" : culture.Language.c_str());
    icu::UnicodeString name;
    std::string utf8;
    return Icu->getDisplayName(isDaylight, type, locale, name).toUTF8String(utf8);
  }
};

namespace {
std::mutex deviceMutex;
std::optional<TimeZone> chosenDevice;
}  // namespace

const TimeZone& TimeZone::Utc() {
  static const TimeZone utc = *Named("UTC");
  return utc;
}

// Answers a copy, since SetDevice may replace the chosen zone as soon as the lock is gone.
TimeZone TimeZone::Device() {
  const std::scoped_lock lock(deviceMutex);
  if (chosenDevice) return *chosenDevice;
  std::unique_ptr<icu::TimeZone> found(icu::TimeZone::createDefault());
  if (*found == icu::TimeZone::getUnknown()) return Utc();
  return TimeZone(std::make_shared<Rules>(std::move(found)));
}

// The search shares what it finds through variables of its own, so only one may run at a time.
void TimeZone::FindDevice() {
  const std::scoped_lock lock(deviceMutex);
  // ICU takes ownership of the zone it is given here. A zone chosen through SetDevice still goes
  // first.
  icu::TimeZone::adoptDefault(icu::TimeZone::detectHostTimeZone());
}

void TimeZone::SetDevice(std::optional<TimeZone> zone) {
  const std::scoped_lock lock(deviceMutex);
  chosenDevice = std::move(zone);
}

std::optional<TimeZone> TimeZone::Named(std::string_view name) {
  const auto id = icu::UnicodeString::fromUTF8({name.data(), int32_t(name.size())});
  std::unique_ptr<icu::TimeZone> found(icu::TimeZone::createTimeZone(id));
  // ICU answers its unknown zone for a name it can't find, not null.
  if (*found == icu::TimeZone::getUnknown()) return {};
  return TimeZone(std::make_shared<Rules>(std::move(found)));
}

std::string TimeZone::Name() const {
  icu::UnicodeString name;
  std::string utf8;
  return rules->Icu->getID(name).toUTF8String(utf8);
}

TimeSpan TimeZone::Offset(const DateTime& utc) const {
  const auto offsets = rules->At(utc);
  return TimeSpan(TimeSpan::TICKS_PER_MILLISECOND * (offsets.Base + offsets.Daylight));
}

bool TimeZone::IsDaylight(const DateTime& utc) const {
  return rules->At(utc).Daylight != 0;
}

std::string TimeZone::ShortName(const DateTime& utc, const Culture& culture) const {
  return rules->NameIn(culture, IsDaylight(utc), icu::TimeZone::SHORT);
}

std::string TimeZone::LongName(const DateTime& utc, const Culture& culture) const {
  return rules->NameIn(culture, IsDaylight(utc), icu::TimeZone::LONG);
}

DateTime TimeZone::ToUtc(const DateTime& shown) const {
  int32_t base = 0, daylight = 0;
  UErrorCode error = U_ZERO_ERROR;
  // Only zones of this class can say which offset counts when the clocks change. FORMER takes the
  // one before the change: in New York 01:30 in the repeated hour is 05:30 UTC, and 02:30 in the
  // skipped hour is 07:30 UTC.
  if (const auto* zone = dynamic_cast<const icu::BasicTimeZone*>(rules->Icu.get()))
    zone->getOffsetFromLocal(Rules::UnixMilliseconds(shown), UCAL_TZ_LOCAL_FORMER, UCAL_TZ_LOCAL_FORMER, base,
                             daylight, error);
  else
    rules->Icu->getOffset(Rules::UnixMilliseconds(shown), true, base, daylight, error);
  const TimeSpan offset(TimeSpan::TICKS_PER_MILLISECOND * (base + daylight));
  return DateTime((shown - offset).Ticks(), TimeKind::Utc);
}

DateTime DateTime::In(const TimeZone& zone) const {
  // The two ends of the range stay as they are, since an offset could carry them past it.
  if (*this == Least() || *this == Greatest()) return *this;
  // Any kind but Local is taken as UTC already.
  const DateTime utc = kind == TimeKind::Local ? TimeZone::Device().ToUtc(*this) : *this;
  if (zone == TimeZone::Utc()) return DateTime(utc.ticks, TimeKind::Utc);
  // The kind matters to a later call: Local is turned back into UTC first, while None is not.
  const TimeKind kindThere = zone == TimeZone::Device() ? TimeKind::Local : TimeKind::None;
  return DateTime((utc + zone.Offset(utc)).ticks, kindThere);
}
}  // namespace Engine
