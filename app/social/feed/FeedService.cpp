#include "app/social/feed/FeedService.h"

#include "app/net/Call.h"
#include "app/ui/popups/ReportFailure.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
namespace {
enum FeedErrorCode {
  PROFILE_CANNOT_POST_EXCEPTION = 12002,
  NAUGHTY_COMMENT_EXCEPTION = 12012,
  CHARACTER_LIMIT_EXCEPTION = 12013,
};

struct FeedReplyRequest {
  std::string ParentId, Comment;
};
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

Task<Reply<>> TellIfRefused(Task<Reply<>> call) {
  Reply<> reply = co_await call;
  ReportFailure(reply, {{PROFILE_CANNOT_POST_EXCEPTION, "Trades/UNABLE_TO_COMMENT", "Trades/SUSPENSION"},
                        {NAUGHTY_COMMENT_EXCEPTION, "Trades/INAPPROPRIATE_COMMENT"},
                        {CHARACTER_LIMIT_EXCEPTION, "Trades/COMMENT_TOO_LONG"}});
  co_return reply;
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
  co_return reply ? std::optional(reply.Data->Count) : std::nullopt;
}

Task<Reply<>> FeedService::PostCommentAsync(const FeedPostRequest& request) {
  return TellIfRefused(Call(Adds(POST_ENDPOINT), request, {}, "Failed to post comment!"));
}

Task<Reply<>> FeedService::ReplyToCommentAsync(const std::string& parentId, const std::string& comment) {
  return TellIfRefused(
      Call(Adds(REPLY_ENDPOINT), FeedReplyRequest{parentId, comment}, {}, "Failed to post comment!"));
}

Task<Reply<>> FeedService::LikePostAsync(const std::string& postId, bool liked) {
  return TellIfRefused(
      Call(Sets(LIKE_ENDPOINT, postId), FeedLikeRequest{postId, liked}, {}, "Failed to like post!"));
}

Task<Reply<>> FeedService::FlagPost(const std::string& postId) {
  return TellIfRefused(Call(Adds(FLAG_ENDPOINT), FeedFlagRequest{postId}, {}, "Failed to flag post!"));
}

Task<Reply<>> FeedService::DeletePost(const std::string& postId) {
  return TellIfRefused(Call(Adds(DELETE_ENDPOINT), FeedDeleteRequest(postId), {}, "Failed to delete post!"));
}
}  // namespace Corvid
