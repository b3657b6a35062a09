/*
 * Passes values from a model on to nested evaluators and sequence steps. Two binders override
 * SetValue and answer with the task of what they feed, so their caller waits for that loading too;
 * the others override Apply and set up their step at once. Those that own something with a
 * lifetime clean it up before the base class.
 */
#include "app/collectibles/fields/SequenceBinders.h"

#include "app/collectibles/fields/PropertyFieldEvaluatorGroup.h"
#include "app/collectibles/fields/SequenceActionPropertyFieldEvaluator.h"
#include "app/core/log/AppLog.h"
#include "app/ui/sequences/SequenceActionMeterProgress.h"
#include "app/ui/sequences/SequenceActionToggle.h"
#include "app/ui/sequences/SequenceActionTransition.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(EvaluatorGroupWrapperPropertyField, FIELD(propertyEvaluator))
COMPONENT(SequenceActionEvaluatorPropertyField, FIELD(evaluatorAction))
COMPONENT(SequenceActionTogglePropertyField, FIELD(actionToggle), FIELD(invert))
COMPONENT(SequenceActionIncrementCountPropertyField, FIELD(actionTransition))
COMPONENT(MeterProgressPropertyField, FIELD(meterProgressAction))

Task<TaskResult> EvaluatorGroupWrapperPropertyField::SetValue(PropertyValue value) {
  // Null alike for an empty value, for something that is no model and for a model of another
  // class.
  const auto wrapper = value.As<IPropertyFieldWrapper>();
  if (!wrapper) co_return TaskResult{false, "Invalid data"};
  co_return co_await propertyEvaluator->Evaluate(wrapper->GetWrapped());
}

void EvaluatorGroupWrapperPropertyField::Cleanup() {
  propertyEvaluator.Try(&EvaluatorGroup::Cleanup);
  PropertyField::Cleanup();
}

Task<TaskResult> SequenceActionEvaluatorPropertyField::SetValue(PropertyValue value) {
  // An empty value or a plain number arrives at Init as a null model. The task is handed on as it
  // is, without a coroutine of its own.
  return evaluatorAction->Init(value.As<BoxedModel>());
}

void SequenceActionEvaluatorPropertyField::Cleanup() {
  evaluatorAction.Try(&SequenceActionPropertyFieldEvaluator::Cleanup);
  PropertyField::Cleanup();
}

TaskResult SequenceActionTogglePropertyField::Apply(const PropertyValue& value) {
  const bool* flag = value.Get<bool>();
  if (!flag) return Refuse(value, "a flag");
  // With invert set, a true flag makes the step inactive and a false one makes it active.
  actionToggle->IsActive = *flag != invert;
  return {true};
}

TaskResult SequenceActionIncrementCountPropertyField::Apply(const PropertyValue& value) {
  if (value.IsNone()) return Refuse(value, "a number");
  // Get matches the exact type, so int and float are asked for one by one and a double matches
  // neither.
  if (const int* whole = value.Get<int>())
    actionTransition->Init(*whole);
  else if (const float* number = value.Get<float>())
    actionTransition->Init(*number);
  else
    AppLog::LogError("Unsupported numeric type!");
  return {true};
}

TaskResult MeterProgressPropertyField::Apply(const PropertyValue& value) {
  const auto* progress = value.Get<ProgressValue>();
  if (!progress) return {false, "Value is not a ProgressValue!"};
  meterProgressAction->Init(*progress);
  return {true};
}
}  // namespace Corvid
