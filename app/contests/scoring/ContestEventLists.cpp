#include "app/contests/scoring/ContestEventLists.h"

#include "app/ui/lists/scroll/Anchoring.h"
#include "app/ui/lists/scroll/AutoScrollView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/Space.h"

namespace Corvid {
COMPONENT(ContestEventsAutoScrollView, FIELD(noEventsText), FIELD(noEventsAvailableText),
          FIELD(noEventsHappenedText), FIELD(shiftToStopAutoScroll), BASE(BaseAutoPooledScrollView))
COMPONENT(ContestEventsRecycleScrollView, BASE(BaseRecyclePooledScrollView))
COMPONENT(ContestEventsView, FIELD(shiftToStopAutoScroll), BASE(BasePooledView))

void ContestEventsAutoScrollView::Show(ContestEvents events, bool scoringFinished) {
  data = std::move(events);
  if (noEventsText) noEventsText->SetTerm(scoringFinished ? noEventsHappenedText : noEventsAvailableText);
  Show(int(data.size()));
}

void ContestEventsAutoScrollView::InitScrollView() {
  if (!GetScrollPosition()) return BaseAutoPooledScrollView::InitScrollView();
  Rectangle& content = *scrollView->Content;
  const double offset = GetScrollOffset(content, Axis::Y), height = content.GetHeight();
  scrollView->Init(GetNumItems(), {}, true);
  const double growth = content.GetHeight() - height;
  if (offset <= shiftToStopAutoScroll || growth <= 0) return;
  SetScrollOffset(content, Axis::Y, offset + growth);
  scrollView->Init(GetNumItems(), {}, true);
}

void ContestEventsRecycleScrollView::Show(ContestEvents events, bool) {
  data = std::move(events);
  Show(int(data.size()));
}

void ContestEventsView::Show(ContestEvents events, bool) {
  Rectangle& container = *Rectangle::Of(*GetObject());
  const double height = container.GetHeight();
  Show(int(events.size()));
  for (int row = 0; row < GetViewCount(); ++row) GetView(row)->Show(events[events.size() - 1 - size_t(row)]);
  const double offset = GetScrollOffset(container, Axis::Y), growth = container.GetHeight() - height;
  if (offset > shiftToStopAutoScroll && height > 0 && growth > 0)
    SetScrollOffset(container, Axis::Y, offset + growth);
}
}  // namespace Corvid
