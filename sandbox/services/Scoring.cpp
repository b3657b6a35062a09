// Scoring: the rubric by which games count, and the tiers of the heat index.
#include "sandbox/world/Scoring.h"

#include "sandbox/Service.h"

namespace Sandbox {
namespace {

void Scoring(Service& service) {
  service.Find("scoring_rubrics/find", RUBRICS);
  service.Post("contest_heat_index_tiers/find_active", [](Call& call) {
    Query query = call.Asked();
    query.Filter["is_active"] = true;
    return call.Page(HEAT_TIERS, query, {"contest_heat_index_tiers"});
  });
}

const ServiceFile SCORING_FILE{"contests", Scoring};

}  // namespace
}  // namespace Sandbox
