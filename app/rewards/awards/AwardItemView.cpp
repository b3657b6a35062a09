/*
 * Shows one award on a card and lets the user claim or expand it. Initialize fills in the texts
 * that stay, then ShowState picks the parts that fit the award's status and has SetTimerText
 * settle the line about time. ShowState runs again when a countdown ends and after a claim, so it
 * takes everything anew from the model and the clock. The model is shared, which is how a claim
 * made through AwardsManager reaches this card.
 */
#include "app/rewards/awards/AwardItemView.h"

#include "app/collectibles/binder/CollectibleCache.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/core/time/DateTimeUtility.h"
#include "app/rewards/awards/AwardTimeLine.h"
#include "app/rewards/awards/AwardsManager.h"
#include "app/rewards/panel/RedeemableItemPanel.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/widgets/figures/TimerView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(AwardItemView, FIELD(pluralizedAwardTitle), FIELD(title), FIELD(description), FIELD(timer),
          FIELD(timerText), FIELD(timerObjects), FIELD(redeemableItemPanel), FIELD(activeRoot),
          FIELD(expiredRoot), FIELD(claimObjects), FIELD(claimButton), FIELD(expandButton))

// Cards of awards are cached apart from those of other screens.
static constexpr char AWARD_CACHE_TAG[] = "AwardItemView";

void AwardItemView::OnCreated() {
  if (claimButton) Listen(claimButton->Clicked, &AwardItemView::OnClaimClicked);
  if (expandButton) Listen(expandButton->Clicked, &AwardItemView::OnExpandClicked);
  redeemableItemPanel.Try(&RedeemableItemPanel::SetRemoveButtonVisible, false);
}

void AwardItemView::OnDestroyed() {
  if (const auto cards = CollectibleManager::Instance()) cards->GetCache(AWARD_CACHE_TAG)->Clear();
}

void AwardItemView::Initialize(std::shared_ptr<AwardModel> award, Handler<void()> onClaimSuccess, int count,
                               bool isClaimTracked) {
  OnClaimSuccess = std::move(onClaimSuccess);
  trackClaimOrigin = isClaimTracked;
  if (!award) return AppLog::LogError("Attempting to initialize with a null award model!");
  model = std::move(award);
  GetObject()->StandFor(model->GetId());
  if (count != -1 && pluralizedAwardTitle)
    pluralizedAwardTitle->SetText(TermLookup::GetPlural("Awards/AWARDS_PLURAL", count));
  if (redeemableItemPanel) redeemableItemPanel->Init(model->GetRedeemable(), true, AWARD_CACHE_TAG);
  if (title) title->SetText(model->GetTitle());
  const std::string& details = model->GetDetailedText();
  // An award without a text of its own gets the general description.
  if (description)
    description->SetText(details.empty() ? TermLookup::Get("Sets/DEFAULT_SET_AWARD_DESC") : details);
  ShowState();
}

// Claim objects, active root and expired root exclude each other. A claimed award is neither
// active nor claimable, so it falls under the expired root.
void AwardItemView::ShowState() {
  const AwardStatus status = model->GetStatus();
  const auto end = model->GetExpirationTime();
  // The status comes from the server's texts and doesn't follow the clock, so the end is compared
  // here as well. An award that ended at 12:00 is no longer active at 12:01, even while its status
  // still reads Available. Without an end it stays active.
  const bool isActive = status == AwardStatus::Available && (!end || *end > DateTimeUtility::UtcNow());
  const bool isClaimable = status == AwardStatus::Claimable;
  for (const Ref<SceneObject>& object : claimObjects) object.Show(isClaimable);
  activeRoot.Show(isActive);
  expiredRoot.Show(!isActive && !isClaimable);
  SetTimerText();
}

void AwardItemView::SetTimerText() {
  if (!timer) return;
  // Stopped before anything is decided, or the countdown of an earlier state would go on behind a
  // line that no longer has one.
  timer->StopCountdown();
  const DateTime now = DateTimeUtility::UtcNow();
  const AwardTimeLine line = AwardTimeLine::Of(*model, now);
  for (const Ref<SceneObject>& object : timerObjects) object.Show(!line.Term.empty());
  if (line.Term.empty()) return;
  // Only an award on offer with a date still ahead gets a countdown. Earned, claimed and ended
  // ones have a date in the past or none, and get a standing text.
  if (model->GetStatus() != AwardStatus::Available || !line.Date || *line.Date <= now)
    return timerText->SetText(line.GetText());
  // The end of the countdown leads back to ShowState, which may start the next one. A timed award
  // given out at 10:00 and ending at 12:00 counts down to 10:00 first, then to 12:00.
  timer->StartTimer(*line.Date, line.GetPrefix(), {}, {this, &AwardItemView::ShowState});
}

// ---- What can be done with it

static void Track(const char* event, const AwardModel& award) {
  // The instance id is empty for an award that isn't earned yet, which the expand button can
  // report.
  AnalyticsManager::TrackEvent(
      event, {AnalyticsConstants::AWARD_ID, award.GetInstanceId(),
              AnalyticsConstants::AWARD_DISTRIBUTION_TYPE, award.GetDistributionType(),
              AnalyticsConstants::REDEEMABLE_TYPE, award.GetRedeemable().GetAnalyticsType()});
}

// When the claim ends, this view may be gone, or show another award.
Task<> AwardItemView::OnClaimClicked() {
  // Copied before the wait, so that the report and the callback belong to the award that was
  // pressed.
  const std::shared_ptr<AwardModel> award = model;
  const Handler<void()> onSuccess = OnClaimSuccess;
  const bool isTrackedElsewhere = trackClaimOrigin;
  if (!award || award->GetStatus() != AwardStatus::Claimable) co_return;
  if (!co_await Claim(AwardsManager::Instance()->ClaimAward(award))) co_return;
  if (!isTrackedElsewhere) Track(AnalyticsConstants::SETS_CLAIM_AWARD, *award);
  onSuccess();
  // IsGone has to be asked before model is read. ClaimAward has updated the shared model by now,
  // so ShowState finds it claimed.
  if (!IsGone() && model == award) ShowState();
}

void AwardItemView::OnExpandClicked() {
  ExpandButtonClicked.Raise();
  if (model) Track(AnalyticsConstants::SETS_VIEW_MORE_AWARD_DETAILS, *model);
}
}  // namespace Corvid
