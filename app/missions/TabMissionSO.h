// TabMissionSO: a tab of the missions' page, with the missions that it lists.
#pragma once
#include "app/missions/MissionKinds.h"
#include "app/ui/widgets/tabs/TabBaseAsset.h"

namespace Corvid {
struct TabMissionFilter : TabBaseFilter {
  bool isFUTE = false;             // those of a new user's first steps, or the others
  bool BothFUTEAndNormal = false;  // all of them
  MissionStatus missionStatus = MissionStatus::None;
  MissionPeriodicity missionPeriodicity = MissionPeriodicity::None;
  SpecificMissionType missionType = SpecificMissionType::None;
};

class TabMissionDataObject final : public TabBaseDataObject {
 public:
  std::string title;  // a term, or the words themselves
  std::string GetTitle() const override;
};

class TabMissionSO final : public TabBaseAsset {
 public:
  enum class TitleTextEnum { None, THESE_MISSIONS_WILL_EXPIRE_IN };
  BOOST_DESCRIBE_NESTED_ENUM(TitleTextEnum, None, THESE_MISSIONS_WILL_EXPIRE_IN)

  const TabMissionFilter& GetFilter() const { return tabFilter; }
  const TabMissionDataObject& GetDetails() const override { return tabDataObject; }
  // The heading of the tab's list, if it has one.
  std::optional<std::string> GetTiltleText() const;

 private:
  TabMissionFilter tabFilter;
  TabMissionDataObject tabDataObject;
  TitleTextEnum titleText = TitleTextEnum::None;
};
}  // namespace Corvid
