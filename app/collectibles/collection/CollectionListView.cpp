/*
 * Turns the cells of a scroll view into places for cards and passes their coming and going on to
 * its listeners. It remembers which place holds which index, so that RepeatCells can announce them
 * again without rebuilding the grid. Init and SetItemCount also decide whether the message for an
 * empty list shows, and Clear hides it.
 */
#include "app/collectibles/collection/CollectionListView.h"

#include "app/ui/lists/scroll/AutoScrollView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(CollectionListView, FIELD(scrollView), FIELD(noCollectiblesMessageTerm), FIELD(noCollectiblesText),
          FIELD(noCollectiblesRoot))

static Ref<SceneObject> PlaceIn(const Ref<ScrollCell>& cell) {
  // Each cell has to be a LoadableScrollCell, as the result of the cast is used unchecked.
  return cell.As<LoadableScrollCell>()->GetAttachPoint()->GetObject();
}

void CollectionListView::OnCreated() {
  Listen(scrollView->CellAdded, &CollectionListView::OnCellAdded);
  Listen(scrollView->CellRemoved, &CollectionListView::OnCellRemoved);
  Listen(scrollView->ScrolledEvent, &CollectionListView::OnScrolled);
  if (!noCollectiblesRoot && noCollectiblesText) noCollectiblesRoot = noCollectiblesText->GetObject();
  if (noCollectiblesText && !noCollectiblesMessageTerm.empty() && noCollectiblesMessageTerm != "-")
    noCollectiblesText->SetTerm(noCollectiblesMessageTerm);
  noCollectiblesRoot.Show(false);
}

void CollectionListView::Init(int numItems, std::optional<double> normalizedPosition) {
  EnsureCreated();
  // Halted first, so that a scroll under way can't carry the grid off from its new position.
  scrollView->Halt();
  scrollView->Init(numItems, normalizedPosition);
  noCollectiblesRoot.Show(numItems < 1);
}

void CollectionListView::SetItemCount(int numItems) {
  // Positions run from 1 at the top to 0 at the end. If a shorter list leaves the grid at -0.2, it
  // is set back to 0.
  scrollView->Init(numItems, {}, true);
  // A list that has lost its last rows may lie beyond its end.
  if (scrollView->GetScrollPosition() < 0) scrollView->ScrollToPosition(0);
  noCollectiblesRoot.Show(numItems < 1);
}

void CollectionListView::RepeatCells() {
  // Works on a copy, because a listener may cause cells to come or go, which changes places during
  // the loop. The event is raised directly rather than through OnCellAdded, so no blank shape
  // covers the cards on show.
  for (const auto& [index, place] : std::map(places)) CellAdded.Raise(place, index);
}

void CollectionListView::Clear() {
  EnsureCreated();
  scrollView->Clear();
  // A cleared grid is not an empty collection: its count may still be on the way.
  noCollectiblesRoot.Show(false);
}

// ---- Cells

void CollectionListView::ShowPlaceholder(const Ref<SceneObject>& place, bool on) {
  const Ref<LoadableScrollCell> cell = place ? place->GetAbove<LoadableScrollCell>(Inactive::Too) : nullptr;
  if (cell) on ? cell->ShowLoading() : cell->HideLoading();
}

void CollectionListView::OnCellAdded(const Ref<ScrollCell>& cell, int index) {
  const Ref<SceneObject> place = places[index] = PlaceIn(cell);
  // Shown before the event, since a listener may put the card in at once and hide the shape. The
  // other way round, the shape would come back over the finished card.
  ShowPlaceholder(place, true);
  CellAdded.Raise(place, index);
}

void CollectionListView::OnCellRemoved(const Ref<ScrollCell>& cell, int index) {
  const Ref<SceneObject> place = PlaceIn(cell);
  // Matched by place, not by index. If index 4 has already moved from place A to place B, the late
  // removal of A must not erase the entry for B.
  std::erase_if(places, [&](const auto& entry) { return entry.second == place; });
  CellRemoved.Raise(place, index);
}

// ---- The grid

int CollectionListView::GetMaxVisibleItemCount() const {
  return scrollView->GetMaxVisibleItemCount();
}

std::optional<ItemRange> CollectionListView::GetVisibleItemIndices() const {
  return scrollView->GetVisibleItemIndices();
}

int CollectionListView::GetColumnCount() const {
  return scrollView->GetPersistentColumnCount();
}

double CollectionListView::GetNormalizedPosition() const {
  return scrollView->GetScrollPosition();
}

void CollectionListView::ScrollToTop() {
  scrollView->ScrollToTop();
}

void CollectionListView::ScrollToIndex(int index) {
  scrollView->ScrollToIndex(index);
}

void CollectionListView::ScrollEndToIndex(int index) {
  scrollView->ScrollEndToIndex(index);
}

void CollectionListView::SetScrollbar(const Ref<ReleaseScrollbar>& scrollbar) {
  scrollView->SetScrollbar(scrollbar);
}

void CollectionListView::RemoveScrollbar(const Ref<ReleaseScrollbar>& scrollbar) {
  scrollView->RemoveScrollbar(scrollbar);
}
}  // namespace Corvid
