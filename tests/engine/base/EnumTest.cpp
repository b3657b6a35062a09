// Names of enumerations and classes.
#include <gtest/gtest.h>
#include <vector>

#include "engine/base/TypeName.h"
#include "engine/base/records/Enum.h"

namespace Engine {
// Two names differ only in case, and the lowest value is declared last, so that mixing up
// spelling, order and value would show.
enum class Mood { Calm = 1, HappyNow = 5, happynow = 6, Low = -2 };
BOOST_DESCRIBE_ENUM(Mood, Calm, HappyNow, happynow, Low)

TEST(Enum, NamesBothWays) {
  EXPECT_EQ(EnumName(Mood::HappyNow), "HappyNow");
  // A value without a name is written as its number.
  EXPECT_EQ(EnumName(Mood(9)), "9");
  // An exact spelling wins over an earlier name that differs in case; HAPPYNOW has no exact match,
  // so the first declared one is taken. Numbers count only if an enumerator has them: 5 does, 7
  // doesn't. Blanks are not trimmed.
  const std::pair<const char*, std::optional<Mood>> cases[] = {{"HAPPYNOW", Mood::HappyNow},
                                                               {"happynow", Mood::happynow},
                                                               {"calm", Mood::Calm},
                                                               {"-2", Mood::Low},
                                                               {"5", Mood::HappyNow},
                                                               {"7", {}},
                                                               {"", {}},
                                                               {"Calm ", {}}};
  for (const auto& [text, value] : cases) EXPECT_EQ(ParseEnum<Mood>(text), value) << text;
  EXPECT_FALSE(ParseEnum<Mood>("calm", Case::Exact));
  // Values are listed as declared, not sorted, and are known at compile time.
  static_assert(EnumValues<Mood>()[3] == Mood::Low);
}

struct Shelf {
  // A virtual function is what lets the language find the real class behind a Shelf reference.
  virtual ~Shelf() = default;
};
template <class T>
struct FilledShelf : Shelf {};

TEST(TypeName, IsThatOfTheMostDerivedClass) {
  const FilledShelf<Mood> shelf;
  const Shelf& seen = shelf;
  EXPECT_EQ(TypeName(seen), "FilledShelf<Mood>");
  EXPECT_EQ(FullTypeName(seen), "Engine.FilledShelf<Engine.Mood>");
}
}  // namespace Engine
