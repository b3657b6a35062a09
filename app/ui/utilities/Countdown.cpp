#include "app/ui/utilities/Countdown.h"

#include "app/core/time/DateTimeUtility.h"

namespace Corvid {
// The time left is rounded up, so that it reads 0 when the moment has come, and no sooner.
static TimeSpan GetLeft(DateTime time, Countdown::By clock) {
  const DateTime now = clock == Countdown::By::DeviceClock ? UtcNow() : DateTimeUtility::UtcNow();
  return TimeSpan::FromSeconds(std::max(0., std::ceil((time - now).TotalSeconds())));
}

// The countdown looks at the clock in every frame: the clock may jump, when the app comes back or the server
// corrects it.
static Task<> Count(Ref<Object> owner, DateTime time, Countdown::By clock, TimeSpan told,
                    std::function<void(TimeSpan)> tick, std::function<void()> end) {
  const double soonest = RealTime() + 1;
  while (told > TimeSpan()) {
    co_await Until([&] { return !owner || GetLeft(time, clock) != told; });
    if (!owner) co_return;
    told = GetLeft(time, clock);
    if (tick) tick(told);
  }
  co_await Delay(std::max(0., soonest - RealTime()), Clock::Real);
  if (owner && end) end();
}

void Countdown::Until(DateTime time, std::function<void(TimeSpan)> tick, std::function<void()> end) {
  Stop();
  const TimeSpan left = GetLeft(time, clock);
  task = Count(owner, time, clock, left, tick, std::move(end));
  if (tick) tick(left);
}

void Countdown::Stop() {
  std::exchange(task, {}).Stop();
}
}  // namespace Corvid
