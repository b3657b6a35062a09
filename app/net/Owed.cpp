#include "app/net/Owed.h"

#include "app/account/AuthorizationManager.h"
#include "app/net/ResponseInfo.h"
#include "engine/base/GrowingPause.h"

namespace Corvid {
namespace {
constexpr double LEAST_PAUSE = 3, LONGEST_PAUSE = 30;  // seconds

struct Trial {
  bool IsSilent = false, IsRefused = false;
};

bool isLineAway = false;
double lineCameBack = -1;

Trial* CurrentTrial() {
  return static_cast<Trial*>(Errand::Current().get());
}

Task<bool> Begin(const Owed::Try& fetch, const std::shared_ptr<Trial>& trial) {
  const Errand errand(trial);
  return fetch();
}

Task<> KeepTrying(Owed::Try fetch, Latest::Run run) {
  const std::string user = AuthorizationManager::GetJwtProfileId();
  for (GrowingPause pause(LEAST_PAUSE, LONGEST_PAUSE);;) {
    const double last = Now(Clock::Real), next = last + pause.Next();
    const auto isDue = [=] {
      const double now = Now(Clock::Real);
      return now >= next || (lineCameBack > last && now >= last + LEAST_PAUSE);
    };
    co_await Until(isDue, run.Token());
    if (!run.IsCurrent() || user != AuthorizationManager::GetJwtProfileId()) co_return;

    const auto trial = std::make_shared<Trial>(Trial{.IsSilent = true});
    const bool hasCome = co_await Begin(fetch, trial);
    trial->IsSilent = false;  // what it has set going meanwhile is heard of again
    if (hasCome || trial->IsRefused) co_return;
  }
}

Task<bool> TryFirst(Owed::Try fetch, Latest::Run run) {
  const auto trial = std::make_shared<Trial>(Trial{.IsSilent = Owed::IsSilent()});
  const bool hasCome = co_await Begin(fetch, trial);
  if (!hasCome && !trial->IsRefused && run.IsCurrent()) Forget(KeepTrying(std::move(fetch), std::move(run)));
  trial->IsSilent = false;
  co_return hasCome;
}
}  // namespace

Task<bool> Owed::Fetch(Try fetch) {
  return TryFirst(std::move(fetch), tries.Begin());
}

void Owed::KeepFetching(Try fetch, std::stop_token token) {
  Engine::Forget(KeepTrying(std::move(fetch), tries.Begin(std::move(token))));
}

bool Owed::IsSilent() {
  return CurrentTrial() && CurrentTrial()->IsSilent;
}

void Owed::Hear(const ResponseInfo& reply) {
  if (reply.IsCancelled()) return;
  if (CurrentTrial() && reply.ErrorCode) CurrentTrial()->IsRefused = true;
  const bool wasAway = std::exchange(isLineAway, reply.Info.WasOffline || reply.IsUnanswered());
  if (wasAway && !isLineAway) lineCameBack = Now(Clock::Real);
}
}  // namespace Corvid
