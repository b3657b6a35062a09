/*
 * Sends the feed requests to their endpoints and hands back the replies. Reading goes straight
 * through Call or CallPage, while actions pass through TellIfRefused, which awaits the call and
 * reports a refusal to the user. After a failed comment or reply it first looks at the server,
 * because the request may have been carried out although its answer was lost. Deleting makes a
 * similar check of its own before anything is reported.
 */
#include "app/social/feed/FeedService.h"

#include "app/core/time/JustNow.h"
#include "app/net/Call.h"
#include "app/net/ErrorCodes.h"
#include "app/profile/ProfileManager.h"
#include "app/ui/popups/errors/ReportFailure.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/text/DateText.h"

namespace Corvid {
namespace {
// TellIfRefused pairs these codes with the texts for the user. The values are matched against
// replies, so they mustn't be renumbered.
enum FeedErrorCode {
  PROFILE_CANNOT_POST_EXCEPTION = 12002,
  NAUGHTY_COMMENT_EXCEPTION = 12012,
  CHARACTER_LIMIT_EXCEPTION = 12013,
  COOLDOWN_EXCEPTION = 14001,
  FEED_REPLY_ERROR = 14002,
};

struct FeedReplyRequest {
  std::string ParentId, Comment;
};
// One request serves both ways: Liked set to false takes the like back.
struct FeedLikeRequest {
  std::string PostId;
  bool Liked = false;
};
struct FeedFlagRequest {
  std::string PostId;
  bool Flagged = true;
};
struct FeedDeleteRequest : Request {
  explicit FeedDeleteRequest(std::string postId) : PostId(std::move(postId)) { AddAppFilter(); }

