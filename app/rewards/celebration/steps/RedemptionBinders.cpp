/*
 * Connects the property fields of a celebration to the actions that play it. One binder passes a
 * kind's records straight to its action; the other turns a list of models into copies of a
 * template step and gives them to a chain. The second starts afresh with each value, so steps of
 * an earlier list are gone before new ones are made.
 */
#include "app/rewards/celebration/steps/RedemptionBinders.h"

#include "app/rewards/celebration/RedemptionCelebrationCreateData.h"
#include "app/rewards/celebration/steps/RedemptionSequenceStep.h"
#include "app/rewards/celebration/steps/SequenceActionRedemptionTemplate.h"
#include "app/ui/layers/LayeredScene.h"
#include "app/ui/sequences/SequenceActionChain.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(RedemptionTemplateGeneratorPropertyField, FIELD(action))
COMPONENT(RedemptionStepGeneratorPropertyField, FIELD(stepTemplate), FIELD(sequenceActionChain))

RECORD(FlowRedemptionEvaluator, FIELD(Key), FIELD(PropertyField))
RECORD(CurrencyRedemptionEvaluator, FIELD(Key), FIELD(PropertyField))
RECORD(ContainerRedemptionEvaluator, FIELD(Key), FIELD(PropertyField))
RECORD(SummaryRedemptionEvaluator, FIELD(Key), FIELD(PropertyField))
RECORD(CampaignThemeEvaluator, FIELD(Key), FIELD(PropertyField))
COMPONENT(FlowRedemptionEvaluatorGroup, FIELD(evaluators), BASE(EvaluatorGroup))
COMPONENT(CurrencyRedemptionEvaluatorGroup, FIELD(evaluators), BASE(EvaluatorGroup))
COMPONENT(ContainerRedemptionEvaluatorGroup, FIELD(evaluators), BASE(EvaluatorGroup))
COMPONENT(SummaryRedemptionEvaluatorGroup, FIELD(evaluators), BASE(EvaluatorGroup))
COMPONENT(CampaignThemeEvaluatorGroup, FIELD(evaluators), BASE(EvaluatorGroup))

TaskResult RedemptionTemplateGeneratorPropertyField::Apply(const PropertyValue& value) {
  if (value.IsNone()) return {false, "Value is null"};
  const auto* records = value.Get<RedemptionTemplateGeneratorPropertyFieldData>();
  if (!records) return Refuse(value, "the records of a kind of reward");
  action->Init(records->Data, records->LayeredScene);
  return {true};
}

void RedemptionTemplateGeneratorPropertyField::Cleanup() {
  action.Try(&SequenceActionRedemptionTemplate::Cleanup);
  PropertyField::Cleanup();
}

void RedemptionStepGeneratorPropertyField::OnCreated() {
  // The template only serves as the source of copies, so it is hidden here and each copy is shown
  // again after cloning.
  stepTemplate.Show(false);
}

Task<TaskResult> RedemptionStepGeneratorPropertyField::SetValue(PropertyValue value) {
  Cleanup();
  // Must follow Cleanup, whose Forget would otherwise drop this very run.
  const Latest::Run run = loading.Begin();
  std::vector<Task<TaskResult>> loads;
  // A value of another type makes no steps: the chain then gets an empty list, which also clears
  // the old one.
  if (const auto* models = value.Get<std::vector<std::shared_ptr<BoxedModel>>>()) {
    for (const std::shared_ptr<BoxedModel>& model : *models) {
      steps.push_back(Clone(stepTemplate));
      steps.back().Show(true);
      loads.push_back(steps.back()->Init(model));
    }
  }
  // The chain gets its steps while their loads may still be going on; the returned task covers
  // those.
  sequenceActionChain->SetActions({steps.begin(), steps.end()});
  return TaskUtility::WhenAll(std::move(loads), run.Token());
}

void RedemptionStepGeneratorPropertyField::Cleanup() {
  loading.Forget();
  sequenceActionChain.Try(&SequenceActionChain::Cleanup);  // cleans up the steps too
  // Comes after the chain's clean-up, which still needs the steps. The exchange leaves `steps`
  // empty before the first one is destroyed.
  for (const Ref<RedemptionSequenceStep>& step : std::exchange(steps, {})) step.Destroy();
  PropertyField::Cleanup();
}
}  // namespace Corvid
