// Curated collections: who may change them, which names and how many are taken, and who likes them.
#include <gmock/gmock.h>

#include "sandbox/world/Showcases.h"
#include "tests/sandbox/Client.h"

namespace Sandbox {
namespace {
// Creates, changes, copies, likes and deletes curated collections as two collectors, and reads
// from each answer whether it was done or with which code it was refused. Most requests go through
// Ask, and Find fetches a collection as one of the two sees it, to check what a change has left.
// The sample data supplies the collections, and each test has its own copy, so nothing carries
// over from one test to the next.
class SandboxShowcasesTest : public testing::Test {
 protected:
  static json::value Ask(Client& client, const std::string& path, const json::value& body) {
    return client.Post("collections://curated_collections" + path, body);
  }
  int Delete(const Client& client, const json::value& id) {
    // The qualified name is needed: the fixture's own CodeOf, which takes JSON, hides the one for
    // an Answer.
    return Sandbox::CodeOf(server.Handle(
        client.Signed("DELETE", "collections://curated_collections", {{"filter_fields", {{"id", id}}}})));
  }
  static Settings WithBadWord() {
    // A copy, so that the settings shared with other tests keep their own list.
    Settings settings = TEST_SETTINGS;
    settings.BadWords = {"rotten"};
    return settings;
  }
  static json::object Find(Client& client, const char* id) {
    const json::value found = Ask(client, "/find", {{"filter_fields", {{"id", json::array{id}}}}});
    const json::array& collections = found.at("data").at("curated_collections").as_array();
    // An empty object stands for a collection that wasn't found, which is how a test sees that one
    // is gone.
    return collections.empty() ? json::object() : collections.front().as_object();
  }
  // 0: it was done.
  static int CodeOf(const json::value& answer) {
    const json::value* error = answer.as_object().if_contains("Error");
    return error ? int(error->at("venzo_code").as_int64()) : 0;
  }

  SampleFolder folder;
  Server server{WithBadWord(), folder.Path};
  Client marlow{server, "profile-1"}, juno{server, "profile-2"};
};

TEST_F(SandboxShowcasesTest, NamesAreOnesOwnAndRefusedByTheirFault) {
  const auto create = [&](Client& client, const std::string& name) {
    return CodeOf(Ask(client, "", {{"name", name}}));
  };
  // Upper and lower case make no difference, and a name is taken only within one owner's
  // collections: juno gets it in the next line.
  EXPECT_EQ(create(marlow, "my FAVOURITES"), 13120);
  EXPECT_EQ(create(juno, "My favourites"), 0);
  EXPECT_EQ(create(marlow, "  "), 13121);
  // One code covers names that are blank, too long or hold angle brackets. A bad word has a code
  // of its own and is found in any case, "Rotten" by "rotten".
  EXPECT_EQ(create(marlow, std::string(51, 'a')), 13121);
  EXPECT_EQ(create(marlow, "a <b> c"), 13121);
  EXPECT_EQ(create(marlow, "My Rotten ones"), 12012);
  // Marlow couldn't create this name above, yet may give it to collection-1, which holds it
  // already: a collection doesn't stand in its own way.
  const json::value rename = {{"filter_fields", {{"id", "collection-1"}}}, {"name", "My Favourites"}};
  EXPECT_EQ(CodeOf(Ask(marlow, "/update_curated_collection", rename)), 0);
}

TEST_F(SandboxShowcasesTest, BothLimitsCanBeReached) {
  // Marlow starts with five collections, so counting from 5 fills up exactly to the limit.
  for (int i = 5; i < MOST_COLLECTIONS; ++i)
    EXPECT_EQ(CodeOf(Ask(marlow, "", {{"name", "Shelf " + std::to_string(i)}})), 0);
  EXPECT_EQ(CodeOf(Ask(marlow, "", {{"name", "One more"}})), 13122);
  // A copy is a new collection too and must not get round the limit.
  EXPECT_EQ(CodeOf(Ask(marlow, "/copy",
                       {{"source_curated_collection_id", "collection-2"},
                        {"new_curated_collection_name", "One more"}})),
            13122);

  // This one is full from the start, so a single card more is too many.
  json::object full = Find(marlow, "collection-3");
  EXPECT_EQ(full.at("total_count"), full.at("max_collectibles_per_cc"));
  const json::value add = {{"filter_fields", {{"id", "collection-3"}}}, {"addCollectibles", {"card-1"}}};
  EXPECT_EQ(CodeOf(Ask(marlow, "/update_curated_collection", add)), 13123);
}

TEST_F(SandboxShowcasesTest, OnlyItsOwnerChangesOneAndAFeaturedCardThatLeavesIsNoLongerFeatured) {
  // Copied into a string, because the object that Find returns is gone after this statement.
  const std::string featured(Find(marlow, "collection-1").at("featured").as_string());
  const json::value change = {{"filter_fields", {{"id", "collection-1"}}},
                              {"removeCollectibles", {featured}},
                              {"addCollectibles", {"card-4000"}}};
  // Juno tries before marlow changes anything, so her refusals can't come from a collection that
  // is already gone.
  EXPECT_EQ(CodeOf(Ask(juno, "/update_curated_collection", change)), 10005);
  EXPECT_EQ(Delete(juno, "collection-1"), 10005);
  const json::value changed = Ask(marlow, "/update_curated_collection", change).at("data");
  // One card leaves and one joins, 31 + 1, and the new one is the last.
  EXPECT_EQ(changed.at("total_count"), 32);
  EXPECT_EQ(changed.at("collectible_definition_ids").as_array().back(), "card-4000");
  EXPECT_FALSE(changed.as_object().contains("featured"));
  // The count of owned cards is that of whoever asks, not of the owner.
  EXPECT_NE(changed.at("owned_count"), Find(juno, "collection-1").at("owned_count"));

  // A null id is refused and doesn't pass for a filter that fits everything.
  EXPECT_EQ(Delete(marlow, nullptr), 10012);
  EXPECT_EQ(Delete(marlow, "collection-1"), 0);
  EXPECT_TRUE(Find(marlow, "collection-1").empty());
}

TEST_F(SandboxShowcasesTest, ASecondLikeIsToldByTheWordsOfTheDatabase) {
  const auto like = [&](bool on) { return Ask(juno, "/like", {{"preferences", {{"collection-1", on}}}}); };
  const auto before = Find(juno, "collection-1");
  // Takes back a like that may exist, so that the next one is surely the first.
  like(false);
  EXPECT_EQ(like(true).at("data").at("liked_by_me"), true);
  EXPECT_THAT(json::serialize(like(true)), testing::HasSubstr("unique_liker_profile_per_curated_collection"));
  const json::value likers =
      Ask(marlow, "/likers", {{"filter_fields", {{"curated_collection_id", "collection-1"}}}});
  // The number kept with the collection must match the list, also after the refused second like.
  EXPECT_EQ(likers.at("data").at("curated_collection_likers").as_array().size(),
            Find(marlow, "collection-1").at("num_likers").to_number<size_t>());
}
}  // namespace
}  // namespace Sandbox
