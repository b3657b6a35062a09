#include "app/net/Owed.h"

#include "app/account/AuthorizationManager.h"
#include "app/net/ErrorCodes.h"
#include "app/net/NetworkUtility.h"
#include "app/net/OldAnswers.h"
#include "engine/base/Errand.h"
#include "engine/base/GrowingPause.h"
#include "engine/scene/Loop.h"

namespace Corvid {
namespace {
constexpr double LEAST_PAUSE = 3, LONGEST_PAUSE = 30;  // seconds

// What is known of the way to the servers.
struct Line {
  bool IsOffline = false, IsCut = false;  // the device has no network; for a while no call got an answer
  double CameBackAt = -1, LookedAt = -1, AnsweredAt = -1;

  void Note(bool& trouble, bool isThere) {
    if (std::exchange(trouble, isThere) && !isThere) CameBackAt = RealTime();
  }
  // To be asked in each frame. That is too often to ask the device.
  bool HasNetwork() {
    static constexpr double SECONDS_BETWEEN_LOOKS = 1;
    if (LookedAt < 0 || RealTime() >= LookedAt + SECONDS_BETWEEN_LOOKS) {
      LookedAt = RealTime();
      Note(IsOffline, !NetworkUtility::IsInternetReachable());
    }
    return !IsOffline;
  }
} line;
const bool lineJoined = Loop::AfterManagers([] { line = {}; });

// One try, for as long as it lasts. It is the errand of all that it does.
struct Trial {
  bool IsSilent = false;
  int Failures = 0, Refusals = 0;  // of its calls
  Owed::Telling Tell;              // the user, of the failure

  static std::shared_ptr<Trial> Current() {
    return std::static_pointer_cast<Trial>(Errand::Current().lock());
  }
  void Count(int failures, int refusals) {
    Failures += failures;
    Refusals += refusals;
  }
};

// An expired session, or a failure of the server's own, may be over soon.
bool IsRefused(const ResponseInfo& reply) {
  using namespace ErrorCodes;
  return reply.ErrorCode && reply.ErrorCode != JWT_EXPIRED && reply.ErrorCode != REFRESH_JWT_EXPIRED &&
         reply.Info.ResponseCode < INTERNAL_SERVER_ERROR;
}

enum class Outcome { Come, Refused, Missing };

Task<Outcome> TryOnce(Owed::Try fetch, std::shared_ptr<Trial> trial) {
  const OldAnswers old;
  if (co_await Errand::Run(trial, fetch) && !old.HaveCome()) co_return Outcome::Come;
  // This may itself be a part of another try, for which the same holds.
  if (const auto whole = Trial::Current()) whole->Count(trial->Failures, trial->Refusals);
  const bool isRefused = trial->Failures > 0 && trial->Failures == trial->Refusals;
  co_return isRefused ? Outcome::Refused : Outcome::Missing;
}
}  // namespace

Task<bool> Owed::Silently(Try fetch) {
  const auto trial = std::make_shared<Trial>(Trial{.IsSilent = true});
  co_return co_await TryOnce(std::move(fetch), trial) == Outcome::Come;
}

// Who wants the thing, and since when.
struct Owed::Claim {
  Latest::Run Run;
  std::optional<std::string> User;               // unset: everybody
  double AskedAt = RealTime(), Begun = AskedAt;  // the first try, and the latest
  bool IsLoud = false;  // the first try was, so the user also hears what becomes of the last

  bool Stands() const {
    return Run.IsCurrent() && (!User || *User == AuthorizationManager::GetJwtProfileId());
  }
};

Owed::Claim Owed::Begin(std::stop_token token) {
  Claim claim{.Run = tries.Begin(std::move(token))};
  if (isUsers) claim.User = AuthorizationManager::GetJwtProfileId();
  return claim;
}

Owed Owed::ToEverybody() {
  Owed thing;
  thing.isUsers = false;
  return thing;
}

Task<bool> Owed::Fetch(Try fetch) {
  return TryFirst(std::move(fetch), Begin({}));
}

Task<bool> Owed::Fetch(std::function<Task<bool>(Latest::Run)> fetch) {
  const Claim claim = Begin({});
  return TryFirst([fetch = std::move(fetch), run = claim.Run] { return fetch(run); }, claim);
}

void Owed::KeepFetching(Try fetch, std::stop_token token) {
  Engine::Forget(KeepTrying(std::move(fetch), Begin(std::move(token))));
}

Task<bool> Owed::TryFirst(Try fetch, Claim claim) {
  const auto trial = std::make_shared<Trial>(Trial{.IsSilent = IsSilent()});
  const Outcome outcome = co_await TryOnce(fetch, trial);
  const bool hasCome = outcome == Outcome::Come;
  if (!claim.Stands()) co_return hasCome;
  claim.IsLoud = !trial->IsSilent;
  if (outcome == Outcome::Missing)
    Engine::Forget(KeepTrying(std::move(fetch), std::move(claim)));
  else if (trial->Tell)
    trial->Tell(claim.AskedAt);  // at the end of the whole, when this is a part of another try
  co_return hasCome;
}

Task<> Owed::KeepTrying(Try fetch, Claim claim) {
  for (GrowingPause pause(LEAST_PAUSE, LONGEST_PAUSE);;) {
    const double soonest = RealTime() + LEAST_PAUSE, latest = RealTime() + pause.Next();
    const auto isLineBack = [begun = claim.Begun] { return line.CameBackAt > begun; };
    co_await Until([=] { return line.HasNetwork() && RealTime() >= (isLineBack() ? soonest : latest); },
                   claim.Run.Token());
    if (!claim.Stands()) co_return;
    if (isLineBack()) pause = GrowingPause(LEAST_PAUSE, LONGEST_PAUSE);
    claim.Begun = RealTime();
    const auto trial = std::make_shared<Trial>(Trial{.IsSilent = true});
    if (co_await TryOnce(fetch, trial).Or(Outcome::Missing) == Outcome::Missing) continue;
    if (claim.IsLoud && claim.Stands() && trial->Tell) trial->Tell(claim.AskedAt);
    co_return;
  }
}

bool Owed::IsSilent() {
  const auto trial = Trial::Current();
  return trial && trial->IsSilent;
}

bool Owed::TellUnlessTriedAgain(Telling tell) {
  const auto trial = Trial::Current();
  if (trial) trial->Tell = std::move(tell);
  return trial != nullptr;
}

void Owed::Hear(const ResponseInfo& reply) {
  if (const auto trial = reply ? nullptr : Trial::Current()) trial->Count(1, IsRefused(reply));
  if (reply.IsCancelled()) return;
  // Where only some calls get no answer, it isn't for the line.
  if (reply.Info.ResponseCode != 0) line.AnsweredAt = RealTime();
  line.Note(line.IsCut, RealTime() >= line.AnsweredAt + LEAST_PAUSE);
}
}  // namespace Corvid
