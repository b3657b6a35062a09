// Style sheets as a page's parser gets them.
#include <gmock/gmock.h>

#include "engine/ui/web/WebStyles.h"

namespace Engine {
namespace {
// Feeds whole style sheets to WebStyles::Tame and compares the text that comes back character by
// character. A table of sheets and expected results covers rules that are kept, rewritten or
// dropped, and Times builds the ones too long or too deeply nested to write out. The second part
// hands the same sheet to one WebStyles twice, because an object remembers how much it has already
// taken in.
std::string Times(int count, std::string_view piece) {
  std::string text;
  while (count-- > 0) text += piece;
  return text;
}

TEST(WebStyles, KeepTheRulesAndDropWhatTheParserWouldChokeOn) {
  // Spacing and doubled semicolons are part of the expected text. Rules with 5'000 parts vanish
  // while the p {} behind them stays, so reading must go on after a dropped rule. Where :where()
  // is written out, own-weight keeps a selector with * in its place: ".a :where(a)" becomes ".a a"
  // with the weight of ".a *". Layers become numbers in the order of their first naming: a gets
  // -100 and b.c gets -99, although a's rule comes last, and a rule outside all layers gets none.
  const std::pair<std::string, std::string> cases[] = {
      {"/* a */ p, h1 { color: red } @media print { p { width: 1px } }",
       "p, h1{color: red;}@media print{p{ width: 1px ;}}"},
      {"@import url(a.css); @font-face { src: b } p {}", "@import url(a.css) ;p{}"},
      {"@import 'a.css' layer(b) screen, (hover)", "@import url(a.css) screen, print;"},
      {"@import; @import url('a.css?b;", ""},
      {"<!-- p {} --> @media print { p {} } -->", "p{}@media print{p{}}"},
      {"@media print { p { width: 1px", "@media print{p{ width: 1px;}}"},
      {"} p { a: b; i { c: d } } /* never closed", "p{ a: b; i ;}"},
      {Times(5'000, "p ") + "{} p {}", "p{}"},
      {"a" + Times(5'000, ":not(") + "{} p {}", "p{}"},
      {"a \"" + Times(5'000, " p,") + "{} p {}", "p{}"},
      {Times(5'000, "p,") + "p {" + Times(5'000, "a: b;") + "} p {}", "p{}"},
      {".a > :is(h1, p:not(b, i)) a, u:lang(a, b), [a='b, c'] {}", ".a > h1 a,.a > p:not(b):not(i) a{}"},
      {":where(.a, .b c, ) d {}", ".a d,.b c d{own-weight:* d;}"},
      {".a :where(h1, b c):not(:where(i, u)), a:is(.b, i) {}",
       ".a h1:not(i):not(u),.a b c:not(i):not(u){own-weight:.a *;} a.b{}"},
      {".a:where(.b, .b *),.a .b:is(.c *, .c i, :not(.c *)),a:is(.b > .c) {}",
       ".a.b,.b .a{own-weight:.a*;}.c .a .b,.a .b:not(.c *){}.b > a.c{}"},
      {".a :where(a) { color: red; top: 0 }", ".a a{own-weight:.a *; top: 0 ;color: red;}"},
      {".w-1\\/2 .\\[a\\2c b\\]\\:c {}", ".w-1_472 ._91a_44b_93_58c{}"},
      {"//**/* a */ p {}", "/ * a */ p{}"},
      {"p { color: red; color: lab(50% 40 59) }", "p{color: red;}"},
      {"p { width: 1px; background: lab(50% 40 59) fixed; color: white }", "p{ width: 1px;}"},
      {"*, ::before, *:after { width: 1px } ::before { top: 0 } ::after { content: 'a' }",
       "*{ width: 1px ;}::after{ content: \"a\" ;}"},
      {R"([a='b'] p::after { content: 'a"\'\2014' "it's" })",
       R"([a="b"] p::after{ content: "a\22 '\2014" "it's" ;})"},
      {"p { color: white; background-size: calc(9px - 8px) auto }",
       "p{ background-size: calc(9px - 8px) auto ;color: white;}"},
      {"p { background: url(a.png) 0 0/9px auto repeat-x !important }",
       "p{background: url(a.png) 0 0 repeat-x transparent!important ;background-size: 9px auto!important ;}"},
      {"p { background-repeat: Repeat no-repeat, repeat !important; background-repeat: no-repeat repeat }",
       "p{background-repeat:repeat-x!important;background-repeat:repeat-y;}"},
      {"p { padding-inline-start: 9px; margin-inline-end: 0 }", "p{padding-left:9px;;margin-right:0;;}"},
      {"p { z-index: calc(10 * -1) }", "p{z-index:-10.000px;}"},
      {"@layer a, b; @layer b.c { @media all { :where(p) {} } } @layer a { p {} } p {}",
       "@media all{@media all{p{own-weight:*;own-layer:-99;}}}@media all{p{own-layer:-100;}}p{}"},
      {"@property --a { syntax: '*'; initial-value: 0 }", "html{own-layer:-101; --a: 0 ;}"},
      {"@media (prefers-color-scheme: dark), (width) { p {} }", "@media print, (width){p{}}"},
      {"@media (min-width: 48rem) { p {} }", "@media (min-width: 48em){p{}}"}};
  // Each case needs a fresh object, or earlier sheets would count against later ones. The message
  // is cut to 80 characters because the longest sheet has over 35'000.
  for (const auto& [sheet, tame] : cases) EXPECT_EQ(WebStyles().Tame(sheet), tame) << sheet.substr(0, 80);
  WebStyles page;
  const std::string large = Times(20'000, "p{}");
  // These 60'000 characters must pass whole at the first call, and the same call below must then
  // return less, so the order of the two lines matters.
  EXPECT_EQ(page.Tame(large), large);
  EXPECT_LT(page.Tame(large).size(), large.size()) << "all sheets of a page share its memory";
}
}  // namespace
}  // namespace Engine
