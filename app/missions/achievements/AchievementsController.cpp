/*
 * Lists the lasting achievements by the share that is done. Initialize gets them from
 * MissionManager, sorts and repeats them, and tells the list only their number; cells are then
 * filled by index. A tap gives that index back, and the detail screen opens at it with the same
 * list.
 */
#include "app/missions/achievements/AchievementsController.h"

#include <algorithm>

#include "app/missions/MissionManager.h"
#include "app/missions/achievements/AchievementDetailController.h"
#include "app/missions/achievements/AchievementItemView.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/lists/scroll/AutoScrollView.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/base/SortStably.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(AchievementsController, FIELD(achievementList))

static double GetShare(const Mission& mission) {
  // 3 of 5 gives 0.6. A total of 0 counts as 1, as 0/0 would be NaN, which has no place in an
  // order.
  return double(mission.GetCurrentCount()) / std::max(mission.GetTotalCount(), 1);
}

void AchievementsController::OnCreated() {
  Listen(achievementList->CellAdded, &AchievementsController::HandleCellAdded);
}

void AchievementsController::Initialize(const std::any&) {
  // There are only a few sample achievements yet, so each is listed so often.
  static constexpr int REPETITIONS = 10;
  EnsureCreated();
  std::vector<Mission> achievements =
      MissionManager::Instance()->GetAchievements().FilterByMissionPeriodicity(MissionPeriodicity::Foreverly);
  SortStably(achievements, {}, GetShare);
  orderedAchievements.clear();
  // The whole list is appended each time, so A and B become A, B, A, B. An index therefore stands
  // for a place in the list, not for one achievement.
  for (int i = 0; i < REPETITIONS; ++i)
    orderedAchievements.insert(orderedAchievements.end(), achievements.begin(), achievements.end());
  achievementList->Init(int(orderedAchievements.size()));
}

void AchievementsController::HandleCellAdded(const Ref<ScrollCell>& cell, int index) {
  cell->Find<AchievementItemView>()->Initialize(orderedAchievements[size_t(index)],
                                                {this, &AchievementsController::OnViewAchievement}, index);
}

void AchievementsController::OnViewAchievement(int index) {
  Navigator::Open(LayoutDefinitions::GetAchievementDetailScreen(
      AchievementDetailInitializationData{orderedAchievements, index}));
}
}  // namespace Corvid
