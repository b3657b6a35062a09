// Feeds: what there is to read, and the threads that a collector has a part in.
#include "sandbox/world/Feeds.h"

#include "sandbox/Service.h"
#include "sandbox/services/feeds/FeedPages.h"
#include "sandbox/services/feeds/Sources.h"

namespace Sandbox {
namespace {

// Answers requests to read comments: a page of a feed, a thread with its replies, and the threads
// that the acting collector began or replied in. Showing a thread also stores a view of it. The
// thread list and the count of unviewed ones both go through MyThreads, so they agree on which
// threads are the collector's.
constexpr std::string_view MINE =
    "ROW.parent_id IS NULL AND (ROW.profile_id = :me OR ROW.id IN "
    "(SELECT parent_id FROM feed_posts WHERE app = :app AND profile_id = :me))";

json::value FindFeed(Call& call) {
  const json::object definition = AskedFeed(call);
  Query query = call.Asked();
  query.Filter.erase("source");  // it names the feed, and is no field of a comment
  const std::string id(definition.at("id").as_string());
  return {{"feed_definition", definition}, {"feed", PageOfFeed(call, id, std::move(query))}};
}

json::value ShowThread(Call& call) {
  const json::object first = call.Get(FEED_POSTS, call.Text("post_id"));
  const std::string id(first.at("id").as_string());
  json::object thread = PageOfReplies(call, id, call.Asked());
  if (call.Truth("include_source"))
    thread["source_info"] = {
        {"source_id",
         call.Get(FEED_DEFINITIONS, first.at("feed_definition_id").as_string()).at("source_id")}};
  call.Put(THREAD_VIEWS, NewThreadView(call.Profile(), id, call.Now()));
  return thread;
}

Query MyThreads(const Call& call, Query query) {
  // The OR in MINE stands in brackets, so the condition added here holds for threads begun and
  // threads replied in alike.
  query.Where = std::string(MINE) + " AND " + std::string(IN_THREADED_FEED);
  query.Values[":me"] = call.Profile();
  return query;
}

json::value ThreadsForProfile(Call& call) {
  json::object page = PageOfPosts(call, MyThreads(call, call.Asked()));
  for (json::value& item : page["feed_posts"].as_array()) {
    json::object& post = item.as_object();
    json::object& activity = post["activity"].emplace_object();
    // A time that the post lacks is left out of the activity too, rather than told as null.
    for (const char* time : {"last_activity_at", "last_viewed_at"})
      if (const json::value* known = post.if_contains(time)) activity[time] = *known;
    // This comes last, since new keys can move the values of the post and leave the reference to
    // its activity dangling.
    AddSource(call, post);
  }
  return page;
}

json::value CountUnviewed(Call& call) {
  const json::object threads = PageOfPosts(call, MyThreads(call, {}));
  return {{"count", std::ranges::count_if(threads.at("feed_posts").as_array(), [](const json::value& post) {
             const json::value* viewed = post.as_object().if_contains("last_viewed_at");
             // Times are compared as text, which needs both in one format with the largest unit
             // first. A view at the very time of the last activity counts as viewed.
             return !viewed || viewed->as_string() < post.at("last_activity_at").as_string();
           })}};
}

void Feeds(Service& service) {
  service.Find("feed_definitions/find", FEED_DEFINITIONS,
               {.Computed = {"root_post_count", "reply_post_count"}});
  service.Post("feed_posts/find_feed", FindFeed);
  service.Post("feed_posts/show_thread", ShowThread);
  service.Post("feed_posts/threads_for_profile", ThreadsForProfile);
  service.Get("feed_posts/unviewed_count_for_profile", CountUnviewed);
}

const ServiceFile FEEDS_FILE{"feed", Feeds};

}  // namespace
}  // namespace Sandbox
