// MissionsController: the missions' screen: in front what can be claimed, then a section for each period and
// one for a new user's first steps.
#pragma once
#include "app/missions/screen/BaseMissionsController.h"
#include "app/missions/screen/MissionsView.h"

namespace Corvid {
class MissionsController final : public BaseMissionsController {
 public:
  void OnCreated() override;
  void OnEnabled() override;

 private:
  void OnMissionsReceived(const Missions& missions) override;
  MissionSection MakeSection(std::vector<Mission> missions, std::string title, bool hideIfEmpty);

  Ref<MissionsView> claimMissionsView, ftueMissionsView, missionsViewTemplate;

  TemplateList<MissionsView> missionsViews;
};
}  // namespace Corvid
