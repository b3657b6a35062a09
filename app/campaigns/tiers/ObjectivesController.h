// ObjectivesController: what the chosen objective of a tier asks for and what it pays. Each objective's
// panels are made once, and kept until Reset.
#pragma once
#include <map>

#include "app/campaigns/JourneyModel.h"
#include "engine/scene/Component.h"

namespace Corvid {
class JourneyRedeemablesView;
class RequirementsPanel;

class ObjectivesController final : public Component {
 public:
  void ShowObjective(const ObjectiveModel& objective, const TierModel& tier);
  void Reset();

 private:
  struct Panels {
    Ref<RequirementsPanel> Requirements;
    Ref<JourneyRedeemablesView> Rewards;
  };
  Panels MakePanels(const ObjectiveModel& objective, const TierModel& tier) const;

  Ref<RequirementsPanel> requirementsPanelTemplate;
  Ref<JourneyRedeemablesView> redeemablePanelTemplate;
  Ref<SceneObject> requirementsAttachPoint, redeemableAttachPoint;

  std::map<std::string, Panels> cachedPanels;  // by the objective's id
};
}  // namespace Corvid
