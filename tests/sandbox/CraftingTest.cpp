// The servers of crafting check for themselves what the app may have let pass.
#include <gtest/gtest.h>

#include "tests/sandbox/Client.h"

namespace Sandbox {
namespace {
// Sends crafts through start, skip and claim and compares the codes that come back. Find reads the
// cards a craft wants out of the hub and Choose takes cards from the binder; both give objects of
// card ids and counts, which Start sends as inputs. The test is one long sequence on one server,
// where a step relies on what earlier ones started, skipped, claimed or locked, so their order
// matters.
class CraftingServerTest : public testing::Test {
 protected:
  json::object Ask(const char* what, const std::string& craft, json::object more = {}) {
    // Set last, so it replaces a craft_id that more may already have.
    more["craft_id"] = craft;
    return marlow.Post(std::string("crafting://v2/crafting_hub_instance/") + what, more);
  }
  // The refusal's code, 0 for a success.
  int Do(const char* what, const std::string& craft, json::object more = {}) {
    const json::object answer = Ask(what, craft, std::move(more));
    const json::value* error = answer.if_contains("Error");
    return error && error->is_object() ? int(error->at("venzo_code").as_int64()) : 0;
  }
  int Start(const std::string& craft, json::object inputs) {
    return Do("start", craft, {{"inputs", std::move(inputs)}});
  }
  // Finds a craft in the hub, and answers the cards that it asks for by name. Unset when it isn't offered.
  std::optional<json::object> Find(const std::string& craft) {
    const json::object hub = Ask("find_my_hub", "").at("data").as_object();
    for (const json::value& set : hub.at("crafting_hub_instance").at("crafting_sets").as_array())
      for (const json::value& offered : set.at("crafts").as_array()) {
        EXPECT_TRUE(hub.at("ownership_information").as_object().contains(offered.at("id").as_string()));
        if (offered.at("id").as_string() != craft) continue;
        json::object cards;
        // Each entry is an object of its own. Their pairs are merged into one, and a card named
        // twice keeps its first count.
        for (const json::value& part : offered.at("recipe").at("requirements").at("definitions").as_array())
          cards.insert(part.as_object().begin(), part.as_object().end());
        return cards;
      }
    return {};
  }
  // Chooses so many of Marlow's cards of a parallel.
  json::object Choose(const char* parallel, int count) {
    // page_count asks for just as many cards as are wanted, and each is put in once, so three
    // cards become three inputs of 1.
    const json::object found =
        marlow.Post("collectibles://collectible_binder/find",
                    {{"mode", "unlocked"},
                     {"filter_fields", {{"parallel_id", parallel}, {"year", json::array()}}},
                     {"page_count", count}});
    json::object cards;
    for (const json::value& card : found.at("data").at("collectible_definitions").as_array())
      cards[card.at("id").as_string()] = 1;
    return cards;
  }

  SampleFolder folder;
  Server server{TEST_SETTINGS, folder.Path};
  Client marlow{server, "profile-1"};
};

TEST_F(CraftingServerTest, ARecipeTakesItsCardsItsTimeAndItsPrice) {
  constexpr int WRONG = 10001, UNKNOWN = 13000, NOT_NOW = 13002, LOCKED = 13008, NO_FIT = 13009;
  const json::object exact = Find("craft-1").value();
  EXPECT_EQ(Start("craft-404", exact), UNKNOWN);
  EXPECT_EQ(Start("craft-1", {{"card-1", 5}}), NO_FIT);
  EXPECT_EQ(Start("craft-9", Choose("parallel-2", 12)), NOT_NOW) << "its parent was never crafted";
  EXPECT_EQ(Do("claim", "craft-7"), NOT_NOW) << "it runs";

  // Start, skip and claim each work once, and a repeat is NOT_NOW. A skip has to name the right
  // price: 1 gem is WRONG and leaves the craft running, so the skip for 60 still works.
  EXPECT_EQ(Start("craft-1", exact), 0);
  EXPECT_EQ(Start("craft-1", exact), NOT_NOW);
  EXPECT_EQ(Do("skip", "craft-1", {{"cost", {{"gems", 1}}}}), WRONG);
  EXPECT_EQ(Do("skip", "craft-1", {{"cost", {{"gems", 60}}}}), 0);
  EXPECT_EQ(Do("skip", "craft-1", {{"cost", {{"gems", 60}}}}), NOT_NOW);
  EXPECT_EQ(Do("claim", "craft-1"), 0);
  EXPECT_EQ(Do("claim", "craft-1"), NOT_NOW);

  // Taken before the lock, so that it still holds the card that is locked below. One locked card
  // of the two is enough to refuse the start.
  const json::object chosen = Choose("parallel-1", 2);
  EXPECT_EQ(Start("craft-3", Choose("parallel-2", 2)), NO_FIT);
  EXPECT_EQ(Start("craft-3", Choose("parallel-1", 3)), NO_FIT);
  marlow.Post("collectibles://collectible_binder/lock", {{"preferences", {{chosen.begin()->key(), true}}}});
  EXPECT_EQ(Start("craft-3", chosen), LOCKED);

  // The last use. Then one that is open every other day.
  EXPECT_EQ(Start("craft-4", Choose("parallel-2", 3)), 0);
  EXPECT_EQ(Do("skip", "craft-4", {{"cost", {{"gems", 40}}}}), 0);
  EXPECT_FALSE(Ask("claim", "craft-4").at("data").as_object().contains("craft"));
  EXPECT_FALSE(Find("craft-4"));
  // Which of the two is open depends on the day, so the one that the hub doesn't offer is taken as
  // closed, and a start of it must be refused too.
  const std::string closed = Find("craft-11") ? "craft-12" : "craft-11";
  EXPECT_FALSE(Find(closed));
  EXPECT_EQ(Start(closed, {}), NOT_NOW);
}
}  // namespace
}  // namespace Sandbox
