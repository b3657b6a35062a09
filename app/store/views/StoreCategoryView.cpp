/*
 * Builds the store's front from categories and their products. StoreCategoryList picks the first
 * product it finds for the large view, then gives each category that still has products a
 * StoreCategoryView, which in turn makes a view for each product. Both hide their templates on
 * creation and resize a TemplateList, so they can be initialized again with other data.
 */
#include "app/store/views/StoreCategoryView.h"

#include "app/store/Store.h"
#include "app/store/views/StoreProductView.h"
#include "app/ui/utilities/OptionalWidgets.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(StoreCategoryView, FIELD(productViewTemplate), FIELD(categoryHeader), FIELD(noProductsFoundText),
          FIELD(categoryName), FIELD(categoryButton))
COMPONENT(StoreCategoryList, FIELD(categoryViewTemplate), FIELD(featuredView))

void StoreCategoryView::OnCreated() {
  productViewTemplate.Show(false);
  categoryHeader.Show(false);
  productListItems = TemplateList(productViewTemplate, {}, TemplateList<StoreProductView>::Surplus::Destroy);
}

void StoreCategoryView::Initialize(const std::vector<Product>& products, const PurchaseHandler& onPurchase,
                                   const ProductHandler& onProduct) {
  // Creation hides the header and makes the list, so Initialize has to come before SetHeader.
  EnsureCreated();
  noProductsFoundText.Show(products.empty());
  productListItems.Resize(int(products.size()), [&](const Ref<StoreProductView>& view, int i) {
    view->GetObject()->SetName("ProductTemplate" + std::to_string(i));
    view.Show();
    view->Initialize(products[size_t(i)], onPurchase, onProduct);
  });
}

void StoreCategoryView::SetHeader(const Category& category, const CategoryHandler& onCategory) {
  categoryHeader.Show();
  categoryName.Try(&Text::SetText, category.Data.Name);
  // Category and handler are captured by value, since the button may be tapped long after the
  // caller's data is gone.
  RewireButton(categoryButton, this, [category, onCategory] { onCategory(category); });
}

void StoreCategoryList::OnCreated() {
  categoryViewTemplate.Show(false);
  categoryListItems =
      TemplateList(categoryViewTemplate, {}, TemplateList<StoreCategoryView>::Surplus::Destroy);
}

void StoreCategoryList::Initialize(const std::vector<Category>& categories, const CategoryHandler& onCategory,
                                   const ProductHandler& onProduct) {
  EnsureCreated();
  const auto first =
      std::ranges::find_if(categories, [](const Category& each) { return !each.Products.empty(); });
  featuredView.Show(first != categories.end());
  if (first != categories.end()) featuredView->Initialize(first->Products.front(), {}, onProduct);

  // Holds references into categories, which is enough for this call: SetHeader copies what it
  // keeps.
  std::vector<std::pair<const Category&, std::vector<Product>>> listed;
  for (auto category = first; category != categories.end(); ++category) {
    // The comparison counts as 1 for the first category and skips its featured product. With
    // categories of 0, 1 and 3 products, the second supplies the featured one and has none left,
    // so the third alone is listed.
    std::vector<Product> products(category->Products.begin() + (category == first), category->Products.end());
    if (!products.empty()) listed.emplace_back(*category, std::move(products));
  }
  categoryListItems.Resize(int(listed.size()), [&](const Ref<StoreCategoryView>& view, int i) {
    const auto& [category, products] = listed[size_t(i)];
    view->GetObject()->SetName("CategoryTemplate" + std::to_string(i));
    view.Show();
    view->Initialize(products, {}, onProduct);
    view->SetHeader(category, onCategory);
  });
}
}  // namespace Corvid
