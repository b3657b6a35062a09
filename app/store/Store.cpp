/*
 * Builds the products on sale from the server's records and answers questions about their dates,
 * limits, stock and audience. Store, Category and DynamicStore all make their products through
 * SortedProducts, and each Product creates its items behind shared pointers. Copies of a product
 * therefore point to the same items, and a purchase count written through one copy is seen through
 * the others. This is also why the const methods TakePurchase and TakeForeignPurchase can record a
 * purchase.
 */
#include "app/store/Store.h"

#include <fmt/ranges.h>

#include "app/core/text/TermLookup.h"
#include "app/core/utilities/AddCounts.h"
#include "app/profile/ProfileManager.h"
#include "engine/base/Time.h"
#include "engine/base/text/DateText.h"

namespace Corvid {
// Redeemable reads the member Data, because the parameter has been moved from by then. Data must
// stay declared before Redeemable for this to work.
StoreItem::StoreItem(StoreItemData data, std::string categoryId, std::string productId,
                     const PackDefinitionsById& packDefinitions)
    : Data(std::move(data)),
      CategoryId(std::move(categoryId)),
      ProductId(std::move(productId)),
      Redeemable(Data.Redeemable, packDefinitions) {}

std::string StoreItem::GetName() const {
  const bool isOneKindOfPack = Redeemable.HasPackDefinitions() && Redeemable.GetNumUniqueItems() == 1;
  if (!isOneKindOfPack && !ProductName.empty()) return ProductName;

  std::vector<std::string> contents;
  for (const auto& [id, pack] : Redeemable.PackDefinitions) contents.push_back(Redeemable.GetPackTitle(id));
  // Zero cards add nothing to the name.
  if (const int cards = SumOfCounts(Redeemable.GetCollectibles()))
    contents.push_back(TermLookup::GetPlural("Store/COLLECTIBLE_COUNT_PER_ITEM_PLURAL", cards));
  if (Redeemable.HasCoins())
    contents.push_back(TermLookup::Get("Contests/COST_COINS", Redeemable.GetCoins()));
  if (Redeemable.HasGems()) contents.push_back(TermLookup::Get("Contests/COST_GEMS", Redeemable.GetGems()));
  return fmt::to_string(fmt::join(contents, ", "));
}

// ---- Products

Product::Product(ProductData data, std::string categoryId, const PackDefinitionsById& packDefinitions,
                 const CountsById& purchaseCounts)
    : Data(std::move(data)),
      CategoryId(std::move(categoryId)),
      releaseDate(ParseDate(Data.ReleaseDate).value_or(DateTime())),
      expirationDate(ParseDate(Data.ExpirationDate).value_or(DateTime())) {
  // The items get copies of the records, so Data.StoreItems stays complete beside StoreItems.
  for (const StoreItemData& item : Data.StoreItems) {
    StoreItems.push_back(std::make_shared<StoreItem>(item, CategoryId, Data.Id, packDefinitions));
    StoreItems.back()->ProductName = Data.Name;
    // An item without an entry keeps the count 0.
    if (purchaseCounts.contains(item.Id)) StoreItems.back()->SetUserPurchaseCount(purchaseCounts.at(item.Id));
  }
}

std::shared_ptr<StoreItem> Product::FindItem(const std::string& id) const {
  const auto found = std::ranges::find(StoreItems, id, &StoreItem::GetId);
  return found == StoreItems.end() ? nullptr : *found;
}

static bool IsWithinNotificationWindow(TimeSpan span) {
  // The hours are cut to whole ones before they are compared: 6 h 59 min gives 6 and is within the
  // window of 6, while 7 h is not.
  return std::trunc(span.TotalHours()) <= Product::NotificationWindow.TotalHours();
}

bool Product::IsExpired() const {
  return DoesExpire() && expirationDate <= UtcNow();
}

bool Product::IsNew() const {
  return HasReleaseDate() && IsWithinNotificationWindow(UtcNow() - releaseDate);
}

bool Product::IsExpiringSoon() const {
  // The test for expiry is needed, since a time that has passed gives a negative span, which would
  // count as within the window.
  return DoesExpire() && !IsExpired() && IsWithinNotificationWindow(expirationDate - UtcNow());
}

bool Product::AllStoreItemsSoldOut() const {
  // Also true for a product without items.
  return std::ranges::all_of(StoreItems, &StoreItem::IsSoldOut);
}

bool Product::ContainsPurchaseLimitedItem() const {
  return std::ranges::any_of(StoreItems, [](const auto& item) { return item->GetPurchaseLimitCount() > 0; });
}

bool Product::IsValidForUser() const {
  const std::shared_ptr<ProfileModel> user = ProfileManager::GetCurrent();
  // With nobody signed in no tag is owned: a product that demands a tag is then barred, and one
  // that only excludes tags is allowed. Otherwise the user needs all of ProfileTags, and a single
  // restricted tag is enough to bar the product.
  const auto isOwn = [&](const std::string& tag) {
    return user && std::ranges::count(user->GetTags(), tag) > 0;
  };
  return std::ranges::all_of(Data.ProfileTags, isOwn) &&
         std::ranges::none_of(Data.ProfileTagsRestricted, isOwn);
}

bool Product::TakePurchase(const StoreItem& bought) const {
  const std::shared_ptr<StoreItem> listed = FindItem(bought.GetId());
  if (!listed) return false;
  // The count is stored even when the answer is false. With a limit of 3, a count of 2 leaves the
  // item usable, while 3 uses it up and asks for a fetch.
  listed->SetUserPurchaseCount(bought.GetUserPurchaseCount());
  return !listed->IsUsedUp() && !listed->Redeemable.ShowCount() && !RequiresRefreshOnPurchase() &&
         std::ranges::none_of(StoreItems, &StoreItem::RequiresRefreshOnPurchase);
}

bool Product::TakeForeignPurchase(const StoreItem& bought) const {
  const std::shared_ptr<StoreItem> listed = FindItem(bought.GetId());
  // Compares addresses, not ids: the same object means that the purchase was begun on this item,
  // and its buyer handles the result.
  if (!listed || listed.get() == &bought) return false;
  listed->SetUserPurchaseCount(bought.GetUserPurchaseCount());
  return true;
}

std::optional<Product> FindProduct(const std::vector<Product>& products, const std::string& id) {
  const auto found = std::ranges::find(products, id, &Product::GetId);
  return found == products.end() ? std::nullopt : std::optional(*found);
}

std::vector<DateTime> GetEnds(const std::vector<Product>& products) {
  // The list is unsorted and may hold dates that have already passed.
  std::vector<DateTime> ends;
  for (const Product& product : products) {
    if (product.DoesExpire()) ends.push_back(product.GetExpirationDate());
    for (const auto& item : product.StoreItems)
      if (const auto end = item->Redeemable.GetExpirationDate()) ends.push_back(*end);
  }
  return ends;
}

ProductPurchasedEvent::ProductPurchasedEvent(std::shared_ptr<StoreItem> item, int purchaseCount)
    : PurchasedStoreItem(std::move(item)) {
  if (purchaseCount != 0) PurchasedStoreItem->SetUserPurchaseCount(purchaseCount);
}

// ---- Stores

static constexpr auto SORT_ORDER = [](const auto& each) { return each.Data.SortOrder; };

static std::vector<Product> SortedProducts(const std::vector<ProductData>& records,
                                           const std::string& categoryId,
                                           const PackDefinitionsById& packDefinitions,
                                           const CountsById& purchaseCounts) {
  std::vector<Product> products;
  for (const ProductData& record : records)
    products.emplace_back(record, categoryId, packDefinitions, purchaseCounts);
  // This sort isn't stable, so products with equal SortOrder may come in any order.
  std::ranges::sort(products, {}, SORT_ORDER);
  return products;
}

// Products is built from the member Data, so Data must stay declared first.
Category::Category(CategoryData data, const PackDefinitionsById& packDefinitions,
                   const CountsById& purchaseCounts)
    : Data(std::move(data)),
      Products(SortedProducts(Data.Products, Data.ID, packDefinitions, purchaseCounts)) {}

// These products have an empty category id, and their items start with a purchase count of 0.
DynamicStore::DynamicStore(const DynamicStoreData& data)
    : Products(SortedProducts(data.Products, "", data.PackDefinitions, {})) {}

Store::Store(const StoreData& data) {
  for (const CategoryData& category : data.Categories)
    Categories.emplace_back(category, data.PackDefinitions, data.StoreProfileData.PurchaseCounts);
  std::ranges::sort(Categories, {}, SORT_ORDER);
}

// The products are copied but still share their items with the store. A product listed in two
// categories appears twice, and FindProduct then takes the first.
std::vector<Product> Store::GetAllProducts() const {
  std::vector<Product> products;
  for (const Category& category : Categories)
    products.insert(products.end(), category.Products.begin(), category.Products.end());
  return products;
}
}  // namespace Corvid
