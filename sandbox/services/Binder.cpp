// Binder: the cards of the edition, with what a collector and the asking one have of each.
#include <map>

#include "sandbox/Service.h"
#include "sandbox/world/Checklists.h"

namespace Sandbox {
namespace {

// What a mode shows, by the holdings of the binder's owner. An empty or unknown one shows all cards.
const std::map<std::string, std::string, std::less<>> MODES = {
    {"mine", "count > 0"},
    {"locked", "locked"},
    {"unlocked", "count > 0 AND NOT locked"},
    {"favorites", "favorited"},
    {"wishlist", "wishlisted"},
    {"tradelist", "tradelisted"},
    {"flagged", "flagged AND profile = :me"},  // nobody else sees these
};

Query AskedCards(const Call& call) {
  Query query = call.Asked();
  if (const json::value ids = call.Filter("id"); ids.is_array()) query.Values[":ids"] = ids;
  const auto mode = MODES.find(call.Text("mode", ""));
  if (mode == MODES.end()) return query;
  // Who asks what others need means the cards to give them: the mode then speaks of one's own.
  const char* holder = query.Filter.contains("they_need") ? ":me" : ":owner";
  query.Where = std::string("ROW.id IN (SELECT card FROM holdings WHERE profile = ") + holder + " AND " +
                mode->second + ")";
  return query;
}

void Binder(Service& service) {
  service.Post("collectible_binder/find", [](Call& call) {
    return call.Page(CARDS, AskedCards(call),
                     {"collectible_definitions",
                      {"owned_count", "my_owned_count", "active_count", "printed_count", "burned_count",
                       "locked", "favorited", "wishlisted", "tradelisted", "flagged"}});
  });
}

const ServiceFile BINDER{"collectibles", Binder};

}  // namespace
}  // namespace Sandbox
