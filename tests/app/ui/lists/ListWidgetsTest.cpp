// What stands beside lists: scrollbars, tabs, marks, and helpers of the layout.
#include "app/ui/enhanceables/RectTransformEnhanceableValue.h"
#include "app/ui/lists/carousel/SnapScrollModelRig.h"
#include "app/ui/lists/scroll/AutoScrollView.h"
#include "app/ui/lists/scrollbars/PreviewScrollbar.h"
#include "app/ui/lists/scrollbars/ReleaseScrollbar.h"
#include "app/ui/lists/views/PooledView.h"
#include "app/ui/lists/widgets/NavigationPanel.h"
#include "app/ui/lists/widgets/PullRefreshPanel.h"
#include "app/ui/lists/widgets/ScrollRectExtension.h"
#include "app/ui/lists/widgets/TabBar.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/layout/Grid.h"
#include "tests/app/ui/lists/ListTest.h"

namespace Corvid {
// Checks the parts that accompany lists by touching them as a finger would and reading what they
// show and tell. Scenes come either from the kit's own templates or, through ShowWidget, from one
// template that holds the tests' widgets by name. Events are gathered as numbers in heard, so
// their order and count can be compared. The pooled view of texts declared here gives the last
// test a concrete type that its template can name.
class FewTexts final : public LoadablePooledView<Text> {};
COMPONENT(FewTexts, BASE(BaseLoadablePooledView))

namespace {
class ListWidgetsTest : public ListTest {
 protected:
  Ref<SceneObject> ShowWidget(const std::string& name) const {
    return Clone(Content::Template("../tests/app/ui/lists/Widgets")->Child(name), screen);
  }
  // The offset keeps two events apart in one list: with 100, a click on tab 2 is heard as 102 and
  // its selection as 2.
  void Watch(Engine::Event<int>& event, int offset = 0) {
    event.Add(screen, [this, offset](int value) { heard.push_back(offset + value); });
  }

