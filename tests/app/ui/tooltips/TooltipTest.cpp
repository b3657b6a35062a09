// Tooltips: what they show, where they stand and how they close.
#include "app/ui/tooltips/TooltipBlueprint.h"
#include "app/ui/tooltips/TooltipHintTrigger.h"
#include "app/ui/tooltips/TooltipManager.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollArea.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
using Block = TooltipGenerationData::BlockType;
using CloseMode = TooltipDisplaySettings::CloseMode;
using Mode = TooltipManager::Mode;

// Shows tooltips through the manager of the "Tooltips" scene, then acts on them with taps, passing
// time and moved elements. The constructor loads that scene before it asks for the manager, counts
// every hide in hidden and starts content with one title block, which reads "Find a card". Buttons
// from PlaceButton add to clicks, so a test can compare the presses that reached a button with the
// tooltips that closed.
class TooltipTest : public AppTest {
 protected:
  TooltipTest() {
    Await(Scenes::Load("Tooltips"));
    tooltips = TooltipManager::Instance();
    tooltips->OnHide.Add(tooltips, [this] { ++hidden; });
    screen->Add<Canvas>();
    content.AddBlock(Block::Title, TooltipTextBlockData("Help/FIND_TITLE"));
  }

  // Puts the middle of a round button there, which is 52 across.
  Ref<Button> PlaceButton(Vector2 middle) {
    const Ref<SceneObject> button = Clone(Content::Template("kit/RoundButton"), screen);
    // A position counts from the middle of the screen, while the tests count from its corner. On a
    // screen 540 units wide, 100 becomes 100 - 270 = -170.
    button->Get<Rectangle>()->SetPosition(middle - Screen::GetUnits() / 2);
    button->Get<Button>()->Clicked.Add(tooltips, [this] { ++clicks; });
    return button->Get<Button>();
  }
  static Ref<Rectangle> AreaOf(const Ref<Button>& button) { return button->GetObject()->Get<Rectangle>(); }
  Box Where(const char* path) const {
    return tooltips->GetObject()->Child(path)->Get<Rectangle>()->GetOnScreen();
  }

  Ref<TooltipManager> tooltips;
  Ref<SceneObject> screen = SceneObject::Make("Screen");
  TooltipData content;
  int hidden = 0, clicks = 0;
};
}  // namespace

TEST_F(TooltipTest, BlocksStandInOrderAndAButtonActsBeforeItCloses) {
  // Starts at -1, so that an action which never ran isn't taken for one that ran before the hide,
  // which leaves 0.
  int hiddenBefore = -1;
  content.AddBlock(Block::Body, TooltipTextBlockData("Social/NOW_FOLLOWING", {"Common/All"}));
  // Text data doesn't fit a divider, so the block adds no text: "Cancel" is missing from the list
  // expected below.
  content.AddBlock(Block::Divider, TooltipTextBlockData("Common/Cancel"));  // of another kind
  content.AddBlock(Block::Template, TooltipTemplateBlockData(Content::Template("kit/Meter")));
  content.AddBlock(Block::ButtonGroup, TooltipButtonBlockData("Common/Save", [&] { hiddenBefore = hidden; }));
  // Replaced by the next call without a hide being told, since hidden is just 1 after the tap at
  // the end.
  tooltips->ShowFullScreenTooltip({}, nullptr, "Replaced");
  tooltips->ShowGuideTooltip(content, nullptr, "Guide", "Step 1", false);

  std::vector<std::string> texts;
  for (const Ref<Text>& text : tooltips->GetObject()->GetAllBelow<Text>()) texts.push_back(text->GetText());
  EXPECT_EQ(texts,
            (std::vector<std::string>{"Guide", "Step 1", "Find a card", "You now follow All.", "Save"}));
  Tap("Save");
  EXPECT_EQ(std::tuple(hiddenBefore, hidden, tooltips->GetMode()), std::tuple(0, 1, Mode::None));
}

TEST_F(TooltipTest, OnlyALongTooltipScrollsAndAlwaysFromItsTop) {
  const auto show = [this] {
    tooltips->ShowFullScreenTooltip(content, nullptr, "Help");
    Settle();
    return tooltips->GetObject()->GetBelow<ScrollArea>();
  };
  EXPECT_FALSE(show()->IsEnabled());
  content.GenerationData.resize(60, content.GenerationData[0]);
  // Scrolls to the bottom, where Y is 0. Showing the tooltip again has to bring Y back to 1, the
  // top.
  show()->SetAt({0, 0});
  const Ref<ScrollArea> area = show();
  EXPECT_TRUE(area->IsEnabled());
  EXPECT_NEAR(area->GetAt().Y, 1, 0.001);
  Tap("Got it");
  EXPECT_EQ(hidden, 1);
}

TEST_F(TooltipTest, ItClosesOnceByItsTimeOrByAnyPress) {
  TooltipDisplaySettings settings{.CloseModes = {CloseMode::Timed}, .DisplayTime = 2};
  tooltips->ShowFullScreenTooltip(content, &settings, "");
  Tap(Vector2{10, 10});
  // The tooltip is still open 1.8 s after the tap and gone after 2.3 s, on either side of its 2 s.
  // The tap itself must not close it, as TapAnywhere isn't among its modes.
  Pass(1.8);
  EXPECT_EQ(hidden, 0);
  Pass(0.5);
  EXPECT_EQ(hidden, 1);

  // Not by the press that opens it.
  settings = {.CloseModes = {CloseMode::TapAnywhere, CloseMode::Button}, .CloseText = "Common/Ok"};
  const Ref<Button> opener = PlaceButton({100, 100});
  // Opens in the middle of a press, which must not count as the tap anywhere that closes it. The
  // next tap fits both modes at once, on the button and anywhere, yet may add just one hide to the
  // timed one.
  opener->Clicked.Add(tooltips, [&] { tooltips->ShowFullScreenTooltip(content, &settings, ""); });
  Tap(opener->GetObject());
  Tap("Common/Ok");
  EXPECT_EQ(hidden, 2);
}

