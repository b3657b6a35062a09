#include "app/store/Store.h"

#include "engine/base/FieldList.h"

namespace Corvid {
RECORD(ProductData, FIELD(Id, "id"), FIELD(SortOrder, "sort_order"))
RECORD(CategoryData, FIELD(ID, "id"), FIELD(Name, "name"), FIELD(SortOrder, "sort_order"),
       FIELD(InternalTag, "internal_tag"), FIELD(Products, "products"))
RECORD(StoreData, FIELD(Categories, "categories"))

static constexpr auto SORT_ORDER = [](const auto& each) { return each.Data.SortOrder; };

Category::Category(CategoryData data) : Data(std::move(data)) {
  for (const ProductData& product : Data.Products) Products.push_back({product, Data.ID});
  std::ranges::sort(Products, {}, SORT_ORDER);
}

Store::Store(const StoreData& data) : Categories(data.Categories.begin(), data.Categories.end()) {
  std::ranges::sort(Categories, {}, SORT_ORDER);
}

std::vector<Product> Store::GetAllProducts() const {
  std::vector<Product> products;
  for (const Category& category : Categories)
    products.insert(products.end(), category.Products.begin(), category.Products.end());
  return products;
}
}  // namespace Corvid
