// TabMissionItemView: a mission in the tabbed list, put together from the parts that its definition names.
#pragma once
#include "app/missions/items/BaseMissionItemView.h"
#include "app/missions/tabs/TabMissionItemDefinitionSO.h"

namespace Corvid {
class Enhanceable;

class TabMissionItemView final : public BaseMissionItemView {
 public:
  using Definition = std::shared_ptr<TabMissionItemDefinitionSO>;

  // Without a definition this does nothing, and the item keeps what it showed before.
  void Initialize(const Mission& mission, const std::string& collectiblesCacheTag,
                  const MissionHandler& viewCb, const MissionHandler& claimCb, const Definition& definition);

 private:
  void BuildParts(const TabMissionItemDefinitionSO& definition);
  void ConnectFooterView(const Ref<TabMissionFooterView>& footer);

  // Building parts destroys all children of these three, so nothing lasting may be placed under
  // them.
  Ref<SceneObject> baseAttach, expansionAttach, footerAttach;
  Ref<Picture> backgroundImage, outlineImage;
  Ref<Enhanceable> transitionEnhanceable;

  // Copies made by BuildParts, unset until the first definition has come.
  Ref<MissionSummaryView> itemBaseView;
  Ref<MissionExpansionView> expansionView;
  // What the present parts were built from; it is also kept alive by this.
  Definition lastDefinition;
};
}  // namespace Corvid
