// Campaigns: what there is to join, and the acting collector's journeys, which advance with all that counts.
#include "sandbox/world/Campaigns.h"

#include "sandbox/Service.h"
#include "sandbox/campaigns/Journey.h"
#include "sandbox/services/rewards/Store.h"

namespace Sandbox {
namespace {

// Answers what a collector asks about campaigns and the journeys through them. The lists and the
// single offer go through WithJourney, which lays the collector's own journey, if there is one,
// over the description of the campaign. Joining starts from the campaign, while the other requests
// about a journey load it by its id through Journey::Asked. Progress doesn't come from these
// requests alone: the listener at the end passes deeds on to the stored journeys of the acting
// profile.
constexpr int CLOSED_TO_GUESTS = 10018;

std::vector<json::object> AllCampaigns(Call& call) {
  std::vector<json::object> all;
  for (const std::string& id : call.All().Find(CAMPAIGNS, call.Edition(), {}).Ids)
    all.push_back(call.Get(CAMPAIGNS, id));
  return all;
}

// A campaign counts as completed for a collector whose journey through it is over.
json::object WithJourney(Call& call, const json::object& campaign) {
  // A joined journey brings its own run, and the campaign is then described by that run. The
  // present run only serves collectors who haven't joined.
  const auto journey = Journey::In(call, campaign);
  json::object seen =
      Describe(campaign, journey ? journey->GetRun() : PresentRun(campaign, call.Now()), call.Now());
  if (journey) {
    const json::object summary = journey->Summary();
    // With allow_repeat true, a completed journey leaves the status from Describe as it is, since
    // Restart can still begin it again.
    if (summary.at("status") == "completed" && summary.at("allow_repeat") == false)
      seen["status"] = "completed";
    seen["joined_journey"] = summary;
  }
  return seen;
}

json::value Hub(Call& call) {
  json::array hub;
  for (const json::object& campaign : AllCampaigns(call)) hub.push_back(WithJourney(call, campaign));
  return {{"my_hub", std::move(hub)}};
}

// Home shows the campaigns that go on or still have a reward for the collector, those that were joined first.
json::value Home(Call& call) {
  json::array own, others;
  int claimable = 0;
  for (const json::object& campaign : AllCampaigns(call)) {
    json::object seen = WithJourney(call, campaign);
    const json::value* journey = seen.if_contains("joined_journey");
    // This reads through a pointer into seen, so it has to happen before seen is moved into a
    // list. After that, only whether the pointer is null still matters.
    const bool hasReward = journey && journey->at("is_claimable") == true;
    // Counts campaigns, not rewards: a journey with two rewards waiting adds one.
    if (hasReward) ++claimable;
    if (hasReward || seen.at("status") == "live") (journey ? own : others).push_back(std::move(seen));
  }
  // Both lists keep the order in which the campaigns were found, so joining moves a campaign ahead
  // of the unjoined ones without shuffling the rest.
  own.insert(own.end(), others.begin(), others.end());
  return {{"campaigns", std::move(own)}, {"claimable_count", claimable}};
}

json::value Offer(Call& call) {
  const json::object campaign = call.Get(CAMPAIGNS, call.Text("campaign_id"));
  const json::value& journey = campaign.at("journey");
  json::object rewards;
  // Tiers, objectives and requirements may each carry a reward or go without. Whatever is found on
  // the three levels is added up in one object, which becomes aggregate_rewards.
  const auto add = [&](const json::value& giver, std::string_view key) {
    if (const json::value* reward = giver.as_object().if_contains(key))
      AddReward(rewards, reward->as_object());
  };
  for (const json::value& tier : journey.at("tiers").as_array()) {
    add(tier, "overall_reward");
    for (const json::value& objective : tier.at("objectives").as_array()) {
      add(objective, "reward");
      for (const json::value& requirement : objective.at("requirements").as_array())
        add(requirement, "reward");
    }
  }
  json::object seen = WithJourney(call, campaign);
  seen["journeys"] = {{{"id", campaign.at("journey_id")},
                       {"title", campaign.at("title")},
                       {"description", campaign.at("description")},
                       {"image", campaign.at("image")},
                       {"num_tiers", journey.at("tiers").as_array().size()},
                       {"aggregate_rewards", std::move(rewards)},
                       {"aggregate_links", json::array()}}};
  return {{"campaign", std::move(seen)}};
}

json::value Answer(const Journey& journey) {
  return {{"my_journey", journey.Overview()}};
}

json::value Join(Call& call) {
  const json::object campaign = call.Get(CAMPAIGNS, call.Text("campaign_id"));
  if (campaign.at("journey_id").as_string() != call.Text("journey_id"))
    throw Refusal(NOT_FOUND, "This campaign has no such journey.");
  // The mere presence of the field closes the campaign, whatever its value. This comes before the
  // look at an existing journey, so a guest is refused even with one.
  if (campaign.contains("closed_to_guests") && call.ActingAccount().Kind == GUEST)
    throw Refusal(CLOSED_TO_GUESTS, "This campaign is for collectors who have signed up.");
  // Joining twice changes nothing and answers with the journey that is there. It also works when
  // the campaign is no longer live, because the check of the run comes later.
  if (const auto joined = Journey::In(call, campaign)) return Answer(*joined);
  const Run run = PresentRun(campaign, call.Now());
  if (IsInPreview(campaign, run, call.Now()) || StatusOf(run, call.Now()) != "live")
    throw Refusal(MODEL_VALIDATION, "This campaign can't be joined now.");
  return Answer(Journey::Join(call, campaign));
}

json::value Leave(Call& call) {
  Journey::Asked(call, call.Text("journey_id")).Leave();
  return json::object();
}

json::value Restart(Call& call) {
  Journey journey = Journey::Asked(call, call.Text("journey_id"));
  const json::object now = journey.Summary();
  // A journey ends by being completed or by failing its current tier. Either way allow_repeat has
  // to be true as well, so a failed journey that can't be repeated stays failed.
  const bool hasEnded =
      now.at("status") == "completed" || journey.CurrentTier().at("tier_instance").at("status") == "failed";
  if (now.at("allow_repeat") == false || !hasEnded)
    throw Refusal(MODEL_VALIDATION, "This journey can't be begun again now.");
  journey.Restart();
  return Answer(journey);
}

json::value ClaimTier(Call& call) {
  const std::string id = call.Text("journey_id");
  // Claim returns the reward that Give then hands out, so the two can't change places.
  const json::object reward =
      Journey::Asked(call, id).Claim(call.Text("tier_instance_id"), call.Text("objective_instance_id"));
  json::object grant = call.Give(reward, "tier/" + call.Text("tier_instance_id"));
  // The journey is read after the grant, since the reward may count towards the next tier already.
  return {{"my_journey", Journey::Asked(call, id).Overview()}, {"redemption_response", std::move(grant)}};
}

json::value Buy(Call& call) {
  // The objective goes by its objective_id here, whereas ClaimTier names it by
  // objective_instance_id.
  if (!Journey::Asked(call, call.Text("journey_id"))
           .Sells(call.Text("tier_instance_id"), call.Text("objective_id"), call.Text("product_id")))
    throw Refusal(NOT_FOUND, "This tier doesn't sell that any more.");
  return SellItem(call, call.Text("product_id"), call.Text("store_item_id"));
}

void Campaigns(Service& service) {
  service.Get("campaigns/my_hub", Hub);
  service.Get("campaigns/my_home", Home);
  service.Post("campaigns/overview", Offer);
  service.Post("journeys/join", Join);
  service.Post("journeys/unjoin", Leave);
  service.Post("journeys/restart", Restart);
  service.Post("journeys/my_journey",
               [](Call& call) { return Answer(Journey::Asked(call, call.Text("journey_id"))); });
  service.Post("journeys/current_tier", [](Call& call) -> json::value {
    return {{"current_tier", Journey::Asked(call, call.Text("journey_id")).CurrentTier()}};
  });
  service.Post("journeys/claim_tier", ClaimTier);
  service.Post("journeys/tier_purchase", Buy);
}

const ServiceFile CAMPAIGNS_FILE{"campaigns", Campaigns};

const DeedListener JOURNEYS_ADVANCE{[](Call& call, Deed deed, const std::vector<std::string>& ids) {
  // Deeds that don't concern journeys end here, before the search. The search goes by profile
  // alone and not by status, so finished journeys get the call too, and Count has to cope with
  // them.
  if (deed.InJourneys.empty()) return;
  for (const std::string& id :
       call.All().Find(JOURNEYS, call.Edition(), {.Filter = {{"profile_id", call.Profile()}}}).Ids)
    Journey(call, call.Get(JOURNEYS, id)).Count(deed.InJourneys, ids);
}};

}  // namespace
}  // namespace Sandbox
