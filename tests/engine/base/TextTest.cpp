// Letters of all languages, and templates filled in at run time.
#include <gtest/gtest.h>

#include "engine/base/text/Format.h"
#include "engine/base/text/Text.h"

namespace Engine {
TEST(Text, KnowsLettersBeyondAscii) {
  EXPECT_EQ(ToUpper("straße é"), "STRASSE É");
  EXPECT_EQ(ToLower("ÀÉÎ Ω"), "àéî ω");
  EXPECT_TRUE(SameText("ÉCLAIR", "éclair"));
  EXPECT_FALSE(SameText("éclair", "éclairs"));
  EXPECT_FALSE(SameText("éclair", "eclair"));
  EXPECT_EQ(Find("Le CAFÉ noir", "café"), (TextRange{3, 8}));
  EXPECT_EQ(Find("aXbx", "x", 2), (TextRange{3, 4}));
  EXPECT_FALSE(Find("CAFÉ", "café", 0, Case::Exact));
  EXPECT_FALSE(Find("caf", "café"));
  EXPECT_FALSE(Find("\xE9\xFF", "é"));
  EXPECT_TRUE(Contains("", ""));
  EXPECT_TRUE(Compare("Äpfel", "Birnen") < 0);
  EXPECT_TRUE(Compare("b", "A") > 0);
  EXPECT_EQ(Trim("\u00A0 \n a b\u3000"), "a b");
  EXPECT_EQ(Split("a::b", ':'), (std::vector<std::string>{"a", "", "b"}));
  EXPECT_EQ(ReplaceAll("aaa", "aa", "b"), "ba");
}

TEST(Text, SearchesLookPastAccentsOnLatinLetters) {
  const struct {
    const char *Text, *Sought;
    std::optional<TextRange> Found;
  } cases[] = {{"San José!", "jose", TextRange{4, 9}},
               {"San Jose\u0301!", "jose", TextRange{4, 10}},
               {"Jose", "JOSÉ", TextRange{0, 4}},
               {"Ägypten", "agy", TextRange{0, 4}},
               {"Việt", "viet", TextRange{0, 6}},
               {"İstanbul", "ist", TextRange{0, 4}},
               {"Straße", "SSE", {}},
               {"й ή أ", "и", {}},
               {"a ≠ b", "=", {}},
               {"👍🏽", "👍", TextRange{0, 4}},
               {"Jose\u0301 José", "\u0301", {}},
               {"a \u0301", "\u0301", TextRange{2, 4}}};
  for (const auto& [text, sought, found] : cases) EXPECT_EQ(Find(text, sought), found) << text << sought;
}

TEST(Text, CountsInUtf16) {
  EXPECT_EQ(Utf16Length("a€😀"), 4u);
  EXPECT_EQ(CutToUtf16("a€😀b", 3), "a€");
  EXPECT_EQ(CutToUtf16("a€😀b", 4), "a€😀");
  EXPECT_EQ(CutToUtf16("ab", 9), "ab");
}

TEST(Text, EscapesForAddresses) {
  EXPECT_EQ(EscapeUrl("a b/ü~+"), "a%20b%2F%C3%BC~%2B");
  EXPECT_EQ(EscapeForm("a b&c=1"), "a+b%26c%3D1");
  EXPECT_EQ(UnescapeUrl("a%20b%2F%C3%BC+%zz%4"), "a b/ü+%zz%4");
  EXPECT_EQ(UnescapeForm("a+b%2B"), "a b+");
}

TEST(Format, WritesNumbersInEachCulture) {
  const struct {
    FormatArgument Value;
    const char *Format, *English, *German, *Spanish;
  } cases[] = {
      {1234567.891, "N2", "1,234,567.89", "1.234.567,89", "1.234.567,89"},
      {1234, "N0", "1,234", "1.234", "1.234"},
      {-0.4, "N0", "0", "0", "0"},
      {2.5, "N0", "3", "3", "3"},
      {2.675, "F2", "2.68", "2,68", "2,68"},
      {0.1f, "", "0.1", "0,1", "0,1"},
      {7, "D2", "07", "07", "07"},
      {-7, "D2", "-07", "-07", "-07"},
      {255, "X4", "00FF", "00FF", "00FF"},
      {1234.5, "#,##0", "1,235", "1.235", "1.235"},
      {0, "#,##0", "0", "0", "0"},
      {0.5, "0.00", "0.50", "0,50", "0,50"},
      {12.3, "0.##", "12.3", "12,3", "12,3"},
      {12, "0.##", "12", "12", "12"},
      {3, "00", "03", "03", "03"},
      {0.125, "0.0%", "12.5%", "12,5%", "12,5%"},
      {-3, "+0;-0;none", "-3", "-3", "-3"},
      {0, "+0;-0;none", "none", "none", "none"},
      {1e21, "", "1E+21", "1E+21", "1E+21"},
      {std::uint64_t(-1), "", "18446744073709551615", "18446744073709551615", "18446744073709551615"},
      {INT64_MIN, "N0", "-9,223,372,036,854,775,808", "-9.223.372.036.854.775.808",
       "-9.223.372.036.854.775.808"}};
  for (const auto& [value, format, english, german, spanish] : cases) {
    EXPECT_EQ(value.ToText(format, Culture::Of("en")), english) << format;
    EXPECT_EQ(value.ToText(format, Culture::Of("de")), german) << format;
    EXPECT_EQ(value.ToText(format, Culture::Of("es")), spanish) << format;
  }
}

TEST(Format, FillsTemplates) {
  const DateTime date = DateTime::Of(2026, 12, 20, 16, 5);
  EXPECT_EQ(Format("{0} / {1:N0}", "a", 12345), "a / 12,345");
  EXPECT_EQ(Format("{1}{0}{1}", 1, 2), "212");
  EXPECT_EQ(Format("{{{0}}} {2} {NAME}", true), "{True} {2} {NAME}");
  EXPECT_EQ(Format("[{0,4}|{0,-4:D2}]", 7), "[   7|07  ]");
  EXPECT_EQ(Format("{0:h:mm tt} {1}", date, TimeSpan::FromMinutes(-1530)), "4:05 PM -1.01:30:00");
  EXPECT_EQ(Format("{0}", "{1}", 2), "{1}");
  for (const char* broken : {"{0", "a } b", "{0:Q2}", "{0,x}", "{0:0 0}"})
    EXPECT_EQ(Format(broken, 1), broken);
}
}  // namespace Engine
