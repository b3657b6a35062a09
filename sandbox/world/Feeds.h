// Feeds: where collectors talk: about trades, under the news, in contests and campaigns.
#pragma once
#include <boost/json/object.hpp>
#include <string_view>

#include "engine/base/text/DateTime.h"
#include "sandbox/storage/Collection.h"

namespace Sandbox {

// Marks on comments are relations to them. Whoever has flagged a comment no longer sees it.
inline constexpr std::string_view LIKES_COMMENT = "comment_like", FLAGGED_COMMENT = "comment_flag";
// A condition on FEED_POSTS: the comment's feed has threads.
// In all other feeds an answer is just one more comment.
inline constexpr std::string_view IN_THREADED_FEED =
    "ROW.feed_definition_id IN (SELECT id FROM feed_definitions WHERE app = :app AND source IN ('article', "
    "'campaigns'))";
// Those who speak for the maker have this in their profile_tags.
inline constexpr std::string_view ADMIN = "admin";

// A feed's "source" is "trading", "article", "contest" or "campaigns", and its "source_id" the document that
// it belongs to.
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

// The "parent_id" of a reply is always the first comment of its thread.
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

// When a collector last looked at a thread. The ids read "profile/post".
inline const Collection THREAD_VIEWS{"thread_views", {{"viewed_at", Kind::Time}}};

boost::json::object NewFeed(const std::string& id, std::string_view source, std::string_view sourceId);
// A comment without a parent begins a thread.
boost::json::object NewPost(const std::string& id, std::string_view feed, std::string_view author,
                            std::string_view comment, Engine::DateTime at, std::string_view parent = {});
boost::json::object NewThreadView(std::string_view profile, std::string_view post, Engine::DateTime at);

}  // namespace Sandbox
