/*
 * Looks up the trade feed's id on demand and keeps it until the user changes, and supplies the
 * count of threads with news to ActivityManager. StartupAsync connects both, so it has to run
 * before either works.
 */
#include "app/social/feed/FeedManager.h"

#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/home/ActivityManager.h"
#include "app/social/feed/FeedService.h"

namespace Corvid {
Task<bool> FeedManager::StartupAsync() {
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &FeedManager::ForgetUser);
  ActivityManager::RegisterCounter(ActivityType::Threads, {this, &FeedManager::CountThreads});
  co_return true;
}

Task<std::optional<int>> FeedManager::CountThreads() {
  return FeedService::Instance()->GetUnreadThreadCount();
}

Task<std::string> FeedManager::GetTradeFeedDefinitionId() {
  if (!tradeFeedDefinitionId.empty()) co_return tradeFeedDefinitionId;
  const auto reply =
      co_await FeedService::Instance()->GetFeedOptionsAsync(FindFeedOptionsRequestData(FeedType::Trade));
  if (!reply || reply.Data->FeedDefinitions.empty()) co_return "";
  // The request sorts the oldest first, so of several enabled feeds the oldest is kept.
  co_return tradeFeedDefinitionId = reply.Data->FeedDefinitions.front().DefinitionId;
}
}  // namespace Corvid
