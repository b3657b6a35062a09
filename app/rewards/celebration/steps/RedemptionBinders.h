// Binders that hand records to steps, and the groups that fill each kind's view from its record.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/fields/PropertyFieldEvaluatorGroup.h"
#include "app/rewards/celebration/ContainerRedemptionSequenceData.h"
#include "app/rewards/celebration/RedemptionSequenceData.h"
#include "app/rewards/celebration/RedemptionThemeModel.h"
#include "engine/base/Latest.h"

namespace Corvid {
class RedemptionSequenceStep;
class SequenceActionChain;
class SequenceActionRedemptionTemplate;

// Takes the records of one kind, and hands them to the action within the call.
class RedemptionTemplateGeneratorPropertyField final : public PropertyField {
 public:
  void Cleanup() override;

 private:
  TaskResult Apply(const PropertyValue& value) override;

  Ref<SequenceActionRedemptionTemplate> action;
};

// Takes a list of models. Each gets a copy of the step, and the chain plays those in turn.
class RedemptionStepGeneratorPropertyField final : public PropertyField {
 public:
  Task<TaskResult> SetValue(PropertyValue value) override;
  void Cleanup() override;

  void OnCreated() override;

 private:
  Ref<RedemptionSequenceStep> stepTemplate;
  Ref<SequenceActionChain> sequenceActionChain;
  std::vector<Ref<RedemptionSequenceStep>> steps;
  Latest loading;
};

struct FlowRedemptionEvaluator : PropertyFieldEvaluator<RedemptionCelebrationType> {};
struct CurrencyRedemptionEvaluator : PropertyFieldEvaluator<CurrencyProperty> {};
struct ContainerRedemptionEvaluator : PropertyFieldEvaluator<ContainerProperty> {};
struct SummaryRedemptionEvaluator : PropertyFieldEvaluator<SummaryProperty> {};
struct CampaignThemeEvaluator : PropertyFieldEvaluator<CampaignThemeProperty> {};

class FlowRedemptionEvaluatorGroup final
    : public PropertyFieldEvaluatorGroup<FlowRedemptionEvaluator, RedemptionCelebrationType> {};
class CurrencyRedemptionEvaluatorGroup final
    : public PropertyFieldEvaluatorGroup<CurrencyRedemptionEvaluator, CurrencyProperty> {};
class ContainerRedemptionEvaluatorGroup final
    : public PropertyFieldEvaluatorGroup<ContainerRedemptionEvaluator, ContainerProperty> {};
class SummaryRedemptionEvaluatorGroup final
    : public PropertyFieldEvaluatorGroup<SummaryRedemptionEvaluator, SummaryProperty> {};
class CampaignThemeEvaluatorGroup final
    : public PropertyFieldEvaluatorGroup<CampaignThemeEvaluator, CampaignThemeProperty> {};
}  // namespace Corvid
