// BaseMissionItemView: a mission in a list, whose lower part opens on a tap.
#pragma once
#include "app/missions/items/MissionSummaryView.h"

namespace Corvid {
class EnhanceablePanel;
class MissionExpansionView;

class BaseMissionItemView : public Component {
 public:
  void OnCreated() override;
  void OnDisabled() override;

 protected:
  // The item stays open only for the mission for which it was opened.
  void InitExpansionView(const Ref<MissionExpansionView>& view, const Mission& mission,
                         const std::string& collectiblesCacheTag);

  Ref<EnhanceablePanel> enhanceablePanel;
  Ref<SceneObject> expansionFooter;  // with the button that opens it

 private:
  void OnMaximize();
  void OnMinimizeComplete();

  Ref<MissionExpansionView> expansionView;
  std::string lastMissionId;
};
}  // namespace Corvid
