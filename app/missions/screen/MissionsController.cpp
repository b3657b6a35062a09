/*
 * Sorts the missions into a section for claiming, one for each periodicity and one for first
 * steps, and gives each section to a view. MakeSection binds the views' callbacks to this
 * controller, so viewing and claiming end up in the base class. The stored fold states are read in
 * OnCreated into a dictionary shared with MissionsView, which has to be filled before a section is
 * first initialised.
 */
#include "app/missions/screen/MissionsController.h"

#include <boost/json.hpp>

#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/core/text/TermLookup.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(MissionsController, FIELD(claimMissionsView), FIELD(ftueMissionsView), FIELD(missionsViewTemplate),
          BASE(BaseMissionsController))

using enum MissionPeriodicity;
static constexpr MissionPeriodicity missionOrder[] = {Foreverly, Daily, Weekly, Monthly, Yearly};

static void ReadCollapsedStates() {
  boost::system::error_code error;
  const Json stored = boost::json::parse(VenzoPlayerPrefs::missionIdToCollapsedState.GetValue(), error);
  // With an error code, parse doesn't throw but yields a null value, so empty or damaged text ends
  // here and the sections keep the state they have.
  if (!stored.is_object()) return;
  for (const auto& [title, isExpanded] : stored.get_object())
    if (isExpanded.is_bool())
      VenzoPlayerPrefs::MissionIdToCollapsedStateDictionary[title] = isExpanded.get_bool();
}

void MissionsController::OnCreated() {
  ReadCollapsedStates();
  missionsViews = TemplateList(missionsViewTemplate);
}

void MissionsController::OnEnabled() {
  BaseMissionsController::OnEnabled();
  Refresh();
}

void MissionsController::OnMissionsReceived(const Missions& missions) {
  std::vector<Mission> claimable, firstSteps, others[std::size(missionOrder)];
  for (size_t i = 0; i < std::size(missionOrder); ++i)
    for (const Mission& mission : missions.FilterByMissionPeriodicity(missionOrder[i])) {
      // Claimable is tested first, so a claimable first step goes to the claim section and no
      // mission is listed twice. Missions that are no longer open are sorted in too;
      // BaseMissionsView leaves them out.
      const bool isClaimable = mission.GetStatus() == MissionStatus::Claimable;
      (isClaimable ? claimable : mission.IsFtue() ? firstSteps : others[i]).push_back(mission);
    }

  // Once there was something to claim, this section stays, also when it is empty.
  claimMissionsView->Initialize(MakeSection(std::move(claimable), TermLookup::Get("Missions/READY_TO_CLAIM"),
                                            !claimMissionsView->GetObject()->IsActive()));
  // Only makes sure that there is a view for each entry of missionOrder, as the loop below indexes
  // both alike.
  missionsViews.Resize(int(std::size(missionOrder)), [](const Ref<MissionsView>&, int) {});
  for (size_t i = 0; i < std::size(missionOrder); ++i) {
    const MissionPeriodicity periodicity = missionOrder[i];
    MissionSection section = MakeSection(std::move(others[i]), DeterminePeriodicityString(periodicity),
                                         periodicity != Daily && periodicity != Weekly);
    section.TimeUntilExpiration = missions.GetTimeRemaining(periodicity);
    missionsViews.Items()[i]->Initialize(section);
  }
  ftueMissionsView->Initialize(MakeSection(std::move(firstSteps), TermLookup::Get("Missions/FTUE"), true));
}

MissionSection MissionsController::MakeSection(std::vector<Mission> missions, std::string title,
                                               bool hideIfEmpty) {
  // TimeUntilExpiration keeps its default, so no timer shows unless the caller sets a time, as the
  // loop over the periods does.
  return {.Missions = std::move(missions),
          .CollectiblesCacheTag = COLLECTIBLES_CACHE_TAG,
          .Title = std::move(title),
          .HideIfEmpty = hideIfEmpty,
          .ViewCb = {this, &MissionsController::OnViewMission},
          .ClaimCb = {this, &MissionsController::OnClaimMission}};
}
}  // namespace Corvid
