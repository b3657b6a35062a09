// The three scroll views, under a finger and by code.
#include <fmt/format.h>

#include "app/ui/lists/scroll/AutoScrollView.h"
#include "app/ui/lists/scroll/RecycleScrollView.h"
#include "app/ui/lists/scroll/SnapScrollView.h"
#include "app/ui/lists/widgets/DragHandlerMediator.h"
#include "engine/ui/input/TouchArea.h"
#include "engine/ui/layout/SizeHint.h"
#include "tests/app/ui/lists/ListTest.h"

using namespace Corvid;

namespace {
using Heard = std::vector<std::string>;

class ScrollViewTest : public ListTest {
 protected:
  // Notes events in the order they come, as "added 3". Tests call it after Init, so that the first
  // cells aren't in the record.
  void Watch(const Ref<IBaseScrollView>& view) {
    const auto note = [this](IBaseScrollView::CellEvent& event, const char* what) {
      // The text is captured as a pointer, which stays good because the callers pass string
      // literals.
      event.Add(screen, [this, what](const Ref<ScrollCell>&, int index) {
        heard.push_back(fmt::format("{} {}", what, index));
      });
    };
    note(view->CellActivated, "activated");
    note(view->CellAdded, "added");
    note(view->CellDeactivated, "deactivated");
    note(view->CellRemoved, "removed");
  }
  // Answers the feed's question for more rows by adding them, and gives each its height as it is
  // added. rowHeight is read at that moment, so a test can change it for the rows still to come.
  Ref<RecycleScrollView> ShowFeed() {
    const auto feed = Show<RecycleScrollView>("Feed");
    feed->CanAddCell.Add(screen, [feed](int index) { feed->AddCell(index); });
    feed->CellAdded.Add(screen, [this](const Ref<ScrollCell>& cell, int) { SetHeight(cell, rowHeight); });
    return feed;
  }
  static void SetHeight(const Ref<ScrollCell>& cell, double height) {
    cell->GetObject()->GetOrAdd<SizeHint>()->SetPreferredHeight(height);
  }
  static double TopOf(const Ref<ScrollCell>& cell) { return cell->GetRectTransform()->GetOnScreen().Top(); }
  // Moves by code and not by finger, so the way is exact and leaves no speed behind.
  static void MoveBy(const Ref<ScrollArea>& area, double way) {
    area->Content->SetPosition(area->Content->GetPosition() + Vector2{0, way});
    Step();
  }
  // The item in each of the five cells around the current one, with -1 for a cell without an item.
  // The carousel needs two cells on either side for this.
  static std::vector<int> ItemsAround(const Ref<SnapScrollView>& carousel) {
    std::vector<int> items;
    for (int offset = -2; offset <= 2; ++offset)
      items.push_back(carousel->GetCellByOffset(offset)->GetIndex().value_or(-1));
    return items;
  }

  // 1154, where the upper edge of the first row lies when a view is at its start. Y grows upwards,
  // so lower rows have smaller values.
  static constexpr double TOP = 1170 - 16;
  Heard heard;
  double rowHeight = 100;
};
}  // namespace

// ---- Cells of one size

TEST_F(ScrollViewTest, AGridCentresItsColumnsAndGetsMoreOnAWiderScreen) {
  const auto grid = Show<AutoScrollView>("Grid");
  grid->Init(10);
  const auto placeOf = [&](const char* cell) {
    return grid->GetObject()->Named(cell)->Get<Rectangle>()->GetOnScreen();
  };
  EXPECT_EQ(grid->GetPersistentColumnCount(), 3);
  // Ten items in 3 columns make 4 rows. A row takes 217 and a gap of 14, and there is no gap after
  // the last: 4 * 231 - 14 = 910.
  EXPECT_EQ(grid->Content->GetHeight(), 4 * 231 - 14);
  // Item 9 is the first of the fourth row, so three full steps of 231 lie above it.
  EXPECT_EQ(placeOf("Cell9"), (Box{24, TOP - 3 * 231 - 217, 156, 217}));
  EXPECT_FALSE(grid->GetObject()->Named("Cell10")) << "no cell is made before it has an item";

  grid->Init(12, {}, true);
  EXPECT_TRUE(grid->GetObject()->Named("Cell10")->IsActive());
  grid->Init(10, {}, true);
  // The cell that is no longer needed is switched off and kept, not destroyed.
  EXPECT_FALSE(grid->GetObject()->Named("Cell10")->IsActive());

  Screen::SetPixels({1170, 1170});
  Pass(0.3);
  EXPECT_EQ(grid->GetPersistentColumnCount(), 5);
}

