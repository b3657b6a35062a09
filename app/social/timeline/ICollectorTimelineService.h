// ICollectorTimelineService: the road to the collectors' timeline. No operation throws.
#pragma once
#include "app/net/Request.h"
#include "app/net/ServiceResult.h"
#include "app/social/timeline/ITimelinePostInfo.h"

namespace Corvid {
RESULT_CODES(GetPostsInfoResultCode, NOT_EXISTS, UNREGISTERED, FORBIDDEN)
RESULT_CODES(AddPostResultCode, NOT_EXISTS, UNREGISTERED, FORBIDDEN, INAPPROPRIATE_TEXT, TOO_LONG_TEXT,
             COLLECTIBLES_LIMIT_EXCEEDED)
RESULT_CODES(LikePostResultCode, NOT_EXISTS, UNREGISTERED, ALREADY_LIKED, FORBIDDEN)
RESULT_CODES(GetPostLikersResultCode, NOT_EXISTS, UNREGISTERED, FORBIDDEN)
RESULT_CODES(GetMutedUsersResultCode, NOT_EXISTS, UNREGISTERED, FORBIDDEN)
RESULT_CODES(MuteUsersResultCode, NOT_EXISTS, UNREGISTERED, ALREADY_MUTED, FORBIDDEN)
RESULT_CODES(DeletePostsResultCode, NOT_EXISTS, UNREGISTERED, FORBIDDEN)
RESULT_CODES(FlagPostsResultCode, NOT_EXISTS, UNREGISTERED, ALREADY_FLAGGED, FORBIDDEN)

// One page of the timeline.
struct TimelinePosts {
  std::vector<std::shared_ptr<ITimelinePostInfo>> Items;
  int TotalCount = 0;  // on all pages
};

class ICollectorTimelineService {
 public:
  using Texts = std::vector<std::string>;
  using Post = std::shared_ptr<ITimelinePostInfo>;
  using MutedUsersResult = ServiceResult<Texts, GetMutedUsersResultCode>;
  using MuteResult = ServiceResult<bool, MuteUsersResultCode>;

  // Pages count from 1. Without a profile everybody's posts are listed. Without sorts the oldest come first.
  virtual Task<ServiceResult<TimelinePosts, GetPostsInfoResultCode>> GetPostsInfo(
      int page, int pageCount, std::string profileId, std::string search, std::vector<JsonMap> sorts,
      JsonMap filter, std::stop_token cancellationToken = {}) = 0;
  virtual Task<ServiceResult<Post, AddPostResultCode>> AddPost(
      std::shared_ptr<const ITimelinePostBaseInfo> info) = 0;
  virtual Task<ServiceResult<bool, LikePostResultCode>> LikePost(std::string postId, bool like) = 0;
  // Answers the profile ids of those who like the post.
  virtual Task<ServiceResult<Texts, GetPostLikersResultCode>> GetPostLikers(
      std::string postId, std::stop_token cancellationToken = {}) = 0;
  // Answers which of these profiles the user has muted, and without any, all that are muted.
  virtual Task<MutedUsersResult> GetMutedUsers(Texts userIdFilter,
                                               std::stop_token cancellationToken = {}) = 0;
  virtual Task<MuteResult> MuteUsers(Texts profileIdList, bool mute) = 0;
  virtual Task<ServiceResult<bool, DeletePostsResultCode>> DeletePosts(Texts postIdList) = 0;
  // Takes one post at a time.
  virtual Task<ServiceResult<bool, FlagPostsResultCode>> FlagPosts(Texts postIdList) = 0;

 protected:
  ~ICollectorTimelineService() = default;
};
}  // namespace Corvid
