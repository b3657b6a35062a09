#include "app/store/Store.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(ProductData, FIELD(Id, "id"), FIELD(SortOrder, "sort_order"))
RECORD(CategoryData, FIELD(ID, "id"), FIELD(Name, "name"), FIELD(SortOrder, "sort_order"),
       FIELD(InternalTag, "internal_tag"), FIELD(Products, "products"))
RECORD(DynamicStoreData, FIELD(Products, "products"))
RECORD(StoreData, FIELD(Categories, "categories"))

static constexpr auto SORT_ORDER = [](const auto& each) { return each.Data.SortOrder; };

static std::vector<Product> SortedProducts(const std::vector<ProductData>& records,
                                           const std::string& categoryId) {
  std::vector<Product> products;
  for (const ProductData& record : records) products.push_back({record, categoryId});
  std::ranges::sort(products, {}, SORT_ORDER);
  return products;
}

Category::Category(CategoryData data)
    : Data(std::move(data)), Products(SortedProducts(Data.Products, Data.ID)) {}

DynamicStore::DynamicStore(DynamicStoreData data)
    : Data(std::move(data)), Products(SortedProducts(Data.Products, "")) {}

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