TEST_F(ScrollViewTest, ARowThatEntersTakesTheCellOfTheOneThatLeft) {
  const auto rows = Show<AutoScrollView>("Rows");
  rows->Init(100);
  // The first cells hold the items 0 to count - 1, so count is the next to enter.
  const int count = rows->GetMaxVisibleItemCount();
  Watch(rows);
  MoveBy(rows, 108 + 27);
  EXPECT_EQ(heard, Heard{});
  MoveBy(rows, 1);
  // At 135 nothing has happened yet; at 136 item 0 goes. It is removed before the new item is
  // activated, which is what lets its cell be used again.
  EXPECT_EQ(heard, (Heard{"deactivated 0", "removed 0", fmt::format("activated {}", count),
                          fmt::format("added {}", count)}));
}

TEST_F(ScrollViewTest, AMillionRowsNeedTheCellsOfOneScreenAndATapStopsThem) {
  const auto rows = Show<AutoScrollView>("Rows");
  rows->Init(1'000'000);
  const int cells = rows->Content->GetObject()->CountChildren();
  rows->ScrollToIndex(500'000);
  // One row above the one scrolled to is kept, so the first is 499,999.
  EXPECT_EQ(rows->GetVisibleItemIndices()->First, 499'999);
  // A quick drag without a rest at its end leaves the list running, so there is something for the
  // tap to stop.
  Drag(MIDDLE, {0, 400}, 0.1, 0);
  Pass(0.3);
  EXPECT_GT(rows->GetVelocity().Y, 1000);
  Tap(MIDDLE);
  EXPECT_EQ(rows->GetVelocity().Y, 0);
  rows->ScrollEndToIndex(999'999);
  // A vertical list has 1 at its top and 0 at its end, while the strip below runs from 0 to 1.
  EXPECT_EQ(rows->GetScrollPosition(), 0);
  EXPECT_EQ(rows->Content->GetObject()->CountChildren(), cells);
}

TEST_F(ScrollViewTest, AStripScrollsSidewaysAndCentresWhatFitsIfAsked) {
  const auto strip = Show<AutoScrollView>("Strip");
  const auto firstCell = [&] { return strip->GetObject()->Named("Cell0")->Get<Rectangle>()->GetOnScreen(); };
  Set(strip, R"({"centerContent": true})");
  strip->Init(1);
  Pass(1);
  EXPECT_EQ(firstCell().Center(), MIDDLE);
  EXPECT_EQ(strip->GetScrollPosition(), 0) << "what fits is at its start";
  // Fifty cells no longer fit, so centring gives way and the first one stands at the left edge.
  strip->Init(50, {}, true);
  EXPECT_EQ(firstCell().X, 24);
  strip->ScrollToPosition(1);
  EXPECT_GE(strip->GetVisibleItemIndices()->Last, 49);
}

// ---- Rows of any height

TEST_F(ScrollViewTest, AFeedFillsItsBufferAndRefusesRowsInTheMiddle) {
  const auto feed = ShowFeed();
  feed->Init(true, true);
  EXPECT_EQ(feed->GetVisibleItemIndices(), (ItemRange{0, 12}));
  // The last row is 12, so 14 would leave a gap at 13 and is refused.
  feed->AddCell(14);
  EXPECT_EQ(CountLogged("Attempting to add a cell in the middle!"), 1);

  // A row takes 100 and a gap of 12, so each move passes one row and item 100 ends up at the top.
  // Two rows are kept above it, hence 98.
  for (int i = 0; i < 100; ++i) MoveBy(feed, 112);
  EXPECT_EQ(feed->GetVisibleItemIndices(), (ItemRange{98, 112}));
  EXPECT_LT(feed->GetObject()->Named("Window")->CountChildren(), 20);

  Watch(feed);
  feed->Refresh();
  EXPECT_EQ(heard.front(), "deactivated 111");
  EXPECT_EQ(feed->GetVisibleItemIndices(), (ItemRange{98, 112}));
  // The third cell is item 98 + 2 = 100, which must stand where it stood before the refresh.
  EXPECT_EQ(TopOf(feed->GetVisibleCells()[2]), TOP);
}

TEST_F(ScrollViewTest, AFeedOfRowsWithoutHeightStopsAsking) {
  // Without height or spacing no number of rows fills the buffer, so the feed has to stop asking
  // for another reason.
  rowHeight = 0;
  const auto feed = ShowFeed();
  Set(feed, R"({"spacing": 0})");
  feed->Init(true, true);
  Pass(1);
  EXPECT_LT(feed->GetVisibleCells().size(), 100);
}

TEST_F(ScrollViewTest, WhatAFeedShowsStaysStillAndItsFirstRowAtItsTopWhateverHeightsChange) {
  const auto feed = ShowFeed();
  // Once shorter and once taller than the 100 the rows begin with, so that corrections in both
  // directions are tried.
  for (const double later : {40., 260.}) {
    rowHeight = 100;
    feed->Init(true, true);
    for (int i = 0; i < 20; ++i) MoveBy(feed, 100);
    const Ref<ScrollCell> seen = feed->GetVisibleCells()[5];
    const double before = TopOf(seen);
    // The changed row lies above the window. The content has to make up for the difference, or
    // everything below would jump.
    SetHeight(feed->GetVisibleCells()[0], later);
    Step();
    EXPECT_EQ(TopOf(seen), before);

    rowHeight = later;
    while (feed->GetVisibleItemIndices()->First > 0) {
      // Taken before the move, because the move can put new rows in front of it. Those have the
      // other height, yet this row must move by exactly 50.
      const Ref<ScrollCell> first = feed->GetVisibleCells()[0];
      const double top = TopOf(first);
      MoveBy(feed, -50);
      ASSERT_EQ(TopOf(first), top - 50);
    }
    feed->SetAt({1, 1});
    // At the top no gap may remain from the heights that were made up for on the way.
    EXPECT_EQ(TopOf(feed->GetVisibleCells()[0]), TOP);
  }
}

// ---- The carousel

TEST_F(ScrollViewTest, ACarouselWrapsByATrueModuloAndNotBelowTwoItems) {
  const auto carousel = Show<SnapScrollView>("Carousel");
  Set(carousel, R"({"outsideCellCount": 2})");
  // Two to the left of item 0 of 3 is item 1, where C++'s own -2 % 3 would give -2. A single item
  // isn't repeated, and an empty carousel has no item even in the middle.
  const std::pair<int, std::vector<int>> cases[] = {
      {3, {1, 2, 0, 1, 2}}, {2, {0, 1, 0, 1, 0}}, {1, {-1, -1, 0, -1, -1}}, {0, {-1, -1, -1, -1, -1}}};
  for (const auto& [count, items] : cases) {
    carousel->Init(count, 0, true);
    EXPECT_EQ(ItemsAround(carousel), items);
  }
  carousel->InitWithDisplayInfo(3, 0, true);
  // Three items are laid out as six, so the cells count to 5 while the display index stays below
  // 3: 5 % 3 = 2.
  EXPECT_EQ(ItemsAround(carousel), (std::vector{4, 5, 0, 1, 2}));
  EXPECT_EQ(carousel->GetPreviousCell()->GetDisplayIndex(), 2);
  carousel->Init(6, 0, true, true);
  EXPECT_EQ(carousel->GetPreviousCell()->GetDisplayIndex(), 5);

  carousel->Init(10, 5);
  Watch(carousel);
  carousel->JumpToIndex(4);
  // Around item 5 there are the cells 3 to 7, around 4 the cells 2 to 6. The four in common are
  // left alone.
  EXPECT_EQ(heard, (Heard{"deactivated 7", "removed 7", "activated 2", "added 2"}));
}

TEST_F(ScrollViewTest, ACarouselStepsByHalfAPageOrAFlickAndItsEndsAreFirm) {
  struct Case {
    int From;
    double Way, Seconds, Rest;
    int To;
  };
  const auto carousel = Show<SnapScrollView>("Carousel");
  // 200 falls short of half a page and 300 passes it. 100 turns the page as a flick, but not after
  // a rest of 0.2 seconds, which takes the speed away.
  for (const Case& each : {Case{1, -200, 1, 0.2, 1}, Case{1, -300, 1, 0.2, 2}, Case{1, 100, 0.1, 0, 0},
                           Case{1, 100, 0.1, 0.2, 1}, Case{2, -300, 0.1, 0, 2}}) {
    carousel->Init(3, each.From);
    Drag({400, 585}, {each.Way, 0}, each.Seconds, each.Rest);
    EXPECT_EQ(carousel->GetItemIndex(), each.To) << each.Way << " in " << each.Seconds;
    // Right after the drag the carousel is still sliding to its place, except from the last item:
    // there the end doesn't give way, so it hasn't moved at all.
    EXPECT_EQ(carousel->GetCurrentNormalizedPosition() == 0, each.From == 2);
    Pass(1);
    EXPECT_EQ(carousel->GetCurrentNormalizedPosition(), 0);
  }
  Tap(carousel->GetObject()->Child("Pips/Row")->GetChildren()[1]);
  EXPECT_EQ(carousel->GetItemIndex(), 0);
}

TEST_F(ScrollViewTest, ACarouselThatGrowsUnderTheFingerGoesOnFollowingIt) {
  const auto carousel = Show<SnapScrollView>("Carousel");
  carousel->Init(3);
  // Unlike Drag, this returns while the finger is still on its way, so that Init comes in the
  // middle of the drag.
  Pointer::Drag({450, 585}, {150, 585}, 1, 0.2);
  ASSERT_TRUE(Reach([&] { return carousel->GetCurrentNormalizedPosition() > 0.2; }));
  carousel->Init(6, 0, false, true);
  while (Pointer::IsPlaying()) Step();
  // The way of 300 is over half a page and must still count in full, although the carousel was
  // initialised anew during it.
  EXPECT_EQ(carousel->GetItemIndex(), 1);
}

TEST_F(ScrollViewTest, AListInACarouselTakesTheDragsOfItsOwnAxis) {
  const auto carousel = Show<SnapScrollView>("Carousel");
  carousel->Init(3);
  const auto rows = Show<AutoScrollView>("Rows", carousel->GetCurrentCell()->GetAttachPoint()->GetObject());
  rows->Init(100);
  // Sits on the viewport of the inner list and passes a drag to the carousel or to the rows,
  // depending on its main direction.
  const auto mediator = rows->Viewport->GetObject()->Add<DragHandlerMediator>();
  mediator->SetHorizontalObject(carousel->GetObject());
  mediator->SetVerticalObject(rows->GetObject());

  // 500 up outweighs 300 sideways, so the rows alone move, although 300 would be enough to turn
  // the page. The second drag is mostly sideways and leaves the rows exactly where they are.
  Drag({450, 300}, {-300, 500});
  const double scrolled = rows->GetScrollPosition();
  EXPECT_LT(scrolled, 1);
  EXPECT_EQ(carousel->GetCurrentNormalizedPosition(), 0);
  Drag({450, 300}, {-350, 200});
  EXPECT_EQ(rows->GetScrollPosition(), scrolled);
  EXPECT_EQ(carousel->GetItemIndex(), 1);
}
