// The collectors' timeline: what it takes and refuses, who sees a post, and what there is from the start.
#include <gmock/gmock.h>

#include "tests/sandbox/Client.h"

namespace Sandbox {
namespace {
using testing::Contains;
using testing::Not;

// Drives a server through the requests of two collectors and checks both the codes it answers and
// the posts that each of them then finds. Writes go through Ask or Delete and are reduced to a
// number by CodeOf, while Find and IdsSeenBy read the timeline back as one collector sees it.
// gtest builds the fixture, and with it the server, anew for each test. Within a test, posts,
// likes, flags and mutes stay in force, so the order of the calls matters there.
class SandboxTimelineTest : public testing::Test {
 protected:
  static json::value Ask(Client& client, const std::string& path, const json::value& body) {
    return client.Post("social://collector_timelines" + path, body);
  }
  // 0: it was done.
  static int CodeOf(const json::value& answer) {
    const json::value* error = answer.as_object().if_contains("Error");
    return error ? int(error->at("venzo_code").as_int64()) : 0;
  }
  static int Post(Client& client, const json::value& post) { return CodeOf(Ask(client, "", post)); }
  // Answers the object that holds both the page of posts and total_count. The innermost braces of
  // sorts make a list of one object. Its true puts the oldest post first, which is why the like
  // test looks for a new post at the back.
  static json::object Find(Client& client, json::object filter = {{"personal", false}}, int pageCount = 0,
                           const char* search = "") {
    const json::value found = Ask(client, "/find",
                                  {{"filter_fields", std::move(filter)},
                                   {"page_count", pageCount},
                                   {"search", search},
                                   {"sorts", {{{"created_at", true}}}}});
    return found.at("data").at("collector_timeline_posts").as_object();
  }
  static std::vector<std::string> IdsSeenBy(Client& client) {
    std::vector<std::string> ids;
    const json::object found = Find(client);
    for (const json::value& post : found.at("posts").as_array()) ids.emplace_back(post.at("id").as_string());
    return ids;
  }
  // Signs a DELETE by hand and gives it straight to the server, so it gets an Answer and not
  // parsed JSON. The qualified Sandbox::CodeOf is needed because the fixture's own CodeOf hides
  // it.
  int Delete(const Client& client, const std::string& id) {
    return Sandbox::CodeOf(server.Handle(client.Signed("DELETE", "social://collector_timelines",
                                                       {{"filter_fields", {{"id", json::array{id}}}}})));
  }
  static json::array Cards(int count) {
    json::array items;
    for (int i = 1; i <= count; ++i) items.push_back({{"card-" + std::to_string(i), "collectible"}});
    return items;
  }
  static Settings WithBadWord() {
    Settings settings = TEST_SETTINGS;
    settings.BadWords = {"rotten"};
    return settings;
  }

