// SetAwards: a collector who gets the last card of a variant has earned its award.
#include "sandbox/books/SetAwards.h"

#include <fmt/format.h>

#include "sandbox/Times.h"
#include "sandbox/world/Checklists.h"

namespace Sandbox {

std::vector<json::object> EarnSetAwards(Documents& documents, const std::string& edition,
                                        const std::string& profile, const std::set<std::string>& variantIds,
                                        Engine::DateTime now) {
  const Query complete{.Filter = {{"id", json::value_from(variantIds)}, {"missing_collectibles", 0}},
                       .Where = "json_array_length(ROW.card_ids) > 0",
                       .Values = {{":me", json::string(profile)}}};
  std::vector<json::object> earned;
  for (const std::string& variantId : documents.Find(VARIANTS, edition, complete).Ids) {
    const std::string id = profile + "/" + variantId;
    if (documents.Get(SET_AWARD_INSTANCES, edition, id)) continue;
    const json::object variant = documents.Get(VARIANTS, edition, variantId).value();
    earned.push_back({{"id", id},
                      {"profile_id", profile},
                      {"instance_status", "granted"},
                      {"earned_at", TimeText(now)},
                      {"set_id", variant.at("set_id")},
                      {"wave_id", variant.at("wave_id")},
                      {"variant_id", variantId}});
    documents.Put(SET_AWARD_INSTANCES, edition, earned.back());
  }
  return earned;
}

PushMessage AwardMessage(Call& call, const json::object& award) {
  const auto nameOf = [&](const Collection& collection, const char* key) {
    return std::string(call.Get(collection, award.at(key).as_string()).at("name").as_string());
  };
  return {"An award is waiting",
          fmt::format("You have completed {} {}.", nameOf(SETS, "set_id"), nameOf(VARIANTS, "variant_id")),
          "awards"};
}

}  // namespace Sandbox
