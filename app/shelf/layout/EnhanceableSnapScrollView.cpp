/*
 * Keeps a map from each of the carousel's cells to its size reference, and turns the scroll
 * position into a blend between two of those sizes. The carousel's events fill and empty the map.
 * A scroll, or a changed value of a mapped cell, leads through Follow to Refresh, which gives the
 * controller both ends of the blend and a level.
 */
#include "app/shelf/layout/EnhanceableSnapScrollView.h"

#include "app/core/log/AppLog.h"
#include "app/ui/enhanceables/RectTransformEnhanceableValue.h"
#include "app/ui/lists/scroll/SnapScrollView.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(EnhanceableSnapScrollView, FIELD(snapScrollView), FIELD(enhanceableController))

void EnhanceableSnapScrollView::OnCreated() {
  Listen(snapScrollView->CellAdded, &EnhanceableSnapScrollView::OnCellAdded);
  Listen(snapScrollView->CellRemoved, &EnhanceableSnapScrollView::OnCellRemoved);
  Listen(snapScrollView->ScrolledEvent, &EnhanceableSnapScrollView::Follow);
  // The carousel may have been filled while this component was hidden.
  for (const Ref<SnapScrollCell>& cell : snapScrollView->GetCells())
    if (const std::optional<int> index = cell->GetIndex()) OnCellAdded(cell, *index);
  // Sets the first size at once, without waiting for a scroll or a changed value.
  Follow();
}

EnhanceableSnapScrollView::SizeRef EnhanceableSnapScrollView::FindSizeRef(const Ref<ScrollCell>& cell) const {
  const auto found = sizeRefs.find(cell);
  return found == sizeRefs.end() ? nullptr : found->second;
}

void EnhanceableSnapScrollView::OnCellAdded(const Ref<ScrollCell>& cell, int /*index*/) {
  const SizeRef size = cell->Find<RectTransformEnhanceableValueReference>();
  if (!size)
    return AppLog::LogError(
        "EnhanceableSnapScrollView requires a RectTransformEnhanceableValueReference on the cell!");
  // A cell may change its size while the carousel is at rest, when no scroll would lead to a
  // refresh.
  Listen(size->ValueModified, &EnhanceableSnapScrollView::Follow);
  sizeRefs[cell] = size;
}

void EnhanceableSnapScrollView::OnCellRemoved(const Ref<ScrollCell>& cell, int /*index*/) {
  // The map is the way to the reference, so the listener is taken off before the entry goes. A
  // cell that was added without a reference has no entry and passes through unchanged.
  if (const SizeRef size = FindSizeRef(cell))
    size->ValueModified.Remove(this, &EnhanceableSnapScrollView::Follow);
  sizeRefs.erase(cell);
}

void EnhanceableSnapScrollView::Follow() {
  Refresh(snapScrollView->GetCurrentNormalizedPosition());
}

void EnhanceableSnapScrollView::Refresh(double normalizedPosition) {
  static constexpr double AT_REST = 0.02;
  const SizeRef middle = FindSizeRef(snapScrollView->GetCurrentCell());
  // With no size for the middle cell there is nothing to blend from, so the controller keeps its
  // former values.
  if (!middle) return;
  enhanceableController->SetMinValues(middle->GetBaseValue(), middle->GetReferenceValues());
  const SizeRef coming = FindSizeRef(snapScrollView->GetCellByOffset(normalizedPosition > 0 ? 1 : -1));
  const bool blends = coming && std::abs(normalizedPosition) > AT_REST;
  if (blends) enhanceableController->SetMaxValues(coming->GetBaseValue(), coming->GetReferenceValues());
  // At a position of -0.25 the cell at offset -1 gives the maximum and the level is 0.25. Within
  // 0.02 of rest, or without a size for the neighbour, the level is 0 and the former maximum stays
  // unused.
  enhanceableController->Enhance(blends ? std::abs(normalizedPosition) : 0);
}
}  // namespace Corvid
