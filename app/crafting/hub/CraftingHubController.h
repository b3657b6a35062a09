// CraftingHubController: the list of the hub's sets.
#pragma once
#include "app/crafting/hub/CraftingAction.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CraftingSetComponent;
class RecycleScrollView;
class ScrollCell;

class CraftingHubController final : public Component {
 public:
  using Sets = std::vector<CraftingSetDefinitionModel>;

  // Sets that are shown already stay where they are. Cards are cached under the tag.
  void Init(Sets sets, const std::string& collectiblesCacheTag, const CraftingHandler& handler);
  // False when there is no such set.
  bool ScrollToSet(const std::string& setId);

  void OnCreated() override;

 private:
  void CanAddCell(int index);
  void OnCellAdded(const Ref<ScrollCell>& cell, int index);
  void OnCellRemoved(const Ref<ScrollCell>& cell, int index);
  void ShowSet(const Ref<ScrollCell>& cell, int index);

  Ref<RecycleScrollView> scrollView;

  Sets orderedSets;
  std::string collectiblesCacheTag;
  CraftingHandler handler;
};
}  // namespace Corvid
