// RequirementsPanel: what an objective asks for, each with how much of it is done. A tier with thresholds
// also has a meter up to the last of them.
#pragma once
#include "app/campaigns/JourneyModel.h"
#include "app/collectibles/counts/CountPanelData.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleCountPanel;
class ComplexMeter;

class RequirementsPanel final : public Component {
 public:
  void Init(const std::vector<RequirementModel>& requirements, bool isThreshold);

  // Null for a requirement that can't be shown on a count panel.
  static std::shared_ptr<CountPanelData> CreateCountPanelDataForRequirement(
      const RequirementModel& requirement);

 private:
  static constexpr size_t MinThresholdSize = 2, MaxThresholdSize = 5;

  Ref<CollectibleCountPanel> collectibleCountPanel;
  Ref<ComplexMeter> progressMeter;
};
}  // namespace Corvid
