// Times, numbers and texts as screens show them, and rectangles put beside each other.
#include "app/shelf/utilities/TextureUtility.h"
#include "app/ui/formatting/RichTextExtensions.h"
#include "app/ui/formatting/UIUtility.h"
#include "app/ui/utilities/ColorUtil.h"
#include "app/ui/utilities/RectTransformAttach.h"
#include "app/ui/utilities/RectTransformExtensions.h"
#include "engine/base/text/Terms.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/ScrollArea.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
using Cases = std::vector<std::pair<std::string, std::string>>;

// Checks the helpers that turn times, numbers and texts into what a screen shows, and those that
// measure and move rectangles. The text tests build a table of results beside the expected strings
// and hand it to Expect, so every call in a table has run before the first comparison. The layout
// tests take centred boxes from MakeBox and measure them in the coordinates of the fixture's
// screen. Clock and language are set within the tests that depend on them.
void Expect(const Cases& cases) {
  for (const auto& [shown, expected] : cases) EXPECT_EQ(shown, expected);
}

class UtilitiesTest : public AppTest {
 protected:
  UtilitiesTest() { screen->Add<Canvas>(); }
  // The anchor is the centre, so a position gives the box's middle counted from the middle of the
  // screen: 40 wide at x -200 reaches from -220 to -180.
  Ref<Rectangle> MakeBox(Vector2 size, Vector2 position = {}) const {
    const Ref<Rectangle> box = SceneObject::Make("Box", screen)->GetOrAdd<Rectangle>();
    RectTransformExtensions::SetAnchorLocation(box, Align::Center);
    box->SetSize(size);
    box->SetPosition(position);
    return box;
  }

  const Ref<SceneObject> screen = SceneObject::Make("Screen");
};