  // Members are built in this order and destroyed in reverse: the server needs the folder's path,
  // and both clients need the server.
  SampleFolder folder;
  Server server{WithBadWord(), folder.Path};
  Client marlow{server, "profile-1"}, juno{server, "profile-2"};
};

TEST_F(SandboxTimelineTest, APostIsRefusedByItsFault) {
  // The lengths come in pairs around each limit: 200 characters pass and 201 do not, 20 items pass
  // and 21 do not. "Rotten" against the listed "rotten" shows that case does not matter, and a
  // post needs a text or items.
  const struct {
    json::value Post;
    int Code;
  } posts[] = {
      {{{"post_text", std::string(200, 'a')}}, 0},
      {{{"post_text", std::string(201, 'a')}}, 13301},
      {{{"post_text", "What a Rotten pack"}}, 13302},
      {{{"post_text", nullptr}, {"items", Cards(20)}}, 0},
      {{{"items", Cards(21)}}, 13303},
      {{{"items", {{{"card-1", "pack"}}}}}, 10001},
      {{{"items", {{{"card-0", "collectible"}}}}}, 10005},
      {{{"post_text", ""}, {"items", nullptr}}, 10001},
      {{{"post_text", "Look"}, {"list_type", "wish"}}, 10001},
      {{{"items", Cards(2)}, {"list_type", "curated"}, {"curated_collection_id", "collection-1"}}, 0},
      {{{"items", Cards(2)}, {"list_type", "curated"}, {"curated_collection_id", "collection-2"}}, 10005}};
  for (const auto& [post, code] : posts) EXPECT_EQ(Post(marlow, post), code) << json::serialize(post);
}

TEST_F(SandboxTimelineTest, ASecondLikeOrFlagIsToldAndOnlyOnesOwnIsDeleted) {
  const json::value created = Ask(juno, "", {{"post_text", "Mine"}, {"items", Cards(1)}});
  const std::string id(created.at("data").at("collector_timelines").at(0).at("id").as_string());
  const auto like = [&](Client& client, bool on) {
    return CodeOf(Ask(client, "/like", {{"preferences", {{id, on}}}}));
  };
  // Taking back a like that was never given counts as done, while giving one twice is told by
  // 13304.
  EXPECT_EQ(like(marlow, false), 0);
  EXPECT_EQ(like(marlow, true), 0);
  EXPECT_EQ(like(marlow, true), 13304);
  EXPECT_EQ(like(juno, true), 10001);
  const json::object shown =
      Find(marlow, {{"profile_id", "profile-2"}}).at("posts").as_array().back().as_object();
  EXPECT_EQ(shown.at("id"), json::string(id));
  EXPECT_EQ(shown.at("liked_by_me"), true);
  EXPECT_EQ(shown.at("num_likers"), 1);
  EXPECT_EQ(shown.at("most_recent_likers").at(0).at("user_name"), "Marlow");

  // Another's post is answered with the same code as a card that does not exist. This must come
  // before Juno's own delete, after which the refusal would prove nothing about ownership.
  EXPECT_EQ(Delete(marlow, id), 10005);
  EXPECT_EQ(CodeOf(Ask(marlow, "/flag", {{"post_id", id}})), 0);
  EXPECT_EQ(CodeOf(Ask(marlow, "/flag", {{"post_id", id}})), 13304);
  EXPECT_THAT(IdsSeenBy(marlow), Not(Contains(id)));
  EXPECT_THAT(IdsSeenBy(juno), Contains(id));
  EXPECT_EQ(Delete(juno, id), 0);
  EXPECT_THAT(IdsSeenBy(juno), Not(Contains(id)));
}

TEST_F(SandboxTimelineTest, MutedAuthorsAreNoLongerSeenByWhoMutedThem) {
  const auto countJunos = [&](Client& client) {
    return Find(client, {{"profile_id", "profile-2"}}).at("total_count").as_int64();
  };
  Post(juno, {{"post_text", "Hello"}});
  // Without this check, the zero after the mute could also mean that Juno had no posts to begin
  // with.
  EXPECT_GT(countJunos(marlow), 0);
  Ask(marlow, "/mute", {{"preferences", {{"profile-2", true}}}});
  EXPECT_EQ(countJunos(marlow), 0);
  EXPECT_GT(countJunos(juno), 0);
}

TEST_F(SandboxTimelineTest, ThereIsSomethingOfEachKindAndEachDayBringsMore) {
  const json::object all = Find(marlow);
  EXPECT_EQ(all.at("total_count"), 1003) << "with three of today";
  std::map<std::string, int> found;
  for (const json::value& value : all.at("posts").as_array()) {
    const json::object& post = value.as_object();
    const json::value* type = post.if_contains("list_type");
    const json::value* items = post.if_contains("items");
    // A post without list_type is plain, and only plain posts are also sorted by their number of
    // items: one with eight adds to "plain" and "with 8", one without the field to "with 0".
    ++found[type ? std::string(type->as_string()) : "plain"];
    if (!type) ++found["with " + std::to_string(items ? items->as_array().size() : 0)];
    if (post.contains("collectible_definition_ids")) ++found["older"];
    if (post.at("liked_by_me") == true) ++found["liked"];
    if (items && json::serialize(*items).find("trophy\"") != std::string::npos) ++found["trophies"];
    if (post.at("profile_id") == "profile-1") ++found["Marlow's"];
  }
  // A kind that never occurred is created here with 0, so it fails the check by name.
  for (const char* kind : {"wish", "trade", "curated", "plain", "with 0", "with 8", "with 20", "older",
                           "liked", "trophies", "Marlow's"})
    EXPECT_GT(found[kind], 0) << kind;

  EXPECT_EQ(Find(marlow, {}, 30).at("posts").as_array().size(), 30u);
  EXPECT_GT(Find(marlow, {{"personal", true}}, 0, "marlow").at("total_count").as_int64(), 30);
}
}  // namespace
}  // namespace Sandbox
