// FeedPages: comments as they are answered.
#include "sandbox/services/feeds/FeedPages.h"

#include "sandbox/accounts/Profiles.h"
#include "sandbox/world/Feeds.h"

namespace Sandbox {
namespace {

// Builds the pages of comments that the feed handlers answer with. PageOfFeed and PageOfReplies
// turn a request into a query for first comments or for one thread, and both end in PageOfPosts,
// which hides what the reader has flagged, adds the computed fields and gathers the authors.
// Conditions are joined with AND, so each one added narrows the page further.
void AddCondition(Query& query, std::string_view condition) {
  query.Where += query.Where.empty() ? condition : " AND " + std::string(condition);
}

// Some filters ask for relations of the reader, which are no fields of a comment.
void TakeRelations(Query& query) {
  static constexpr std::pair<std::string_view, std::string_view> RELATIONS[] = {
      {"my_posts_only", "ROW.profile_id = :me"},
      {"following",
       "ROW.profile_id IN (SELECT target FROM relations WHERE profile = :me AND kind = 'follow')"},
      {"admins",
       "ROW.profile_id IN (SELECT profiles.id FROM profiles, json_each(profile_tags) WHERE app = :app AND "
       "value = :admin)"}};
  for (const auto& [filter, condition] : RELATIONS) {
    const json::value* wanted = query.Filter.if_contains(filter);
    // Only true turns the condition on, but the filter is erased either way, or the search would
    // take it for a field of a comment.
    if (wanted && *wanted == true) AddCondition(query, condition);
    query.Filter.erase(filter);
  }
  query.Values[":admin"] = ADMIN;
}

void SortByDefault(Query& query, bool ascending) {
  // An order from the caller is left as it is.
  if (query.Sorts.empty()) query.Sorts = {json::object{{"created_at", ascending}}};
}

}  // namespace

json::object PageOfPosts(Call& call, Query query) {
  static constexpr std::string_view COMPUTED[] = {"likers", "reply_count", "last_activity_at",
                                                  "last_viewed_at"};
  // Added here rather than in the callers, so the pages after posting and deleting hide flagged
  // comments too.
  AddCondition(query,
               "ROW.id NOT IN (SELECT target FROM relations WHERE profile = :me AND kind = 'comment_flag')");
  query.Values[":me"] = call.Profile();
  const Found found = call.All().Find(FEED_POSTS, call.Edition(), query);
  // The query's values go along again, since the computed fields are worked out in this second
  // step and not in the search.
  json::array posts =
      json::parse(call.All().Texts(FEED_POSTS, call.Edition(), found.Ids, COMPUTED, query.Values)).as_array();
  json::object authors;
  for (const json::value& post : posts)
    if (const std::string_view author = post.at("profile_id").as_string(); !authors.contains(author))
      authors[author] = SeenProfile(call, author);
  return {{"feed_posts", std::move(posts)}, {"profiles", std::move(authors)}};
}

json::object PageOfFeed(Call& call, std::string_view definition, Query asked) {
  TakeRelations(asked);
  SortByDefault(asked, false);
  // Feed and parent are set after the request's own filters and replace them. The null parent
  // keeps replies out of the feed.
  asked.Filter["feed_definition_id"] = definition;
  asked.Filter["parent_id"] = nullptr;
  return PageOfPosts(call, std::move(asked));
}

json::object PageOfReplies(Call& call, std::string_view thread, Query asked) {
  // Replies read from the oldest on, unlike a feed. The first comment isn't among them, since only
  // its replies name it as parent.
  SortByDefault(asked, true);
  asked.Filter["parent_id"] = thread;
  return PageOfPosts(call, std::move(asked));
}

}  // namespace Sandbox
