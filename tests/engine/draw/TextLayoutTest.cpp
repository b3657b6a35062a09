// TextLayout: how texts fit their area, where carets and links are, and in which colours they appear.
#include <cmath>
#include <gtest/gtest.h>

#include "engine/draw/Display.h"
#include "engine/draw/text/TextLayout.h"

namespace Engine {
namespace {
// Lays out texts and checks sizes, carets, links and colours against numbers worked out from the
// text, mostly without fixed glyph widths. Offsets are bytes into the shown text, without its
// tags, and y grows upwards, so the first line has the greatest Y. GetSize() takes the width to
// fit into, while carets, boxes and links are asked for after SetArea() has placed the text.
TEST(TextLayout, FitsItsWidth) {
  // A fixed line height turns the height into a count: four lines are 112.
  constexpr double LINE = 28;
  const std::string sentence = "Most collectors answer within a day, the others never do.";
  struct Case {
    const char* What;
    std::string Text;
    TextStyle Style;
    int Lines;
    bool Fits = true;
  };
  for (const auto& [what, text, style, lines, fits] : {
           // An empty text still has one line. A break at the end opens another, so the sentence,
           // a blank line, "Yes." and the empty rest make four. Only Spill may go beyond the width
           // or the most lines.
           Case{"empty", "", {}, 1},
           {"ellipsis", sentence, {}, 1},
           {"spill", sentence, {.Overflow = Overflow::Spill}, 1, false},
           {"each line by itself", sentence + "\n\nYes.\n", {}, 4},
           {"shrunken", "Most collectors answer", {.Overflow = Overflow::Shrink}, 1},
           {"shrunken and cut", sentence, {.Overflow = Overflow::Shrink}, 1},
           {"wrapped", sentence, {.Wrap = true}, 4},
           {"most lines", sentence, {.Wrap = true, .MostLines = 2}, 2},
           {"most lines of several", "One\n" + sentence, {.Wrap = true, .MostLines = 3}, 3},
           {"breaks share the last line", "One\ntwo\nthree", {.MostLines = 1}, 1},
           {"word without end", std::string(60, 'm'), {.Wrap = true, .MostLines = 3}, 3},
           {"wrapped spill", sentence, {.Wrap = true, .MostLines = 2, .Overflow = Overflow::Spill}, 4},
           {"damaged", "a\xFF\xC3 b", {}, 1},
       }) {
    TextStyle lined = style;
    lined.Line = LINE;
    const Vector2 size = TextLayout(text, lined).GetSize(160);
    EXPECT_EQ(size.Y, lines * LINE) << what;
    // A tenth of a unit is allowed for rounding.
    EXPECT_EQ(size.X <= 160.1, fits) << what << ": " << size.X;
  }
}

TEST(TextLayout, NoBlankLineIndentsTheLastOne) {
  // The second line is the last one allowed and takes in what follows. The blank line in between
  // must not add any width, so both texts measure the same.
  const TextStyle style{.Wrap = true, .MostLines = 2};
  EXPECT_EQ(TextLayout("a\n\nmmm", style).GetSize(160), TextLayout("a\nmmm", style).GetSize(160));
}

TEST(TextLayout, ShrinksIntoItsAreaWithoutLosingText) {
  const std::string text = "Most collectors answer within a day, the others never do.";
  TextLayout layout(text, {.Wrap = true, .Overflow = Overflow::Shrink});
  layout.SetArea({0, 0, 200, 60});
  const Box first = layout.CaretAt(0), last = layout.CaretAt(text.size());
  // The first caret stands higher than the last, so the text did wrap; both must also lie within
  // the height of 60, so nothing was cut off.
  EXPECT_GT(first.Y, last.Y);
  EXPECT_LE(first.Top(), 60.1);
  EXPECT_GE(last.Y, -0.1);
}

TEST(TextLayout, BreaksLongTextsLikeShortOnes) {
  std::string text;
  while (text.size() < 9000) text += "ab ";
  TextLayout layout(text, {.Line = 28, .Wrap = true});
  const double height = layout.GetSize(200).Y;
  layout.SetArea({0, 0, 200, height});
  // Asks for the offset at the right end of the top line. An offset of 23, before the space of the
  // eighth word, gives 23 / 3 + 1 = 8 words; the 3000 words then need 375 lines. Long texts must
  // reach the height that this count predicts.
  const std::size_t wordsInLine = layout.OffsetAt({200, height - 1}) / 3 + 1;
  EXPECT_EQ(height, std::ceil(3000. / wordsInLine) * 28);
}

TEST(TextLayout, CaretsStandBetweenCharacters) {
  // e + accent, a family of three, a flag, a thumb with its skin, and a broken line.
  const std::string text = "ae\u0301 👨‍👩‍👧🇩🇪👍🏽\nlonger than one line";
  // Masking changes what is drawn, but offsets and steps must stay those of the real text.
  for (const bool masked : {false, true}) {
    TextLayout layout(text, {.Wrap = true, .Align = Align::Center, .Masked = masked});
    layout.SetArea({-50, 10, 100, 200});
    int count = 0;
    for (std::size_t at = 0; at < text.size(); at = layout.After(at), ++count) {
      const Box caret = layout.CaretAt(at);
      EXPECT_TRUE(layout.GetArea().Contains(caret.Center())) << at;
      // Caret and offset must undo each other, also at the line break and on centred lines.
      EXPECT_EQ(layout.OffsetAt(caret.Center()), at);
      EXPECT_EQ(layout.Before(layout.After(at)), at);
    }
    // The first line counts a, the accented e, the space, the family, the flag, the thumb and the
    // break; the second has 20 letters and spaces.
    EXPECT_EQ(count, 7 + 20);
    EXPECT_EQ(layout.After(text.size()), text.size());
    EXPECT_EQ(layout.Before(0), 0u);
    // Far to the right and below the area still gives an offset, that of the end.
    EXPECT_EQ(layout.OffsetAt({1000, -1000}), text.size());
  }
  EXPECT_EQ(TextLayout("", {.Masked = true}).GetSize().X, 0);
}

TEST(TextLayout, FindsLinks) {
  TextLayout layout("Read <link=\"terms\">our\nterms</link> or <link=\"help\">ask</link>",
                    {.Markup = Markup::All});
  layout.SetArea({100, 100, 300, 60});
  const auto linkOf = [&](std::size_t from, std::size_t to) {
    return layout.LinkAt(layout.BoxesOf(from, to).at(0).Center());
  };
  // The shown text is "Read our", a break, then "terms or ask": the first link covers 5 to 14
  // across the break, the second 18 to 21.
  EXPECT_EQ(linkOf(0, 4), "");
  EXPECT_EQ(linkOf(5, 8), "terms");
  EXPECT_EQ(linkOf(9, 14), "terms");
  EXPECT_EQ(linkOf(18, 21), "help");
  // One box for each of the two lines.
  EXPECT_EQ(layout.BoxesOf(0, 21).size(), 2u);
  // Within the area on the upper line, but far right of its last letter.
  EXPECT_EQ(layout.LinkAt({399, 150}), "");
}

TEST(TextLayout, DrawsTintAndOwnColors) {
  TextLayout layout("I<color=#FF0000>I</color><alpha=#00>I</alpha><mark=#0000FF>I</mark>",
                    {.Size = 80, .Line = 100, .Weight = 900, .Tracking = 10, .Markup = Markup::Style});
  layout.SetArea({0, 0, 200, 100});
  Drawing drawing;
  Painter painter(drawing);
  layout.Draw(painter, Color{0, 1, 0, 1});
  // 400 by 200 pixels at two per unit show the area of 200 by 100, hence the doubling in colorAt.
  const View view{.Width = 400, .Height = 200, .PixelsPerUnit = 2};
  const Bitmap seen = Display::Capture(view, [&](Renderer& renderer) { renderer.Draw(drawing, {}); });
  const auto colorAt = [&](int letter, double side) {
    // A side of 0 samples the middle of the letter's box, and .45 a place near its right edge,
    // beside the stroke.
    const Box box = layout.BoxesOf(letter, letter + 1).at(0);
    return seen.At(int((box.Center().X + side * box.Width) * 2), int(box.Center().Y * 2)).Hex();
  };
  EXPECT_EQ(colorAt(0, 0), "00FF00");
  EXPECT_EQ(colorAt(1, 0), "FF0000");
  // The transparent letter leaves the black ground.
  EXPECT_EQ(colorAt(2, 0), "000000");
  EXPECT_EQ(colorAt(3, 0), "00FF00");
  // Beside the stroke only the mark shows, while the letter above it keeps the tint.
  EXPECT_EQ(colorAt(3, .45), "0000FF");
}
}  // namespace
}  // namespace Engine
