// The comment feeds: what is refused, who sees what, and which threads have news.
#include <gmock/gmock.h>

#include "engine/base/Time.h"
#include "tests/sandbox/Client.h"

namespace Sandbox {
namespace {
// Posts, reads, flags and deletes comments as two signed-in profiles on one server, and checks the
// codes, the order of posts and the counts of news. The helpers wrap the feed requests and take
// the client as an argument, so a test can compare what marlow and juno get for the same question.
// The clock is set for each test and reset after it.
class SandboxFeedTest : public testing::Test {
 protected:
  // Runs after the members below are built, so the server starts and both clients sign in before
  // the clock is set.
  SandboxFeedTest() { Engine::SetUtcNow(Engine::UtcNow()); }
  ~SandboxFeedTest() override { Engine::ResetClocks(); }

  // Takes a parsed answer, and within this class hides the CodeOf that takes an Answer.
  static int CodeOf(const json::object& answer) {
    const json::value* error = answer.if_contains("Error");
    return error ? error->at("venzo_code").to_number<int>() : 0;
  }
  static int Post(Client& client, const char* feed, const std::string& comment) {
    return CodeOf(
        client.Post("feed://feed_posts/post", {{"feed_definition_id", feed}, {"comment", comment}}));
  }
  // The one sort is wrapped in a list. Without it the request has no sorts at all.
  static json::array Read(Client& client, const json::value& filters, const json::value& sort = {}) {
    json::object asked = {{"feed_definition_id", "feed-article-1"}, {"filter_fields", filters}};
    if (!sort.is_null()) asked["sorts"] = json::array{sort};
    return client.Post("feed://feed_posts/find_feed", asked)
        .at("data")
        .at("feed")
        .at("feed_posts")
        .as_array();
  }
  static int CountNews(Client& client) {
    return client.Get("feed://feed_posts/unviewed_count_for_profile").at("data").at("count").to_number<int>();
  }
  static std::string IdOf(const json::value& post) { return std::string(post.at("id").as_string()); }

  SampleFolder folder;
  Server server{TEST_SETTINGS, folder.Path};
  Client marlow{server, "profile-1"}, juno{server, "profile-2"};
};

TEST_F(SandboxFeedTest, CommentsAreCheckedWhateverTheAppAllows) {
  EXPECT_EQ(Post(juno, "feed-trades", std::string(201, 'a')), 12013);
  EXPECT_EQ(Post(juno, "feed-trades", " "), 10001);
  EXPECT_EQ(Post(juno, "feed-article-2", "Too late?"), 12002);
  EXPECT_EQ(Post(juno, "feed-of-nobody", "Hello"), 14005);
  // The wait is counted for each feed: a second comment here comes too soon, but feed-article-1
  // still takes one. The refused tries above start no wait, or this one would fail.
  EXPECT_EQ(Post(juno, "feed-trades", "First"), 0);
  EXPECT_EQ(Post(juno, "feed-trades", "Second"), 14001) << "too soon";
  EXPECT_EQ(Post(juno, "feed-article-1", "Elsewhere"), 0);
  // Names the feed by its source instead of a feed_definition_id.
  const json::object byJourney = {{"source_id", "journey-1"}, {"filter_fields", {{"source", "campaigns"}}}};
  EXPECT_EQ(CodeOf(marlow.Post("feed://feed_posts/find_feed", byJourney)), 0)
      << "a joined journey has its campaign's";
}

TEST_F(SandboxFeedTest, AFeedIsSortedAndFilteredByRelations) {
  for (const json::value& post : Read(marlow, {{"admins", true}}))
    EXPECT_EQ(post.at("profile_id"), "profile-3");
  for (const json::value& post : Read(marlow, {{"my_posts_only", true}}))
    EXPECT_EQ(post.at("profile_id"), "profile-1");
  EXPECT_LT(Read(marlow, {{"following", true}}).size(), Read(marlow, json::object()).size());
  // false sorts downwards, so the first post has at least as many likers as the tenth. The sample
  // feed must hold ten posts for that.
  const json::array liked = Read(marlow, json::object(), {{"likers_count", false}});
  EXPECT_GE(liked[0].at("likers").as_array().size(), liked[9].at("likers").as_array().size());

  // A flag hides the post only from whoever flagged it: marlow's list now begins with another,
  // while juno still gets this one first.
  const std::string worst = IdOf(liked[0]);
  marlow.Post("feed://feed_posts/flag", {{"post_id", worst}, {"flag", true}});
  EXPECT_NE(IdOf(Read(marlow, json::object(), {{"likers_count", false}})[0]), worst);
  EXPECT_EQ(IdOf(Read(juno, json::object(), {{"likers_count", false}})[0]), worst);
}

TEST_F(SandboxFeedTest, AReplyIsNewsForWhoBeganTheThreadUntilItIsRead) {
  const json::object asking = {{"feed_definition_id", "feed-article-1"}, {"comment", "Anybody here?"}};
  const json::value thread = marlow.Post("feed://feed_posts/post", asking).at("data").at("post_id");
  CountNews(juno);  // her day brings answers too
  // Counted after juno's request, so whatever that one brought is already included.
  const int before = CountNews(marlow);
  // Makes the reply a second later than the thread it answers.
  Engine::AdvanceClocks(1);
  EXPECT_EQ(CodeOf(juno.Post("feed://feed_posts/reply", {{"parent_id", thread}, {"comment", "Yes"}})), 0);
  EXPECT_EQ(CountNews(marlow), before + 1);

  const json::object asked = {{"post_id", thread}, {"include_source", true}};
  const json::value read = marlow.Post("feed://feed_posts/show_thread", asked).at("data");
  EXPECT_EQ(read.at("source_info").at("source_id"), "article-1");
  // Showing the thread was enough to mark it as read, so the reply no longer counts.
  EXPECT_EQ(CountNews(marlow), before);

  // This is juno's reply. marlow can't delete it though he began the thread, but she can, and her
  // answer lists what is left, which is his opening post.
  const json::object theirs = {{"post_id", IdOf(read.at("feed_posts").at(0))}};
  EXPECT_EQ(CodeOf(marlow.Post("feed://feed_posts/delete", theirs)), 14004);
  const json::object left = juno.Post("feed://feed_posts/delete", theirs);
  EXPECT_EQ(left.at("feed_posts").as_array().size(), 1u);
  EXPECT_EQ(left.at("feed_posts").at(0).at("id"), thread);
}
}  // namespace
}  // namespace Sandbox
