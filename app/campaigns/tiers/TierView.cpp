/*
 * Shows the texts, picture, countdown and claim state of a tier. It decides nothing about the
 * tier's rules: the caller passes the remaining time and the claim flags, and a click on the claim
 * button goes back as an event. The same widgets serve one tier after another, so each setter also
 * undoes what the previous tier left.
 */
#include "app/campaigns/tiers/TierView.h"

#include "app/core/config/URLs.h"
#include "app/core/text/TermLookup.h"
#include "app/net/pictures/TextureFetchAsync.h"
#include "app/ui/utilities/OptionalWidgets.h"
#include "app/ui/widgets/figures/TimerView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Group.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(TierView, FIELD(titleText), FIELD(tierDescriptionText), FIELD(requirementDescriptionText),
          FIELD(tierImage), FIELD(tierExpirationTimer), FIELD(rewardClaimedRoot),
          FIELD(claimObjectiveRewardsButton), FIELD(tierPanelCanvasGroups))

void TierView::OnCreated() {
  Listen(claimObjectiveRewardsButton->Clicked, &TierView::OnClaimButtonClicked);
}

void TierView::ShowTexts(const TierModel& tier) {
  constexpr double LOCKED_OPACITY = 0.6;
  ShowOptionalText(titleText, tier.GetTitle());
  ShowOptionalText(tierDescriptionText, tier.GetTierDescription());
  ShowOptionalText(requirementDescriptionText, tier.GetRequirementDescription());
  ShowPicture(tier.GetImageURL());
  // The opacity is set for unlocked tiers too, or the dimming of a locked tier shown earlier would
  // remain.
  for (const Ref<Group>& group : tierPanelCanvasGroups)
    group->SetOpacity(tier.Status == TierStatus::Locked ? LOCKED_OPACITY : 1);
}

// A tier without a picture has the campaign's, which stands above all tiers.
void TierView::ShowPicture(const std::string& name) {
  tierImage.Show(!name.empty());
  // With no name nothing is requested; the hidden image may keep its earlier address.
  if (name.empty()) return;
  tierImage->Init(URLs::GetCampaignsImage(name));
  Forget(tierImage->Fetch());
}

void TierView::SetFailTimer(std::optional<TimeSpan> remaining) {
  tierExpirationTimer.Show(remaining.has_value());
  // The countdown is stopped as well as hidden, so an earlier tier's timer doesn't run on unseen.
  if (!remaining) return tierExpirationTimer->StopCountdown();
  tierExpirationTimer->StartTimer(*remaining, TermLookup::Get("Campaigns/COMPLETE_BY"),
                                  TermLookup::Get("Campaigns/TIER_EXPIRED"));
}

// Claimed wins over claimable: with both true the mark is shown and the button hidden. With both
// false neither is visible.
void TierView::SetClaimState(bool isClaimed, bool isClaimable) {
  rewardClaimedRoot.Show(isClaimed);
  claimObjectiveRewardsButton.Show(isClaimable && !isClaimed);
}
}  // namespace Corvid
