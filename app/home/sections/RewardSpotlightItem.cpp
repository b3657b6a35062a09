/*
 * Draws one free reward and passes its taps to the handlers in the record. Fill shows the loading
 * screen while the reward is missing; otherwise it sets the title, the look for the feature's
 * state, and either the claim part or a countdown. When the countdown ends, the tile switches
 * itself to claimable without a new record.
 */
#include "app/home/sections/RewardSpotlightItem.h"

#include "app/core/config/FeatureStateSettings.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/formatting/UIUtility.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(RewardSpotlightItem, FIELD(title), FIELD(icon), FIELD(backgroundIcon), FIELD(typeIcons),
          FIELD(greyTypeIcons), FIELD(colorBackground), FIELD(greyBackground), FIELD(headingTextColor),
          FIELD(countdownRoot), FIELD(countdownTimer), FIELD(useCountdownTimerPrefix), FIELD(claimableRoot),
          FIELD(claimButton), FIELD(viewDetailsButton), FIELD(infoIcon), FIELD(loadingScreen))

void RewardSpotlightItem::OnCreated() {
  Listen(claimButton->Clicked, &RewardSpotlightItem::OnClaimClicked);
  if (viewDetailsButton) Listen(viewDetailsButton->Clicked, &RewardSpotlightItem::OnViewClicked);
}

void RewardSpotlightItem::Fill() {
  // A countdown left from an earlier Fill would go on writing its time, and could make the new
  // reward look claimable.
  countdown.Stop();
  const IRewardSpotlightData* reward = GetData()->GetReward();
  loadingScreen.Show(!reward);
  title.Show(reward);
  icon.Show(reward);
  if (!reward) {
    countdownRoot.Show(false);
    claimableRoot.Show(false);
    return SetViewDetailsState(false);
  }
  title->SetText(reward->GetSpotlightTitle());
  SetIconBasedOnFeatureState();
  SetClaimableState(reward->GetSpotlightIsClaimable(), reward->GetSpotlightClaimableTime());
}

// ---- The look

void RewardSpotlightItem::SetIconBasedOnFeatureState() {
  using Features = FeatureStateSettings;
  // Icon 0 is the mystery box. A timed reward takes 1 plus the number of its type, so type 2 uses
  // icon 3, and the icon lists must be in that order.
  int kind = 0;
  // Data is set here, because Fill returns early for a timed entry without a reward.
  if (const auto timed = std::dynamic_pointer_cast<TimedClaimableRewardSpotlightData>(GetData()))
    kind = 1 + int(timed->Data->Redeemable.GetCurrentRedeemableType());
  const char* const feature =
      CanViewDetails() ? Features::FEATURE_KEY_MYSTERY_BOX_REWARD : Features::FEATURE_KEY_COINS_REWARD;
  const std::array states{Features::GetFeatureState(feature, FeatureState::On),
                          Features::GetFeatureState(Features::FEATURE_KEY_CLAIM, FeatureState::On)};
  // The coloured look needs both switches On, and a single TempOff is enough for grey: On with
  // TempOff gives grey. With On and Off neither branch runs, and the look is left alone.
  if (std::ranges::count(states, FeatureState::On) == 2)
    SetItemValuesBasedOnState(typeIcons, kind, true, colorBackground);
  else if (std::ranges::count(states, FeatureState::TempOff) > 0)
    SetItemValuesBasedOnState(greyTypeIcons, kind, false, greyBackground);
}

void RewardSpotlightItem::SetItemValuesBasedOnState(const std::vector<SpotlightIcon>& icons, int kind,
                                                    bool interactable, const Sprite& background) {
  // A missing icon is only logged; the title, background and button are still set.
  if (!ShowSpotlightIcon(icon, icons, typeIcons, kind))
    AppLog::LogError("TRYING TO ACCESS A NONEXISTENT ICON");
  title->SetColor(headingTextColor.WithOpacity(interactable ? 1 : 0.5F));
  if (backgroundIcon && background != Sprite()) backgroundIcon->SetSprite(background);
  claimButton->SetInteractable(interactable);
}

void RewardSpotlightItem::SetClaimableState(bool isClaimable, DateTime claimableTime) {
  if (!countdownRoot || !claimableRoot) return;
  countdownRoot.Show(!isClaimable);
  claimableRoot.Show(isClaimable);
  // The details are offered while the user waits, and hidden once the reward can be claimed.
  SetViewDetailsState(!isClaimable && CanViewDetails());
  if (isClaimable) return;
  const std::string prefix =
      useCountdownTimerPrefix ? TermLookup::Get("Home/REWARD_CLAIM_TIMER_PREFIX") + ":  " : "";
  // The callbacks run after this method has returned, so the prefix is captured by value. The last
  // one can pass an empty time, because the claimable case returns before the time is read.
  countdown.Until(
      claimableTime,
      [this, prefix](TimeSpan left) { countdownTimer->SetText(prefix + UIUtility::FormatTimeDisplay(left)); },
      [this] { SetClaimableState(true, {}); });
}

void RewardSpotlightItem::SetViewDetailsState(bool shown) {
  if (viewDetailsButton) viewDetailsButton->SetEnabled(shown);
  infoIcon.Show(shown);
}

// ---- Taps

void RewardSpotlightItem::OnClaimClicked() {
  AnalyticsManager::TrackEvent(CanViewDetails() ? AnalyticsConstants::HOME_SCREEN_MYSTERY_BOX_VIEW
                                                : AnalyticsConstants::HOME_SCREEN_FREE_PACK_CLAIM);
  GetData()->OnClaim();
}

void RewardSpotlightItem::OnViewClicked() {
  // Timed rewards get no OnView handler from the controller, so the tap must stop here for them.
  if (!CanViewDetails()) return;
  AnalyticsManager::TrackEvent(AnalyticsConstants::HOME_SCREEN_MYSTERY_BOX_VIEW_INFO_MODULE);
  GetData()->OnView();
}
}  // namespace Corvid
