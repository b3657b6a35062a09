// TimeLimitPropertyField: hands its value on to a binder that fetches, and waits for that only so long. What
// comes later is still shown.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/fields/PropertyField.h"

namespace Corvid {
// Waits until a picture has come, or a celebration has waited long enough for it.
Pause UntilLoadedOrLate(const AnyTask& load, std::stop_token token = {});

class TimeLimitPropertyField final : public PropertyField {
 public:
  Task<TaskResult> SetValue(PropertyValue value) override;
  void Cleanup() override;

 private:
  Ref<PropertyField> field;
};
}  // namespace Corvid
