/*
 * Takes one pooled scene object for a carousel item when its first cell appears and gives it back
 * when its last cell goes. Cell events of the view drive this, and the map from item index to
 * point and cell count is the shared state. Each point's place follows from how far its item is
 * from the middle, so the points are placed anew when a cell comes, on selection and on scrolling,
 * before listeners hear of it on the latter two.
 */
#include "app/ui/lists/carousel/SnapScrollModelRig.h"

#include "app/ui/pools/TemplateObjectPool.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(SnapScrollModelRig, FIELD(snapScrollView), FIELD(attachPointPool), FIELD(root), FIELD(spacing),
          FIELD(backstep), FIELD(rotateAngle))

void SnapScrollModelRig::OnCreated() {
  Listen(snapScrollView->CellAdded, &SnapScrollModelRig::OnCellAdded);
  Listen(snapScrollView->CellRemoved, &SnapScrollModelRig::OnCellRemoved);
  Listen(snapScrollView->CellSelected, &SnapScrollModelRig::OnCellSelected);
  Listen(snapScrollView->CellDeselected, &SnapScrollModelRig::OnCellDeselected);
  Listen(snapScrollView->ScrolledEvent, &SnapScrollModelRig::OnScrolled);
  // The carousel may have been filled while this rig was hidden.
  for (const Ref<SnapScrollCell>& cell : snapScrollView->GetCells())
    if (const std::optional<int> index = cell->GetIndex()) OnCellAdded(cell, *index);
}

Ref<SceneObject> SnapScrollModelRig::GetAttachObjectAtIndex(int index) const {
  const auto found = attachObjects.find(index);
  return found == attachObjects.end() ? nullptr : found->second.Object;
}

void SnapScrollModelRig::OnCellAdded(const Ref<ScrollCell>& /*cell*/, int index) {
  // The lookup creates a missing entry with a count of 0, so the first cell takes a point from the
  // pool and a second one on a wrapped item only raises the count to 2.
  if (Point& point = attachObjects[index]; point.Cells++ == 0) {
    point.Object = attachPointPool->GetObject(root);
    point.Object->SetName("Attach" + std::to_string(index));
  }
  AttachPointAdded.Raise(GetAttachObjectAtIndex(index), index);
  UpdatePositions();
}

void SnapScrollModelRig::OnCellRemoved(const Ref<ScrollCell>& /*cell*/, int index) {
  const auto found = attachObjects.find(index);
  // With two cells on an item, the first removal leaves 1 and ends here; the second reaches 0 and
  // releases the point.
  if (found == attachObjects.end() || --found->second.Cells > 0) return;
  // Copied because the erase destroys the entry, while the pool still needs the object.
  const Ref<SceneObject> point = found->second.Object;
  // Raised while the point is still in the map and not yet back in the pool, so listeners can look
  // it up.
  AttachPointRemoved.Raise(point, index);
  attachObjects.erase(index);
  attachPointPool->ReturnToPool(point);
}

void SnapScrollModelRig::OnCellSelected(const Ref<SnapScrollCell>& /*cell*/, int index,
                                        int /*displayIndex*/) {
  UpdatePositions();
  if (const Ref<SceneObject> point = GetAttachObjectAtIndex(index)) AttachPointSelected.Raise(point, index);
}

void SnapScrollModelRig::OnCellDeselected(const Ref<SnapScrollCell>& /*cell*/, int index,
                                          int /*displayIndex*/) {
  if (const Ref<SceneObject> point = GetAttachObjectAtIndex(index)) AttachPointDeselected.Raise(point, index);
}

void SnapScrollModelRig::OnScrolled(double position, int index,
                                    SnapScrollView::TransitionType /*transition*/) {
  UpdatePositions();
  ScrolledEvent.Raise(position, index);
}

// An item that is too far away to have a cell is a neighbour the other way round.
int SnapScrollModelRig::GetOffsetOf(int index) const {
  // With the middle on item 0 and two cells outside, item 9 has offset 9, which is too far, so its
  // distance is asked for in direction -1.
  const int middle = snapScrollView->GetItemIndex(), offset = index - middle;
  if (std::abs(offset) <= snapScrollView->GetOutsideCellCount()) return offset;
  return snapScrollView->GetOffsetBetweenIndexes(middle, index, offset > 0 ? -1 : 1);
}

void SnapScrollModelRig::UpdatePositions() {
  for (const auto& [index, point] : attachObjects) {
    const double away = GetOffsetOf(index) - snapScrollView->GetCurrentNormalizedPosition();
    Placement& placement = point.Object->GetPlacement();
    // The square sends both sides back alike: with spacing 3 and backstep 0.5, a point 2 away gets
    // X 6 and Z 2, one at -2 gets X -6 and Z 2.
    placement.SetLocalPosition({away * spacing, placement.GetLocalPosition().Y, backstep * away * away});
    placement.SetLocalRotation(Quaternion::FromEuler({0, away * rotateAngle, 0}));
  }
}
}  // namespace Corvid
