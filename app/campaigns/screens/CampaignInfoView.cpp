/*
 * Fills the head of a campaign with its name, description, picture and countdown, and copes with
 * layouts that leave some of these widgets out. A hub item runs this shared part first, then keeps
 * a copy of the model and adds the journey's progress, the claim marker and the leave button. Its
 * clicks pass that copy on through events, so they do nothing before Init has run.
 */
#include "app/campaigns/screens/CampaignInfoView.h"

#include "app/core/config/URLs.h"
#include "app/core/text/TermLookup.h"
#include "app/net/pictures/TextureFetchAsync.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/formatting/UIUtility.h"
#include "app/ui/utilities/OptionalWidgets.h"
#include "app/ui/widgets/figures/ComplexMeter.h"
#include "app/ui/widgets/figures/TimerView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(CampaignInfoViewBase, FIELD(campaignName), FIELD(campaignDescription), FIELD(timerView),
          FIELD(textureFetchAsync))
COMPONENT(CampaignInfoView, BASE(CampaignInfoViewBase))
COMPONENT(CampaignHubItem, FIELD(progressMeter), FIELD(campaignActivityRooster), FIELD(leaveButton),
          METHOD(OnCampaignSelected), METHOD(OnCampaignUnjoin), BASE(CampaignInfoViewBase))

void CampaignInfoViewBase::Init(const CampaignModel& campaign) {
  if (campaignName) campaignName->SetText(campaign.GetName());
  ShowOptionalText(campaignDescription, campaign.GetDescription());
  if (timerView) ShowTime(campaign);
  if (!textureFetchAsync) return;
  const std::string picture = campaign.GetImageURL();
  textureFetchAsync->Init(picture.empty() ? "" : URLs::GetCampaignsImage(picture));
  Forget(textureFetchAsync->Fetch());
}

void CampaignInfoViewBase::ShowTime(const CampaignModel& campaign) {
  const bool isToCome = campaign.Status == CampaignStatus::ComingSoon;
  // A campaign still to come counts down to its start, one of any other status to its end.
  const DateTime end = isToCome ? campaign.StartAt : campaign.EndsAt;
  timerView.Show(end != DateTime());
  // A default DateTime means that there is no date. The countdown is stopped as well as hidden, so
  // one begun for an earlier campaign doesn't run on.
  if (end == DateTime()) return timerView->StopCountdown();
  if (isToCome) return timerView->StartTimer(end, TermLookup::Get("Campaigns/STARTS_IN"));
  CountToEnd(end);
}

// From the end on it is said anew each second how long ago that was.
void CampaignInfoViewBase::CountToEnd(DateTime end) {
  // The text for an ended campaign is built once per call, so its age would stand still. The
  // callback therefore comes back here with the same end and builds it again.
  timerView->StartTimer(
      end, TermLookup::Get("Campaigns/ENDS_IN"),
      TermLookup::Get("Campaigns/ENDED", UIUtility::GetTimestamp(double(end.UnixSeconds()))),
      {this, [this, end] { CountToEnd(end); }});
}

void CampaignHubItem::Init(const CampaignModel& campaign) {
  CampaignInfoViewBase::Init(campaign);
  campaignModel = campaign;
  GetObject()->StandFor(campaign.GetCampaignId());
  // Either count may be missing and then counts as 0, so an active journey without counts shows 0
  // of 0.
  const auto [completed, total] = campaign.GetJourneyProgress();
  if (campaign.HasActiveJourney())
    InitProgressMeter(completed.value_or(0), total.value_or(0));
  else
    progressMeter.Show(false);
  campaignActivityRooster.Show(campaign.IsClaimable());
  leaveButton.Show(campaign.HasActiveJourney() && !campaign.IsClaimable());  // that would give the reward up
}

// Also called from the journey's screen, after Init, to put that journey's own tier counts in
// place of the campaign's.
void CampaignHubItem::InitProgressMeter(int currentCount, int totalCount) {
  if (!progressMeter) return;
  progressMeter->SetProgress(currentCount, totalCount);
  progressMeter.Show();
}

void CampaignHubItem::OnCampaignSelected() {
  if (!campaignModel) return;
  // Copied before the event is raised: a handler may refill this item, and the tracking below must
  // still name the campaign that was clicked.
  const std::string id = campaignModel->GetCampaignId();
  CampaignSelected.Raise(*campaignModel);
  AnalyticsManager::TrackEvent(AnalyticsConstants::CAMPAIGNS_DETAILS_CLICKED,
                               {AnalyticsConstants::CAMPAIGN_ID_META, id});
}

void CampaignHubItem::OnCampaignUnjoin() {
  if (campaignModel) CampaignUnjoin.Raise(*campaignModel);
}
}  // namespace Corvid
