// Where rectangles come to lie: by their own numbers, by layouts, and after size hooks had their say.
#include <gmock/gmock.h>

#include "engine/base/Logged.h"
#include "engine/base/records/FieldList.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/FitContent.h"
#include "engine/ui/layout/Grid.h"
#include "engine/ui/layout/KeepAspect.h"
#include "engine/ui/layout/RectReader.h"
#include "engine/ui/layout/Row.h"

namespace Engine {
namespace {
// Writes a box the way failure messages show it, for both the expected and the actual one.
std::string Written(const Box& box) {
  return fmt::format("{}, {}, {} x {}", box.X, box.Y, box.Width, box.Height);
}
// Matches a box whose four numbers each lie within 1e-6 of the expected ones, since anchors and
// scales leave rounding behind.
MATCHER_P(Lies, box, "lies at " + Written(box)) {
  *result_listener << "which is " << Written(arg);
  const auto near = [](double a, double b) { return std::abs(a - b) < 1e-6; };
  return near(arg.X, box.X) && near(arg.Y, box.Y) && near(arg.Width, box.Width) &&
         near(arg.Height, box.Height);
}

class LayoutTest : public testing::Test {
 protected:
  void SetUp() override { Screen::SetPixels({540, 960}); }
  // The size of the screen outlives a test, so it is put back for whatever runs next.
  void TearDown() override {
    Screen::SetPixels({540, 960});
    Loop::End();
  }

  // A node with a rect as content writes it.
  static Ref<Rectangle> Add(const Ref<SceneObject>& parent, const char* rect, const char* name = "Node") {
    const Ref<SceneObject> object = SceneObject::Make(name, parent);
    Reading reading;
    ReadRect(*Rectangle::Of(*object), *ParseJson(rect), reading);
    return object->Get<Rectangle>();
  }
  template <class T>
  static Ref<T> AddTo(const Ref<Rectangle>& rectangle) {
    return rectangle->GetObject()->Add<T>();
  }

