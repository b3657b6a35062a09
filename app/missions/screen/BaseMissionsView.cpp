/*
 * Fills a section with its open missions and decides which of its parts are visible, while the
 * derived view's PopulateMissions makes the rows.
 */
#include "app/missions/screen/BaseMissionsView.h"

#include "app/ui/utilities/OptionalWidgets.h"
#include "app/ui/widgets/figures/TimerView.h"
#include "engine/base/SortStably.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(BaseMissionsView, FIELD(title), FIELD(timer), FIELD(listRoot), FIELD(emptyRoot))

static std::vector<Mission> GetOpenMissions(std::vector<Mission> missions) {
  std::erase_if(missions, [](const Mission& mission) {
    return mission.GetStatus() != MissionStatus::InProgress &&
           mission.GetStatus() != MissionStatus::Claimable;
  });
  // Sorting by id gives the same order however the missions come in, so TabMissionsView can
  // compare an old and a new list row by row.
  SortStably(missions, {}, &Mission::GetInstanceId);
  return missions;
}

void BaseMissionsView::Initialize(const MissionSection& section) {
  ShowOptionalText(title, section.Title);
  const TimeSpan left = section.TimeUntilExpiration;
  const bool ends = left >= TimeSpan() && left != TimeSpan::Greatest();
  timer.Show(ends);
  if (ends) timer->StartTimer(left);

  const std::vector<Mission> open = GetOpenMissions(section.Missions);
  // This tests the unfiltered missions: if a section with HideIfEmpty has two missions and neither
  // is open, it stays and shows emptyRoot.
  GetObject()->SetActive(!section.Missions.empty() || !section.HideIfEmpty);
  listRoot.Show(!open.empty());
  emptyRoot.Show(open.empty());
  PopulateMissions(open, section);
}
}  // namespace Corvid
