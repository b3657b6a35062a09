/*
 * Three lists that take events with the earliest first and show the latest in row 0. The two
 * scroll views store the events and let the row callbacks read them, while ContestEventsView fills
 * its rows directly. New rows push the older ones down, so the auto-scrolling list and
 * ContestEventsView add the growth in height to the scroll offset once the user has scrolled past
 * shiftToStopAutoScroll.
 */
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

static double TopOf(const Ref<Rectangle>& rectangle) {
  return rectangle->GetCorners()[1].Y;
}

void ContestEventsAutoScrollView::Show(ContestEvents events, bool scoringFinished) {
  // Stored before Show, since the row callbacks read data by index.
  data = std::move(events);
  if (noEventsText) noEventsText->SetTerm(scoringFinished ? noEventsHappenedText : noEventsAvailableText);
  Show(int(data.size()));
}

void ContestEventsAutoScrollView::InitScrollView() {
  if (!GetScrollPosition()) return BaseAutoPooledScrollView::InitScrollView();
  Rectangle& content = *scrollView->Content;
  // Both are measured before Init changes the content's height.
  const double offset = GetScrollOffset(content, Axis::Y), height = content.GetHeight();
  scrollView->Init(GetNumItems(), {}, true);
  const double growth = content.GetHeight() - height;
  // Near the top the offset is left alone, so the new rows come into sight.
  if (offset <= shiftToStopAutoScroll || growth <= 0) return;
  // An offset of 100 with content growing from 600 to 680 becomes 180, which keeps the same rows
  // in view.
  SetScrollOffset(content, Axis::Y, offset + growth);
  scrollView->Init(GetNumItems(), {}, true);
}

void ContestEventsRecycleScrollView::Show(ContestEvents events, bool) {
  data = std::move(events);
  Show(int(data.size()));
}

void ContestEventsView::Show(ContestEvents events, bool) {
  const Ref<ScrollArea> area = GetObject()->GetAbove<ScrollArea>();
  const Ref<Rectangle> rows = Rectangle::Of(*GetObject());
  // Taken before Show changes the number of rows, as the growth is measured against it.
  const double height = rows->GetHeight();
  const double scrolledPast = area ? TopOf(rows) - TopOf(area->Viewport) : 0;
  Show(int(events.size()));
  for (int row = 0; row < GetViewCount(); ++row) GetView(row)->Show(events[events.size() - 1 - size_t(row)]);
  const double growth = rows->GetHeight() - height;
  // Without a scroll area scrolledPast is 0, so area isn't used here as long as
  // shiftToStopAutoScroll isn't negative.
  if (scrolledPast > shiftToStopAutoScroll && growth > 0)
    SetScrollOffset(*area->Content, Axis::Y, GetScrollOffset(*area->Content, Axis::Y) + growth);
}
}  // namespace Corvid
