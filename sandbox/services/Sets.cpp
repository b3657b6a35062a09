// Sets: the checklists of cards, in waves and variants, and how far a collector has come with each.
#include "sandbox/Service.h"
#include "sandbox/world/Checklists.h"

namespace Sandbox {
namespace {

Reply FindSets(Call& call) {
  Query query = call.Asked();
  if (call.Text("mode", "") == "mine")
    query.Where =
        "ROW.id IN (SELECT cards.set_id FROM holdings JOIN cards ON cards.app = :app AND cards.id = card "
        "WHERE profile = :me AND count > 0)";
  return call.Page(SETS, query, {"sets"});
}

Reply FindVariants(Call& call, const char* parent) {
  Query query = call.Asked();
  query.Filter = {{parent, json::string(call.Text(parent))}};
  return call.Page(VARIANTS, query, {"variants", {"owned_collectibles"}});
}

void Sets(Service& service) {
  service.Post("sets/index", FindSets);
  service.Post("variants/index", [](Call& call) { return FindVariants(call, "wave_id"); });
  service.Post("variants/overall", [](Call& call) { return FindVariants(call, "set_id"); });
}

const ServiceFile SETS_FILE{"collections", Sets};

}  // namespace
}  // namespace Sandbox
