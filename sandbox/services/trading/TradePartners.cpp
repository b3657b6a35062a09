// TradePartners: the collectors who own a card, and could give it away.
#include "sandbox/Service.h"
#include "sandbox/accounts/Profiles.h"
#include "sandbox/accounts/Relations.h"
#include "sandbox/world/Collectors.h"

namespace Sandbox {
namespace {

// Without a card anybody will do. Collectors of whom one ignores the other don't trade.
constexpr char POSSIBLE_PARTNERS[] = R"(
  ROW.id != :me
  AND (:card = '' OR EXISTS (SELECT 1 FROM holdings WHERE profile = ROW.id AND card = :card AND count > 0 AND NOT locked))
  AND (NOT :followed OR ROW.id IN (SELECT target FROM relations WHERE profile = :me AND kind = :follows))
  AND ROW.id NOT IN (SELECT target FROM relations WHERE profile = :me AND kind = :ignores)
  AND ROW.id NOT IN (SELECT profile FROM relations WHERE target = :me AND kind = :ignores))";

std::string FilterText(const Call& call, std::string_view field) {
  const json::value wanted = call.Filter(field);
  return wanted.is_string() ? std::string(wanted.get_string()) : "";
}

json::object PartnerRecord(Call& call, const std::string& id, const std::string& card) {
  json::object owned;
  Rows holding =
      call.All().Tables().Run("SELECT count FROM holdings WHERE profile = ? AND card = ?", id, card);
  if (holding.Next()) owned[card] = holding.Number(0);
  return {{"profile", SeenProfile(call, id)},
          {"friend", Relations(call.All()).Has(call.Profile(), FOLLOWS, id)},
          {"ownership_info", std::move(owned)}};
}

json::value FindPartners(Call& call) {
  const std::string card = FilterText(call, "to_collectible_id");
  Query query = call.Asked();
  query.Filter.clear();
  query.Sorts.push_back({{"user_name", true}});
  query.Where = POSSIBLE_PARTNERS;
  query.Values[":card"] = card;
  query.Values[":followed"] = call.Filter("following") == true;
  query.Values[":follows"] = FOLLOWS;
  query.Values[":ignores"] = IGNORES;
  query = ByName(FilterText(call, "user_name"), std::move(query));
  json::array partners;
  for (const std::string& id : call.All().Find(PROFILES, call.Edition(), query).Ids)
    partners.push_back(PartnerRecord(call, id, card));
  return {{"listings", json::array()}, {"trade_partners", std::move(partners)}};
}

void TradePartners(Service& service) {
  service.Post("trade_partner", FindPartners);
}

const ServiceFile TRADE_PARTNERS_FILE{"trading", TradePartners};

}  // namespace
}  // namespace Sandbox
