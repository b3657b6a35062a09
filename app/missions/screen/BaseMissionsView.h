// BaseMissionsView: some of the missions under a title, with the time that is left for them.
#pragma once
#include "app/missions/items/MissionSummaryView.h"

namespace Corvid {
struct MissionSection {
  std::vector<Mission> Missions;
  std::string CollectiblesCacheTag;
  std::string Title = {};
  TimeSpan TimeUntilExpiration = TimeSpan::Greatest();  // the greatest: the missions don't end
  bool HideIfEmpty = false;
  MissionHandler ViewCb, ClaimCb;
};

class BaseMissionsView : public Component {
 public:
  // Lists the missions that can still be worked on or claimed.
  virtual void Initialize(const MissionSection& section);

 protected:
  virtual void PopulateMissions(const std::vector<Mission>& missions, const MissionSection& section) = 0;

 private:
  Ref<Text> title;
  Ref<TimerView> timer;
  Ref<SceneObject> listRoot, emptyRoot;
};
}  // namespace Corvid
