/*
 * Carries a claim from the server's answer to the refreshed profile. Claim hands the call to the
 * Claims singleton, whose Run awaits the answer, the screen's reveal and the celebration in turn,
 * and then passes on the granted profile. When the answer is missing or unseen, Run stops early
 * and NoticeUnseenGrants refreshes what may have changed. The user's id is kept from the start, so
 * that somebody who signs in before the celebration is spared it.
 */
#include "app/rewards/Claim.h"

#include "app/collectibles/binder/CollectibleEvents.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/text/TermLookup.h"
#include "app/home/ActivityManager.h"
#include "app/net/Owed.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/customization/CustomizationManager.h"
#include "app/rewards/RedemptionAcquisitionHelper.h"
#include "app/rewards/awards/AwardsManager.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/Singleton.h"

namespace Corvid {
// A claim runs as a method of this manager, so that it isn't stopped with the task that awaits it.
class Claims : public Singleton<Claims> {
 public:
  Task<bool> Run(Task<std::optional<ClaimedReward>> call, ClaimReveal reveal, LoadingRequest overlay) {
    const std::string claimant = ProfileManager::GetCurrentId();
    LoadingLease loading(overlay);
    const std::optional<ClaimedReward> reward = co_await call;
    // Taken before the reveal and the celebration, which may last long, so that the profile is
    // handed on with the time of the answer.
    const double cameAt = RealTime();
    loading.Release();
    // Both cases skip the celebration, but an unseen grant returns true and a missing one false.
    if (!reward || reward->IsUnseen) {
      if (ProfileManager::GetCurrentId() == claimant) NoticeUnseenGrants();
      co_return reward.has_value();
    }

    if (reveal) co_await Outcome{reveal(reward->Grant)};
    if (ProfileManager::GetCurrentId() != claimant) co_return true;
    co_await Outcome{
        RedemptionAcquisitionHelper::AcquireAsync(reward->Grant, reward->ShowOnlySummary, reward->Theme)};
    // The profile is pulled again, since the packs have added to the score meanwhile.
    if (reward->UpdatesProfile)
      ProfileManager::Instance()->UpdateCurrentUserProfile(reward->Grant.UserProfile, true, true, cameAt);
    co_return true;
  }
};

Task<bool> Claim(Task<std::optional<ClaimedReward>> call, ClaimReveal reveal, LoadingRequest overlay) {
  return Claims::Instance()->Run(std::move(call), std::move(reveal), std::move(overlay));
}

ClaimedReward GivenUnseen(const ResponseInfo& reply) {
  const Ref<PopupManager> popups = PopupManager::Instance();
  if (reply.IsUnanswered())
    popups->DisplayServerErrorPopup(ServerErrorType::UNANSWERED);
  else
    popups->Instantiate(TermLookup::Get("Error/ALREADY_CLAIMED_REWARDS"));
  return {.IsUnseen = true};
}

void NoticeUnseenGrants() {
  Forget(ProfileManager::Instance()->RefreshCurrentProfile(true, false, true));
  // The event names no card ids, since nobody knows which cards came.
  GlobalEventDispatcher::Dispatch(HoldingsChanged{});
  CustomizationManager::Instance().Try(&CustomizationManager::ForgetOwn);
  if (const Ref<AwardsManager> awards = AwardsManager::Instance())
    Forget(Owed::Silently([awards] { return awards->GetGrantedAwards(); }));
  ActivityManager::Instance().Try(&ActivityManager::SetActivityChanged, ActivityType::Mail);
}
}  // namespace Corvid
