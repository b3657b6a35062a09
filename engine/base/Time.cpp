#include "engine/base/Time.h"

#include <chrono>

namespace Engine {
DateTime UtcNow() {
  const auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
  const auto ticks =
      std::chrono::duration_cast<std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>>(sinceEpoch);
  return DateTime(DateTime::UNIX_EPOCH_TICKS + ticks.count(), TimeKind::Utc);
}
}  // namespace Engine
