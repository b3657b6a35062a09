// Store: what is on sale, in categories of products, over the records that the server sent.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct ProductData {
  std::string Id;
  int SortOrder = 0;
};

struct CategoryData {
  std::string ID, Name;
  int SortOrder = 0;
  std::string InternalTag;  // by which the app knows it
  std::vector<ProductData> Products;
};

struct StoreData {
  std::vector<CategoryData> Categories;
};

struct DynamicStoreData {
  std::vector<ProductData> Products;
};

struct Product {
  ProductData Data;
  std::string CategoryId;

  const std::string& GetId() const { return Data.Id; }
};

struct Category {
  explicit Category(CategoryData data);

  CategoryData Data;
  std::vector<Product> Products;  // sorted
};

struct Store {
  explicit Store(const StoreData& data);
  std::vector<Product> GetAllProducts() const;

  std::vector<Category> Categories;  // sorted
};

// The products in which certain cards can be found.
struct DynamicStore {
  explicit DynamicStore(DynamicStoreData data);

  DynamicStoreData Data;
  std::vector<Product> Products;  // sorted
};
}  // namespace Corvid
