// AchievementsController: the achievements in a list, those furthest from their end first.
#pragma once
#include "app/missions/Mission.h"
#include "app/ui/navigation/IInitializer.h"
#include "engine/scene/Component.h"

namespace Corvid {
class AutoScrollView;
class ScrollCell;

class AchievementsController final : public Component, public IInitializer {
 public:
  void Initialize(const std::any& initializerData) override;

  void OnCreated() override;

 private:
  void HandleCellAdded(const Ref<ScrollCell>& cell, int index);
  void OnViewAchievement(int index);

  Ref<AutoScrollView> achievementList;

  std::vector<Mission> orderedAchievements;
};
}  // namespace Corvid
