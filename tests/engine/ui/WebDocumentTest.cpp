// Pages that would end the app, freeze it or fill its memory.
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "engine/ui/web/WebDocument.h"

namespace Engine {
namespace {
// Each {} in the piece becomes a number of its own.
std::string Counted(int times, std::string_view piece) {
  std::string text;
  for (int i = 0; i < times; ++i) text += fmt::format(fmt::runtime(piece), i);
  return text;
}

TEST(WebDocument, ShowsOrRefusesWhateverItIsGiven) {
  const std::string hyphens = Counted(50'000, "\u00ad");
  std::string variables = "<p style='color: var(--a9); --a0: a";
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
      {"variables that name each other", variables + "'>a", false},
      {"generated words",
       "<style>p::before { content: '" + Counted(100'000, "a ") + "' }</style>" + Counted(4'000, "<p>a"),
       false},
      {"cells over endless rows", "<table>" + Counted(1'600, "<tr><td rowspan=2000000000 colspan=50>a"),
       false}};
  for (const auto& [what, html, isShown] : cases) {
    SCOPED_TRACE(what);
    const auto begun = std::chrono::steady_clock::now();
    WebDocument page(html, "https://site.example/");
    EXPECT_EQ(page.Lay({400, 800}).has_value(), isShown);
    EXPECT_LT(std::chrono::steady_clock::now() - begun, std::chrono::seconds(8));
  }
}

TEST(WebDocument, GivesUpPaintingWhatTakesForEver) {
  WebDocument page("<style>img { position: absolute; width: 400px; height: 999px }</style>" +
                       Counted(5'000, "<img src=a.png>"),
                   "https://site.example/");
  page.SetPicture("https://site.example/a.png",
                  {{1000, 1000, std::vector<std::uint8_t>(4'000'000)}, 1000, 1000});
  ASSERT_TRUE(page.Lay({400, 800}));
  EXPECT_FALSE(page.Paint(0, 1, 400, 800));
}
}  // namespace
}  // namespace Engine
