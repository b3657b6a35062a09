// DateTimeProvider: the clock as an object, for services that are handed one.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class IDateTimeProvider {
 public:
  virtual ~IDateTimeProvider() = default;
  virtual DateTime UtcNow() const = 0;

  Engine::Event<> Changed;
};

class DateTimeProvider : public IDateTimeProvider {
 public:
  static constexpr double MaxServerUtcDelay = 20;  // seconds

  DateTime UtcNow() const override;  // the servers', as DateTimeUtility has it
  // Ignores a time that lags behind the last one by no more than an answer can take to arrive.
  void UpdateServerUtc(DateTime utc, double realTime);

 private:
  DateTime serverUtc = Engine::UtcNow();  // only tells when the clock has Changed
  double serverUtcUpdateTime = RealTime();
  bool isServerUtcInitialized = false;
};
}  // namespace Corvid
