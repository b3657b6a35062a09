/*
 * Turns an objective's requirements into records for the count panel. Init checks the number of
 * thresholds, sets the meter if the tier has them, and passes on the records that could be made.
 * Generic requirements become a text with a link; others become a record for the first thing they
 * track.
 */
#include "app/campaigns/tiers/RequirementsPanel.h"

#include "app/collectibles/counts/CollectibleCountPanel.h"
#include "app/collectibles/counts/CountPanelRecords.h"
#include "app/core/log/AppLog.h"
#include "app/ui/widgets/figures/ComplexMeter.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(RequirementsPanel, FIELD(collectibleCountPanel), FIELD(progressMeter))

void RequirementsPanel::Init(const std::vector<RequirementModel>& requirements, bool isThreshold) {
  // The limits of 2 and 5 bind threshold tiers only; other tiers may have any number of
  // requirements, even none.
  const bool isValid =
      !isThreshold || (requirements.size() >= MinThresholdSize && requirements.size() <= MaxThresholdSize);
  collectibleCountPanel.Show(isValid);
  progressMeter.Show(isThreshold && isValid);
  if (!isValid) return AppLog::LogError("Not valid number of threshold items");

  // The check above guarantees a last requirement here. With thresholds at 10, 20 and 50, the
  // meter runs to 50.
  if (isThreshold)
    progressMeter->SetProgress(requirements.back().GetCompletedCount(),
                               requirements.back().GetRequiredCount());
  CollectibleCountPanel::Records records;
  // A requirement without a record is skipped, so the panel may show fewer entries than the
  // objective has.
  for (const RequirementModel& requirement : requirements)
    if (auto record = CreateCountPanelDataForRequirement(requirement)) records.push_back(std::move(record));
  Forget(collectibleCountPanel->InitAsync(records, false, std::nullopt));
}

static std::shared_ptr<CountPanelData> MakeGeneric(const RequirementModel& requirement) {
  const auto record = std::make_shared<TextCountPanelData>();
  record->TextToDisplay = requirement.GetGenericRequirementText();
  record->Deeplink = requirement.GetDeeplink();
  // Progress is capped at the goal: 7 done of 5 is shown as 5. MakeSpecific passes the count on
  // uncapped.
  record->CurrentCount = std::min(requirement.GetCompletedCount(), requirement.GetRequiredCount());
  return record;
}

static std::shared_ptr<CountPanelData> MakeSpecific(const RequirementModel& requirement) {
  // Both the type and a first id are needed below, so a requirement lacking either has no record.
  if (requirement.GetTrackedIds().empty() || !requirement.TrackedType) return nullptr;
  std::shared_ptr<CountPanelData> record;
  switch (*requirement.TrackedType) {
    case RequirementModel::RequirementType::Trophy:
      record = std::make_shared<TrophyCountPanelData>();
      break;
    case RequirementModel::RequirementType::Product: {
      const auto product = std::make_shared<ProductCountPanelData>();
      product->EnableTapToProductDetails = false;
      record = product;
      break;
    }
    case RequirementModel::RequirementType::Collectible:
      record = std::make_shared<CollectibleCountPanelData>();
      break;
    default:
      return nullptr;
  }
  record->ItemId = requirement.GetTrackedIds().front();
  record->CurrentCount = requirement.GetCompletedCount();
  return record;
}

std::shared_ptr<CountPanelData> RequirementsPanel::CreateCountPanelDataForRequirement(
    const RequirementModel& requirement) {
  if (!requirement.CounterType) return nullptr;
  // Any counter type other than Generic is treated as specific.
  const bool isGeneric = requirement.CounterType == RequirementModel::RequirementCounterType::Generic;
  const auto record = isGeneric ? MakeGeneric(requirement) : MakeSpecific(requirement);
  // The total is set here for both kinds; the two makers leave it to this line.
  if (record) record->TotalCount = requirement.GetRequiredCount();
  return record;
}
}  // namespace Corvid
