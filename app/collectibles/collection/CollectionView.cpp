/*
 * Shows a collection as a carousel of categories and passes on what the user does there as events.
 * Init clears the old state, then fills the strip and the carousel; the cell callbacks hand
 * listeners the CollectionListController in a cell together with its category index. The member
 * selectedList ties the parts together: selecting a cell sets it, Clear empties it, and the count
 * and the vertical scrollbar are worked out from it. Buttons and search just raise events.
 */
#include "app/collectibles/collection/CollectionView.h"

#include "app/collectibles/collection/CollectionListController.h"
#include "app/core/text/TermLookup.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/formatting/RichTextExtensions.h"
#include "app/ui/input/HighlightToggle.h"
#include "app/ui/lists/scroll/SnapScrollView.h"
#include "app/ui/lists/scrollbars/ReleaseScrollbar.h"
#include "app/ui/widgets/Searchbar.h"
#include "app/ui/widgets/figures/RoosterItem.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(CollectionView, FIELD(categoryScrollView), FIELD(categoryTab), FIELD(categoryText),
          FIELD(countText), FIELD(sortNameText), FIELD(flipButton), FIELD(sortFilterButton),
          FIELD(toggleFlagsButton), FIELD(flipImage), FIELD(toggledOnImage), FIELD(toggledOffImage),
          FIELD(searchbar), FIELD(scrollbar), FIELD(verticalScrollbar), FIELD(filterBadge),
          FIELD(filterHighlight), FIELD(noItemsMark), FIELD(failureMark), FIELD(objectsToShowOnSearch),
          FIELD(objectsToHideOnSearch), FIELD(isSearch))

void CollectionView::OnCreated() {
  Listen(categoryScrollView->CellAdded, &CollectionView::OnCellAdded);
  Listen(categoryScrollView->CellRemoved, &CollectionView::OnCellRemoved);
  Listen(categoryScrollView->CellSelected, &CollectionView::OnCellSelected);
  Listen(categoryScrollView->CellDeselected, &CollectionView::OnCellDeselected);
  Listen(scrollbar->ValueChanged, &CollectionView::OnQuickScroll);
  Listen(flipButton->Clicked, &CollectionView::OnFlipClicked);
  sortFilterButton->Clicked.Add(this, [this] { SortFilterEvent.Raise(); });
  toggleFlagsButton->Clicked.Add(this, [this] { ToggleFlagsEvent.Raise(); });
  searchbar->OnValueSet.Add(this, [this](const std::string& text) { SearchEvent.Raise(text); });
  scrollbar.Show(false);
  // The scene may set isSearch, or a caller may have set it before creation, so the objects are
  // brought in line with it here.
  SetIsSearch(isSearch);
}

// ---- Categories

void CollectionView::Init(std::vector<PreviewScrollbar::NodeData> categoryNodeData, int startIndex) {
  // Clear also makes sure that OnCreated has run, so the cell listeners are in place before the
  // carousel is filled.
  Clear();
  const int numCategories = int(categoryNodeData.size());
  if (numCategories == 0)
    return noItemsMark ? noItemsMark.Show() : SetCategoryText(TermLookup::Get("Cards/No Cards"));
  // One category leaves nothing to jump to, so the strip stays hidden (1 > 1 is false). It is
  // filled all the same, because OnCellSelected sets its value.
  scrollbar.Show(numCategories > 1);
  scrollbar->Init(std::move(categoryNodeData), startIndex);
  categoryScrollView->Init(numCategories, startIndex, true);
}

void CollectionView::Clear() {
  EnsureCreated();
  noItemsMark.Show(false);
  failureMark.Show(false);
  SetCategoryText("");
  categoryScrollView->Clear();
  scrollbar.Show(false);
  // Emptied before the count is shown: ShowCollectibleCount then finds no list, blanks the text
  // and hides the vertical scrollbar.
  selectedList = nullptr;
  ShowCollectibleCount();
}

std::vector<std::pair<CollectionView::List, int>> CollectionView::GetLists() const {
  std::vector<std::pair<List, int>> lists;
  // A cell without an index shows no category and is left out. The test is on the optional, not on
  // the number, so category 0 is kept.
  for (const Ref<SnapScrollCell>& cell : categoryScrollView->GetCells())
    if (const auto index = cell->GetIndex())
      lists.emplace_back(cell->Find<CollectionListController>(), *index);
  return lists;
}

void CollectionView::DestroyCollectibles() {
  for (const auto& [list, index] : GetLists()) list->DestroyCollectibles();
}

void CollectionView::Refresh(bool keepScrollPosition) {
  for (const auto& [list, index] : GetLists()) list->ReloadCollectibles(keepScrollPosition);
}

