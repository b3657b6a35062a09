// Hand-written JSON, and where its mistakes are.
#include <boost/json.hpp>
#include <gtest/gtest.h>

#include "engine/base/records/AuthoredJson.h"

namespace Engine {
TEST(AuthoredJson, AllowsCommentsAndNamesTheLineOfAMistake) {
  // Covers comments before, inside and after the value, and a trailing comma in an array.
  EXPECT_EQ(ParseAuthored("// Front.\n{ \"a\": [1, 2,], /* no */ } // End\n", "x"), (Json{{"a", {1, 2}}}));
  const std::pair<const char*, const char*> cases[] = {{"{\n\"a\": 1\n\"b\": 2 }", "x:3: "},
                                                       {"{\n\"a\": [\n", "x:3: "},
                                                       {"{}\n{}", "x:2: "},
                                                       {"", "x:1: "},
                                                       {"{\n\"a\": nul }", "x:2: "}};
  for (const auto& [text, place] : cases) try {
      ParseAuthored(text, "x");
      // Reached only when the broken text was accepted without an exception.
      ADD_FAILURE() << text;
    } catch (const std::runtime_error& error) {
      EXPECT_TRUE(std::string_view(error.what()).starts_with(place)) << text << ": " << error.what();
    }
  EXPECT_THROW(ReadAuthored("/no/such/file"), std::runtime_error);
}
}  // namespace Engine
