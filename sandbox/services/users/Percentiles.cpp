// Percentiles: the collection scores at which each twentieth of an edition's collectors begins, and the last
// hundredth. They are worked out when asked for.
#include <fmt/format.h>

#include "sandbox/Service.h"
#include "sandbox/Times.h"
#include "sandbox/world/Collectors.h"

namespace Sandbox {
namespace {

json::value NewestPercentiles(Call& call) {
  const Query lowestFirst{.Sorts = {json::object{{"collection_value_total", true}}}};
  const std::vector<std::string> ranked = call.All().Find(PROFILES, call.Edition(), lowestFirst).Ids;
  json::object table = {{"id", "percentiles"},
                        {"app", call.Edition()},
                        {"inactive_days_limit", 0},
                        {"created_at", TimeText(call.Now())},
                        {"modified_at", TimeText(call.Now())}};
  for (std::size_t percent = 0; percent <= 100; ++percent) {
    if (percent % 5 != 0 && percent != 99) continue;
    const json::object first = call.Get(PROFILES, ranked.at((ranked.size() - 1) * percent / 100));
    table[fmt::format("percentile_{}", percent)] = first.at("data").at("collection_value_total");
  }
  return {{"percentile", table}};
}

void Percentiles(Service& service) {
  service.Post("collection_score_percentiles/find_one", NewestPercentiles);
}

const ServiceFile PERCENTILES_FILE{"users", Percentiles};

}  // namespace
}  // namespace Sandbox
