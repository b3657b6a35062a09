// Trophies: those that there are, and who has earned which. One may be earned more than once.
#include "sandbox/world/Trophies.h"

#include "engine/base/Crypto.h"
#include "sandbox/Service.h"
#include "sandbox/books/Books.h"

namespace Sandbox {
namespace {

void GiveTrophies(Call& call, const json::value& trophies, json::object& grant) {
  const auto ids = json::value_to<std::vector<std::string>>(trophies);
  json::array earned;
  for (const std::string& id : ids) {
    earned.push_back(
        NewTrophy(Engine::NewGuid(), call.Get(TROPHY_DEFINITIONS, id), call.Profile(), call.Now()));
    call.Put(TROPHY_INSTANCES, earned.back().as_object());
  }
  call.Did(Deed::TrophyEarned, ids);
  grant["trophy_instances"] = std::move(earned);
}

void Trophies(Service& service) {
  service.Find("trophy_definitions/find", TROPHY_DEFINITIONS);
  service.Find("trophy_instances/find", TROPHY_INSTANCES);
  service.Count("trophy_instances/owned_count", TROPHY_INSTANCES);
}

const ServiceFile TROPHIES_FILE{"dispensary", Trophies};
const RewardKind TROPHY_REWARDS{"trophies", GiveTrophies};

}  // namespace
}  // namespace Sandbox