bool CollectionView::RefreshCategory(int categoryIndex, const std::stop_token& token) {
  if (!categoryScrollView->GetCellByCellIndex(categoryIndex)) return false;
  // The index serves just for the test above. Nothing waits for the reloads, so true doesn't tell
  // how they end.
  for (const auto& [list, index] : GetLists()) Forget(list->Reload(token));
  return true;
}

void CollectionView::OnCellAdded(const Ref<ScrollCell>& cell, int index) {
  const List list = cell->Find<CollectionListController>();
  Listen(list->CollectibleCountUpdated, &CollectionView::ShowCollectibleCount);
  CategoryCreated.Raise(list, index);
}

// A selected cell may lose its category without being deselected first.
void CollectionView::OnCellRemoved(const Ref<ScrollCell>& cell, int index) {
  const List list = cell->Find<CollectionListController>();
  // Taken back here as well as in OnCellDeselected. The list is reset before listeners hear that
  // its category is gone.
  list->RemoveScrollbar(verticalScrollbar);
  list->Reset();
  CategoryRemoved.Raise(list, index);
}

void CollectionView::OnCellSelected(const Ref<SnapScrollCell>& cell, int index, int) {
  selectedList = cell->Find<CollectionListController>();
  selectedList->SetScrollbar(verticalScrollbar);
  scrollbar->SetValue(index, true);
  ShowCollectibleCount();
  // Set before the event, so that a listener's own SetCategoryText comes last and wins.
  SetCategoryText(Format("Category {0}", index));  // unless a listener knows the category's name
  // A copy of the reference is passed, because a listener that calls Clear would otherwise empty
  // the very list it was handed.
  CategorySelected.Raise(List(selectedList), index);
}

void CollectionView::OnCellDeselected(const Ref<SnapScrollCell>& cell, int index, int) {
  const List list = cell->Find<CollectionListController>();
  list->RemoveScrollbar(verticalScrollbar);
  CategoryDeselected.Raise(list, index);
}

void CollectionView::OnQuickScroll(int index) {
  categoryScrollView->JumpToIndex(index);
}

void CollectionView::SetCategoryText(std::string text) {
  categoryTab.Show(!text.empty());
  RichTextExtensions::SetTextWithEvent(categoryText, text);
}

void CollectionView::ShowCollectibleCount() {
  // An empty optional means no list, or a list without a count. It blanks the text and, as it
  // compares less than 0, hides the scrollbar; a count of 0 is written but hides the scrollbar
  // too.
  const std::optional<int> count = selectedList ? selectedList->GetCollectibleCount() : std::nullopt;
  if (countText) RichTextExtensions::SetTextWithEvent(countText, count ? Format("{0:N0}", *count) : "");
  verticalScrollbar.Show(count > 0);
}

// ---- Search and buttons

void CollectionView::ClearSearch() {
  searchbar->Clear();
}

void CollectionView::SetIsSearch(bool value) {
  isSearch = value;
  for (const Ref<SceneObject>& object : objectsToHideOnSearch) object.Show(!isSearch);
  for (const Ref<SceneObject>& object : objectsToShowOnSearch) object.Show(isSearch);
}

void CollectionView::SetSortFilterChoice(std::string sortName, int filterCount) {
  // Tested before the name is moved away. An empty name hides the text, and a filter count of 0
  // turns the highlight off.
  sortNameText.Show(!sortName.empty());
  if (sortNameText) sortNameText->SetText(std::move(sortName));
  if (filterBadge) filterBadge->SetRoosterCount(filterCount);
  if (filterHighlight) filterHighlight->SetHighlightState(filterCount > 0);
}

void CollectionView::SetFlipButtonInteractable(bool interactable) {
  flipButton->SetInteractable(interactable);
}

void CollectionView::SetToggleFlagsButtonInteractable(bool interactable) {
  toggleFlagsButton->SetInteractable(interactable);
}

void CollectionView::OnFlipClicked() {
  AnalyticsManager::TrackEvent(AnalyticsConstants::COLLECTION_FLIP_ALL_CARDS);
  FlipEvent.Raise();
}

void CollectionView::RotateFlipButtonImage() {
  Placement& image = flipImage->GetPlacement();
  const Vector3 scale = image.GetLocalScale();
  // Mirrors the image: X goes from 1 to -1, and back to 1 at the next call.
  image.SetLocalScale({-scale.X, scale.Y, scale.Z});
}

void CollectionView::SwapToggleFlags(bool flagsOn) {
  toggledOnImage.Show(flagsOn);
  toggledOffImage.Show(!flagsOn);
}
}  // namespace Corvid
