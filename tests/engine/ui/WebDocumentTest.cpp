// Pages that would end the app, freeze it or fill its memory, and those that would hide their words.
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "engine/ui/web/WebDocument.h"

namespace Engine {
namespace {
// Each {} in the piece becomes a number of its own.
std::string Counted(int times, std::string_view piece) {
  std::string text;
  // The piece is known only at run time, so the format is not checked by the compiler: a brace
  // meant as text would have to be doubled.
  for (int i = 0; i < times; ++i) text += fmt::format(fmt::runtime(piece), i);
  return text;
}

TEST(WebDocument, ShowsOrRefusesWhateverItIsGiven) {
  // Soft hyphens are invisible places to break, so this is one word with 50,000 of them.
  const std::string hyphens = Counted(50'000, "\u00ad");
  std::string variables = "<p style='color: var(--a9); --a0: a";
  // Each variable holds the one before it ten times, so --a9 would unfold to 10 to the power of 9
  // words from a few hundred characters. The inner format runs first and leaves no braces for
  // Counted.
  for (int i = 0; i < 9; ++i)
    variables += fmt::format("; --a{}:", i + 1) + Counted(10, fmt::format(" var(--a{})", i));
  const struct {
    const char* What;
    std::string Html;
    bool IsShown;
  } cases[] = {
      {"a root that is a cell", "<html style='display: table-cell'>a", true},
      {"a root that is a row", "<style>html { display: table-row }</style>a", true},
      {"a word without end", "<title>" + hyphens + "</title><p>" + hyphens, true},
      {"tags left open", "<p>" + Counted(200, "<b a={}>") + Counted(4'600, "<p>a"), false},
      {"a tag with endless attributes", "<p " + Counted(40'000, "a{} ") + ">a", false},
      {"variables that grow tenfold", variables + "'>a", false},
      {"selectors that double", "<style>" + Counted(25, ":is(a,b) ") + "{}</style>a", false},
      {"generated words",
       "<style>p::before { content: '" + Counted(100'000, "a ") + "' }</style>" + Counted(4'000, "<p>a"),
       false},
      {"cells over endless rows", "<table>" + Counted(1'600, "<tr><td rowspan=2000000000 colspan=50>a"),
       false}};
  // Refusing means that Lay returns nothing. The open tags carry different attributes, so the
  // parser may not drop them as repetitions, and 4,600 paragraphs would reopen 200 each, making
  // 920,000 elements. The 25 selectors double to 2 to the power of 25, and the generated words
  // come to 400 million.
  for (const auto& [what, html, isShown] : cases) {
    SCOPED_TRACE(what);
    // The clock covers both parsing and layout, since either could be the one that does not end.
    const auto begun = std::chrono::steady_clock::now();
    WebDocument page(html, "https://site.example/", {400, 800});
    EXPECT_EQ(page.Lay({400, 800}).has_value(), isShown);
    EXPECT_LT(std::chrono::steady_clock::now() - begun, std::chrono::seconds(8));
  }
}

TEST(WebDocument, ReadsColorsHoweverTheyAreWritten) {
  static constexpr int DARK = 0x1A2B4D, RED = 0xFF0000, GRAY = 0x787878;
  const std::pair<const char*, int> cases[] = {
      {"background: HSL(220, 50%, 20%) !important; background: red", DARK},
      {"background: hsla(-140deg 50% 20% / 100%)", DARK},
      {"background: oklch(57.27% 0 none)", GRAY},
      {"background: red; background: Indigo", 0x4B0082},
      {"background: rgb(10% 17% 30%) url(a.png) center / cover", DARK},
      {"background: linear-gradient(red, blue), #1a2b4dff", DARK},
      {"background-image: radial-gradient(#fff1, red), linear-gradient(90deg, var(--dark) 9%, blue)", DARK},
      {"background: red; background-image: linear-gradient(blue, blue), linear-gradient(blue, #fff0)", RED},
      {"background: red; background-image: linear-gradient(blue, red); background-clip: text", 0xFFFFFF},
      {"background: #0008", GRAY},
      {"background: red; background: lab(50% 40 59)", RED},
      {"background: var(--dark)", DARK},
      {"--a: 220 50%; background: hsl(var(--a) 20%)", DARK},
      {"background: red; background: var(--none)", RED},
      {"background: var(--none, var(--dark))", DARK},
      {"--a: initial; background: var(--a, var(--dark))", DARK},
      {"--a: initial; --b: var(--a); background: red; background: linear-gradient(var(--b), red)", 0xFFFFFF},
      {"--a: var(--b); --b: var(--a); background: var(--a, red)", RED},
      {"--a: var(--b, blue); --b: var(--c, blue); --c: var(--dark, var(--a)); background: var(--c, red)",
       RED},
      {"--a: va; --b: var(--a)r(--b); background: red; background: var(--b)", RED},
      {"background: red url(b.png) -99999px 9px", DARK},
      {"background: red url(b.png) repeat-x -9px 9px", RED},
      {"background: red url(b.png) 9px 9px; background-repeat: no-repeat, no-repeat", RED},
      {"} :root :where(body) { background: red } .a { background: #1a2b4d", DARK},
      {"} :where(.b), .a { background: #1a2b4d } body { background: red", DARK},
      {"} </style><style>@import 'b.css' layer(b); @layer c { body { background: #1a2b4d }", DARK},
      {"} @property --a { initial-value: red } :where(html) { --a: #1a2b4d } body { background: var(--a)",
       DARK},
      {"} </style><body background=b.png>", DARK},
      {"} .md\\:a\\2c b { background: #1a2b4d", DARK}};
  // Styles that begin with a closing brace leave the body rule and add rules of their own, the
  // last of which is closed by the template. Thus :root :where(body) weighs as much as .a, and the
  // later one wins; a later layer beats an earlier one even against a class. The line break in the
  // class attribute separates "a" from "md:a,b", which the escaped selector has to match.
  for (const auto& [style, ground] : cases) {
    WebDocument page(
        fmt::format("<style>:root {{ --dark: #1a2b4d }} body {{ {} }}</style><body class='a\nmd:a,b'>a",
                    style),
        "https://site.example/", {40, 40}, {{"https://site.example/b.css", ".a { background: red }"}});
    // The picture is a single dark pixel. Repeated both ways it covers the corner even from
    // -99999px, but with repeat-x or without repeating it begins 9 pixels down and leaves the red
    // to be seen.
    page.SetPicture("https://site.example/b.png", {{1, 1, {0x1A, 0x2B, 0x4D, 255}}, 1, 1});
    ASSERT_TRUE(page.Lay({40, 40})) << style;
    const std::vector<std::uint8_t> pixels = page.Paint(0, 1, 1, 1).value().Pixels;
    // The first three bytes are red, green and blue, packed like the numbers in the table. The
    // page is white where no background holds, which is why a background clipped to its text
    // expects 0xFFFFFF.
    EXPECT_EQ(pixels[0] << 16 | pixels[1] << 8 | pixels[2], ground) << style;
  }
}

// As high as plain words, they neither vanish, nor lie on one another, nor stand one in a line.
TEST(WebDocument, ShowsTheWordsOfAnyBox) {
  const auto heightOf = [](const std::string& html) {
    return WebDocument(html, "https://site.example/", {400, 100}).Lay({400, 100}).value().Height;
  };
  const std::string words = Counted(300, "word{} ");
  // The measure for the styles below: the same 300 words in a plain block of a page 400 wide.
  const double plain = heightOf("<div>" + words + "</div>");
  // The heights must be equal, not just close. A box cut at 20px would come out lower, one as wide
  // as 300vw would need fewer lines, and one of width 0 would put each word on a line of its own.
  for (const char* style :
       {"display: flex; overflow: hidden", "display: grid; height: 20px", "max-width: 65ch", "width: 300vw",
        "max-width: calc((100vw + 2 * 50px)*2 - 1rem)", "font-size: clamp(1rem, 1vw + 2%, 3rem)",
        "padding: 0 env(left) 0 min(0px, 50%)", "height: calc(100vh - 9px); overflow: hidden",
        "height: 20px; overflow-y: auto", "position: sticky; height: 100vh", "position: fixed; bottom: 0",
        "margin-left: 250px; width: 600px", "flex: 1; width: 0", "flex-grow: 1; width: 1%"})
    EXPECT_EQ(heightOf(fmt::format("<div style='{}'>{}</div>", style, words)), plain) << style;
}

TEST(WebDocument, SetsALinkWhereThePageMeansItToBe) {
  const std::string block = "<a href=b style='display: block; width: 100px; position: ";
  const std::string row =
      "<style>b { display: inline-block; width: 100px }</style><div style='display: flex; gap: 9px'>";
  // In the flow a link starts at 16, the page's margin. Half of the 368 between the margins, plus
  // 16, gives 200, as does half of the full 400 for an absolute link; moving back by half its
  // width of 100 leads to 150. A shift without such an offset is not followed, and sticky and
  // fixed links stay in the flow. A link that would begin at -100 is held at 0.
  const std::pair<std::string, int> cases[] = {
      {block + "absolute; left: 50%; transform: translateX(-50%)'>a", 150},
      {block + "absolute; left: 50%; translate: calc(1 / 2 * 100% * -1) 0'>a", 150},
      {block + "relative; left: 50%; transform: translate(-50%, 0)'>a", 150},
      {block + "relative; right: -50%; transform: translateX(-50px)'>a", 150},
      {block + "relative; transform: translateX(50%)'>a", 16},
      {block + "sticky; left: 50%; transform: translateX(-50%)'>a", 16},
      {block + "relative; left: 50%; margin-left: -300px; width: 600px'>a", 0},
      {block + "fixed; left: 50%; margin-left: -50px'>a", 16},
      {block + "absolute; left: 500px'>a", 500},
      {row + "<b>a</b><a href=b>a", 128},
      {row + "<span><i><b>a</b><a href=b>a", 116},
      {row + "<i style='width: 50%'><b>a</b></i><a href=b>a", 128},
      {row + "<b style='width: 50%'>a</b> <b style='width: 50%'><a href=b>a", 198},
      {"<a href=b><img src=a.svg alt=Logo>", 16},
      {"\uE000\U000F0000<a href=b>a", 16}};
  for (const auto& [html, left] : cases) {
    WebDocument page(html, "https://site.example/", {400, 400});
    // A link placed beyond the 400 of the view, such as the one at 500, has to widen the page, or
    // it could not be reached.
    EXPECT_GT(page.Lay({400, 400}).value().Width, left) << html;
    // Testing 2 on either side pins the link's left edge to within those four units, and both
    // points must lie on its first line.
    EXPECT_EQ(page.LinkAt({left - 2., 20}), "") << html;
    EXPECT_NE(page.LinkAt({left + 2., 20}), "") << html;
  }
}

TEST(WebDocument, GivesUpPaintingWhatTakesForEver) {
  // The images are taken out of the flow and lie on one another, so laying them out is cheap while
  // painting would fill the same 400 x 800 pixels a thousand times, 320 million in all.
  WebDocument page("<style>img { position: absolute; width: 400px; height: 999px }</style>" +
                       Counted(1'000, "<img src=a.png>"),
                   "https://site.example/", {400, 800});
  // Four bytes for each of the 1000 x 1000 pixels make the 4,000,000.
  page.SetPicture("https://site.example/a.png",
                  {{1000, 1000, std::vector<std::uint8_t>(4'000'000)}, 1000, 1000});
  ASSERT_TRUE(page.Lay({400, 800}));
  // The layout succeeds, and only painting returns nothing, so a caller has to check both results.
  EXPECT_FALSE(page.Paint(0, 1, 400, 800));
}
}  // namespace
}  // namespace Engine
