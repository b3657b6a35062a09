// Store: the categories of a store, with their products.
#include "sandbox/Service.h"
#include "sandbox/world/Checklists.h"
#include "sandbox/world/Stores.h"

namespace Sandbox {
namespace {

// Every pack of the store's front may hold any card that is for sale.
Reply ProductsWithCards(Call& call) {
  const json::value cards = call.Filter("collectible_ids");
  if (!cards.is_array()) throw Refusal(MISSING_FIELD, "The filter \"collectible_ids\" has to list cards.");
  json::array products;
  if (call.Count(CARDS, {.Filter = {{"id", cards}, {"availability", "for_sale"}}}) > 0) {
    const auto categories = call.All().Find(STORE_CATEGORIES, call.Edition(), {}).Ids;
    for (const json::value& category : call.ById(STORE_CATEGORIES, categories))
      if (category.at("internal_tag") == "packs")
        for (const json::value& pack : category.at("products").as_array()) products.push_back(pack);
  }
  return json::value{{"products", std::move(products)}};
}

void Store(Service& service) {
  service.Post("dynamic_store/find", ProductsWithCards);
  service.Find("store", STORE_CATEGORIES, {"categories"});
}

const ServiceFile STORE_FILE{"store", Store};

}  // namespace
}  // namespace Sandbox
