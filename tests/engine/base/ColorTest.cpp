// Colours as servers, markup and content write them.
#include <gtest/gtest.h>

#include "engine/base/math/Color.h"

namespace Engine {
TEST(Color, Parses) {
  // An empty second text means that parsing must fail. Short forms double each digit, so #F80 is
  // FF8800. A fourth digit or pair is alpha, which Hex leaves out: #12345678 gives 123456. The #
  // is required before digits, and a name must match as a whole.
  const std::pair<const char*, const char*> cases[] = {{"#ff8000", "FF8000"},
                                                       {"#F80", "FF8800"},
                                                       {"#F808", "FF8800"},
                                                       {"#12345678", "123456"},
                                                       {"Red", "FF0000"},
                                                       {"orange", "FFA500"},
                                                       {"#ff800", ""},
                                                       {"#gg0000", ""},
                                                       {"ff8000", ""},
                                                       {"", ""},
                                                       {"#", ""},
                                                       {"reddish", ""}};
  for (const auto& [text, hex] : cases) {
    const auto color = Color::Parse(text);
    EXPECT_EQ(color ? color->Hex() : "", hex) << text;
  }
  EXPECT_EQ(Color::Parse("#00000080")->A, 128 / 255.f);
  // Channels outside 0 to 1 are clamped, 3 to FF and -1 to 00. A half is 127.5 of 255 and rounds
  // up to 80.
  EXPECT_EQ((Color{3, -1, 0.5f, 0}.Hex()), "FF0080");
}
}  // namespace Engine
