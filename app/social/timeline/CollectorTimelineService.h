// CollectorTimelineService: the client of the collectors' timeline. It keeps nothing, and shows nothing.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/social/timeline/ICollectorTimelineService.h"
#include "engine/base/Singleton.h"

namespace Corvid {
// Declares the calls through which the app reads and changes the timeline, as a singleton that is
// also one of the startup systems. Each call is a coroutine that answers a ServiceResult with a
// result code of its own, so callers look at the code before they use the value. Startup has
// nothing to prepare.
class CollectorTimelineService final : public StartupSingleton<CollectorTimelineService>,
                                       public ICollectorTimelineService,
                                       public IStartupSystemAsync {
 public:
  static constexpr int ERROR_CODE_TOO_LONG_TEXT = 13301, ERROR_CODE_INAPPROPRIATE_TEXT = 13302,
                       ERROR_CODE_COLLECTIBLES_LIMIT_EXCEEDED = 13303, ERROR_CODE_ALREADY_DONE = 13304;

  // True when the edition has a timeline, and its feature is on.
  static bool IsOffered();

  std::optional<bool> IsEnabled() const override;
  Task<bool> StartupAsync() override { co_return true; }

  // Strings, lists and the stop token are taken by value, because a coroutine copies such
  // arguments into its frame. A reference could dangle once the caller has gone on while the
  // request still waits.
  Task<ServiceResult<TimelinePosts, GetPostsInfoResultCode>> GetPostsInfo(
      int page, int pageCount, std::string profileId, std::string search, std::vector<JsonMap> sorts,
      JsonMap filter, std::stop_token cancellationToken = {}) override;
  // The shared pointer keeps the post alive for as long as the request runs.
  Task<ServiceResult<Post, AddPostResultCode>> AddPost(
      std::shared_ptr<const ITimelinePostBaseInfo> info) override;
  Task<ServiceResult<bool, LikePostResultCode>> LikePost(std::string postId, bool like) override;
  Task<ServiceResult<Texts, GetPostLikersResultCode>> GetPostLikers(
      std::string postId, std::stop_token cancellationToken = {}) override;
  Task<MutedUsersResult> GetMutedUsers(Texts userIdFilter, std::stop_token cancellationToken = {}) override;
  Task<MuteResult> MuteUsers(Texts profileIdList, bool mute) override;
  Task<ServiceResult<bool, DeletePostsResultCode>> DeletePosts(Texts postIdList) override;
  Task<ServiceResult<bool, FlagPostsResultCode>> FlagPosts(Texts postIdList) override;
};
}  // namespace Corvid
