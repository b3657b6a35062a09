// Markup: which tags are read, what becomes of broken ones, and that outside texts can't reach out of theirs.
#include <chrono>
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "engine/draw/text/Markup.h"

namespace Engine {
namespace {
// Reads marked text and compares the result, written out as one line by Show(), with what is
// expected. The fixture installs lookups for colour and icon names before each test and removes
// them afterwards, as they are set globally. One test reads tags in the different modes, one wraps
// escaped text in other markup to see that nothing leaks, and one feeds long runs of unfinished
// tags against a time limit.
class MarkupTest : public testing::Test {
 protected:
  void SetUp() override {
    SetMarkupNames(
        {.FindColor = [](std::string_view name) -> std::optional<Color> {
           // Just this name is known here; others such as "red" must be resolved by the reader
           // itself, and "nope" by neither, so its tag stays as text.
           if (name == "accent") return Color::FromNumber(0xFFA75E);
           return {};
         },
         .FindIcon = [](std::string_view name) { return name == "coin" || name == "7" ? U'¤' : U'\0'; }});
  }
  void TearDown() override { SetMarkupNames({}); }
};

void Add(std::string& out, const char* mark, const std::optional<MarkedText::Length>& length) {
  if (length) out += fmt::format("{}{:g}+{:g}x", mark, length->Units, length->Share);
}

// Writes each span as {what it asks for|text}.
std::string Show(const MarkedText& marked) {
  // Text before the first span stands without braces; with no spans, npos takes the whole text.
  std::string out = marked.Text.substr(0, marked.Spans.empty() ? marked.Text.npos : marked.Spans[0].Begin);
  for (std::size_t i = 0; i < marked.Spans.size(); ++i) {
    const auto& [begin, look] = marked.Spans[i];
    // Spans store only where they begin, so each lasts until the next one or the end of the text.
    const auto end = i + 1 < marked.Spans.size() ? marked.Spans[i + 1].Begin : marked.Text.size();
    out += '{';
    if (look.Bold) out += 'b';
    if (look.Italic) out += 'i';
    if (look.Underlined) out += 'u';
    if (look.Struck) out += 's';
    if (look.Icon) out += '*';
    if (look.Ink) out += '#' + look.Ink->Hex();
    if (look.Marker) out += fmt::format("m{}/{:.1f}", look.Marker->Hex(), look.Marker->A);
    if (look.Opacity != 1) out += fmt::format("a{:.1f}", look.Opacity);
    Add(out, "size", look.Size);
    Add(out, "line", look.Line);
    Add(out, "up", look.Raise);
    // A negative index means no link; others point into Links.
    if (look.Link >= 0) out += "@" + marked.Links[look.Link];
    out += '|' + marked.Text.substr(begin, end - begin) + '}';
  }
  return out;
}

TEST_F(MarkupTest, ReadsTags) {
  struct Case {
    Markup Mode;
    const char *Text, *Shown;
  };
  constexpr auto NONE = Markup::None, STYLE = Markup::Style, ALL = Markup::All;
  // Closing tags without an opening one vanish, while unknown or malformed tags stay as plain
  // text. An inner value replaces the outer one until it is closed: 50% within 12.5 is just a
  // share of 0.5. The mark's last two digits are its opacity, 0x80 being 128 of 255, shown as 0.5.
  for (const auto& [mode, text, shown] : {
           Case{NONE, "<b>x</b> &", "<b>x</b> &"},
           {STYLE, "a <b>b<i>c</i></b> d", "a {b|b}{bi|c}{| d}"},
           {STYLE, "<B>a<i>b</b>c</I>d", "{b|a}{bi|b}{i|c}{|d}"},  // overlapping
           {STYLE, "<u>a<s>b", "{u|a}{us|b}"},                     // ends with the text
           {STYLE, "a</b></noparse></size></x-9>b", "ab"},
           {STYLE, "1 < 2 > 0 <3 <> </> <b c> < b> <b", "1 < 2 > 0 <3 <> </> <b c> < b> <b"},
           {STYLE, "<<b>>x", "<{b|>x}"},
           {STYLE, "<#F80>a<color=#00ff00>b</color>c</color>d", "{#FF8800|a}{#00FF00|b}{#FF8800|c}{|d}"},
           {STYLE, "<color=accent>a<color=\"red\">b<color=nope>c", "{#FFA75E|a}{#FF0000|b<color=nope>c}"},
           {STYLE, "<alpha=#00>a<alpha=#FF><mark=#11223380>b</mark><alpha=#00>c",
            "{a0.0|a}{m112233/0.5|b}{a0.0|c}"},
           {STYLE, "<alpha=#0><size=9>a</size>", "<alpha=#0><size=9>a"},
           {ALL, "see <link=\"a/b?c=1\"><u>here</u></link>.", "see {u@a/b?c=1|here}{|.}"},
           {ALL, "<line-height=80%><voffset=-0.17em><sprite=coin color=#FF8000></voffset> 5",
            "{*#FF8000line0+0.8xup0+-0.17x|¤}{line0+0.8x| 5}"},
           {ALL, "<sprite=7><sprite=\"coin\"><sprite=nope>", "{*|¤¤}{|<sprite=nope>}"},
           {ALL, "<size=12.5>a<size=50%>b</size></size><width=100%>c<size=x>",
            "{size12.5+0x|a}{size0+0.5x|b}{|c<size=x>}"},
       })
    EXPECT_EQ(Show(ReadMarkup(text, mode)), shown) << text;
}

// The brackets show what leaks: both must be bold and nothing else, whatever the text between them
// opens, closes or cuts short.
TEST_F(MarkupTest, EscapedTextStaysWithinItself) {
  struct Case {
    Markup Keep;
    const char *Outside, *Shown;
  };
  for (const auto& [keep, outside, shown] : {
           Case{Markup::None, "plain <3", "{b|[plain <3]}"},
           {Markup::None, "<i>x</i></b>", "{b|[<i>x</i></b>]}"},
           {Markup::None, "cut <", "{b|[cut <]}"},
           {Markup::Style, "<i>x</b><link=\"evil\">y", "{b|[}{bi|x<link=\"evil\">y}{b|]}"},
           {Markup::Style, "<color=red><alpha=#00>", "{b|[]}"},
       }) {
    const std::string safe = EscapeMarkup(outside, keep);
    // Read with all tags allowed, so a tag that was not kept, such as the link, would take effect
    // here if escaping had missed it.
    EXPECT_EQ(Show(ReadMarkup("<b>[" + safe + "]</b>", Markup::All)), shown) << outside;
    // Escaping twice must change nothing more.
    EXPECT_EQ(EscapeMarkup(safe, keep), safe);
  }
}

TEST_F(MarkupTest, HostileTextStaysQuick) {
  const auto start = std::chrono::steady_clock::now();
  // Openings that never end tempt a reader to search the rest for each one: with 200,000 of "<"
  // that would be about 20 billion steps.
  for (std::string_view piece : {"<", "<b>", "<link=\""}) {
    std::string text;
    while (text.size() < 200'000) text += piece;
    // With ">" at the very end, such a search succeeds, but only after walking the whole text.
    for (const std::string& whole : {text, text + ">"}) {
      ReadMarkup(whole, Markup::All);
      EscapeMarkup(whole, Markup::Style);
    }
  }
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(10));  // with sanitizers
}
}  // namespace
}  // namespace Engine
