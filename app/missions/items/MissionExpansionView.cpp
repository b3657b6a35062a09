/*
 * Prepares and fills the part that a mission's item opens to. SetUp turns the tasks into count
 * records and shows or hides the pieces; InitCollectiblePanel hands the records to the panel
 * later, and ClearCollectiblePanel empties it. The records outlast a clear, so the item can open
 * again without another SetUp.
 */
#include "app/missions/items/MissionExpansionView.h"

#include "app/collectibles/counts/CollectibleCountPanel.h"
#include "app/collectibles/counts/CountPanelRecords.h"
#include "app/rewards/panel/RedeemableItemPanel.h"
#include "app/ui/utilities/OptionalWidgets.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(MissionExpansionView, FIELD(extendedDescription), FIELD(expansionDivider),
          FIELD(collectibleCountPanel), FIELD(redeemableItemPanel))

namespace {
// The type of the record tells the panel's items apart, as all of them carry the same id and
// counts. Kinds not named here count as collectibles.
std::shared_ptr<CountPanelData> MakeCountPanelData(SpecificMissionType type) {
  switch (type) {
    case SpecificMissionType::Product:
      return std::make_shared<ProductCountPanelData>();
    case SpecificMissionType::Craft:
      return std::make_shared<CraftCountPanelData>();
    case SpecificMissionType::SpecificComment:
      return std::make_shared<CommentCountPanelData>();
    case SpecificMissionType::SpecificCustomization:
      return std::make_shared<AvatarCountPanelData>();
    case SpecificMissionType::Trophies:
      return std::make_shared<TrophyCountPanelData>();
    default:
      return std::make_shared<CollectibleCountPanelData>();
  }
}

// Some ids stand for a whole kind, which has no picture.
bool CanBeShown(const std::string& id, SpecificMissionType type) {
  switch (type) {
    case SpecificMissionType::Product:
      return !id.empty();
    case SpecificMissionType::SpecificComment:
      return id != "trading" && id != Mission::ANY_KEYWORD;
    case SpecificMissionType::SpecificCustomization:
      return id != "avatar" && id != Mission::ANY_KEYWORD;
    case SpecificMissionType::Trophies:
      return id != Mission::ANY_KEYWORD;
    default:
      return true;
  }
}
}  // namespace

// Makes a record per tracked id, not per task: a task with two ids and 3 of 5 done gives two
// records, both with 3 of 5. The result is empty when no id can be shown.
MissionExpansionView::Requirements MissionExpansionView::InitRequirementsCountPanelData(
    const Mission& mission) {
  Requirements requirements;
  for (const QuestTaskInstancesData& task : mission.GetRequirements()) {
    // The definition may be unset, and all that follows reads it.
    if (!task.taskDefinition) continue;
    for (const std::string& id : task.taskDefinition->trackedIDs) {
      const SpecificMissionType type = task.taskDefinition->GetEventType();
      if (!CanBeShown(id, type)) continue;
      requirements.push_back(MakeCountPanelData(type));
      requirements.back()->ItemId = id;
      requirements.back()->CurrentCount = task.completedCount;
      requirements.back()->TotalCount = task.taskDefinition->requiredCount;
    }
  }
  return requirements;
}

// Must come before InitCollectiblePanel, which uses the records and the tag kept here. The result
// decides whether BaseMissionItemView shows the footer.
bool MissionExpansionView::SetUp(const Mission& mission, const std::string& cacheTag) {
  collectiblesCacheTag = cacheTag;
  // The empty list also replaces the records of the mission shown before.
  requirementCountPanelData =
      mission.ShowRequirementsPanel() ? InitRequirementsCountPanelData(mission) : Requirements();
  const bool hasWords = !mission.GetLongDescription().empty(), hasThings = !requirementCountPanelData.empty();
  ShowOptionalText(extendedDescription, mission.GetLongDescription());
  collectibleCountPanel.Show(hasThings);
  // Parts two things, so words alone or collectibles alone go without it.
  expansionDivider.Show(hasWords && hasThings);
  if (redeemableItemPanel) redeemableItemPanel->Init(mission.GetRedeemable(), false);
  return hasWords || hasThings || redeemableItemPanel;
}

void MissionExpansionView::InitCollectiblePanel() {
  if (!requirementCountPanelData.empty())
    Forget(collectibleCountPanel->InitAsync(requirementCountPanelData, true, collectiblesCacheTag));
}

void MissionExpansionView::ClearCollectiblePanel() {
  // Also called from OnDestroyed, when the panel may be gone already.
  collectibleCountPanel.Try(&CollectibleCountPanel::Clear, CollectibleCountPanel::Records());
}
}  // namespace Corvid
