// StoreCategoryView: some products, under the name of their category if they have one. StoreCategoryList: the
// store's front: one of these for each category, and the very first product large above them.
#pragma once
#include "app/store/views/StoreHandlers.h"
#include "engine/scene/Component.h"
#include "engine/scene/TemplateList.h"

namespace Corvid {
class StoreProductView;

class StoreCategoryView final : public Component {
 public:
  void Initialize(const std::vector<Product>& products, const PurchaseHandler& onPurchase,
                  const ProductHandler& onProduct = {});
  // Shows the header. Until then the view has none.
  void SetHeader(const Category& category, const CategoryHandler& onCategory);

 private:
  void OnCreated() override;

  Ref<StoreProductView> productViewTemplate;
  // These may be unset.
  Ref<SceneObject> categoryHeader, noProductsFoundText;
  Ref<Text> categoryName;
  Ref<Button> categoryButton;

  TemplateList<StoreProductView> productListItems;
};

class StoreCategoryList final : public Component {
 public:
  // Categories without a product to list are left out.
  void Initialize(const std::vector<Category>& categories, const CategoryHandler& onCategory,
                  const ProductHandler& onProduct);

 private:
  void OnCreated() override;

  Ref<StoreCategoryView> categoryViewTemplate;
  Ref<StoreProductView> featuredView;

  TemplateList<StoreCategoryView> categoryListItems;
};
}  // namespace Corvid
