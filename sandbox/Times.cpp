// Times as documents hold them ("2026-01-31T18:30:00Z") and as requests send them.
#include "sandbox/Times.h"

#include <boost/json.hpp>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <fmt/format.h>

namespace Sandbox {

std::string TimeText(Engine::DateTime time) {
  using namespace std::chrono;
  const sys_seconds moment{seconds(std::llround(std::floor(time.UnixSeconds())))};
  const auto day = floor<days>(moment);
  const year_month_day date(day);
  const hh_mm_ss clock(moment - day);
  return fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}Z", int(date.year()), unsigned(date.month()),
                     unsigned(date.day()), clock.hours().count(), clock.minutes().count(),
                     clock.seconds().count());
}

std::optional<std::int64_t> UnixSeconds(std::string_view view) {
  using namespace std::chrono;
  const std::string text(view);
  int year = 0, hour = 0, minute = 0, second = 0, length = 0;
  unsigned month = 0, day = 0;
  if (std::sscanf(text.c_str(), "%4d-%2u-%2u%n", &year, &month, &day, &length) != 3) return {};
  const year_month_day date{std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)};
  if (!date.ok()) return {};
  std::string_view rest = view.substr(length);
  if (!rest.empty()) {
    if (rest[0] != 'T' && rest[0] != ' ') return {};
    if (std::sscanf(text.c_str() + length + 1, "%2d:%2d%n", &hour, &minute, &length) != 2) return {};
    rest.remove_prefix(1 + length);
    if (std::sscanf(std::string(rest).c_str(), ":%2d%n", &second, &length) == 1) rest.remove_prefix(length);
    if (rest.starts_with('.'))
      rest.remove_prefix(std::min(rest.find_first_not_of("0123456789", 1), rest.size()));
  }
  int offsetHours = 0, offsetMinutes = 0;
  if (rest.starts_with('+') || rest.starts_with('-')) {
    if (std::sscanf(std::string(rest.substr(1)).c_str(), "%2d:%2d%n", &offsetHours, &offsetMinutes,
                    &length) != 2)
      return {};
    if (rest[0] == '-') offsetHours = -offsetHours, offsetMinutes = -offsetMinutes;
    rest.remove_prefix(1 + length);
  } else if (rest == "Z") {
    rest = {};
  }
  if (!rest.empty() || hour > 24 || minute > 59 || second > 60) return {};
  const sys_seconds moment =
      sys_days(date) + hours(hour - offsetHours) + minutes(minute - offsetMinutes) + seconds(second);
  return moment.time_since_epoch().count();
}

std::optional<std::int64_t> UnixSeconds(const Engine::Json& value) {
  if (value.is_string()) return UnixSeconds(std::string_view(value.get_string()));
  if (value.is_double()) return std::llround(std::floor(value.get_double()));
  if (value.is_number()) return value.to_number<std::int64_t>();
  return {};
}

}  // namespace Sandbox
