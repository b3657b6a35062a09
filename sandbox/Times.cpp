// Times as documents hold them ("2026-01-31T18:30:00Z") and as requests send them.
#include "sandbox/Times.h"

#include <boost/json.hpp>
#include <cmath>

#include "engine/base/text/DateText.h"

namespace Sandbox {

std::string TimeText(Engine::DateTime time) {
  return Engine::FormatDate(time, "yyyy-MM-dd'T'HH:mm:ss'Z'", Engine::Culture::Invariant());
}

std::optional<std::int64_t> UnixSeconds(const Engine::Json& value) {
  if (value.is_string()) {
    const auto time = Engine::ParseDate(std::string_view(value.get_string()));
    // The time is floored before it is rounded, so a fraction falls towards the past: 12.9 gives
    // 12, and -0.5 gives -1.
    return time ? std::optional(std::llround(std::floor(time->UnixSeconds()))) : std::nullopt;
  }
  if (!value.is_number()) return {};
  const double seconds = std::floor(value.to_number<double>());
  // The bound keeps the number well within 64 bits, where llround can't overflow. An infinite
  // number fails it too and gives nothing.
  return std::abs(seconds) < 1e15 ? std::optional(std::llround(seconds)) : std::nullopt;
}

Engine::DateTime TimeOf(const Engine::Json& value) {
  // Text or numbers that UnixSeconds can't read make value() throw, so this is only for values
  // already known to be times.
  return Engine::DateTime::FromUnixSeconds(double(UnixSeconds(value).value()));
}

}  // namespace Sandbox
