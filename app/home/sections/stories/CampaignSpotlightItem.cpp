/*
 * Shows one campaign record: Fill puts its name, tier progress and picture on screen, and a click
 * hands the campaign back through the record's own handler. Both read the record from GetData()
 * each time, so no copy is kept here.
 */
#include "app/home/sections/stories/CampaignSpotlightItem.h"

#include "app/core/config/URLs.h"
#include "app/core/text/TermLookup.h"
#include "app/net/pictures/TextureFetchAsync.h"
#include "app/services/AnalyticsManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(CampaignSpotlightItem, FIELD(textureFetchAsync), FIELD(viewButton), FIELD(campaignTitle),
          FIELD(tierStatusTextObject), FIELD(tierStatusText))

void CampaignSpotlightItem::OnCreated() {
  Listen(viewButton->Clicked, &CampaignSpotlightItem::OnClicked);
}

void CampaignSpotlightItem::Fill() {
  const CampaignModel& campaign = GetData()->Campaign;
  campaignTitle->SetText(campaign.GetName());
  const auto [completed, total] = campaign.GetJourneyProgress();
  // Asks whether both numbers are there, not whether they are above zero: 0 of 5 still shows as "0
  // / 5".
  tierStatusTextObject.Show(completed && total);
  if (completed && total)
    tierStatusText->SetText(
        fmt::format("{} {} / {}", TermLookup::Get("Campaigns/TIERS"), *completed, *total));
  if (!textureFetchAsync) return;
  textureFetchAsync->Init(URLs::GetCampaignsImage(campaign.GetImageURL()));
  Forget(textureFetchAsync->Fetch());
}

void CampaignSpotlightItem::OnClicked() {
  // Copied before the handler runs, so that tracking doesn't depend on what the handler does to
  // the record.
  const std::string id = GetData()->Campaign.GetCampaignId();
  GetData()->OnCampaign(GetData()->Campaign);
  AnalyticsManager::TrackHomescreen_CampaignViewed(id);
}
}  // namespace Corvid
