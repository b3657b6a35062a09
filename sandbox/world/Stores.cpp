#include "sandbox/world/Stores.h"

#include <fmt/format.h>

#include "sandbox/world/Editions.h"
#include "sandbox/world/Theme.h"

namespace Sandbox::World {
namespace {

struct Shelf {
  const char *Name, *Store, *Tag;
  std::vector<const char*> Products;
};

const Shelf SHELVES[] = {
    {"Packs", "store_front", "packs", {"Starter pack", "Collector's pack"}},
    {"Coins", "currency", "do_not_change_coins", {"Handful of coins"}},
    {"Gems", "currency", "do_not_change_gems", {"Pouch of gems"}},
};

void FillStores(Documents& documents) {
  for (const Edition& edition : Editions()) {
    std::vector<json::object> categories;
    int productCount = 0;
    for (const Shelf& shelf : SHELVES) {
      json::array products;
      for (const char* name : shelf.Products)
        products.push_back({{"id", fmt::format("{}product-{}", edition.Prefix, ++productCount)},
                            {"name", name},
                            {"sort_order", products.size()}});
      categories.push_back({{"id", fmt::format("{}category-{}", edition.Prefix, categories.size() + 1)},
                            {"name", shelf.Name},
                            {"type_ids", json::array{shelf.Store}},
                            {"internal_tag", shelf.Tag},
                            {"sort_order", categories.size()},
                            {"products", products}});
    }
    documents.Replace(STORE_CATEGORIES, edition.Key, categories);
  }
}

}  // namespace

const Theme STORES{"stores", 1, FillStores, nullptr};

}  // namespace Sandbox::World
