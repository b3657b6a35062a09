// Feeds: where collectors talk: about trades, under the news, in contests and campaigns.
#pragma once
#include <boost/json/object.hpp>
#include <string_view>

#include "engine/base/text/DateTime.h"
#include "sandbox/storage/Collection.h"

namespace Sandbox {

// Marks on comments are relations to them. Whoever has flagged one no longer sees it.
inline constexpr std::string_view LIKES_COMMENT = "comment_like", FLAGGED_COMMENT = "comment_flag";
// A condition on FEED_POSTS: the feed has threads. In the others an answer is one more comment.
inline constexpr std::string_view IN_THREADED_FEED =
    "ROW.feed_definition_id IN (SELECT id FROM feed_definitions WHERE app = :app AND source IN ('article', "
    "'campaigns'))";
// In the profile_tags of those who speak for the maker.
inline constexpr std::string_view ADMIN = "admin";

// "source" is "trading", "article", "contest" or "campaigns", "source_id" the document that it belongs to.
inline const Collection FEED_DEFINITIONS{
    "feed_definitions",
    {{"source"},
     {"source_id"},
     {"status"},
     {"created_at", Kind::Time},
     {"root_post_count",
      Kind::Number,
      {},
      "SELECT count(*) FROM feed_posts WHERE app = ROW.app AND feed_definition_id = ROW.id AND parent_id IS "
      "NULL"},
     {"reply_post_count",
      Kind::Number,
      {},
      "SELECT count(parent_id) FROM feed_posts WHERE app = ROW.app AND feed_definition_id = ROW.id"}}};

// A reply's "parent_id" is always the first comment of its thread.
inline const Collection FEED_POSTS{
    "feed_posts",
    {{"feed_definition_id"},
     {"profile_id"},
     {"parent_id"},
     {"created_at", Kind::Time},
     {"likers",
      Kind::List,
      {},
      "SELECT json_group_array(profile) FROM relations WHERE target = ROW.id AND kind = 'comment_like'"},
     {"likers_count",
      Kind::Number,
      {},
      "SELECT count(*) FROM relations WHERE target = ROW.id AND kind = 'comment_like'"},
     {"reply_count",
      Kind::Number,
      {},
      "SELECT count(*) FROM feed_posts AS reply WHERE reply.app = ROW.app AND reply.parent_id = ROW.id"},
     {"last_activity_at",
      Kind::Time,
      {},
      "SELECT max(created_at) FROM feed_posts AS any WHERE any.app = ROW.app AND ROW.id IN (any.id, "
      "any.parent_id)"},
     {"last_viewed_at",
      Kind::Time,
      {},
      "SELECT viewed_at FROM thread_views AS view WHERE view.app = ROW.app AND view.id = :me || '/' || "
      "ROW.id"}},
    {.Owner = "profile_id"}};

// When a collector last looked at a thread: "profile/post".
inline const Collection THREAD_VIEWS{"thread_views", {{"viewed_at", Kind::Time}}};

boost::json::object NewFeed(const std::string& id, std::string_view source, std::string_view sourceId);
// A first comment without a parent.
boost::json::object NewPost(const std::string& id, std::string_view feed, std::string_view author,
                            std::string_view comment, Engine::DateTime at, std::string_view parent = {});
boost::json::object NewThreadView(std::string_view profile, std::string_view post, Engine::DateTime at);

}  // namespace Sandbox
