// TimeZone: what clocks show somewhere, with daylight saving.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/text/Culture.h"
#include "engine/base/text/DateTime.h"

namespace Engine {
class TimeZone {
 public:
  static const TimeZone& Utc();
  static TimeZone Device();
  // Asks the system anew where the device is. Without this it stays where it was when the app began.
  static void FindDevice();
  // Knows names like "America/New_York" and "US/Eastern". Empty for an unknown name.
  static std::optional<TimeZone> Named(std::string_view name);
  // From now on the device is in this zone, for tests. Without a zone it is where it really is.
  static void SetDevice(std::optional<TimeZone> zone);

  std::string Name() const;
  TimeSpan Offset(const DateTime& utc) const;
  bool IsDaylight(const DateTime& utc) const;
  // "EDT" and "Eastern Daylight Time": the zone as it is called at that moment. In some languages the short
  // name of a far zone is its offset.
  std::string ShortName(const DateTime& utc, const Culture& culture = Culture::Current()) const;
  std::string LongName(const DateTime& utc, const Culture& culture = Culture::Current()) const;

  // The moment when clocks in this zone show the given time. An hour that comes twice counts as the first,
  // and one that is left out as if the clocks had not been changed yet.
  DateTime ToUtc(const DateTime& shown) const;

  bool operator==(const TimeZone& other) const { return Name() == other.Name(); }

 private:
  struct Rules;
  explicit TimeZone(std::shared_ptr<const Rules> rules) : rules(std::move(rules)) {}

  std::shared_ptr<const Rules> rules;
};
}  // namespace Engine
