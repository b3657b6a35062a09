// AchievementDetailController: achievements large, one at a time.
#pragma once
#include "app/missions/Mission.h"
#include "app/ui/navigation/IInitializer.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ScrollCell;
class SnapScrollView;

struct AchievementDetailInitializationData {
  std::vector<Mission> collectibleList;  // to page through
  // Counted from 0 within collectibleList; the list of achievements passes the place of the tapped
  // item.
  int startIndex = 0;
};

class AchievementDetailController final : public Component,
                                          public ITypedInitializer<AchievementDetailInitializationData> {
 public:
  void Initialize(const AchievementDetailInitializationData& data) override;

  void OnCreated() override;

 private:
  void OnItemAdded(const Ref<ScrollCell>& cell, int index);

  Ref<SnapScrollView> scrollView;

  // A copy, so the opener's list may go. Cells index into it, so its size must match the count
  // given to the scroll view.
  std::vector<Mission> achievements;
};
}  // namespace Corvid