  // Made together with the fixture, before SetUp sets the pixels. The tests read their sizes
  // later, when the screen has its size.
  Ref<SceneObject> canvas = [] {
    const Ref<SceneObject> object = SceneObject::Make("Canvas");
    object->Add<Canvas>();
    return object;
  }();
};

TEST_F(LayoutTest, RectsLieWhereContentSays) {
  // Boxes count from the lower left, so "top" has to be turned round: a height of 96 at the top
  // lies at 960 - 96 = 864. An axis with only a size is centred, (540 - 100) / 2 = 220. Four
  // anchors span a part of the parent: from 0.5 to 1 is 270 wide.
  const struct {
    const char* rect;
    Box area;
  } cases[] = {
      {R"("fill")", {0, 0, 540, 960}},
      {R"({ "top": 0, "height": 96 })", {0, 864, 540, 96}},
      {R"({ "left": 24, "right": 24, "bottom": 20, "height": 72 })", {24, 20, 492, 72}},
      {R"({ "right": 24, "width": 52, "top": 44, "height": 52 })", {464, 864, 52, 52}},
      {R"({ "width": 100, "height": 60 })", {220, 450, 100, 60}},
      {R"({ "width": 100, "height": 60, "position": [10, -20] })", {230, 430, 100, 60}},
      {R"({ "left": 24, "width": 80, "top": 44, "height": 30, "pivot": [0, 1] })", {24, 886, 80, 30}},
      {R"({ "anchors": [0, 1], "pivot": [0, 1], "position": [24, -44], "width": 80, "height": 30 })",
       {24, 886, 80, 30}},
      {R"({ "anchors": [0.5, 0, 1, 0], "pivot": [0.5, 0], "height": 40 })", {270, 0, 270, 40}},
  };
  for (const auto& each : cases)
    EXPECT_THAT(Add(canvas, each.rect)->GetOnScreen(), Lies(each.area)) << each.rect;
}

TEST_F(LayoutTest, TheScreenIs540WideUnlessItIsBroad) {
  const Ref<Rectangle> all = Add(canvas, R"("fill")");
  // A tall screen is 540 units wide and its height follows: 1080 x 2400 pixels at 2 pixels a unit
  // give 540 x 1200. The broad one keeps a unit for each pixel. The small one has half a pixel a
  // unit.
  for (const auto& [pixels, units] :
       {std::pair{Vector2{1080, 2400}, Vector2{540, 1200}}, std::pair{Vector2{1440, 960}, Vector2{1440, 960}},
        std::pair{Vector2{270, 480}, Vector2{540, 960}}}) {
    Screen::SetPixels(pixels);
    EXPECT_EQ(all->GetSize(), units);
    // GetSize answers in units, GetOnScreen in pixels.
    EXPECT_THAT(all->GetOnScreen(), Lies(Box{0, 0, pixels.X, pixels.Y}));
  }
}

TEST_F(LayoutTest, PlacementAndRectangleMoveEachOther) {
  const Ref<Rectangle> panel = Add(canvas, R"({ "right": 0, "width": 200, "top": 0, "height": 100 })");
  const Ref<Rectangle> button =
      Add(panel->GetObject(), R"({ "left": 10, "width": 40, "bottom": 10, "height": 20 })");
  Placement& placement = button->GetObject()->GetPlacement();
  // The panel covers 340 to 540 and 860 to 960, with its middle at (440, 910). The button's middle
  // lies at (370, 880), which is 70 left of that and 30 below.
  EXPECT_EQ(placement.GetLocalPosition(), (Vector3{-70, -30, 0}));
  EXPECT_EQ(placement.GetPosition(), (Vector3{370, 880, 0}));

  placement.SetLocalPosition({0, 0, 5});
  // In the panel's middle, which is (100, 50) from the lower left corner that the button is
  // anchored to.
  EXPECT_EQ(button->GetPosition(), (Vector2{100, 50}));
  button->SetPosition({30, 50});
  // The rectangle moves only x and y; the depth of 5 set through the placement stays.
  EXPECT_EQ(placement.GetLocalPosition(), (Vector3{-70, 0, 5}));

  panel->SetWidth(300);  // kept at its right edge, by its pivot
  // Moves the lower left corner alone. The button reached from (10, 40) to (50, 60) in the panel,
  // so it now starts at the panel's corner and grows to 50 x 60.
  button->SetOffsetMin({0, 0});
  EXPECT_THAT(button->GetOnScreen(), Lies(Box{290, 860, 50, 60}));
  EXPECT_TRUE(button->Contains({291, 861}));
  // The middle of the button, where its pivot is, is the origin of its own coordinates.
  EXPECT_EQ(button->FromScreen({315, 890}), (Vector2{}));

  // It keeps place and size in the world, in a parent that is another size.
  button->GetObject()->SetParent(canvas, Keep::World);
  EXPECT_THAT(button->GetOnScreen(), Lies(Box{290, 860, 50, 60}));
}

TEST_F(LayoutTest, WhatIsDestroyedWhileItsPlaceIsReadGetsNoParent) {
  class Breaker : public Component {
   public:
    Ref<SceneObject> Victim;
    // Runs while SetParent reads where the button lies, as that read settles the layout and
    // reports sizes. The victim thus goes in the middle of the change of parent.
    void OnResized() override { Victim.Destroy(); }
  };
  for (const bool parentGoes : {false, true}) {
    const Ref<Rectangle> panel = Add(canvas, R"("fill")"), button = Add(canvas, R"("fill")");
    AddTo<Breaker>(button)->Victim = (parentGoes ? panel : button)->GetObject();
    // Whether the button or its new parent vanished, SetParent has to give up rather than tie an
    // object to one that is gone.
    EXPECT_THROW(button->GetObject()->SetParent(panel->GetObject(), Keep::World), AbsentReference);
    for (int frame = 0; frame < 3; ++frame) Loop::Step();
    // If it was the new parent that went, the button lives on, and the frames before this show
    // that it still works there.
    EXPECT_EQ(bool(button), parentGoes);
  }
}

TEST_F(LayoutTest, RowsShareOutTheirRoom) {
  const Ref<Rectangle> line = Add(canvas, R"({ "left": 0, "width": 300, "bottom": 0, "height": 50 })");
  const Ref<Row> row = AddTo<Row>(line);
  row->SetSpacing(10);
  row->SetPadding({.Left = 20, .Top = 5});
  const Ref<Rectangle> icon = Add(line->GetObject(), R"({ "width": 30, "height": 30 })"),
                       middle = Add(line->GetObject(), R"({ "height": 20 })"),
                       end = Add(line->GetObject(), R"({ "width": 40, "height": 45 })"),
                       badge = Add(line->GetObject(), R"({ "right": 0, "width": 8, "top": 0, "height": 8 })");
  // An ignored child takes no room in the row and lies by its own numbers, in the upper right
  // corner and outside the padding.
  AddTo<SizeHint>(badge)->SetIgnored(true);
  EXPECT_THAT(icon->GetOnScreen(), Lies(Box{20, 15, 30, 30}));
  // 300 less the padding of 20, the icon's 30, the end's 40 and two gaps of 10 leaves 190.
  EXPECT_THAT(middle->GetOnScreen(), Lies(Box{60, 25, 190, 20})) << "what fills gets the rest";
  EXPECT_THAT(end->GetOnScreen(), Lies(Box{260, 0, 40, 45}));
  EXPECT_THAT(badge->GetOnScreen(), Lies(Box{292, 42, 8, 8}));

  // Without anything flexible the row stands together, where it is aligned to.
  middle->GetObject()->SetActive(false);
  row->SetAlign(Align::Right);
  // The icon, the gap and the end take 30 + 10 + 40 = 80, so the row starts at 300 - 80 = 220.
  // Align::Right also centres them in the height of 45 below the padding: (45 - 30) / 2 = 7.5.
  EXPECT_THAT(icon->GetOnScreen(), Lies(Box{220, 7.5, 30, 30}));

  // Stretched on top of what each prefers; equal once nobody prefers anything.
  row->SetStretchWidth(true);
  // After padding and gap there is room for 270. The two prefer 70 together, and the 200 left are
  // halved: 30 + 100 and 40 + 100.
  EXPECT_THAT(icon->GetOnScreen(), Lies(Box{20, 7.5, 130, 30}));
  EXPECT_THAT(end->GetOnScreen(), Lies(Box{160, 0, 140, 45}));
  for (const Ref<Rectangle>& each : {icon, end}) AddTo<SizeHint>(each)->SetPreferredWidth(0);
  // Nobody prefers anything now, so the 270 are simply halved.
  EXPECT_EQ(icon->GetWidth(), 135);
  EXPECT_EQ(end->GetWidth(), 135);

  // Too little room: what can give way does.
  const Ref<SizeHint> hint = icon->GetObject()->Get<SizeHint>();
  hint->SetMinimumWidth(20);
  hint->SetPreferredWidth(400);
  row->SetStretchWidth(false);
  // It prefers 400, but there are only 270, and the other one prefers 0.
  EXPECT_EQ(icon->GetWidth(), 270);
  end->GetObject()->Get<SizeHint>()->SetPreferredWidth(100);
  hint->SetFlexibleWidth(1);
  // The end gets the full 100 it prefers, and the icon has to do with 270 - 100.
  EXPECT_EQ(icon->GetWidth(), 170) << "what is flexible gives way first";
  row->SetControlWidth(false);
  // Once the row leaves widths alone, both return to those written in their rects, so a layout
  // must not overwrite them for good.
  EXPECT_EQ(icon->GetWidth(), 30);
  EXPECT_EQ(end->GetWidth(), 40);
}

TEST_F(LayoutTest, GridsFillTheirLines) {
  const Ref<Rectangle> area = Add(canvas, R"({ "left": 0, "width": 340, "bottom": 0, "height": 400 })");
  const Ref<Grid> grid = AddTo<Grid>(area);
  grid->SetCellSize({100, 50});
  grid->SetSpacing({20, 10});
  std::vector<Ref<Rectangle>> cells;
  for (int i = 0; i < 5; ++i) cells.push_back(Add(area->GetObject(), R"("fill")"));
  // Reads the left and upper edges afresh at each call, so it shows the layout after the latest
  // change.
  const auto corners = [&cells] {
    std::vector<std::pair<double, double>> all;
    for (const auto& cell : cells) all.emplace_back(cell->GetOnScreen().X, cell->GetOnScreen().Top());
    return all;
  };
  using testing::ElementsAre, testing::Pair;
  EXPECT_THAT(corners(),
              ElementsAre(Pair(0, 400), Pair(120, 400), Pair(240, 400), Pair(0, 340), Pair(120, 340)));
  grid->SetColumns(2);
  grid->SetStartCorner(GridCorner::LowerRight);
  grid->SetAlign(Align::LowerRight);
  // Two columns are 220 wide and stand at the right, from 120 to 340. From the lower right corner
  // the cells run to the left and then upwards.
  EXPECT_THAT(corners(),
              ElementsAre(Pair(240, 50), Pair(120, 50), Pair(240, 110), Pair(120, 110), Pair(240, 170)));
  grid->SetOrder(GridOrder::Columns);
  // Five cells in two columns need three rows, so the first column takes three cells before the
  // second begins.
  EXPECT_THAT(corners(),
              ElementsAre(Pair(240, 50), Pair(240, 110), Pair(240, 170), Pair(120, 50), Pair(120, 110)));

  AddTo<FitContent>(area);
  // Two columns make 2 * 100 + 20, three rows 3 * 50 + 2 * 10.
  EXPECT_EQ(area->GetSize(), (Vector2{220, 170}));
}

TEST_F(LayoutTest, PanelsGrowWithTheirWrappedTexts) {
  const Ref<Rectangle> popup = Add(canvas, R"({ "width": 300, "height": 0 })");
  // Only the height follows the content. The width has to stay given, as it decides where the
  // texts wrap.
  AddTo<FitContent>(popup)->SetWidth(false);
  const Ref<Column> column = AddTo<Column>(popup);
  column->SetPadding({24, 24, 24, 24});
  const Ref<Rectangle> inner = Add(popup->GetObject(), R"("fill")");
  AddTo<Column>(inner)->SetSpacing(8);
  const Ref<Text> headline = AddTo<Text>(Add(inner->GetObject(), R"("fill")")),
                  body = AddTo<Text>(Add(inner->GetObject(), R"("fill")"));
  for (const Ref<Text>& text : {headline, body}) {
    text->SetLine(30);
    text->SetWrap(true);
  }
  headline->SetText("Open it?");
  body->SetText("It holds five cards of the first series, one of them at least in copper.");
  // How many lines the words need depends on the font, so the test asks for it and expects only
  // that there are at least three.
  const double lines = body->GetPreferredSize().Y / 30;
  EXPECT_GE(lines, 3);
  // The padding above and below, one line of headline, the spacing of the inner column, and the
  // lines of the body.
  EXPECT_EQ(popup->GetHeight(), 48 + 30 + 8 + lines * 30);
  EXPECT_EQ(popup->GetOnScreen().Center(), (Vector2{270, 480})) << "it grows around its pivot";

  body->SetText("Five cards.");
  EXPECT_EQ(popup->GetHeight(), 48 + 30 + 8 + 30);
  popup->SetWidth(200);
  // 200 less the padding of 24 on both sides.
  EXPECT_LE(body->GetObject()->Get<Rectangle>()->GetWidth(), 152);
}

TEST_F(LayoutTest, MakesRoomForPicturesThatArriveLater) {
  const Ref<Rectangle> row = Add(canvas, R"({ "left": 0, "width": 300, "bottom": 0, "height": 50 })");
  AddTo<Row>(row);
  // Stands for a picture that is not there yet: it has no size to prefer, so it fills what the
  // other one leaves, 300 - 30 = 270.
  const auto texture = Texture::Make(0, 0);
  AddTo<Picture>(Add(row->GetObject(), R"("fill")"))->SetSprite(Sprite(texture));
  const Ref<Rectangle> next = Add(row->GetObject(), R"({ "width": 30, "height": 30 })");
  EXPECT_EQ(next->GetOnScreen().X, 270);
  // Four bytes for each pixel. Only the texture is touched here, so the news of its size has to
  // reach the row from there: the picture now prefers 40, and its neighbour moves up to it.
  texture->Replace(Bitmap{40, 20, std::vector<std::uint8_t>(40 * 20 * 4)});
  EXPECT_EQ(next->GetOnScreen().X, 40);
}

TEST_F(LayoutTest, KeepsProportionsWithinAParentOfAnySize) {
  const Ref<Rectangle> frame = Add(canvas, R"({ "left": 0, "width": 100, "bottom": 0, "height": 300 })"),
                       card = Add(frame->GetObject(), R"("fill")"), tag = Add(card->GetObject(), R"("fill")");
  // The ratio is width to height: in 100 x 300 the width is the limit and gives 100 x 200, centred
  // at y = 50. The tag fills the card, so it shows that children follow as well.
  AddTo<KeepAspect>(card)->SetRatio(0.5);
  EXPECT_THAT(tag->GetOnScreen(), Lies(Box{0, 50, 100, 200}));
  frame->SetHeight(100);
  // Now the height is the limit and gives 50 x 100. The frame shrank around its middle at 150, so
  // its lower edge lies at 100.
  EXPECT_THAT(tag->GetOnScreen(), Lies(Box{25, 100, 50, 100}));
}

// Follows the size it is told.
class Mirror : public Component {
 public:
  // The rectangle that is given this one's width; without it the component only listens.
  Ref<Rectangle> Other;
  double More = 0;
  // Each width it was told, in order, so that a needless or missing report shows.
  std::vector<double> Heard;

