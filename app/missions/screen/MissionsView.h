// MissionsView: a section of the missions' screen. It stays folded as the user has left it, also after a
// restart.
#pragma once
#include "app/missions/screen/BaseMissionsView.h"
#include "engine/scene/TemplateList.h"

namespace Corvid {
class MissionItemView;
class ExpandablePanel;

class MissionsView final : public BaseMissionsView {
 public:
  void Initialize(const MissionSection& section) override;

  void OnCreated() override;

 private:
  void PopulateMissions(const std::vector<Mission>& missions, const MissionSection& section) override;
  void OnFolded();

  Ref<ExpandablePanel> expandablePanel;
  Ref<MissionItemView> missionViewTemplate;

  std::string sectionTitleKey;
  TemplateList<MissionItemView> missionViews;
};
}  // namespace Corvid
