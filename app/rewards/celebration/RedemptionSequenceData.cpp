/*
 * Turns the tracker's result into the list of variants that the summary step shows.
 * SetProgressTracker starts the load and keeps its task, which AwaitLoading hands out, so HasData
 * has its final answer only after that task ends.
 */
#include "app/rewards/celebration/RedemptionSequenceData.h"

#include "app/collectibles/sets/VariantProgressModel.h"
#include "app/rewards/celebration/SetProgressNavigateButton.h"

namespace Corvid {

void SummaryRedemptionSequenceData::SetProgressTracker(const Corvid::SetProgressTracker& tracker) {
  trackerLoad = ProcessData(tracker.GetExecuteTask());
}

Task<> SummaryRedemptionSequenceData::ProcessData(Task<std::vector<SetProgressDataStore>> stores) {
  SetProgressDataStores(co_await stores.Or(std::vector<SetProgressDataStore>()));
}

void SummaryRedemptionSequenceData::SetProgressDataStores(const std::vector<SetProgressDataStore>& stores) {
  progressModels.clear();
  for (const SetProgressDataStore& store : stores) {
    for (const std::shared_ptr<VariantProgressModel>& variant : store.VariantData) {
      // Variants that didn't grow are left out before the check for completion, so a set that was
      // already complete isn't tracked again.
      if (variant->GetProgressChange() <= 0) continue;
      progressModels.push_back(variant);
      if (variant->IsComplete()) TrackCompletedSet(*variant);
    }
  }
}

PropertyValue SummaryRedemptionSequenceData::GetProperyFieldValue(Property) const {
  return HasData() ? PropertyValue(progressModels) : PropertyValue();
}
}  // namespace Corvid
