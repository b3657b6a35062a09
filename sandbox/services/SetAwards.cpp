// SetAwards: a collector who has all cards of a variant has earned its award, and keeps it when cards leave.
#include "sandbox/Service.h"
#include "sandbox/Times.h"
#include "sandbox/world/Checklists.h"

namespace Sandbox {
namespace {

// Grants awards for complete variants at the moment a collector asks for them. EarnAwards looks
// for variants of which every card is held and adds the awards that are missing, then the granted
// ones are read page by page. An award is keyed by profile and variant, and nothing here takes one
// away.
const Collection SET_AWARD_INSTANCES{"set_award_instances",
                                     {{"profile_id"}, {"instance_status"}, {"earned_at", Kind::Time}},
                                     {.Owner = "profile_id"}};

// One for each complete variant that has none yet.
void EarnAwards(Call& call) {
  std::vector<std::string> complete;
  // The left join keeps cards the collector doesn't hold, with a null count that becomes 0. So
  // counts of 2, 1 and null give a minimum of 0, and the variant isn't complete.
  for (Rows rows = call.All().Tables().Run(
           "SELECT variant_id FROM cards LEFT JOIN holdings ON profile = ? AND card = cards.id WHERE app = ? "
           "GROUP BY 1 HAVING min(ifnull(count, 0)) > 0",
           call.Profile(), call.Edition());
       rows.Next();)
    complete.emplace_back(rows.Text(0));

  for (const std::string& variantId : complete) {
    const std::string id = call.Profile() + "/" + variantId;
    // The status doesn't matter here: an award that was already claimed isn't granted a second
    // time.
    if (call.All().Get(SET_AWARD_INSTANCES, call.Edition(), id)) continue;
    const json::object variant = call.Get(VARIANTS, variantId);
    call.Put(SET_AWARD_INSTANCES, {{"id", id},
                                   {"profile_id", call.Profile()},
                                   {"instance_status", "granted"},
                                   {"earned_at", TimeText(call.Now())},
                                   {"set_id", variant.at("set_id")},
                                   {"wave_id", variant.at("wave_id")},
                                   {"variant_id", variantId}});
  }
}

void SetAwards(Service& service) {
  service.Post("set_award_instance/granted_awards", [](Call& call) {
    // Has to come before the page is read, or awards just earned would be missing from it.
    EarnAwards(call);
    return call.Page(SET_AWARD_INSTANCES,
                     {.Filter = {{"profile_id", call.Profile()}, {"instance_status", "granted"}}},
                     {"granted_set_awards"});
  });
}

const ServiceFile SET_AWARDS{"collections", SetAwards};

}  // namespace
}  // namespace Sandbox
