// Records: what servers send, and what is sent to them.
#include <gmock/gmock.h>

#include "engine/base/math/Color.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/text/TimeZone.h"

using namespace Engine;
using testing::ElementsAre;

enum class Grade { LOW = 1, HIGH = 7 };
BOOST_DESCRIBE_ENUM(Grade, LOW, HIGH)

struct Price {
  int Coins = 0;
  // An unset code is left out of the output; without that mark an unset optional is written as
  // null, like Share in Offer.
  std::optional<std::string> Code;
};
RECORD(Price, FIELD(Coins, "coins"), FIELD(Code, "code", OMIT_UNSET))

struct Thing {
  std::string Id;
};
RECORD(Thing, FIELD(Id, "id"))

template <class T>
struct Page {
  std::vector<T> Items;
  // Starts at -1 so that a missing total can be told from one that is null, which becomes 0.
  int Total = -1;
  TEMPLATE_FIELDS(Page, FIELD(Items, "items"), FIELD(Total, "total", UNSELECTABLE))
};

// Has two bases, one of them a template. Their fields follow its own in the output because BASE
// comes last in the RECORD list.
class Offer : public Thing, public Page<Price> {
 public:
  Grade Kind = Grade::LOW;
  Grade Named = Grade::HIGH;
  std::optional<double> Share;
  OrderedMap<std::string, int> Counts;
  std::shared_ptr<Price> Shared;
  Json Any;
  bool IsSeen() const { return seen; }

 private:
  // Private, yet read and written as a field. It is listed without a name and so goes by its own.
  bool seen = false;
};
RECORD(Offer, FIELD(Kind, "kind"), FIELD(Named, "named", AS_NAME), FIELD(Share, "share"),
       FIELD(Counts, "counts"), FIELD(Shared, "shared"), FIELD(Any, "any"), FIELD(seen), BASE(Thing),
       BASE(Page<Price>))

struct Tally {
  OrderedMap<Grade, int> Grades;
  std::optional<Price> Best;
  std::vector<Price> All;
  std::vector<std::string> Words;
  Grade Named = Grade::LOW;
};
RECORD(Tally, FIELD(Grades, "grades"), FIELD(Best, "best"), FIELD(All, "all"), FIELD(Words, "words"),
       FIELD(Named, "named"))

TEST(Record, ForgivesWhatServersSend) {
  // Nearly each value has another type than its field: a number for a text, texts for numbers and
  // a flag, a name in other case for an enumerator. They are converted where that makes sense, and
  // unknown keys are skipped.
  const auto offer = ReadJson<Offer>(R"({
    "id": 17, "kind": "high", "named": 1, "share": "0.5", "seen": "1", "extra": {"a": [1]}, "total": 1e300,
    "counts": {"b": 2, "a": "3"}, "shared": {"coins": true}, "any": {"z": 1, "y": [null]},
    "items": [{"coins": 5, "code": "x"}, {"coins": "many", "code": null}, 4]})");
  ASSERT_TRUE(offer);
  EXPECT_EQ(offer->Id, "17");
  EXPECT_EQ(offer->Kind, Grade::HIGH);
  EXPECT_EQ(offer->Named, Grade::LOW);
  EXPECT_EQ(offer->Share, 0.5);
  EXPECT_TRUE(offer->IsSeen());
  // A number too large for the field is cut to a billion, which is below the greatest int.
  EXPECT_EQ(offer->Total, 1'000'000'000);
  EXPECT_EQ(offer->Counts.begin()->first, "b");
  EXPECT_EQ(offer->Counts.at("a"), 3);
  EXPECT_EQ(offer->Shared->Coins, 1);
  // The 4 is no object but still takes a place, so the positions of the others stay as sent.
  ASSERT_EQ(offer->Items.size(), 3u);
  EXPECT_EQ(offer->Items[0].Code, "x");
  EXPECT_EQ(offer->Items[1].Coins, 0);
  EXPECT_EQ(boost::json::serialize(offer->Any), R"({"z":1,"y":[null]})");
}

