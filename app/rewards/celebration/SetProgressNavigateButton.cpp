/*
 * Leads from a variant's progress to its set's details, and reports completed sets and clicks to
 * analytics. The property field hands the button its variant through Init; a click then ends the
 * celebration, opens the details and tracks the event, in that order.
 */
#include "app/rewards/celebration/SetProgressNavigateButton.h"

#include "app/collectibles/sets/SetCollectionManager.h"
#include "app/collectibles/sets/VariantProgressModel.h"
#include "app/rewards/celebration/RedemptionCelebrationManager.h"
#include "app/services/AnalyticsManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(SetProgressNavigateButton, FIELD(button))
COMPONENT(SetProgressNavigateButtonPropertyField, FIELD(button))

void TrackCompletedSet(const VariantProgressModel& variant) {
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::STORE_PURCHASE_COMPLETED_SET,
      {AnalyticsConstants::SET_ID, variant.GetSetId(), AnalyticsConstants::SET_NAME, variant.GetSetName()});
}

void SetProgressNavigateButton::OnCreated() {
  if (Check(button, "button")) Listen(button->Clicked, &SetProgressNavigateButton::OnClicked);
}

void SetProgressNavigateButton::OnClicked() {
  // The local pointer keeps the variant alive for the calls below, even if ending the celebration
  // makes this button let go of its own.
  const std::shared_ptr<VariantProgressModel> variant = variantProgress;
  if (!variant) return;
  RedemptionCelebrationManager::Instance().Try(&RedemptionCelebrationManager::ForceComplete);
  Forget(SetCollectionManager::OpenSetDetails(
      {.WaveId = variant->GetWaveId(), .VariantId = variant->GetVariantId()}, variant->GetSetId()));
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::STORE_PURCHASE_CLICKED_VIEW_SET_PROGRESS,
      {AnalyticsConstants::SET_ID, variant->GetSetId(), AnalyticsConstants::SET_NAME, variant->GetSetName(),
       AnalyticsConstants::VARIANT_NAME, variant->GetVariantName(), AnalyticsConstants::VARIANT_ID,
       variant->GetVariantId()});
}

TaskResult SetProgressNavigateButtonPropertyField::Apply(const PropertyValue& value) {
  const auto progress = value.As<VariantProgressModel>();
  // A value of another kind is reported as a failure, and the button keeps the variant it had.
  if (!progress) return {false, "Invalid VariantProgressModel"};
  button->Init(progress);
  return {true};
}
}  // namespace Corvid
