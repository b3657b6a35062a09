// Comments: writing, answering, liking, flagging and deleting them.
#include <fmt/format.h>

#include "engine/base/Crypto.h"
#include "sandbox/Service.h"
#include "sandbox/Times.h"
#include "sandbox/UserText.h"
#include "sandbox/accounts/Relations.h"
#include "sandbox/services/feeds/FeedPages.h"
#include "sandbox/services/feeds/Sources.h"
#include "sandbox/world/Feeds.h"

namespace Sandbox {
namespace {

// Handles what a profile does with comments: it writes, replies, likes, flags and deletes. New
// comments and replies both go through Write, which checks the feed, the text and the cooldown
// before it stores anything. Threads are one level deep, because a reply is always tied to the
// first comment of its thread. Posting and deleting answer with a page read after the change,
// while the other actions answer without data.
enum FeedCode {
  CANT_COMMENT = 12002,
  BAD_COMMENT = 12012,
  COMMENT_TOO_LONG = 12013,
  TOO_SOON = 14001,
  CANT_REPLY = 14002,
  CANT_DELETE = 14004
};

// A comment from before the clock was put back lies ahead, and doesn't count.
void CheckCooldown(Call& call, const json::object& feed) {
  // Counts the profile's comments in this feed within the cooldown, replies included. With 30
  // seconds at 12:00:40, one from 12:00:20 blocks, while one from exactly 12:00:10 doesn't.
  const double seconds = feed.at("cooldown_sec").to_number<double>();
  const std::string since = TimeText(call.Now() - Engine::TimeSpan::FromSeconds(seconds));
  const json::object recent = {{"feed_definition_id", feed.at("id")},
                               {"profile_id", json::string(call.Profile())},
                               {"created_at", {{"gt", since}, {"le", TimeText(call.Now())}}}};
  if (call.All().Count(FEED_POSTS, call.Edition(), {.Filter = recent}) > 0)
    throw Refusal(TOO_SOON, "Wait a moment before you write again.");
}

// An empty parent means a comment that stands by itself; otherwise it is the id of the thread's
// first comment, not of any reply. All checks come before the first row is stored.
std::string Write(Call& call, const json::object& feed, std::string_view parent = {}) {
  const std::string comment = call.Text("comment");
  if (!IsOpen(call, feed)) throw Refusal(CANT_COMMENT, "This takes no new comments.");
  CheckUserText(call.GetSettings(), comment,
                {.Longest = feed.at("char_max").to_number<std::size_t>(),
                 .TooLong = COMMENT_TOO_LONG,
                 .BadWord = BAD_COMMENT});
  CheckCooldown(call, feed);
  const std::string id = Engine::NewGuid(), feedId(feed.at("id").as_string());
  call.Put(FEED_POSTS, NewPost(id, feedId, call.Profile(), comment, call.Now(), parent));
  // Records that the writer has viewed the thread now. A first comment starts a thread under its
  // own id.
  call.Put(THREAD_VIEWS, NewThreadView(call.Profile(), parent.empty() ? id : parent, call.Now()));
  // Missions count comments on one piece of news, and otherwise on a whole kind of feed.
  const json::value& about = feed.at(feed.at("source") == "article" ? "source_id" : "source");
  call.Did(Deed::Commented, {std::string(about.as_string())});
  return id;
}

json::value PostComment(Call& call) {
  const json::object feed = AskedFeed(call);
  const std::string id = Write(call, feed), feedId(feed.at("id").as_string());
  // The page is read only after Write has stored the comment. With nothing asked, PageOfFeed shows
  // the newest first.
  return {{"post_id", id}, {"feed_definition", feed}, {"feed", PageOfFeed(call, feedId, {})}};
}

// A thread is known by its first comment, which the others name as their parent.
json::object ThreadOf(Call& call, const json::object& post) {
  // A post without a parent is itself the first comment, so no second lookup is needed.
  const json::value& parent = post.at("parent_id");
  return parent.is_null() ? post : call.Get(FEED_POSTS, parent.as_string());
}

json::value ReplyToComment(Call& call) {
  // Looked up in a way that can come back empty, so that a comment deleted in the meantime gets
  // its own refusal.
  const auto answered = call.All().Get(FEED_POSTS, call.Edition(), call.Text("parent_id"));
  if (!answered) throw Refusal(CANT_REPLY, "This comment isn't there any more.");
  // Answering a reply attaches the new one to the first comment. DeleteComment relies on this when
  // it looks only for direct replies.
  const json::object first = ThreadOf(call, *answered);
  const std::string author(first.at("profile_id").as_string());
  Write(call, call.Get(FEED_DEFINITIONS, first.at("feed_definition_id").as_string()),
        first.at("id").as_string());
  // The notice goes to the author of the thread's first comment, whichever comment was answered,
  // and is left out when that is the writer.
  if (author != call.Profile())
    call.Push(author, PushKind::feed_comment_replied,
              {"A new reply", call.ActingAccount().Name + " has replied to your comment.", "threads"});
  return json::object();
}

// Likes and flags are answered without data.
Reply Mark(Call& call, std::string_view mark, bool isSo) {
  const json::object post = call.Get(FEED_POSTS, call.Text("post_id"));
  // Shared by likes and flags, so neither can be set on one's own comment. The last argument says
  // whether the mark is to hold, so the same path also takes it back.
  if (post.at("profile_id").as_string() == call.Profile())
    throw Refusal(MODEL_VALIDATION, "This comment is your own.");
  Relations(call.All()).Set(call.Profile(), mark, post.at("id").as_string(), isSo);
  return Reply::AtTop({});
}
Reply LikeComment(Call& call) {
  return Mark(call, LIKES_COMMENT, call.Truth("like"));
}
Reply FlagComment(Call& call) {
  return Mark(call, FLAGGED_COMMENT, call.Truth("flag"));
}

// Answers what is left: after a reply its thread, with the first comment in front, otherwise the feed.
Reply DeleteComment(Call& call) {
  // The post is kept as taken, because its feed and parent are still needed for the answer once
  // the row is gone.
  const json::object post = call.TakeOwn(FEED_POSTS, call.Text("post_id"), CANT_DELETE);
  const std::string id(post.at("id").as_string()), feed(post.at("feed_definition_id").as_string());
  // Deleting a first comment takes its replies with it, or they would name a parent that no longer
  // exists. For a reply this finds nothing.
  for (const std::string& reply :
       call.All().Find(FEED_POSTS, call.Edition(), {.Filter = {{"parent_id", id}}}).Ids)
    call.All().Delete(FEED_POSTS, call.Edition(), reply);
  if (post.at("parent_id").is_null()) return Reply::AtTop(PageOfFeed(call, feed, {}));

  const json::value& first = post.at("parent_id");
  // Matches the first comment by its id and the replies by their parent. Sorting by time, oldest
  // first, is what puts the first comment in front.
  const Query thread{.Filter = {{"or", {json::object{{"id", first}}, json::object{{"parent_id", first}}}}},
                     .Sorts = {json::object{{"created_at", true}}}};
  return Reply::AtTop(PageOfPosts(call, thread));
}

void Comments(Service& service) {
  service.Post("feed_posts/post", PostComment);
  service.Post("feed_posts/reply", ReplyToComment);
  service.Post("feed_posts/like", LikeComment);
  service.Post("feed_posts/flag", FlagComment);
  service.Post("feed_posts/delete", DeleteComment);
}

const ServiceFile COMMENTS_FILE{"feed", Comments};

}  // namespace
}  // namespace Sandbox
