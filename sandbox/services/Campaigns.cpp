// Campaigns: those that run, each with the journey that the collector has begun in it.
#include "sandbox/Service.h"
#include "sandbox/world/Happenings.h"

namespace Sandbox {
namespace {

json::object WithJourney(Call& call, const std::string& campaignId) {
  json::object campaign = call.Get(CAMPAIGNS, campaignId);
  const Found joined = call.All().Find(
      JOURNEYS, call.Edition(), {.Filter = {{"profile_id", call.Profile()}, {"campaign_id", campaignId}}});
  if (!joined.Ids.empty()) campaign["joined_journey"] = call.Get(JOURNEYS, joined.Ids.front());
  return campaign;
}

void Campaigns(Service& service) {
  service.Get("campaigns/my_hub", [](Call& call) {
    json::array hub;
    for (const std::string& id :
         call.All().Find(CAMPAIGNS, call.Edition(), {.Filter = {{"status", "live"}}}).Ids)
      hub.push_back(WithJourney(call, id));
    return Reply(json::object{{"my_hub", hub}});
  });
}

const ServiceFile CAMPAIGNS_FILE{"campaigns", Campaigns};

}  // namespace
}  // namespace Sandbox
