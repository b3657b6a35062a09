/*
 * Parses a small JSON object whose keys are unsorted and checks that it is written back unchanged.
 */
#include <boost/json.hpp>
#include <gtest/gtest.h>

#include "engine/base/Json.h"

TEST(Json, KeepsKeyOrder) {
  Engine::Json value = boost::json::parse(R"({"b":1,"a":2})");
  EXPECT_EQ(boost::json::serialize(value), R"({"b":1,"a":2})");
}
