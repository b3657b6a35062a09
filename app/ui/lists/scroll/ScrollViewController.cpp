/*
 * Gives three kinds of scroll view one way to be filled: it passes on their cell events, and
 * starts or clears whichever view it has. The recycling view takes no count, so numItems is kept
 * here to answer its requests.
 */
#include "app/ui/lists/scroll/ScrollViewController.h"

#include "app/ui/lists/scroll/AutoScrollView.h"
#include "app/ui/lists/scroll/RecycleScrollView.h"
#include "app/ui/lists/scroll/SnapScrollView.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ScrollViewController, FIELD(autoScrollView), FIELD(recycleScrollView), FIELD(snapScrollView))

ScrollViewController::Mode ScrollViewController::GetMode() const {
  // With several views set, the first in this order is used; with none, this throws.
  if (snapScrollView) return Mode::Snap;
  if (recycleScrollView) return Mode::Recycle;
  if (autoScrollView) return Mode::Auto;
  throw std::logic_error(
      "Could not determine scroll view mode! At least one type of scroll view ref is required.");
}

void ScrollViewController::OnCreated() {
  Ref<IBaseScrollView> view = autoScrollView;
  if (GetMode() == Mode::Snap) view = snapScrollView;
  if (GetMode() == Mode::Recycle) {
    view = recycleScrollView;
    Listen(recycleScrollView->CanAddCell, &ScrollViewController::OnCanAddCell);
  }
  view->CellAdded.Add(this, [this](const Ref<ScrollCell>& cell, int index) { CellAdded.Raise(cell, index); });
  view->CellRemoved.Add(this,
                        [this](const Ref<ScrollCell>& cell, int index) { CellRemoved.Raise(cell, index); });
}

void ScrollViewController::Init(int count) {
  EnsureCreated();
  // Set before the view starts, as a recycling view asks for cells inside its Init.
  numItems = count;
  switch (GetMode()) {
    case Mode::Auto:
      return autoScrollView->Init(count);
    case Mode::Recycle:
      return recycleScrollView->Init(false, false);
    case Mode::Snap:
      return snapScrollView->Init(count, 0, true);
  }
}

void ScrollViewController::Clear() {
  numItems = 0;
  switch (GetMode()) {
    case Mode::Auto:
      return autoScrollView->Clear();
    case Mode::Recycle:
      return recycleScrollView->Clear();
    case Mode::Snap:
      return snapScrollView->Clear();
  }
}

void ScrollViewController::OnCanAddCell(int index) {
  // An unanswered request ends the list: with numItems 5, index 5 adds nothing and the view stops
  // filling.
  if (index < numItems) recycleScrollView->AddCell(index);
}
}  // namespace Corvid
