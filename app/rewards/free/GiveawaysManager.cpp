/*
 * Takes the user through the waiting login bonuses: popup, claim, then the next. `handling` holds
 * the present round, so a call that comes meanwhile gets the same task and opens no second set of
 * popups.
 */
#include "app/rewards/free/GiveawaysManager.h"

#include "app/core/log/AppLog.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/free/SignupGiveawaysBonusPopup.h"
#include "app/ui/popups/PopupManager.h"

namespace Corvid {
// Start-up waits for no giveaways: the home screen fetches them.
Task<bool> GiveawaysManager::StartupAsync() {
  co_return true;
}

Task<> GiveawaysManager::FetchGiveawaysAsync() {
  if (handling.IsDone()) handling = HandleBonusInstances();
  return handling;
}

Task<> GiveawaysManager::HandleBonusInstances() {
  const std::string owner = ProfileManager::GetCurrentId();
  for (const BonusInstanceData& bonus : co_await GiveawaysService::Instance()->FetchAllGiveaways()) {
    if (!bonus.IsSignupBonus()) continue;
    co_await HandleSignupBonus(bonus);
    // The list was fetched for the former user, so the rest is dropped once the profile has
    // changed.
    if (ProfileManager::GetCurrentId() != owner) co_return;
  }
}

Task<bool> GiveawaysManager::HandleSignupBonus(BonusInstanceData bonus) {
  const Ref<SignupGiveawaysBonusPopup> popup =
      PopupManager::Instance()->InstantiateSignupGiveawaysBonusPopup();
  if (!popup || !co_await popup->WaitForClaim()) co_return false;
  // ClaimBonus isn't awaited here: Claim gets the running task, and a nullopt from it means that
  // nothing was granted.
  co_return co_await Claim(ClaimBonus(bonus.Id));
}

Task<std::optional<ClaimedReward>> GiveawaysManager::ClaimBonus(std::string bonusId) {
  if (bonusId.empty()) {
    AppLog::LogWarning("GiveawaysManager.ClaimBonus : Invalid bonusId");
    co_return std::nullopt;
  }
  auto grant = co_await GiveawaysService::Instance()->ClaimBonus(std::move(bonusId));
  if (!grant) co_return std::nullopt;
  co_return ClaimedReward{std::move(*grant)};
}
}  // namespace Corvid