TEST(Record, KeepsWhatIsMissingAndClearsWhatIsNull) {
  Offer offer = *ReadJson<Offer>(R"({"total": null})");
  EXPECT_EQ(offer.Total, 0);
  EXPECT_EQ(ReadJson<Offer>("{}")->Total, -1);
  // Broken text, or JSON that is no object, gives no record at all rather than one with defaults.
  for (const char* bad : {"", "[]", "{\"id\":", "12", "<html>"}) EXPECT_FALSE(ReadJson<Offer>(bad)) << bad;
  // Nesting this deep must end in a refusal, not in an exhausted stack.
  EXPECT_FALSE(ReadJson<Offer>(std::string(100'000, '[')));
}

TEST(Record, WhatIsOfAnotherKindCountsAsMissing) {
  // Each value here is of the wrong kind. The unknown grade "best" is dropped, while "7" is read
  // as the number of HIGH; a lone text becomes a list of one; the array given for an object and
  // the unknown name leave their fields as they were.
  auto tally = *ReadJson<Tally>(
      R"({"grades": {"LOW": 3, "best": 4, "7": 5}, "best": [], "all": "", "words": "one", "named": "none"})");
  EXPECT_EQ(WriteJson(tally),
            R"({"grades":{"LOW":3,"HIGH":5},"best":null,"all":[],"words":["one"],"named":1})");
  const auto offer = ReadJson<Offer>(R"({"share": "many", "shared": 3, "named": "HIGH"})");
  EXPECT_FALSE(offer->Share || offer->Shared);
  // The two types are unrelated. Fields are matched by their JSON names, and "named" is the one
  // that both have.
  CopyFields(*offer, tally);
  EXPECT_EQ(tally.Named, Grade::HIGH);
}

struct Look {
  Color Tint;
  DateTime Seen;
};
RECORD(Look, FIELD(Tint, "tint"), FIELD(Seen, "seen"))

TEST(Record, ValuesComeBackAsTheyWere) {
  // The texts are in the form the writer uses: alpha is left out when full, and a fraction of a
  // second has seven digits or is absent.
  for (const char* text : {R"({"tint":"#12AB0080","seen":"2024-03-01T08:20:30.5000000Z"})",
                           R"({"tint":"#FFFFFF","seen":"0001-01-01T00:00:00Z"})"})
    EXPECT_EQ(WriteJson(*ReadJson<Look>(text)), text);
  TimeZone::SetDevice(TimeZone::Named("Asia/Tokyo"));
  const DateTime shown = DateTime::Of(2024, 3, 1, 8, 0, 0, TimeKind::Local);
  // 08:00 in Tokyo is 23:00 UTC on the day before, here the leap day. Local times are turned into
  // UTC for writing.
  EXPECT_EQ(WriteJson(Look{.Seen = shown}), R"({"tint":"#FFFFFF","seen":"2024-02-29T23:00:00Z"})");
  TimeZone::SetDevice({});
}

// Makes each list entry at least 100,000 bytes large, though two characters of JSON are enough to
// ask for one.
struct Wide {
  std::string Id;
  std::array<char, 100'000> Rest;
};
RECORD(Wide, FIELD(Id, "id"))

TEST(Record, RefusesAFewBytesThatWouldBecomeGigabytes) {
  // Builds a list of that many zeros and one real object at its end.
  const auto items = [](std::size_t count) {
    return fmt::format(R"({{"items":[{},{{"id":"a"}}]}})", fmt::join(std::string(count, '0'), ","));
  };
  EXPECT_EQ(ReadJson<Page<Wide>>(items(20)).value().Items.back().Id, "a");
  // About 40 KB of text would need 20,001 entries of 100 KB, some 2 GB, so reading gives up. The
  // 21 entries above need about 2 MB and pass.
  EXPECT_FALSE(ReadJson<Page<Wide>>(items(20'000)));
}

TEST(Record, WritesJsonFormsAndNames) {
  Offer offer;
  offer.Id = "a&b";
  offer.Items.push_back({.Coins = 5});
  EXPECT_EQ(WriteJson(offer), R"({"kind":1,"named":"HIGH","share":null,"counts":{},"shared":null,"any":null,)"
                              R"("seen":false,"id":"a&b","items":[{"coins":5}],"total":-1})");
  // In a form & must be escaped, since it separates fields. A blank becomes + and ü its two UTF-8
  // bytes.
  EXPECT_EQ(WriteForm(Thing{"a&b ü"}), "id=a%26b+%C3%BC");
  EXPECT_EQ(WriteForm(Price{.Coins = 2}), "coins=2");
  EXPECT_EQ(WriteForm(*ReadJson<Thing>(R"({"id": 1.5})")), "id=1.5");
  // The total is missing because it is marked UNSELECTABLE, though it is still read and written.
  EXPECT_THAT(FieldNames<Page<Price>>(), ElementsAre("items"));
  EXPECT_THAT(FieldNames<Offer>(),
              ElementsAre("kind", "named", "share", "counts", "shared", "any", "seen", "id", "items"));

  Thing thing;
  CopyFields(offer, thing);
  EXPECT_EQ(thing.Id, "a&b");
}
