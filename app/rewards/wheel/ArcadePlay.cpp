/*
 * Carries a play from the request through the reveal to the claim. Run marks the arcade as playing
 * and gives Claim two things: the pending request made by Ask, and a reveal to show its outcome.
 * Ask writes the server's answer into a record that both share, so the reveal and the end of Run
 * can read it once Ask has succeeded.
 */
#include "app/rewards/wheel/ArcadePlay.h"

#include "app/core/config/ConfigManager.h"
#include "app/net/ErrorCodes.h"
#include "app/profile/ProfileManager.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/errors/ReportFailure.h"
#include "engine/base/OnExit.h"

namespace Corvid {
// A single card needs no celebration where settings say so: the reveal has shown all there is to see of it.
static bool IsQuiet(const RedemptionResponseData& grant) {
  // Quiet means exactly one collectible and nothing else at all: a card with a single coin is
  // celebrated. Without the setting, so is every grant.
  return !ConfigManager::Get(ConfigSection::Celebrations, "showOneCardRedemptions", true) &&
         grant.CollectibleInstances.size() == 1 && grant.Xp < 1 && grant.Tickets < 1 && grant.Gems < 1 &&
         grant.Coins < 1 && grant.PackInstanceIds.empty() && !grant.HasCustomizationUnlocks();
}

static void TellOfFailure(const ResponseInfo& reply, const PopupCallback& onClose) {
  // The server answered, but without a prize.
  if (reply) return PopupManager::Instance()->DisplayServerErrorPopup(onClose);
  ReportFailure(
      reply,
      {{ErrorCodes::ARCADE_PLAY_NOT_ENOUGH_RESOURCES, "Error/ALREADY_COMPLETED_ACTION", "Common/Error"}},
      onClose);
}

Task<std::optional<ClaimedReward>> ArcadePlay::Ask(std::shared_ptr<ArcadePlayResponse> answer,
                                                   Handler<void()> onFailed) {
  const std::string player = ProfileManager::GetCurrentId();
  auto result = co_await ArcadeManager::Instance()->PlayAsync(player);
  // The user has changed during the wait, so the outcome isn't the present user's business: no
  // popup, and `onFailed` isn't called.
  if (player != ProfileManager::GetCurrentId()) co_return std::nullopt;
  if (result.Code != PlayResultCode::SUCCESS) {
    TellOfFailure(result.Reply, onFailed);
    co_return std::nullopt;
  }
  AnalyticsManager::TrackEvent(AnalyticsConstants::PRIZE_WHEEL_SPIN);
  *answer = std::move(*result.Data);
  // Needs no check, because PlayAsync gives SUCCESS only along with a grant.
  const RedemptionResponseData& grant = *answer->RedeemableResponse;
  const bool isQuiet = IsQuiet(grant);
  co_return ClaimedReward{.Grant = grant, .ShowOnlySummary = isQuiet, .UpdatesProfile = !isQuiet};
}

Task<std::optional<int>> ArcadePlay::Run(Reveal reveal, Handler<void()> onFailed) {
  const Ref<ArcadeManager> arcade = ArcadeManager::Instance();
  arcade->isPlaying = true;
  // Clears the flag on every way out, including a failed claim. Otherwise the arcade would still
  // count as playing.
  const OnExit ended([arcade] {
    if (arcade) arcade->isPlaying = false;
  });
  const auto play = std::make_shared<ArcadePlayResponse>();
  // Claim passes on only the grant, but a reveal also needs the place of the prize, so it is given
  // the whole answer. The captured pointer keeps that alive.
  const ClaimReveal revealPlay(this, [play, reveal](RedemptionResponseData) { return reveal(*play); });
  if (!co_await Claim(Ask(play, std::move(onFailed)), revealPlay,
                      {.ShowOverlay = false, .ShowAnimation = false}))
    co_return std::nullopt;
  if (!IsQuiet(*play->RedeemableResponse))
    AnalyticsManager::TrackEvent(AnalyticsConstants::PRIZE_WHEEL_REWARD_POPPED);
  co_return play->PrizeIndex;
}
}  // namespace Corvid