TEST_F(UtilitiesTest, TimesAndDates) {
  const auto left = [](int seconds) { return UIUtility::FormatTimeDisplay(seconds); };
  const DateTime now = DateTime::Of(2025, 1, 15, 17, 0, 0, TimeKind::Utc);
  // GetTimestamp measures against the present, so the clock has to stand at the moment from which
  // the cases count back.
  SetUtcNow(now);
  const auto ago = [&](double seconds) { return UIUtility::GetTimestamp(now.UnixSeconds() - seconds); };
  const auto date = [&](double seconds) { return UIUtility::GetDayMonthYear(now.UnixSeconds() - seconds); };
  // A duration shows its two largest units: 2 days and 3660 s lose the last minute, and a bare day
  // keeps its trailing space. Ages are cut down, so a second less than 7 days is "6 days ago", and
  // from 7 days on the date is shown. Half a second ahead still counts as just past, but a minute
  // ahead gets a date. Eastern time is 5 hours behind UTC in January and 4 in July.
  Expect({{left(-5), "0:00"},
          {left(59), "0:59"},
          {left(3600), "1:00:00"},
          {left(86'400), "1d "},
          {left(86'700), "1d 5m"},
          {left(2 * 86'400 + 3660), "2d 1h"},
          {ago(1), "1 second ago"},
          {ago(-0.5), "1 second ago"},
          {ago(3 * 3600 + 70), "3 hours ago"},
          {ago(7 * 86'400 - 1), "6 days ago"},
          {ago(7 * 86'400), date(7 * 86'400)},
          {ago(-60), date(-60)},
          {UIUtility::FormatToDateAndTimeEST(now), "01/15/2025 12:00 PM ET"},
          {UIUtility::FormatToDateAndTimeEST(now.AddMonths(6)), "07/15/2025 1:00 PM ET"}});
}

TEST_F(UtilitiesTest, Numbers) {
  // Shortened numbers are cut, not rounded: 1299 gives 1.2K, and 999,999 doesn't become 1000K. T
  // is the largest unit, hence 3000T, and -5000 isn't shortened. A half goes away from zero unless
  // Half::Even is asked for, so -1.25 gives -1.3. What rounds to zero loses its sign.
  Expect({{UIUtility::FormatNumber(999.5), "1,000"},
          {UIUtility::FormatNumber(1299), "1.2K"},
          {UIUtility::FormatNumber(999'999), "999.9K"},
          {UIUtility::FormatNumber(2e6, 0, true), "+2M"},
          {UIUtility::FormatNumber(3e15), "3000T"},
          {UIUtility::FormatNumber(-5000, 0, true), "-5,000"},
          {UIUtility::FormatRoundedNumber(2.5, 2, false), "2.5"},
          {UIUtility::FormatRoundedNumber(20, 2, false), "20"},
          {UIUtility::FormatRoundedNumber(1000, 0, false), "1,000"},
          {UIUtility::FormatRoundedNumber(2.5, 0, true, Half::Even), "2"},
          {UIUtility::FormatSignedNumber(0.1f), "+0.1"},
          {UIUtility::RoundAndFormatSignedNumber(-0.04, 1), "0.0"},
          {UIUtility::RoundAndFormatSignedNumber(-1.25, 1), "-1.3"}});
  // Switched after the table, whose strings have English separators and units.
  Terms::SetLanguage("German");
  EXPECT_EQ(UIUtility::FormatNumber(1'500'000), "1,5 Mio.");
  // The 0.5 after the colon makes every channel 1 + 0.5 times as strong, alpha included. A colour
  // that can't be read gives plain white, without its strength applied.
  EXPECT_EQ(ColorUtil::TryParseHtmlStringHDR("#FF0000:0.5"), (Color{1.5, 0, 0, 1.5}));
  EXPECT_EQ(ColorUtil::TryParseHtmlStringHDR("no colour:1"), WHITE);
}

TEST_F(UtilitiesTest, WordsAreFoundOutsideTags) {
  const auto mark = [](const char* text, const char* words) {
    return RichTextExtensions::MarkText(text, words, "[{0}]");
  };
  // Case and accents don't matter, and a combining accent stays inside the mark of its letter,
  // though alone it matches nothing. A "<" followed by a space opens no tag, so the "red" after it
  // is found, while the one within the colour tag isn't. Braces in the text must come through the
  // "[{0}]" pattern unchanged.
  Expect({{mark("Änne and änne", "ÄNNE"), "[Änne] and [änne]"},
          {mark("Jose\u0301, <b>José</b>", "jose"), "[Jose\u0301], <b>[José]</b>"},
          {mark("Jose\u0301, José", "\u0301"), "Jose\u0301, José"},
          {mark("<color=red>red</color>", "red"), "<color=red>[red]</color>"},
          {mark("<b>old</b>", "b>o"), "<b>old</b>"},
          {mark("1 < 2, red > blue", "red"), "1 < 2, [red] > blue"},
          {mark("a {1} b", "{1}"), "a [{1}] b"},
          {mark("text", ""), "text"},
          {RichTextExtensions::RemoveHtmlTags("<b>1 < 2, 3 > 2</b> <"), "1 < 2, 3 > 2 <"},
          {UIUtility::TryGetInvalidRichText("<b><SIZE=99>").value_or(""), "<size="},
          {UIUtility::TryGetInvalidRichText("<b>size=</b>").value_or(""), ""}});
}

TEST_F(UtilitiesTest, ALongTextIsPartedNearItsMiddle) {
  const auto label = [this] { return SceneObject::Make("Label", screen)->Add<Text>(); };
  const Ref<Text> single = label(), first = label(), second = label();
  const auto split = [&](const char* text) {
    UIUtility::SetSplitLineText(text, 8, single, first, second);
    return single->IsActive() ? single->GetText() : first->GetText() + "|" + second->GetText();
  };
  // The limit is 8 characters, not bytes: the umlauts make 7 characters out of 13 bytes and stay
  // on one line. In "ab cdef gh" the spaces are at 2 and 7, and 7 is nearer to the middle, 5. A
  // space at the very end is no place to part, as the second line would be empty.
  Expect({{split("ab cdef gh"), "ab cdef|gh"},
          {split("ab cdefghi"), "ab|cdefghi"},
          {split("äö üäöü"), "äö üäöü"},
          {split("abcdefghi "), "abcdefghi "}});
}

TEST_F(UtilitiesTest, AnElementIsPutBesideAnotherAndKeptWithinBounds) {
  const Ref<Rectangle> target = MakeBox({40, 20}, {-200, 0}), tip = MakeBox({300, 50});
  const Ref<Rectangle> around = Rectangle::Of(*screen);
  const auto boxOf = [&](const Ref<Rectangle>& box) {
    return RectTransformExtensions::GetRectInRectTransform(box, around);
  };
  const RectTransformAttach above{tip, Align::Upper, Align::Lower, {0, 8}};
  above.Attach(boxOf(target));
  // The target's top is at 10, and 8 more gives the tip's lower edge, 18. Its left edge is -200 -
  // 150 = -350.
  EXPECT_EQ(boxOf(tip), (Box{-350, 18, 300, 50}));
  // The two left corners are beyond the screen's left edge at -270, where the bounds of the next
  // call push the tip.
  EXPECT_EQ(RectTransformUtility::CountCornersVisibleFrom(tip), 2);
  above.Attach(boxOf(target), around->GetLocal());
  EXPECT_EQ(boxOf(tip), (Box{-270, 18, 300, 50}));
  // The offset counts away from the target, so the tip's top is at -10 - 10 = -20 and its bottom
  // at -70. A tip 300 wide can't fit into bounds 100 wide, so it starts at their left edge, -600.
  RectTransformAttach{tip, Align::LowerLeft, Align::UpperRight, {10, 10}}.Attach(boxOf(target),
                                                                                 {-600, -500, 100, 900});
  EXPECT_EQ(boxOf(tip), (Box{-600, -70, 300, 50})) << "too wide: the left edge wins";

  const Ref<Rectangle> flat = MakeBox({100, 10}), thin = MakeBox({10, 100});
  // The boxes form a cross: they overlap although neither has a corner inside the other.
  EXPECT_TRUE(RectTransformExtensions::Overlaps(flat, thin));
  EXPECT_FALSE(RectTransformExtensions::Contains(flat, thin));
}

TEST_F(UtilitiesTest, AListThatGrowsOrShrinksSidewaysKeepsItsPlace) {
  const Ref<Rectangle> window = MakeBox({100, 50}), content = MakeBox({500, 50}, {-300, 0});
  const Ref<ScrollArea> area = window->GetObject()->Add<ScrollArea>();
  area->Content = content;
  EXPECT_FALSE(RectTransformUtility::HasSizeDeltaChanged(content));
  for (const auto& [width, expected] : {std::pair(800., -300.), {250., -150.}}) {
    content->SetWidth(width);
    EXPECT_TRUE(RectTransformUtility::HasSizeDeltaChanged(content));
    // Both rounds pass the width and place from before the first change. The list that grew to 800
    // keeps -300, and the one that shrank to 250 comes to -150.
    UIUtility::RestoreHorizontalScrollPosition0(area, 500, -300);
    EXPECT_EQ(content->GetPosition().X, expected);
  }
}

TEST_F(UtilitiesTest, TheBadTextureIsToldFromOthersOfItsSize) {
  EXPECT_TRUE(TextureUtility::IsBadTexture(TextureUtility::GetBadTexture()));
  // Has the size of the bad texture, so size alone can't decide.
  EXPECT_FALSE(TextureUtility::IsBadTexture(Texture::Make(8, 8)));
}
}  // namespace
}  // namespace Corvid
