// The look as content writes it: rects, names of the theme, sprites and terms, and what is said about
// mistakes.
#include "engine/base/Logged.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"
#include "engine/ui/layout/Rectangle.h"
#include "tests/engine/scene/AuthoredTest.h"

namespace Engine {
namespace {
using testing::ElementsAre, testing::HasSubstr;

// Writes a theme and templates as JSON, clones a template under a canvas and compares what the
// components report with values worked out by hand. The constructor fixes the screen at 540 by 960
// and writes the theme, so a test adds just its own templates. What the reader objects to gathers
// in mistakes. The last test needs no template: it changes the theme while a picture already uses
// it.
class LookTest : public AuthoredTest {
 protected:
  LookTest() {
    Screen::SetPixels({540, 960});
    // Two colours are written in terms of accent, so they have to follow when it is replaced.
    Write("theme", R"({
      "color": { "ink": "#000000", "accent": "#FF8000", "accent-soft": "accent/20", "accent-pressed": "accent + 50 ink" },
      "type": { "label": { "size": 18, "line": 24, "weight": 600 } },
      "radius": { "panel": 20 }, "space": { "margin": 24 },
      "shadow": { "card": { "fall": 6, "blur": 14, "color": "ink" } },
      "motion": { "move": { "seconds": 0.2, "curve": [0.3, 1.35, 0.6, 1] } },
      "icon": { "coin": "F178" } })");
  }
};

TEST_F(LookTest, ContentNamesWhatTheThemeHolds) {
  // The plain margin and space.margin both lead to 24. The label's weight stands before its type,
  // so the 600 of the type must not overwrite the 700.
  Write("Panel", R"({ "rect": { "left": "margin", "right": "space.margin", "top": 0, "height": 80 },
    "Picture": { "sprite": { "fill": "accent", "radius": "panel", "shadow": "card" } },
    "children": {
      "Icon": { "rect": { "width": 20, "height": 20 }, "Picture": { "sprite": "coin" }, "placement": { "rotation": [0, 0, 90] } },
      "Label": { "Text": { "text": "Two", "weight": 700, "type": "label", "color": "accent-soft" } } } })");
  const Ref<SceneObject> canvas = SceneObject::Make("Canvas");
  canvas->Add<Canvas>();
  const Ref<SceneObject> panel = Clone(Content::Template("Panel"), canvas);
  EXPECT_THAT(mistakes, ElementsAre());
  // Y counts from the bottom: the width is 540 - 24 - 24 = 492 and the lower edge 960 - 80 = 880.
  // The label has no rect and fills its parent.
  EXPECT_EQ(panel->Get<Rectangle>()->GetOnScreen(), (Box{24, 880, 492, 80}));
  EXPECT_EQ(panel->Child("Label")->Get<Rectangle>()->GetOnScreen(), (Box{24, 880, 492, 80}));
  // With a size but no edges the icon is centred, at 24 + 492 / 2 = 270 and 880 + 80 / 2 = 920.
  // Its placement gives a rotation alone, which must leave that position as it is.
  EXPECT_EQ(panel->Child("Icon")->GetPlacement().GetPosition(), (Vector3{270, 920, 0}));
  const Shadow shadow{.Fall = 6, .Blur = 14, .Shade = BLACK};
  EXPECT_EQ(panel->Get<Picture>()->GetSprite(),
            Sprite(Shape{.Fill = *Color::Parse("#FF8000"), .Radius = 20, .Under = shadow}));
  EXPECT_EQ(panel->Child("Icon")->Get<Picture>()->GetSprite(), Sprite(Icon{0xF178}));
  const Ref<Text> label = panel->Child("Label")->Get<Text>();
  EXPECT_EQ(label->GetLine(), 24);
  EXPECT_EQ(label->GetWeight(), 700) << "what stands beside the type counts, in any order";
}

TEST_F(LookTest, MistakesAreToldWithWhatThereIs) {
  Write("Wrong", R"({ "rect": { "top": 0 },
    "children": {
      "A": { "rect": "full", "Picture": { "sprite": "gem" } },
      "B": { "rect": { "left": 1, "right": 2, "width": 3 }, "Text": { "type": "lable", "color": "acent" } } } })");
  // Mistakes do not keep the template from being made.
  EXPECT_TRUE(Content::Template("Wrong"));
  // They come in the order of the text: the root's rect, then A's rect and sprite, then B's rect,
  // type and colour.
  EXPECT_THAT(mistakes, ElementsAre(HasSubstr("name a height too"), HasSubstr("\"fill\", or edges"),
                                    HasSubstr("one of coin"), HasSubstr("one too many"),
                                    HasSubstr("one of label"), HasSubstr("ink, accent")));
}

TEST_F(LookTest, AnEditionBringsItsAccent) {
  const Ref<Picture> before = SceneObject::Make("Before")->Add<Picture>();
  before->SetColor(Theme::GetColor("accent"));
  before->SetSprite(Shape{.Fill = Theme::GetColor("accent-soft")});
  Theme::SetAccent(*Color::Parse("#0000FF"));
  // The picture got its colours before the change, so equality here means that it was recoloured,
  // sprite included.
  EXPECT_EQ(before->GetColor(), Theme::GetColor("accent"));
  EXPECT_EQ(before->GetSprite(), Sprite(Shape{.Fill = Theme::GetColor("accent-soft")}));
  EXPECT_EQ(Theme::GetColor("accent"), *Color::Parse("#0000FF"));
  // 20 percent of 255 is 51, or 33 in hex.
  EXPECT_EQ(Theme::GetColor("accent-soft"), *Color::Parse("#0000FF33"));
  // Half blue and half ink: 255 / 2 rounds to 128, or 80 in hex.
  EXPECT_EQ(Theme::GetColor("accent-pressed"), *Color::Parse("#000080"));

  const Theme::Motion move = Theme::GetMotion("move");
  EXPECT_EQ(move.At(0), 0);
  EXPECT_EQ(move.At(1), 1);
  EXPECT_GT(move.At(.7), 1) << "it overshoots";

  std::vector<std::string> logged;
  const Subscription listening = Logged().Add(&*SceneObject::Make("Listener"),
                                              [&](const LogEntry& entry) { logged.push_back(entry.Text); });
  // An unknown name gives 0 and logs the names there are, with those of radius and space in one
  // list.
  EXPECT_EQ(Theme::GetNumber("panle"), 0);
  EXPECT_THAT(logged, ElementsAre(HasSubstr("panel, margin")));
}
}  // namespace
}  // namespace Engine
