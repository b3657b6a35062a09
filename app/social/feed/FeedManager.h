// FeedManager: finds the one feed that no screen knows by itself, that of the trades, and counts the threads
// that have news for the user.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class FeedManager final : public StartupSingleton<FeedManager>, public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override;

  // Empty when there is no such feed, or the server doesn't tell. Then the next call asks again.
  Task<std::string> GetTradeFeedDefinitionId();

 private:
  Task<std::optional<int>> CountThreads();
  void ForgetUser() { tradeFeedDefinitionId.clear(); }

  std::string tradeFeedDefinitionId;  // the id of the edition's feed
};
}  // namespace Corvid
