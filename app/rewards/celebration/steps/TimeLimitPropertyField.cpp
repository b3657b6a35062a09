/*
 * Hands a value to the inner field and waits up to three seconds for its load.
 */
#include "app/rewards/celebration/steps/TimeLimitPropertyField.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(TimeLimitPropertyField, FIELD(field))

Pause UntilLoadedOrLate(const AnyTask& load, std::stop_token token) {
  static constexpr double SECONDS = 3;
  // The end is reckoned once, when the wait is made, not at each check.
  return Until([load, end = RealTime() + SECONDS] { return load.IsDone() || RealTime() >= end; },
               std::move(token));
}

Task<TaskResult> TimeLimitPropertyField::SetValue(PropertyValue value) {
  const Task<TaskResult> load = field->SetValue(value);
  co_await UntilLoadedOrLate(load);
  // The slow load isn't cancelled, and its later result isn't passed on.
  if (!load.IsDone()) co_return TaskResult{true, Describe() + " is still loading"};
  co_return co_await load;
}

void TimeLimitPropertyField::Cleanup() {
  field.Try(&PropertyField::Cleanup);
  PropertyField::Cleanup();
}
}  // namespace Corvid
