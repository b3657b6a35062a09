// CraftingSetComponent: one set of the hub: its title, how long it is open, and its crafts.
#pragma once
#include "app/crafting/hub/CraftingAction.h"
#include "engine/scene/TemplateList.h"

namespace Corvid {
class CraftingItemComponent;
class TimerView;

class CraftingSetComponent final : public Component {
 public:
  using Component::Show;
  void Show(const CraftingSetDefinitionModel& set, const std::string& collectiblesCacheTag,
            const CraftingHandler& handler);
  void Hide();

  void OnCreated() override;

 private:
  void ToggleSetTimer(std::optional<DateTime> end);
  void OnEnd();

  Ref<Text> setTitle;
  Ref<TimerView> setTimer;
  Ref<SceneObject> noCraftRoot;
  Ref<CraftingItemComponent> craftingItemTemplate;

  TemplateList<CraftingItemComponent> itemViews;
};
}  // namespace Corvid
