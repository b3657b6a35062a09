// Relations, the lists and the search of profiles, and who sees which online status.
#include <gmock/gmock.h>

#include "tests/sandbox/Client.h"

namespace Sandbox {
namespace {
// Asks as three profiles for relations, searches and online status, and compares what each gets to
// see. DataOf unwraps an answer, and StatusSeenBy uses it to read one profile's status through the
// eyes of the client it is given. The expected numbers come from the sample data, of which each
// test has its own copy, so follows, ignores and preferences set in one test don't reach another.
class SandboxSocialTest : public testing::Test {
 protected:
  static json::object DataOf(Client& client, const std::string& path, const json::value& body) {
    // An error has no "data", so at() throws and the test fails here instead of going on with an
    // empty answer.
    return client.Post("users://" + path, body).at("data").as_object();
  }
  static std::string StatusSeenBy(Client& client, const char* id) {
    const json::object data = DataOf(client, "profiles/find_one", {{"filter_fields", {{"id", id}}}});
    return std::string(data.at("profile").at("status").as_string());
  }

  SampleFolder folder;
  Server server{TEST_SETTINGS, folder.Path};
  Client marlow{server, "profile-1"}, juno{server, "profile-2"}, stranger{server, "profile-3"};
};

TEST_F(SandboxSocialTest, ListsComeInPagesAndTheIgnoredAreOnesOwn) {
  json::object asked = {{"id", "profile-1"}, {"following", true}, {"page", 2}, {"page_count", 75}};
  const json::object second = DataOf(juno, "social/get_social", asked);
  EXPECT_EQ(second.at("total_following"), 100);
  // The second page of 75 holds what is left of 100, while the total still counts all of them.
  EXPECT_EQ(second.at("following").as_object().size(), 25u);

  asked["page"] = 1;
  // Despite its name this filters: nobody offline is listed, and the total falls to the number of
  // those shown.
  asked["online_only_sort"] = true;
  const json::object online = DataOf(marlow, "social/get_social", asked);
  EXPECT_EQ(online.at("total_following"), online.at("following").as_object().size());
  // Other people's profiles must also come without their coins.
  for (const auto& [id, profile] : online.at("following").as_object())
    EXPECT_TRUE(profile.at("status") != "offline" && !profile.as_object().contains("coins")) << id;

  const json::object ignored = {{"id", "profile-1"}, {"ignored", true}};
  EXPECT_EQ(DataOf(marlow, "social/get_social", ignored).at("count"), 3);
  // Juno asks for marlow's ignored list and gets none of its three entries, though she may see
  // whom he follows.
  EXPECT_EQ(DataOf(juno, "social/get_social", ignored).at("count"), 0);
}

TEST_F(SandboxSocialTest, FollowingAndIgnoringEndEachOther) {
  // Fetches both lists in one request and answers whether juno is followed, then whether she is
  // ignored. At most one may be true.
  const auto listsOfJuno = [&] {
    const json::object social =
        DataOf(marlow, "social/get_social", {{"id", "profile-1"}, {"following", true}, {"ignored", true}});
    return std::pair(social.at("following").as_object().contains("profile-2"),
                     social.at("ignored").as_object().contains("profile-2"));
  };
  marlow.Post("users://social/ignore", {{"target_id", "profile-2"}, {"ignore", true}});
  EXPECT_EQ(listsOfJuno(), std::pair(false, true));
  marlow.Post("users://social/follow", {{"target_id", "profile-2"}, {"follow", true}});
  EXPECT_EQ(listsOfJuno(), std::pair(true, false));
  // Oneself, a profile of another edition and one that doesn't exist can't be followed.
  for (const char* target : {"profile-1", "summit-profile-2", "nobody"})
    EXPECT_TRUE(
        marlow.Post("users://social/follow", {{"target_id", target}, {"follow", true}}).contains("Error"));
}

TEST_F(SandboxSocialTest, TheSearchFindsOnlyNamesThatAreShown) {
  const auto count = [&](const char* letters, json::object filter = {}) {
    return DataOf(marlow, "profiles/search_by_username", {{"user_name", letters}, {"filter_fields", filter}})
        .at("count");
  };
  // Case doesn't matter. The filters below narrow the same search: 17 of the 51 are followed, and
  // of the two ids given only one has such a name.
  EXPECT_EQ(count(".WEST"), 51);
  EXPECT_EQ(count(".west", {{"following_only", true}}), 17);
  EXPECT_EQ(count(".west", {{"id", json::array{"profile-1", "profile-2"}}}), 1);
  EXPECT_EQ(count("gdpr"), 0);
  EXPECT_EQ(count("guest"), 0);
}

TEST_F(SandboxSocialTest, TheStatusGoesByThePreferenceAndByWhoLooks) {
  // Makes marlow active first, since "normal" shows him online only when he is.
  marlow.Get("users://profiles/active");
  const struct {
    const char *Preference, *ForFollowed, *ForStranger;
  } cases[] = {{"normal", "online", "online"},
               {"away_always", "away", "away"},
               {"offline_always", "offline", "offline"},
               {"friends_only", "online", "offline"}};
  // Each round replaces the preference of the one before. Only "friends_only" shows the two
  // onlookers something different: online to juno, offline to the stranger.
  for (const auto& [preference, forFollowed, forStranger] : cases) {
    marlow.Post("users://profiles/set_online_status", {{"online_status_preference", preference}});
    EXPECT_EQ(StatusSeenBy(juno, "profile-1"), forFollowed) << preference;
    EXPECT_EQ(StatusSeenBy(stranger, "profile-1"), forStranger) << preference;
  }
}
}  // namespace
}  // namespace Sandbox