  std::string PostId;
};
struct UnviewedCountForProfileResponse {
  int Count = 0;
};

// Tells the user of a refusal, unless `look` finds the request done after all.
Task<Reply<>> TellIfRefused(Task<Reply<>> call, std::function<Task<bool>()> look = {}) {
  Reply<> reply = co_await call;
  // The look is made only after a failure. If it finds the request done, the code becomes SUCCESS
  // before ReportFailure sees the reply, and the caller gets that success too.
  if (!reply && look && co_await WasDone(reply, std::move(look))) reply.Code = GeneralResponseCode::SUCCESS;
  ReportFailure(reply, {{PROFILE_CANNOT_POST_EXCEPTION, "Trades/UNABLE_TO_COMMENT", "Trades/SUSPENSION"},
                        {NAUGHTY_COMMENT_EXCEPTION, "Trades/INAPPROPRIATE_COMMENT"},
                        {CHARACTER_LIMIT_EXCEPTION, "Trades/COMMENT_TOO_LONG"},
                        {COOLDOWN_EXCEPTION, "Feed/TOO_SOON"},
                        {FEED_REPLY_ERROR, "Feed/CANT_REPLY"}});
  co_return reply;
}

// Author, text and time must all match. The time keeps an older comment with the same words from
// passing for the new one: with since at 10:00, one from 09:58 doesn't count, one from 10:00 does.
// An unreadable time is an empty optional, which compares as less, so it doesn't count either.
bool HasOwn(const FeedData& page, const std::string& comment, DateTime since) {
  return std::ranges::any_of(page.FeedPosts, [&](const FeedPostData& post) {
    return post.ProfileId == ProfileManager::GetCurrentId() && post.CommentText == comment &&
           ParseDate(post.CreatedAt) >= since;
  });
}

Task<bool> HasPost(FeedPostRequest sent, DateTime since) {
  const auto latest = co_await FeedService::Instance()->GetFeedAsync(FindFeedRequest(sent));
  // A failed look counts as not found, so the first refusal stands.
  co_return bool(latest) && HasOwn(latest.Data->FeedData, sent.Comment, since);
}

Task<bool> HasReply(FeedReplyRequest sent, DateTime since) {
  FeedShowThreadRequest latest({}, sent.ParentId);
  // Replaces the oldest-first order set by the constructor. In a long thread the new reply would
  // otherwise be on a later page than the one asked for.
  latest.Sorts = {{{"created_at", false}}};
  const auto thread = co_await FeedService::Instance()->ShowThreadAsync(latest);
  co_return bool(thread) && HasOwn(*thread.Data, sent.Comment, since);
}

// A comment that was deleted before, unheard by the user, can't be deleted again.
Task<Reply<>> DeleteUnlessGone(std::string postId) {
  const Reply<> reply = co_await Call(Adds(FeedService::DELETE_ENDPOINT), FeedDeleteRequest(postId), {},
                                      "Failed to delete post!");
  // A cancelled call is handed back without asking the server any more.
  if (reply || reply.IsCancelled()) co_return reply;
  // Asks for the post's thread just to learn whether the post still exists.
  const auto left = co_await CallPage<FeedShowThreadResponse>(Asks(FeedService::SHOW_THREAD_ENDPOINT),
                                                              FeedShowThreadRequest({}, postId));
  // Only this code proves the post gone. If the thread is found, or the look fails in another way,
  // the refusal of the deletion is returned and reported.
  const bool isGone = left.ErrorCode == ErrorCodes::NOT_FOUND_IN_DATABASE;
  co_return isGone ? Reply<>{{.Code = GeneralResponseCode::SUCCESS}} : reply;
}
}  // namespace

RECORD(FeedReplyRequest, FIELD(ParentId, "parent_id"), FIELD(Comment, "comment"))
RECORD(FeedLikeRequest, FIELD(PostId, "post_id"), FIELD(Liked, "like"))
RECORD(FeedFlagRequest, FIELD(PostId, "post_id"), FIELD(Flagged, "flag"))
RECORD(FeedDeleteRequest, FIELD(PostId, "post_id"), BASE(Request))
RECORD(UnviewedCountForProfileResponse, FIELD(Count, "count"))

Task<Reply<FindFeedOptionsResponseData>> FeedService::GetFeedOptionsAsync(
    const FindFeedOptionsRequestData& request) {
  return Call<FindFeedOptionsResponseData>(Asks(FIND_OPTIONS_ENDPOINT), request, {}, "Finding a feed");
}

// Things without a feed are nothing unusual: this failure isn't logged here.
Task<PageReply<FindFeedResponse>> FeedService::GetFeedAsync(const FindFeedRequest& request) {
  return CallPage<FindFeedResponse>(Asks(FIND_FEED_ENDPOINT), request);
}

Task<PageReply<FeedShowThreadResponse>> FeedService::ShowThreadAsync(const FeedShowThreadRequest& request) {
  return CallPage<FeedShowThreadResponse>(Asks(SHOW_THREAD_ENDPOINT), request, {}, "Failed to show thread!");
}

Task<PageReply<FeedData>> FeedService::GetThreadsForProfileAsync(
    const FeedThreadsForProfileRequest& request) {
  return CallPage<FeedData>(Asks(THREADS_FOR_PROFILE_ENDPOINT), request, {},
                            "Failed to get threads for profile!");
}

Task<std::optional<int>> FeedService::GetUnreadThreadCount() {
  const auto reply = co_await Call<UnviewedCountForProfileResponse>(
      Asks(UNVIEWED_COUNT_FOR_PROFILE), {}, {}, "Counting threads", {.Verb = HttpVerb::Get});
  // A count of 0 is an answer and stays apart from none, which stands for a failed call.
  co_return reply ? std::optional(reply.Data->Count) : std::nullopt;
}

Task<Reply<>> FeedService::PostCommentAsync(const FeedPostRequest& request) {
  return TellIfRefused(Call(Adds(POST_ENDPOINT), request, {}, "Failed to post comment!"),
                       [request, begun = JustNow()] { return HasPost(request, begun); });
}

Task<Reply<>> FeedService::ReplyToCommentAsync(const std::string& parentId, const std::string& comment) {
  const FeedReplyRequest request{parentId, comment};
  return TellIfRefused(Call(Adds(REPLY_ENDPOINT), request, {}, "Failed to post comment!"),
                       [request, begun = JustNow()] { return HasReply(request, begun); });
}

Task<Reply<>> FeedService::LikePostAsync(const std::string& postId, bool liked) {
  // No look is passed here or for flagging, so a failure is reported as it came.
  return TellIfRefused(
      Call(Sets(LIKE_ENDPOINT, postId), FeedLikeRequest{postId, liked}, {}, "Failed to like post!"));
}

Task<Reply<>> FeedService::FlagPost(const std::string& postId) {
  return TellIfRefused(Call(Adds(FLAG_ENDPOINT), FeedFlagRequest{postId}, {}, "Failed to flag post!"));
}

Task<Reply<>> FeedService::DeletePost(const std::string& postId) {
  // The check for a post already gone runs inside the awaited call, so TellIfRefused sees its
  // final result and stays silent when the post is gone.
  return TellIfRefused(DeleteUnlessGone(postId));
}
}  // namespace Corvid
