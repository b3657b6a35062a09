/*
 * Fetches the user's campaigns with one GET request and turns each record into a CampaignModel, in
 * the order of the reply. Nothing is kept here between calls.
 */
#include "app/engagement/campaigns/CampaignService.h"

#include "app/engagement/campaigns/JourneyFeedDTO.h"
#include "app/net/Call.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
constexpr char MY_HUB_ENDPOINT[] = "campaigns://campaigns/my_hub";

struct MyHubResponse {
  std::vector<CampaignDTO> ActiveCampaigns;
};

// What is read as "joined_journey" decides what HasActiveJourney says in CampaignModel.
RECORD(JourneyOverviewDTO, FIELD(JourneyId, "id"), FIELD(HasFeed, "has_feed"))
RECORD(CampaignDTO, FIELD(CampaignId, "id"), FIELD(JourneyOverviewDto, "joined_journey"))
RECORD(JourneyFeedDTO, FIELD(JourneyDefinitionId, "journey_id"), FIELD(CampaignID, "campaign_id"),
       FIELD(Title, "title"), FIELD(Status, "status"))
RECORD(MyHubResponse, FIELD(ActiveCampaigns, "my_hub"))

Task<std::optional<std::vector<CampaignModel>>> CampaignService::FindCampaignHubAsync() {
  const auto reply = co_await Call<MyHubResponse>(
      MY_HUB_ENDPOINT, {}, {}, "FindCampaignHub returned null data", {.Verb = HttpVerb::Get});
  if (!reply) co_return std::nullopt;
  const std::vector<CampaignDTO>& campaigns = reply.Data->ActiveCampaigns;
  // The range constructor calls CampaignModel's explicit constructor for each record. The records
  // are copied, since the reply is const; an empty list gives an empty vector, not none.
  co_return std::vector<CampaignModel>(campaigns.begin(), campaigns.end());
}
}  // namespace Corvid
