// IPurchaseService: the outside service that takes a user's money. It never answers inside a call. A platform
// puts its own in place of the local form.
#pragma once
#include "app/Corvid.h"
#include "engine/base/Singleton.h"

namespace Corvid {
// Something that can be bought again and again, worded and priced for this user.
struct PlatformProduct {
  std::string Id;  // the product's code
  bool IsAvailable = true;
  std::string Title, Description, PriceText, CurrencyCode;
  double Price = 0;
};

// One attempt to buy a product. The platform keeps the app's reference with the payment: by that alone an
// answer is known, however late it comes and whoever is signed in then.
struct PlatformOrder {
  std::string Code, Reference;
  bool operator==(const PlatformOrder&) const = default;
};

BOOST_DEFINE_ENUM_CLASS(PlatformStartFailure, PurchasingUnavailable, NoProductsAvailable, AppNotKnown)
BOOST_DEFINE_ENUM_CLASS(PlatformPurchaseFailure, PurchasingUnavailable, ExistingPurchasePending,
                        ProductUnavailable, SignatureInvalid, UserCancelled, PaymentDeclined,
                        DuplicateTransaction, Unknown)

class IPurchaseService {
 public:
  // Nothing when all went well.
  using StartResult = std::optional<PlatformStartFailure>;

  virtual ~IPurchaseService() = default;

  virtual Task<StartResult> Initialize(std::vector<std::string> codes) = 0;
  // Fetches the products of the codes that the service was initialized with, once more.
  virtual Task<StartResult> FetchProducts() = 0;
  virtual std::optional<PlatformProduct> FindProduct(const std::string& code) const = 0;

  // Purchased or PurchaseFailed follows, however late. It may also be that neither does.
  virtual void InitiatePurchase(const PlatformOrder& order) = 0;
  // Until an order is confirmed its code can't be bought again,
  // and Purchased tells of it after each initialization.
  virtual void ConfirmPendingPurchase(const PlatformOrder& order) = 0;

  // Comes with a receipt: JSON with "Store", "TransactionID" and "Payload".
  Engine::Event<const PlatformOrder&, const std::string&> Purchased;
  Engine::Event<const PlatformOrder&, PlatformPurchaseFailure> PurchaseFailed;
};

struct PurchaseServices : Singleton<PurchaseServices> {
  PurchaseServices();

  std::shared_ptr<IPurchaseService> Service;
};
}  // namespace Corvid
