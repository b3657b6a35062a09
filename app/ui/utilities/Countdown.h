// Countdown: tells each second how long it is until a moment, by the server's clock unless told otherwise.
//
//   Countdown offer{this};
//   offer.Until(endsAt, [this](TimeSpan left) { ShowTime(left); }, [this] { Reload(); });
#pragma once
#include <functional>

#include "app/Corvid.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
class Countdown {
 public:
  enum class By { ServerClock, DeviceClock };

  // A countdown ends with its owner, and goes on while the owner is only hidden.
  explicit Countdown(Object* owner, By clock = By::ServerClock) : owner(owner), clock(clock) {}
  Countdown(const Countdown&) = delete;
  ~Countdown() { Stop(); }

  // Takes the place of a countdown under way. `tick` comes at once and then with each whole second, at last
  // with 0. `end` comes once, and never sooner than after a second: who reloads then, and is told a past
  // moment again, doesn't spin.
  void Until(DateTime time, std::function<void(TimeSpan)> tick, std::function<void()> end = {});
  void Stop();
  bool IsRunning() const { return !task.IsDone(); }

 private:
  Ref<Object> owner;
  By clock;
  AnyTask task;
};
}  // namespace Corvid
