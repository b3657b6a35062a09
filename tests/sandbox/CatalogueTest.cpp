// Sets and cards as the app asks for them, from the sample data.
#include <gmock/gmock.h>

#include "tests/sandbox/Client.h"

namespace Sandbox {
namespace {
using testing::ElementsAre;

// Asks for sets, variants and cards as the app does and checks the answers against each other. Few
// numbers of the sample data are written down: the tests compare two ways to the same count, or
// take their questions from what the backend itself offers. Data unwraps an answer and throws when
// it is a refusal, so a test that uses it fails there without checking for errors itself.
class CatalogueTest : public testing::Test {
 protected:
  static json::object Data(Client& client, const char* endpoint, const json::value& body) {
    return client.Post(endpoint, body).at("data").as_object();
  }
  // One field of all found documents.
  static std::vector<std::string> Each(const json::value& list, const char* field) {
    // Strings are taken as they are, since serializing would put quotes around them. Anything else
    // is serialized, so the number 5 becomes "5".
    std::vector<std::string> values;
    for (const json::value& document : list.as_array())
      values.push_back(document.at(field).is_string() ? std::string(document.at(field).get_string())
                                                      : json::serialize(document.at(field)));
    return values;
  }

  SampleFolder folder;
  Server server{TEST_SETTINGS, folder.Path};
  Client one{server, "profile-1"};
};

TEST_F(CatalogueTest, CardsAreFoundByWhatCollectorsHave) {
  const auto total = [&](const json::value& body) {
    // The total counts everything that was found, not just the page that came back.
    return Data(one, "collectibles://collectible_binder/find", body).at("total_count").as_int64();
  };
  const auto mine = total({{"mode", "mine"}}),
             theirs = total({{"mode", "mine"}, {"profile_id", "profile-2"}});
  // Of the cards that profile-2 has, those the asking profile lacks.
  const auto needed =
      total({{"mode", "mine"}, {"profile_id", "profile-2"}, {"filter_fields", {{"need", true}}}});
  // The other way round: cards of the asking profile that profile-2 lacks. If one has 10 cards,
  // the other 8 and 3 are shared, 7 are offered and 5 needed, and 10 - 7 and 8 - 5 both give the
  // 3.
  const auto offered =
      total({{"mode", "mine"}, {"profile_id", "profile-2"}, {"filter_fields", {{"they_need", true}}}});
  EXPECT_EQ(total({{"mode", "all"}, {"filter_fields", {{"app", "summit"}}}}), 4000);
  // Without cards on either side the equation below would hold for 0 as well and prove nothing.
  EXPECT_GT(mine, 0);
  EXPECT_GT(needed, 0);
  EXPECT_EQ(theirs - needed, mine - offered);  // what both have
  EXPECT_EQ(total({{"mode", "flagged"}, {"profile_id", "profile-2"}}), 0);
}

TEST_F(CatalogueTest, CardsComeInTheAskedOrder) {
  // The ids are in neither rising nor falling order, so no ordinary sort could give this result by
  // chance. A page count of 0 still brings all three cards.
  const json::object found = Data(one, "collectibles://collectible_binder/find",
                                  {{"filter_fields", {{"id", {"card-9", "card-2", "card-5"}}}},
                                   {"sorts", json::array{{{"ordered_ids", true}}}},
                                   {"page_count", 0}});
  EXPECT_THAT(Each(found.at("collectible_definitions"), "id"), ElementsAre("card-9", "card-2", "card-5"));
}

TEST_F(CatalogueTest, SetsLeadToTheirVariants) {
  const json::object sets = Data(one, "collections://sets/index", {{"mode", "mine"}, {"page_count", 2}});
  // An ASSERT, because the next line reaches for the first set.
  ASSERT_EQ(sets.at("sets").as_array().size(), 2u);
  const json::value& set = sets.at("sets").at(0);
  const json::object variants = Data(one, "collections://variants/overall", {{"set_id", set.at("id")}});
  // The variants each tell how many of their cards are owned. Added up they must give what the
  // binder finds in the same set, though the two numbers come from different endpoints.
  int owned = 0;
  for (const json::value& variant : variants.at("variants").as_array())
    owned += int(variant.at("owned_collectibles").as_int64());
  const json::object cards = Data(one, "collectibles://collectible_binder/find",
                                  {{"mode", "mine"}, {"filter_fields", {{"set_id", set.at("id")}}}});
  EXPECT_EQ(owned, cards.at("total_count").as_int64());
  // An unknown id is an empty list, not an error.
  EXPECT_TRUE(Data(one, "collections://sets/index", {{"filter_fields", {{"id", "none"}}}})
                  .at("sets")
                  .as_array()
                  .empty());
}

TEST_F(CatalogueTest, EverySortAndFilterThatTheBinderOffersCanBeAskedFor) {
  // The options are read from the backend, so one that is added there is tried here without a
  // change to the test.
  const json::value settings =
      one.Get("collectibles://collectible_binder/context").at("data").at("binder_settings");
  // Checks that the request is accepted, not what it finds, as an option may rightly match no
  // card. The body is printed to tell which option failed.
  const auto expectFound = [&](const json::object& body) {
    EXPECT_TRUE(one.Post("collectibles://collectible_binder/find", body).contains("data")) << body;
  };
  for (const auto& [name, sort] : settings.at("binder_sorts").as_object())
    for (const json::value& option : sort.at("SORT_OPTIONS").as_array())
      expectFound({{"page_count", 1},
                   {"sorts", json::array{json::object{{option.at("SORT_KEY").as_string(), true}}}}});
  for (const auto& [name, filter] : settings.at("binder_filters").as_object())
    for (const json::value& option : filter.at("FILTER_OPTIONS").as_array())
      expectFound(
          {{"page_count", 1},
           {"filter_fields", json::object{{filter.at("FILTER_KEY").as_string(), option.at("OPTION")}}}});
}

TEST_F(CatalogueTest, TheIndexNamesTheValuesOfACategory) {
  const auto index = [&](const json::object& body) {
    return json::value_to<std::vector<std::string>>(
        Data(one, "collectibles://collectible_binder/index", body).at("index"));
  };
  const json::array byParallel{json::object{{"parallel", true}}};
  const json::object twoParallels{{"parallel_id", json::array{"parallel-7", "parallel-2"}}};
  // The values come sorted, not in the order of the filter, which names parallel-7 first.
  EXPECT_THAT(index({{"sorts", byParallel}, {"filter_fields", twoParallels}}),
              ElementsAre("", "parallel-2", "parallel-7"));
  EXPECT_THAT(index({{"mode", "mine"}}), ElementsAre(""));
  // Where no card is found, the index has no entries at all.
  EXPECT_THAT(index({{"sorts", byParallel}, {"search", "no such card"}}), ElementsAre());
}

TEST_F(CatalogueTest, FlagsEndAtTheirLimitButAFullListCanBeChanged) {
  // Answers how many flags were changed and how many more there is room for.
  const auto favor = [&](const json::object& cards) {
    const json::object data =
        Data(one, "collectibles://collectible_binder/favorite", {{"preferences", cards}});
    return std::pair(int(data.at("count").as_int64()), int(data.at("remaining_count").as_int64()));
  };
  // 200 cards that exist and one that does not, more than there is room for.
  json::object many{{"no-such-card", true}};
  for (int card = 1001; card <= 1200; ++card) many["card-" + std::to_string(card)] = true;
  // A request without cards changes nothing and so just tells the room that is left.
  const int room = favor({}).second;
  // Exactly the free places are filled, and the surplus is left out without an error. The unknown
  // card must not use up a place.
  EXPECT_EQ(favor(many), std::pair(room, 0));
  EXPECT_EQ(favor({{"card-2000", true}}), std::pair(0, 0));
  // The flag taken off makes room for the new one, although the new one is named first. Both count
  // as changes, which makes 2, and the list is full again.
  EXPECT_EQ(favor({{"card-2000", true}, {"card-1001", false}}), std::pair(2, 0));
}

}  // namespace
}  // namespace Sandbox
