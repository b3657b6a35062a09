// AchievementItemView: an achievement: what for, how far, and since when.
#pragma once
#include "app/missions/Mission.h"
#include "engine/scene/Component.h"

namespace Corvid {
class AchievementItemView final : public Component {
 public:
  using ViewHandler = Handler<void(int index)>;

  // Without a handler a tap does nothing.
  void Initialize(const Mission& mission, ViewHandler viewHandler = {}, int itemIndex = -1);

  void OnCreated() override;

 private:
  void SetProgress(const Mission& mission);
  void OnView() { viewCb(index); }

  Ref<Text> title, progressText, completionDateText;
  Ref<Button> viewButton;  // may be unset

  ViewHandler viewCb;
  int index = -1;
};
}  // namespace Corvid
