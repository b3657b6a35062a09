/*
 * Fits LocalAdNetwork to the interfaces of two video services. LocalMediationService turns a
 * video's callbacks and its result into events, while LocalAdsService hands the result straight to
 * its caller and sets no callbacks. Both leave the daily cap to the network and write to the same
 * journal. LocalAdsService reports nothing as ready until Initialize has run and found a sandbox.
 */
#include "app/services/ads/local/LocalVideoServices.h"

#include "app/services/LocalServices.h"
#include "app/services/ServiceJournal.h"
#include "app/services/ads/MediationAdPlacements.h"
#include "app/services/ads/RewardedAdService.h"
#include "app/services/ads/local/LocalAdNetwork.h"
#include "engine/base/records/Record.h"

namespace Corvid {
static constexpr ServiceJournal VIDEO_JOURNAL("ads");

void LocalMediationService::SetUserId(const std::string& id) {
  VIDEO_JOURNAL.Write("mediation_user", {{"id", id}});
}

void LocalMediationService::Init(const std::string&, const std::vector<std::string>&) {
  AvailabilityChanged.Raise(LocalServices::HasSandbox());
}

bool LocalMediationService::IsRewardedVideoPlacementCapped(const std::string& placementName) const {
  return LocalAdNetwork::Instance()->IsCapped(placementName);
}

void LocalMediationService::ShowRewardedVideo(const std::string& placementName) {
  // A placement known to be capped is turned away here, before a screen opens or the sandbox is
  // asked.
  if (IsRewardedVideoPlacementCapped(placementName)) return ShowNoAdsAvailablePopup();
  Forget(Show(placementName));
}

Task<> LocalMediationService::Show(std::string placementName) {
  const bool isEnergy = placementName == EnumName(AdUnitsProvider::AdPlacement::ArcadeEnergy);
  const std::string reward =
      isEnergy ? MediationAdPlacements::REWARD_TYPE_ARCADE_ENERGY : MediationAdPlacements::REWARD_TYPE_COINS;
  // The callbacks share ownership of the service, so it stays alive for as long as the video can
  // still report to it.
  const auto self = shared_from_this();
  // AdType is what the sandbox is told, and reward is what the listeners of Rewarded get. For
  // "ArcadeEnergy" they are the same text, while for coins each comes from its own constant.
  const LocalAdNetwork::Video video{
      .Placement = placementName,
      .AdType = isEnergy ? reward : RewardedAdService::AD_TYPE_COINS,
      .Opened = [self] { self->Opened.Raise(); },
      .Closed = [self] { self->Closed.Raise(); },
      .Paid = [self, placementName,
               reward](int amount) { self->Rewarded.Raise({placementName, reward, amount}); }};
  // A skipped video raises no failure. The network has already told the user of a failed one, so
  // this event is for the listeners.
  if (co_await LocalAdNetwork::Instance()->Present(video) == AdShowResult::Failed)
    ShowFailed.Raise("The video of " + placementName + " has ended unpaid");
}

void LocalAdsService::Initialize(const std::string& gameId, bool isTestMode) {
  VIDEO_JOURNAL.Write("initialize", {{"game", gameId}, {"test", isTestMode}});
  isInitialized = LocalServices::HasSandbox();
}

bool LocalAdsService::IsReady(const std::string& placementId) const {
  // RewardedAdService passes an empty id when its setting is absent, and that is never ready.
  return isInitialized && !placementId.empty() && !LocalAdNetwork::Instance()->IsCapped(placementId);
}

Task<AdShowResult> LocalAdsService::Show(std::string placementId, std::string userIdentifier) {
  VIDEO_JOURNAL.Write("show", {{"placement", placementId}, {"user", userIdentifier}});
  // The identifier is the JSON that RewardedAdService::Watch has written. If it can't be read, the
  // defaults stand in, whose AdType is empty.
  const RewardedAdOptions options = ReadJson<RewardedAdOptions>(userIdentifier).value_or(RewardedAdOptions());
  return LocalAdNetwork::Instance()->Present({placementId, options.AdType});
}
}  // namespace Corvid
