// Binders that draw nothing themselves: they hand a model to a nested group, or a value to a step of a
// presentation that plays later.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/fields/PropertyField.h"

namespace Corvid {
class EvaluatorGroup;
class SequenceActionIncrementCountTransition;
class SequenceActionMeterProgress;
class SequenceActionPropertyFieldEvaluator;
class SequenceActionToggle;

// Takes an IPropertyFieldWrapper.
class EvaluatorGroupWrapperPropertyField : public PropertyField {
 public:
  Task<TaskResult> SetValue(PropertyValue value) override;
  void Cleanup() override;

 private:
  Ref<EvaluatorGroup> propertyEvaluator;
};

// Takes a model. Anything else counts as none.
class SequenceActionEvaluatorPropertyField : public PropertyField {
 public:
  Task<TaskResult> SetValue(PropertyValue value) override;
  void Cleanup() override;
  void OnDestroyed() override { Cleanup(); }

 private:
  Ref<SequenceActionPropertyFieldEvaluator> evaluatorAction;
};

// Takes a flag: whether the step is played.
class SequenceActionTogglePropertyField final : public PropertyField {
  TaskResult Apply(const PropertyValue& value) override;

  Ref<SequenceActionToggle> actionToggle;
  bool invert = false;
};

// Takes the int or float that the step counts up to.
class SequenceActionIncrementCountPropertyField final : public PropertyField {
  TaskResult Apply(const PropertyValue& value) override;

  Ref<SequenceActionIncrementCountTransition> actionTransition;
};

// Takes a ProgressValue.
class MeterProgressPropertyField final : public PropertyField {
  TaskResult Apply(const PropertyValue& value) override;

  Ref<SequenceActionMeterProgress> meterProgressAction;
};
}  // namespace Corvid
