// CollectorTimelineService: the client of the collectors' timeline. It keeps nothing, and shows nothing.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/social/ICollectorTimelineService.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class CollectorTimelineService final : public StartupSingleton<CollectorTimelineService>,
                                       public ICollectorTimelineService,
                                       public IStartupSystemAsync {
 public:
  static constexpr int ERROR_CODE_ALREADY_DONE = 13304;

  // The edition has a timeline, and its feature is on.
  static bool IsOffered();

  std::optional<bool> IsEnabled() const override;
  Task<bool> StartupAsync() override { co_return true; }

  Task<MutedUsersResult> GetMutedUsers(std::vector<std::string> userIdFilter,
                                       std::stop_token cancellationToken = {}) override;
  Task<MuteResult> MuteUsers(std::vector<std::string> profileIdList, bool mute) override;
};
}  // namespace Corvid
