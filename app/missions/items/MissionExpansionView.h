// MissionExpansionView: what a mission's item opens to: more words about it, and the things that count, each
// with how many of it there are and have to be.
#pragma once
#include "app/collectibles/counts/CountPanelData.h"
#include "app/missions/Mission.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleCountPanel;
class RedeemableItemPanel;

class MissionExpansionView : public Component {
 public:
  // False when there is nothing to tell.
  bool SetUp(const Mission& mission, const std::string& cacheTag);
  // The things are fetched when they are to be seen.
  void InitCollectiblePanel();
  void ClearCollectiblePanel();

  void OnDestroyed() override { ClearCollectiblePanel(); }

 private:
  using Requirements = std::vector<std::shared_ptr<CountPanelData>>;
  static Requirements InitRequirementsCountPanelData(const Mission& mission);

  Ref<Text> extendedDescription;
  Ref<SceneObject> expansionDivider;  // may be unset
  Ref<CollectibleCountPanel> collectibleCountPanel;
  Ref<RedeemableItemPanel> redeemableItemPanel;  // may be unset

  Requirements requirementCountPanelData;
  std::string collectiblesCacheTag;
};
}  // namespace Corvid