  // Changes another rectangle while the layout is being settled, which may in turn call the hook
  // of that one.
  void OnResized() override {
    const double width = GetObject()->Get<Rectangle>()->GetWidth();
    Heard.push_back(width);
    if (Other) Other->SetWidth(width + More);
  }
};
COMPONENT(Mirror, FIELD(Other), FIELD(More))

TEST_F(LayoutTest, SizeHooksSettleWithinTheReadThatCausedThem) {
  const Ref<Rectangle> first = Add(canvas, R"({ "width": 10, "height": 10 })", "First"),
                       second = Add(canvas, R"({ "width": 20, "height": 10 })", "Second");
  const Ref<Mirror> mirror = AddTo<Mirror>(first), echo = AddTo<Mirror>(second);
  mirror->Other = second;
  first->SetWidth(50);
  EXPECT_EQ(second->GetWidth(), 50);
  // Nothing was read while the width was still 10, so just the 50 is reported.
  EXPECT_THAT(mirror->Heard, testing::ElementsAre(50));
  // The second one is told its own width first, and again after the mirror has changed it, all
  // within the one read above.
  EXPECT_THAT(echo->Heard, testing::ElementsAre(20, 50));

  // Each makes the other larger: that has no end, and is said once.
  std::vector<std::string> warnings;
  const Subscription logged =
      Logged().Add(&*first, [&](const LogEntry& entry) { warnings.push_back(entry.Text); });
  // Now the first sets the second to its width, and the second sets the first to 1 more, round
  // after round. The read still has to return, with a width somewhere above 60.
  echo->Other = first;
  echo->More = 1;
  first->SetWidth(60);
  EXPECT_GT(first->GetWidth(), 60);
  Loop::Step();
  EXPECT_THAT(warnings, testing::ElementsAre(testing::HasSubstr("changes the layout whenever")));
}

TEST_F(LayoutTest, ClonesInAListTakeTheirPlaceAtOnce) {
  const Ref<Rectangle> list = Add(canvas, R"({ "top": 0 })");
  AddTo<Column>(list)->SetStretchWidth(true);
  AddTo<FitContent>(list)->SetWidth(false);
  const Ref<Rectangle> item = Add(list->GetObject(), R"({ "height": 72 })");
  Add(item->GetObject(), R"({ "left": 20, "width": 28, "height": 28 })", "Icon");
  // Each clone joins the list of the item it was made from.
  for (int i = 1; i < 4; ++i) Clone(item);
  EXPECT_EQ(list->GetHeight(), 4 * 72);
  const Ref<SceneObject> last = list->GetObject()->GetChildren().back();
  // The fourth item has its lower edge 4 * 72 below the top of the screen, and the icon of 28 is
  // centred in its 72: (72 - 28) / 2 = 22.
  EXPECT_THAT(last->Child("Icon")->Get<Rectangle>()->GetOnScreen(), Lies(Box{20, 960 - 4 * 72 + 22, 28, 28}));

  list->GetObject()->GetChildren().front().Destroy();
  // With the first item gone, the last one moves up by one height of 72.
  EXPECT_EQ(last->Get<Rectangle>()->GetOnScreen().Bottom(), 960 - 3 * 72);

  // Hidden things can be asked as well: they lie as their own numbers say.
  list->GetObject()->SetActive(false);
  EXPECT_EQ(last->Get<Rectangle>()->GetHeight(), 72);
}
}  // namespace
}  // namespace Engine
