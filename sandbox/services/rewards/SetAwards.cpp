// SetAwards: those that a collector has earned, and how far they have come with the others.
#include "sandbox/books/SetAwards.h"

#include "sandbox/Service.h"
#include "sandbox/Times.h"
#include "sandbox/books/Books.h"
#include "sandbox/world/Checklists.h"

namespace Sandbox {
namespace {

// Claiming reads one award instance of the acting collector, turns it from granted to claimed, and
// only then gives the reward of its definition. The count of claimable awards and the list of
// granted ones share one filter, so they agree on what is still to be claimed. Progress works on
// the definitions instead: one query selects and sorts them, and a second fetches their texts
// together with the progress.
constexpr int NOT_CLAIMABLE = 10014;

Query OwnGranted(const Call& call) {
  return {.Filter = {{"profile_id", call.Profile()}, {"instance_status", "granted"}}};
}

json::value ClaimAward(Call& call) {
  json::object award = call.GetOwn(SET_AWARD_INSTANCES, call.Text("set_award_instance_id"));
  const std::string variant(award.at("variant_id").as_string());
  // A second claim of the same instance ends here, before anything is stored or given.
  if (award.at("instance_status") != "granted")
    throw Refusal(NOT_CLAIMABLE, "You have claimed this award already.");
  award["instance_status"] = "claimed";
  award["claimed_at"] = TimeText(call.Now());
  call.Put(SET_AWARD_INSTANCES, award);

  const json::object definition = call.Get(SET_AWARD_DEFINITIONS, variant);
  json::object grant = call.Give(definition.at("redeemable_definition").as_object(), "set_award/" + variant);
  // Added after the instance was stored, so the definition goes into the answer but not into the
  // stored award.
  award["set_award_definition"] = json::array{definition};
  return {{"set_award_instance", std::move(award)}, {"redemption_result", std::move(grant)}};
}

// The open awards of variants of which the collector has some cards. Those that lack the fewest come first.
Reply AwardsProgress(Call& call) {
  Query query = call.Asked();
  query.Filter["definition_status"] = "available";
  query.Filter["progress"] = {{"gt", 0}};
  // Both numbers have to be above zero: an award without a single card drops out, and so does a
  // complete one.
  query.Filter["missing"] = {{"gt", 0}};
  // An award without an expiration date reads as 1e12 seconds, far past the present, and so stays
  // in. One that expires in this very second is out, as the comparison is strict.
  query.Where = fmt::format("ifnull(ROW.expiration_date, 1e12) > {}", std::int64_t(call.Now().UnixSeconds()));
  query.Sorts = json::array{json::object{{"missing", true}}};
  constexpr std::string_view PROGRESS[] = {"progress"};
  const Found found = call.All().Find(SET_AWARD_DEFINITIONS, call.Edition(), query);
  const json::value awards =
      json::parse(call.All().Texts(SET_AWARD_DEFINITIONS, call.Edition(), found.Ids, PROGRESS, query.Values));

  json::array entries;
  for (const json::value& award : awards.as_array())
    entries.push_back({{"progress", award.at("progress")},
                       {"set_id", award.at("set_id")},
                       {"set_name", call.Get(SETS, award.at("set_id").as_string()).at("name")},
                       {"set_award_definition", json::array{award}}});
  return json::value{{"awards_in_progress", std::move(entries)}, {"total_count", found.Total}};
}

void SetAwards(Service& service) {
  service.Post("set_award_instance/granted_awards", [](Call& call) {
    return call.Page(SET_AWARD_INSTANCES, OwnGranted(call), {"granted_set_awards"});
  });
  service.Get("set_award_instance/claimable_count", [](Call& call) -> json::value {
    return {{"count", call.Count(SET_AWARD_INSTANCES, OwnGranted(call))}};
  });
  service.Find("set_award_instance/find", SET_AWARD_INSTANCES,
               {"set_award_instances", {"set_award_definition"}});
  service.Post("set_award_instance/claim", ClaimAward);
  service.Post("set_award/progress", AwardsProgress);
}

const ServiceFile SET_AWARDS_FILE{"collections", SetAwards};

}  // namespace
}  // namespace Sandbox
