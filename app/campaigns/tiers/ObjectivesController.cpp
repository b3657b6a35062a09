/*
 * Builds what one objective asks for and pays, and keeps it for the next time it is chosen.
 * ShowObjective makes a pair of panels on the first request for an objective's id, then walks the
 * map so that just that pair is visible. A kept pair is not filled again, so changed counts or
 * rewards appear only after Reset has destroyed the pairs and the objective is shown anew.
 */
#include "app/campaigns/tiers/ObjectivesController.h"

#include "app/campaigns/screens/JourneyRedeemablesView.h"
#include "app/campaigns/tiers/RequirementsPanel.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(ObjectivesController, FIELD(requirementsPanelTemplate), FIELD(requirementsAttachPoint),
          FIELD(redeemablePanelTemplate), FIELD(redeemableAttachPoint))

static std::vector<CampaignRedeemable> RewardsOf(const ObjectiveModel& objective, const TierModel& tier) {
  using enum CampaignRedeemable::RedeemableSourceType;
  std::vector<CampaignRedeemable> rewards;
  const auto add = [&](const std::optional<RedeemableData>& reward, auto source, int index = 0) {
    if (reward) rewards.push_back({*reward, source, index});
  };
  add(objective.GetRedeemableData(), Objective);
  add(tier.GetRedeemableData(), Tier);
  // The number rises for a requirement without a reward too: if only the second one has a reward,
  // it is listed with index 2. Rewards of the objective and the tier keep index 0.
  for (int number = 0; const RequirementModel& requirement : objective.Requirements)
    add(requirement.GetRedeemableData(), Requirement, ++number);
  return rewards;
}

void ObjectivesController::ShowObjective(const ObjectiveModel& objective, const TierModel& tier) {
  const std::string& shown = objective.GetObjectiveId();
  if (!cachedPanels.contains(shown)) cachedPanels[shown] = MakePanels(objective, tier);
  for (const auto& [id, panels] : cachedPanels) {
    panels.Requirements.Show(id == shown);
    panels.Rewards.Show(id == shown);
  }
}

ObjectivesController::Panels ObjectivesController::MakePanels(const ObjectiveModel& objective,
                                                              const TierModel& tier) const {
  const Panels panels{Clone(requirementsPanelTemplate, requirementsAttachPoint),
                      Clone(redeemablePanelTemplate, redeemableAttachPoint)};
  panels.Requirements.Show();
  panels.Requirements->Init(objective.Requirements, tier.IsThreshold());
  panels.Rewards.Show();
  // Nobody waits for the reward list, so the pair is returned and cached while the list may still
  // be filling.
  Forget(panels.Rewards->ShowRedeemableListAsync(RewardsOf(objective, tier)));
  return panels;
}

void ObjectivesController::Reset() {
  // The map is emptied before the first panel is destroyed, so it never holds panels that are
  // already gone.
  for (const auto& [id, panels] : std::exchange(cachedPanels, {})) {
    panels.Requirements.Destroy();
    panels.Rewards.Destroy();
  }
}
}  // namespace Corvid
