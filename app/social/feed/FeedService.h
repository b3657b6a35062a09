// FeedService: the client of the comment feeds. It keeps nothing.
#pragma once
#include "app/net/ResponseInfo.h"
#include "app/net/Service.h"
#include "app/social/feed/FeedRequests.h"

namespace Corvid {
class FeedService final : public Service<FeedService> {
 public:
  static constexpr char FIND_OPTIONS_ENDPOINT[] = "feed://feed_definitions/find";
  static constexpr char FIND_FEED_ENDPOINT[] = "feed://feed_posts/find_feed";
  static constexpr char POST_ENDPOINT[] = "feed://feed_posts/post";
  static constexpr char REPLY_ENDPOINT[] = "feed://feed_posts/reply";
  static constexpr char LIKE_ENDPOINT[] = "feed://feed_posts/like";
  static constexpr char FLAG_ENDPOINT[] = "feed://feed_posts/flag";
  static constexpr char DELETE_ENDPOINT[] = "feed://feed_posts/delete";
  static constexpr char SHOW_THREAD_ENDPOINT[] = "feed://feed_posts/show_thread";
  static constexpr char THREADS_FOR_PROFILE_ENDPOINT[] = "feed://feed_posts/threads_for_profile";
  static constexpr char UNVIEWED_COUNT_FOR_PROFILE[] = "feed://feed_posts/unviewed_count_for_profile";

  // The server's code for a thing that has no comment feed. Its screen hides the feed, and nobody is told.
  static constexpr int NO_FEED_FOUND_FOR_SOURCE_ID = 14005;

  // These tell the user of no failure: the list that asks does so.
  Task<Reply<FindFeedOptionsResponseData>> GetFeedOptionsAsync(const FindFeedOptionsRequestData& request);
  Task<PageReply<FindFeedResponse>> GetFeedAsync(const FindFeedRequest& request);
  Task<PageReply<FeedShowThreadResponse>> ShowThreadAsync(const FeedShowThreadRequest& request);
  Task<PageReply<FeedData>> GetThreadsForProfileAsync(const FeedThreadsForProfileRequest& request);
  // How many threads have something new. None when the call failed.
  Task<std::optional<int>> GetUnreadThreadCount();

  // These tell the user when they fail.
  Task<Reply<>> PostCommentAsync(const FeedPostRequest& request);
  Task<Reply<>> ReplyToCommentAsync(const std::string& parentId, const std::string& comment);
  Task<Reply<>> LikePostAsync(const std::string& postId, bool liked);
  Task<Reply<>> FlagPost(const std::string& postId);
  Task<Reply<>> DeletePost(const std::string& postId);
};
}  // namespace Corvid
