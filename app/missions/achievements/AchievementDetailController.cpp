/*
 * Pages through achievements in a snapping scroll view. Initialize gives the view only a count and
 * a start index; each cell it adds comes back through OnItemAdded, which fills it by index.
 */
#include "app/missions/achievements/AchievementDetailController.h"

#include "app/missions/achievements/AchievementItemView.h"
#include "app/ui/lists/scroll/SnapScrollView.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(AchievementDetailController, FIELD(scrollView))

void AchievementDetailController::OnCreated() {
  Listen(scrollView->CellAdded, &AchievementDetailController::OnItemAdded);
}

void AchievementDetailController::Initialize(const AchievementDetailInitializationData& data) {
  EnsureCreated();
  // Stored before Init, as the cells that Init adds read it.
  achievements = data.collectibleList;
  scrollView->Init(int(achievements.size()), data.startIndex, achievements.size() > 1);
}

void AchievementDetailController::OnItemAdded(const Ref<ScrollCell>& cell, int index) {
  cell->Find<AchievementItemView>()->Initialize(achievements[size_t(index)]);
}
}  // namespace Corvid