  std::vector<int> heard;
};
}  // namespace

TEST_F(ListWidgetsTest, AListJumpsToItsScrollbarsHandleWhenThatIsLetGo) {
  const auto rows = Show<AutoScrollView>("Rows");
  const auto bar = Show<ReleaseScrollbar>("Scrollbar");
  rows->SetScrollbar(bar);
  rows->Init(1000);
  const Box track = RectangleOf(bar)->GetOnScreen();
  // Started without waiting for its end: the gesture takes 0.4 seconds, so at 0.3 the finger is
  // still down and the list must not have moved from the top, which is 1.
  Pointer::Drag({track.Center().X, track.Top() - 5}, track.Center(), 0.2, 0.2);
  Pass(0.3);
  EXPECT_EQ(rows->GetScrollPosition(), 1);
  Pass(0.5);
  EXPECT_NEAR(rows->GetScrollPosition(), 0.5, 0.001);
  // The link also works the other way: scrolling the list brings the handle along.
  rows->ScrollToTop();
  EXPECT_EQ(bar->GetNormalizedPosition(), 1);
}

TEST_F(ListWidgetsTest, TooManyPipsBecomeAHandleThatSnapsToTheNearestItem) {
  const auto carousel = Show<SnapScrollView>("Carousel");
  const Ref<SceneObject> pips = carousel->GetObject()->Child("Pips/Row"),
                         bar = carousel->GetObject()->Child("Pips/Bar");
  carousel->Init(20);
  // The additional child is the pattern the pips are copied from, which stays in the row. Twenty
  // items still get pips; with 21 only the pattern is left and the bar takes over.
  EXPECT_EQ(pips->CountChildren(), 1 + 20);
  EXPECT_FALSE(bar->IsActive());
  carousel->Init(21);
  EXPECT_EQ(pips->CountChildren(), 1);
  // The tap lands a little off the middle. Of the items 0 to 20 the nearest is 10, and the handle
  // settles on its exact place, 10 / 20 = 0.5.
  Tap(bar->Get<Rectangle>()->GetOnScreen().Center() + Vector2{9, 0});
  EXPECT_EQ(carousel->GetItemIndex(), 10);
  EXPECT_EQ(bar->Get<ReleaseScrollbar>()->GetNormalizedPosition(), 0.5);
}

TEST_F(ListWidgetsTest, AQuickIndexPreviewsWhatIsUnderTheFingerAndSelectsWhereThatIsLifted) {
  const auto index = Show<PreviewScrollbar>("QuickIndex");
  Watch(index->ValueChanged);
  // The last entry has an empty short text and a third field that is no color; Init has to accept
  // both.
  index->Init({{"Base", "B", ""}, {"Silver", "S", "#C0C0C0"}, {"Gold", "G", "#FFD700"}, {"Onyx", "", "?"}},
              0);
  Pointer::Drag({40, 585}, {300, 585}, 0.2, 0.5);
  EXPECT_TRUE(Sees("Gold") && Sees("3/4"));
  // The preview alone must not select anything.
  EXPECT_TRUE(heard.empty());
  Pass(1);
  EXPECT_FALSE(FindText("Gold"));
  Tap(Vector2{300, 585});
  // The drag and the tap end on the same item, yet its index is told only once.
  EXPECT_EQ(heard, std::vector{2});

  Set(index, R"({"useEndValues": true})");
  // Nothing is selected at the start, so choosing the only item, at index 0, counts as a change.
  index->Init({{"Alone", "", ""}}, -1);
  Tap(Vector2{500, 585});
  EXPECT_EQ(heard.back(), 0);
}

TEST_F(ListWidgetsTest, TabsShareTheirRoomAndTellOfATapBeforeTheSelection) {
  const auto bar = ShowWidget("EvenTabs")->Get<TabBar>();
  bar->Init(0, {}, {"One", "Two", "Three", "Four"});
  // The second Init needs fewer tabs than the first: the fourth is kept but hidden, and the room
  // is shared among three. Three widths of 93.33 and two gaps of 10 make 300, and the third tab
  // lies one width and one gap from the middle, at 103.33.
  bar->Init(0, {true, false, true}, {"One", "Two", "Three"});
  EXPECT_FALSE(bar->GetTabs()[3]->IsActive());
  EXPECT_NEAR(RectangleOf(bar->GetTabs()[2])->GetWidth(), 93.33, 0.01);
  EXPECT_NEAR(RectangleOf(bar->GetTabs()[2])->GetPosition().X, 103.33, 0.01);
  Watch(bar->tabClicked, 100);
  Watch(bar->tabSelected);
  Tap("Two");
  Tap("Three");
  // The tap on Two left no trace since that tab is disabled, and for Three the click is told
  // before the selection.
  EXPECT_EQ(heard, (std::vector{102, 2}));
  EXPECT_FALSE(bar->GetTabs()[0]->GetObject()->Child("Lit")->IsActive());
}

TEST_F(ListWidgetsTest, TheKitsTabsShowWhichIsSelected) {
  const auto bar = Show<TabBar>("Tabs");
  const auto isOn = [&](size_t index) { return bar->GetTabs()[index]->GetObject()->Get<Toggle>()->IsOn(); };
  bar->Init(1, {}, {"One", "Two"});
  EXPECT_TRUE(!isOn(0) && isOn(1));
  Watch(bar->tabSelected);
  Tap("One");
  Tap("One");
  EXPECT_TRUE(isOn(0) && !isOn(1));
  // A tap on the tab that is already selected tells of it again but doesn't switch its toggle off.
  EXPECT_EQ(heard, (std::vector{0, 0}));
}

TEST_F(ListWidgetsTest, StepsGoOnOnlyWhenTheyMay) {
  const auto steps = Show<NavigationPanelController>("Steps");
  steps->Next.Add(screen, [this] { heard.push_back(1); });
  steps->HandleNextButtonEnabledLogic(false);
  Tap("Next");
  steps->HandleNextButtonEnabledLogic(true);
  Tap("Next");
  EXPECT_EQ(heard.size(), 1);
}

TEST_F(ListWidgetsTest, ATargetGlidesToTheTopAndTheEdgesTellWhereThereIsMore) {
  const Ref<SceneObject> area = ShowWidget("Long");
  // One step lets the marks learn where the list stands: at the top there is more only below.
  Step();
  EXPECT_TRUE(!area->Child("Marks/Up")->IsActive() && area->Child("Marks/Down")->IsActive());
  area->Get<ScrollRectExtension>()->ScrollToPosition(1);
  Pass(0.7);
  EXPECT_EQ(area->Get<ScrollArea>()->Content->GetOffsetMax().Y, 900);
  EXPECT_TRUE(area->Child("Marks/Up")->IsActive());
}

TEST_F(ListWidgetsTest, APullAtTheEndRestsUntilItIsResetAndAThrowIsNoPull) {
  const auto area = ShowWidget("Long")->Get<ScrollArea>();
  const auto panel = area->GetObject()->GetBelow<PullRefreshPanel>();
  panel->OnRefreshEnding.Add(screen, [this] { heard.push_back(1); });
  const auto pull = [&] {
    Drag({270, 400}, {0, 350});
    Pass(1.5);
  };
  // The throw carries the list to its end by speed alone, which must not count as a pull. The
  // pulls below then start from there.
  area->SetVelocity({0, 20'000});
  Pass(3);
  EXPECT_EQ(heard.size(), 0);
  pull();
  // The second pull must go unheard, because the panel rests until Reset.
  pull();
  EXPECT_EQ(heard.size(), 1);
  panel->Reset();
  pull();
  EXPECT_EQ(heard.size(), 2);
}

TEST_F(ListWidgetsTest, ARigPutsTheNeighboursOnAnArcAlsoAcrossTheWrap) {
  const Ref<SceneObject> object = ShowWidget("Rig");
  const auto rig = object->Get<SnapScrollModelRig>();
  const auto carousel = object->Get<SnapScrollView>();
  const auto placeOf = [&](int item) {
    return rig->GetAttachObjectAtIndex(item)->GetPlacement().GetLocalPosition();
  };
  carousel->Init(10, 0, true);
  object.Show();  // the rig begins after the carousel
  // A neighbour d places away stands at x = 2d and z = 4d². With ten items in a ring, item 9 is at
  // -1, which gives (-2, 0, 4), and item 8 at -2, which gives (-4, 0, 16).
  EXPECT_EQ(placeOf(9), (Vector3{-2, 0, 4}));
  EXPECT_EQ(placeOf(8), (Vector3{-4, 0, 16}));
  carousel->JumpToIndex(9);
  // Seen from item 9, item 1 is two places ahead across the wrap. Item 2 would be the third and
  // has no point.
  EXPECT_EQ(placeOf(1), (Vector3{4, 0, 16}));
  EXPECT_FALSE(rig->GetAttachObjectAtIndex(2));

  carousel->Init(3, 0, true);
  carousel->IncrementIndex();
  EXPECT_EQ(object->Child("Points")->CountChildren(), 3) << "an item keeps its point while it has a cell";
}

TEST_F(ListWidgetsTest, AFrameTakesTheSizeOfTheMiddlePageAndBlendsTowardsTheNext) {
  const Ref<SceneObject> object = ShowWidget("Growing");
  const auto carousel = object->Get<SnapScrollView>();
  const auto frame = object->Child("Frame")->Get<Rectangle>();
  carousel->Init(3);
  // Gives the next page a height of 300 against the 100 of the first, before the object is shown
  // and the frame first takes its size.
  Set(carousel->GetNextCell()->Find<RectTransformEnhanceableValueReference>(), R"({"baseValue": 300})");
  object.Show();
  EXPECT_EQ(frame->GetHeight(), 100);
  carousel->IncrementIndex();
  // Waits until the frame has begun to grow, so that the blend is measured in mid-motion; without
  // that the next check would have nothing to test.
  ASSERT_TRUE(Reach([&] { return frame->GetHeight() > 100; }));
  // The position counts from the new page and is negative on the way to it: at -1 the height is
  // 100, at -0.5 it is 200 and at 0 it is 300.
  EXPECT_NEAR(frame->GetHeight(), 300 + 200 * carousel->GetCurrentNormalizedPosition(), 0.01);
  EXPECT_TRUE(Reach([&] { return frame->GetHeight() == 300; }));
}

TEST_F(ListWidgetsTest, SizesFollowTheRoomThereIs) {
  const Ref<SceneObject> sizes = ShowWidget("Sizes");
  Pass(0.3);
  EXPECT_EQ(sizes->Child("Square")->Get<Rectangle>()->GetSize(), (Vector2{200, 200}));
  EXPECT_EQ(sizes->Child("Scaled")->GetPlacement().GetLocalScale(), (Vector3{0.5, 0.5, 1}));
  EXPECT_EQ(sizes->Child("Grid")->Get<Grid>()->GetCellSize().X, 75);
  EXPECT_EQ(sizes->Child("Follower")->Get<SizeHint>()->GetPreferredWidth(), 208);
  sizes->Get<Rectangle>()->SetWidth(160);
  // The followers get some frames to settle after the change. Only the square's width shrinks with
  // the room; its height stays 200.
  Pass(0.3);
  EXPECT_EQ(sizes->Child("Square")->Get<Rectangle>()->GetSize(), (Vector2{160, 200}));
  EXPECT_EQ(sizes->Child("Scaled")->GetPlacement().GetLocalScale().X, 0.25);
}

TEST_F(ListWidgetsTest, APooledViewUsesItsViewsAgain) {
  const auto few = ShowWidget("Few")->Get<FewTexts>();
  few->Show(3);
  // Kept to show that the view survives being hidden: with no items the index gives nothing, and
  // the text is inactive but not destroyed.
  const Ref<Text> third = few->GetView(2);
  few->Show(0);
  EXPECT_FALSE(few->GetView(2) || third->IsActive());
  EXPECT_TRUE(few->GetObject()->Child("None")->IsActive());
  few->ShowLoading();
  EXPECT_FALSE(few->GetObject()->Child("None")->IsActive()) << "that isn't known yet";
  few->Show(3);
  // The very same view must come back, not a new one in its place.
  EXPECT_EQ(few->GetView(2), third);
  EXPECT_TRUE(third->IsActive());
}
}  // namespace Corvid
