/*
 * Fills a recycling scroll view with one cell for each crafting set. The scroll view asks for
 * cells by index, and each added cell finds its set in orderedSets by that index. The cache tag
 * and the handler are stored by Init, because cells are also filled later, while the user scrolls.
 */
#include "app/crafting/hub/CraftingHubController.h"

#include "app/crafting/hub/CraftingSetComponent.h"
#include "app/ui/lists/scroll/RecycleScrollView.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(CraftingHubController, FIELD(scrollView))

void CraftingHubController::OnCreated() {
  Listen(scrollView->CanAddCell, &CraftingHubController::CanAddCell);
  Listen(scrollView->CellAdded, &CraftingHubController::OnCellAdded);
  Listen(scrollView->CellRemoved, &CraftingHubController::OnCellRemoved);
}

void CraftingHubController::Init(Sets sets, const std::string& cacheTag, const CraftingHandler& newHandler) {
  EnsureCreated();
  collectiblesCacheTag = cacheTag;
  handler = newHandler;
  // Must run before orderedSets is overwritten. The same ids in the same order, A, B after A, B,
  // only refill the visible cells; B, A or A, B, C set the scroll view up again.
  const bool areSame = std::ranges::equal(sets, orderedSets, {}, &CraftingSetDefinitionModel::GetSetId,
                                          &CraftingSetDefinitionModel::GetSetId);
  orderedSets = std::move(sets);
  if (!areSame) return scrollView->Init(false, false);
  int index = scrollView->GetVisibleItemIndices()->First;
  for (const Ref<RecycleScrollCell>& cell : scrollView->GetVisibleCells()) ShowSet(cell, index++);
}

bool CraftingHubController::ScrollToSet(const std::string& setId) {
  const auto set = std::ranges::find(orderedSets, setId, &CraftingSetDefinitionModel::GetSetId);
  if (set == orderedSets.end()) return false;
  scrollView->ScrollContentToCell(int(set - orderedSets.begin()));
  return true;
}

void CraftingHubController::CanAddCell(int index) {
  // Adding nothing ends the list: with 3 sets, index 2 gets a cell and index 3 doesn't.
  if (index < int(orderedSets.size())) scrollView->AddCell(index);
}

void CraftingHubController::OnCellAdded(const Ref<ScrollCell>& cell, int index) {
  ShowSet(cell, index);
}

void CraftingHubController::OnCellRemoved(const Ref<ScrollCell>& cell, int) {
  cell->Find<CraftingSetComponent>()->Hide();
}

void CraftingHubController::ShowSet(const Ref<ScrollCell>& cell, int index) {
  cell->Find<CraftingSetComponent>()->Show(orderedSets[size_t(index)], collectiblesCacheTag, handler);
}
}  // namespace Corvid