TEST_F(TooltipTest, AForcedElementAloneTakesTouchesAndOnlyClosesItsOwnTooltip) {
  const Ref<Button> forced = PlaceButton({100, 100}), other = PlaceButton({400, 900});
  TooltipDisplaySettings settings{.CloseModes = {CloseMode::ForceInteraction},
                                  .ForceInteractionElement = forced};
  const TrackerTooltipData tracked{.RectTransform = AreaOf(forced),
                                   .PointerEventHandler = forced->GetObject()};
  tooltips->ShowTrackerTooltip(content, &settings, tracked);
  Tap(other->GetObject());
  EXPECT_EQ(std::pair(clicks, hidden), std::pair(0, 0));
  Tap(forced->GetObject());
  EXPECT_EQ(std::pair(clicks, hidden), std::pair(1, 1));

  tooltips->ShowTrackerTooltip(content, &settings, tracked);
  // Takes the place of the forced tooltip, and with it the element's power to close: the next tap
  // is a click but no hide.
  tooltips->ShowTrackerTooltip(content, nullptr, tracked);
  Tap(forced->GetObject());
  EXPECT_EQ(std::pair(clicks, hidden), std::pair(2, 1));

  forced.Show(false);
  // The element is hidden and can't be pressed, so the manager adds TapAnywhere to the caller's
  // own settings to leave a way out. The second round proves that it isn't added twice.
  for (int i = 0; i < 2; ++i) tooltips->ShowTrackerTooltip(content, &settings, tracked);
  EXPECT_EQ(settings.CloseModes, (std::vector{CloseMode::ForceInteraction, CloseMode::TapAnywhere}));
  Tap(Vector2{300, 600});
  EXPECT_EQ(hidden, 2);
}

TEST_F(TooltipTest, ATrackerStandsWhereThereIsRoomAndPointsAtItsElement) {
  const Ref<Rectangle> element = AreaOf(PlaceButton({}));
  tooltips->ShowTrackerTooltip(content, nullptr,
                               {{.RectTransform = element, .ShowTail = true, .ShowScrim = true}});
  const struct {
    Vector2 Element, Tip;  // where the tail ends, 7 from the element
  } cases[] = {
      {{50, 600}, {83, 600}}, {{490, 600}, {457, 600}}, {{380, 100}, {380, 133}}, {{160, 1000}, {160, 967}}};
  // The button's radius is 26 and the gap 7, so the tip is 33 from its middle: 50 + 33 = 83 at the
  // left edge, 490 - 33 = 457 at the right. The tooltip was shown once before the loop and has to
  // follow its element to each place.
  for (const auto& [middle, tip] : cases) {
    element->SetPosition(middle - Screen::GetUnits() / 2);
    Settle();
    const Box pointer = Where("Tracker/Panel/Tail/Turned/Pointer"), panel = Where("Tracker/Panel");
    EXPECT_NEAR((pointer.Center() - tip).Length(), 15, 0.5) << middle.X;
    // 48 is 33 + 15. Together with the 15 from the tip, this puts the pointer's middle straight
    // behind the tip, on the side away from the element.
    EXPECT_NEAR((pointer.Center() - middle).Length(), 48, 0.5) << middle.X;
    EXPECT_TRUE(panel.Left() >= 23.5 && panel.Right() <= 516.5) << middle.X;
    // Y grows upwards, so the upper part of the scrim ends at the button's top edge, 26 above its
    // middle.
    EXPECT_NEAR(Where("Tracker/Above").Bottom(), middle.Y + 26, 0.5);
  }

  tooltips->ShowTrackerTooltip(content, nullptr,
                               {{.RectTransform = element, .ShowArrow = true, .ScrimOnly = true}});
  EXPECT_FALSE(FindText("Find a card"));
  // Losing the element must neither break the next frames nor close the tooltip.
  element.Destroy();
  Pass(0.1);
  EXPECT_EQ(tooltips->GetMode(), Mode::Tracked);
}

TEST_F(TooltipTest, TheHelpButtonPulsesWhileNobodyTouchesTheScreenUntilItWasTapped) {
  const Ref<SceneObject> hint = Clone(Content::Template("tooltips/Hint"), screen), root = hint->Child("Root");
  const auto pulsesAfter = [&](double seconds) {
    Pass(seconds);
    return root->Get<Animator>()->GetState() == "Highlight";
  };
  hint->Get<TooltipHintTrigger>()->SetKey("Nowhere", "");
  EXPECT_FALSE(root->IsActive());
  hint->Get<TooltipHintTrigger>()->SetKey("Tide-UserCollection", "Collection");
  Pass(9);
  Tap(Vector2{10, 10});
  // The tap starts the wait anew: 9 + 1.3 s have passed since the key was set, but 1.3 s since the
  // tap. The checks that follow fall 10.3, 20.3 and 30.4 s after it.
  EXPECT_FALSE(pulsesAfter(1.3));
  EXPECT_TRUE(pulsesAfter(9));
  EXPECT_FALSE(pulsesAfter(10));
  EXPECT_TRUE(pulsesAfter(10.1));

  Tap(root);
  EXPECT_TRUE(FindText("Collection") && FindText("Find a card"));
  // The same 10.3 s brought a pulse before the button was tapped.
  EXPECT_FALSE(pulsesAfter(10.3));
}
}  // namespace Corvid
