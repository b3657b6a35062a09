// Giveaways: bonuses that each collector gets once. So far there is one, for those who sign up.
#include "sandbox/Service.h"
#include "sandbox/accounts/Profiles.h"
#include "sandbox/books/Ledger.h"
#include "sandbox/world/FreeRewards.h"

namespace Sandbox {
namespace {

// Lists the bonuses that are open to a collector and pays each of them once. The ledger remembers
// the payments: a bonus is booked under a source made from its id, and OpenBonuses leaves out
// those with an entry. Listing and claiming both start from OpenBonuses, so a claim follows the
// same conditions as the list.
std::string SourceOfBonus(const json::object& bonus) {
  return "bonus/" + std::string(bonus.at("id").as_string());
}

// Bonuses wait for the acting collector until they are claimed. A guest gets them on signing up.
std::vector<json::object> OpenBonuses(Call& call) {
  // With an empty list a guest sees no bonus and can't claim one either.
  if (call.ActingAccount().Kind == GUEST) return {};
  const json::value since = SeenProfile(call, call.Profile()).at("created_at");
  // A bonus must be as old as the profile or older. One that is added later goes to those who join
  // after it, not to earlier collectors.
  const Query offered{.Filter = {{"created_at", {{"le", since}}}}};
  std::vector<json::object> open;
  for (json::value& bonus :
       call.ById(BONUS_DEFINITIONS, call.All().Find(BONUS_DEFINITIONS, call.Edition(), offered).Ids))
    if (Ledger(call).Count(SourceOfBonus(bonus.as_object())) == 0)
      open.push_back(std::move(bonus.as_object()));
  return open;
}

std::string InstanceId(const Call& call, const json::object& bonus) {
  // Instances aren't stored. A claim builds the same id again and compares, so its form must be
  // the same in both requests.
  return call.Profile() + "/" + std::string(bonus.at("id").as_string());
}

json::value FindGiveaways(Call& call) {
  json::array instances;
  for (const json::object& bonus : OpenBonuses(call))
    instances.push_back({{"id", InstanceId(call, bonus)},
                         {"app", call.Edition()},
                         {"profile_id", call.Profile()},
                         {"bonus_definition_id", bonus.at("id")},
                         {"bonus_definition", bonus}});
  return {{"bonus_instances", std::move(instances)}};
}

json::value ClaimBonus(Call& call) {
  const std::string id = call.Text("bonus_instance_id");
  // A bonus that was claimed before is no longer in this list, so a second claim ends in the
  // refusal below.
  for (const json::object& bonus : OpenBonuses(call))
    if (InstanceId(call, bonus) == id)
      return {{"redemption_response", call.Give(bonus.at("redeemable").as_object(), SourceOfBonus(bonus))}};
  throw Refusal(NOT_FOUND, "This bonus isn't there any more.");
}

void Giveaways(Service& service) {
  service.Post("giveaways/find_all", FindGiveaways);
  service.Post("bonus_instances/claim", ClaimBonus);
}

const ServiceFile GIVEAWAYS_FILE{"giveaways", Giveaways};

}  // namespace
}  // namespace Sandbox
