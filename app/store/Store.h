// Store: what is on sale, over the records that the server sent. Its times go by the device's clock.
#pragma once
#include "app/store/StoreData.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
// One reward with one price. All copies of a product share its items, and so how often each was bought.
struct StoreItem {
  StoreItem(StoreItemData data, std::string categoryId, std::string productId,
            const PackDefinitionsById& packDefinitions = {});

  const std::string& GetId() const { return Data.Id; }
  // Packs of one kind go by their title, and all else by the product's name. Without that, the contents tell.
  std::string GetName() const;
  bool IsIap() const { return Data.CurrencyCost.IsIap(); }

  int GetUserPurchaseCount() const { return userPurchaseCount; }
  void SetUserPurchaseCount(int count) { userPurchaseCount = count; }
  int GetPurchaseLimitCount() const { return Data.PurchaseLimit; }
  bool IsAtPurchaseLimit() const { return userPurchaseCount == Data.PurchaseLimit; }
  // The item has a limit, and the user has reached that.
  bool IsUsedUp() const { return Data.PurchaseLimit > 0 && userPurchaseCount >= Data.PurchaseLimit; }

  bool IsSoldOut() const { return Data.Status ? *Data.Status == "sold_out" : Redeemable.IsSoldOut(); }
  bool IsPurchasable() const { return !Redeemable.IsExpired() && !IsSoldOut(); }
  bool RequiresPurchaseConfirmation() const {
    return Data.CurrencyCost.Gems > 0 || Data.CurrencyCost.Coins > 0;
  }
  bool RequiresRefreshOnPurchase() const {
    return Redeemable.HasCustomizations() || Redeemable.HasCollectibles();
  }

  StoreItemData Data;
  std::string CategoryId, ProductId;
  std::string ProductName;        // empty where the item came without its product
  Corvid::Redeemable Redeemable;  // also tells the item's stock and its end

 private:
  int userPurchaseCount = 0;
};

struct Product {
  // A product is new for this long after its release, and about to go for this long before its end.
  // Only whole hours count.
  static constexpr TimeSpan NotificationWindow = TimeSpan::FromHours(6);

  Product() = default;
  Product(ProductData data, std::string categoryId, const PackDefinitionsById& packDefinitions,
          const CountsById& purchaseCounts = {});

  const std::string& GetId() const { return Data.Id; }
  std::shared_ptr<StoreItem> FindItem(const std::string& id) const;

  // A date that can't be read counts as none.
  bool HasReleaseDate() const { return releaseDate != DateTime(); }
  DateTime GetReleaseDate() const { return releaseDate; }
  bool DoesExpire() const { return expirationDate != DateTime(); }
  DateTime GetExpirationDate() const { return expirationDate; }
  bool IsExpired() const;
  bool IsNew() const;
  bool IsExpiringSoon() const;

  bool AllStoreItemsSoldOut() const;
  bool ContainsPurchaseLimitedItem() const;
  bool RequiresRefreshOnPurchase() const {
    return !Data.ProfileTags.empty() || !Data.ProfileTagsRestricted.empty();
  }
  // Whether the signed-in user's tags allow the product.
  bool IsValidForUser() const;

  // Takes over how often one of the items has been bought.
  // False when that isn't all that has changed, so that the product has to be fetched again.
  bool TakePurchase(const StoreItem& bought) const;
  // Takes over a purchase that wasn't begun on this very item, such as a late one.
  // False when it was begun here, or is of another product.
  bool TakeForeignPurchase(const StoreItem& bought) const;

  ProductData Data;
  std::string CategoryId;  // empty where the product came without a category
  std::vector<std::shared_ptr<StoreItem>> StoreItems;

 private:
  DateTime releaseDate, expirationDate;
};

struct Category {
  Category() = default;
  Category(CategoryData data, const PackDefinitionsById& packDefinitions, const CountsById& purchaseCounts);

  const std::string& GetId() const { return Data.ID; }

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
  explicit DynamicStore(const DynamicStoreData& data);

  std::vector<Product> Products;  // sorted
};

// The first product with this id.
std::optional<Product> FindProduct(const std::vector<Product>& products, const std::string& id);

// When products and what they hold run out. Others may take their place then.
std::vector<DateTime> GetEnds(const std::vector<Product>& products);

// Raised when the server has granted a purchase. Its celebration follows.
struct ProductPurchasedEvent {
  // Any count but 0 is written into the item.
  ProductPurchasedEvent(std::shared_ptr<StoreItem> item, int purchaseCount);

  std::shared_ptr<StoreItem> PurchasedStoreItem;
};

// Raised when a product was fetched again, and nothing of it is left.
struct ProductSoldOutEvent {};

// Raised when the server has refused a purchase, or hasn't answered it: less may be on sale, or left for the
// user, than was fetched before. Whoever sold it hears of that anyway.
struct OffersOutdatedEvent {};
}  // namespace Corvid
