#include "app/services/purchase/LocalPurchaseService.h"

#include "app/core/config/ConfigManager.h"
#include "app/core/text/TermLookup.h"
#include "app/net/Call.h"
#include "app/net/Request.h"
#include "app/services/LocalServices.h"
#include "app/ui/popups/Ask.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/choosers/ButtonListPopup.h"
#include "engine/base/Crypto.h"
#include "engine/base/Time.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/text/Text.h"
#include "engine/device/Preferences.h"

namespace Corvid {
struct LocalPrice {
  std::string Code, Description;
  double Price = 0;
};
struct LocalPriceList {
  std::vector<LocalPrice> Prices;
};
struct LocalPayment {
  std::string Reference, Receipt;
};
RECORD(LocalPayment, FIELD(Reference), FIELD(Receipt))
RECORD(LocalPrice, FIELD(Code, "code"), FIELD(Description, "des"), FIELD(Price, "price"))
RECORD(LocalPriceList, FIELD(Prices, "iaps"))

PurchaseServices::PurchaseServices() : Service(std::make_shared<LocalPurchaseService>()) {}

// A payment is stored under this key until it is confirmed.
static std::string UnconfirmedKey(const std::string& code) {
  return "local_purchase_" + code;
}

static std::optional<LocalPayment> FindUnconfirmed(const std::string& code) {
  if (!Secrets.Has(UnconfirmedKey(code))) return std::nullopt;
  return ReadJson<LocalPayment>(Secrets.GetText(UnconfirmedKey(code)));
}

static bool IsUnconfirmed(const PlatformOrder& order) {
  const std::optional<LocalPayment> payment = FindUnconfirmed(order.Code);
  return payment && payment->Reference == order.Reference;
}

static std::string MakeReceipt(const std::string& code) {
  const std::string key = ConfigManager::Get(ConfigSection::Application, "RequestSigningKey", std::string());
  const std::string order = "LOCAL." + NewGuid(), token = Base64(HmacSha256(key, order + ":" + code));
  const std::string purchase = serialize(Json{{"orderId", order},
                                              {"packageName", "local"},
                                              {"productId", code},
                                              {"purchaseTime", std::int64_t(UtcNow().UnixSeconds() * 1000)},
                                              {"purchaseState", 0},
                                              {"purchaseToken", token}});
  const Json payload{{"json", purchase}, {"signature", Base64(HmacSha256(key, purchase))}};
  return serialize(Json{{"Store", "GooglePlay"}, {"TransactionID", order}, {"Payload", serialize(payload)}});
}

// ---- Products

Task<IPurchaseService::StartResult> LocalPurchaseService::Initialize(std::vector<std::string> codes) {
  knownCodes = std::move(codes);
  return FetchProducts();
}

Task<IPurchaseService::StartResult> LocalPurchaseService::FetchProducts() {
  co_await NextFrame();
  const auto isSet = [](std::string_view state) {
    return ConfigManager::Get(ConfigSection::Store, "LocalPurchasing", std::string()) == state;
  };
  co_await Until([&] { return !isSet("Silent"); });
  if (isSet("Unavailable") || RealTime() < availableFrom || !LocalServices::HasSandbox())
    co_return PlatformStartFailure::PurchasingUnavailable;

  const auto reply = co_await Call<LocalPriceList>(Asks("store://iaps/find"), Request());
  if (!reply) co_return PlatformStartFailure::NoProductsAvailable;
  products.clear();
  for (const LocalPrice& entry : reply.Data->Prices)
    if (std::ranges::count(knownCodes, entry.Code) > 0)
      products.push_back({.Id = entry.Code,
                          .Title = entry.Description,
                          .Description = entry.Description,
                          .CurrencyCode = "USD",
                          .Price = entry.Price});
  Forget(TellOfUnconfirmed());
  co_return std::nullopt;
}

std::optional<PlatformProduct> LocalPurchaseService::FindProduct(const std::string& code) const {
  const auto found = std::ranges::find(products, code, &PlatformProduct::Id);
  if (found == products.end()) return std::nullopt;
  PlatformProduct product = *found;
  product.PriceText = TermLookup::Get("LocalPurchase/PRICE", product.Price);  // the language may have changed
  return product;
}

// ---- Purchases

Task<> LocalPurchaseService::AskHowItEnds(PlatformOrder order) {
  using Style = PopupButtonData::Style;
  enum { PAY, MISHAP };

  co_await NextFrame();
  const std::optional<PlatformProduct> product = FindProduct(order.Code);
  if (!product) co_return Fail(order, PlatformPurchaseFailure::ProductUnavailable);
  if (FindUnconfirmed(order.Code)) co_return Fail(order, PlatformPurchaseFailure::DuplicateTransaction);

  const std::optional<int> choice =
      co_await Ask(PopupWindowData{.Title = product->Title,
                                   .Message = TermLookup::Get("LocalPurchase/BODY"),
                                   .Buttons = {{TermLookup::Get("LocalPurchase/PAY", product->PriceText)},
                                               {TermLookup::Get("LocalPurchase/MISHAP"), {}, Style::Muted},
                                               {TermLookup::Get("Common/Cancel"), {}, Style::Muted, true}}});
  if (choice == PAY) co_return co_await Charge(order, 0);
  if (choice == MISHAP) co_return co_await AskForMishap(order);
  Fail(order, PlatformPurchaseFailure::UserCancelled);
}

Task<> LocalPurchaseService::AskForMishap(PlatformOrder order) {
  using enum PlatformPurchaseFailure;
  enum { LATE, NEVER, FIRST_FAILURE };
  static constexpr PlatformPurchaseFailure FAILURES[] = {PaymentDeclined,
                                                         PurchasingUnavailable,
                                                         ExistingPurchasePending,
                                                         ProductUnavailable,
                                                         SignatureInvalid,
                                                         DuplicateTransaction,
                                                         Unknown};

  std::vector<std::string> options{TermLookup::Get("LocalPurchase/LATE"),
                                   TermLookup::Get("LocalPurchase/NEVER")};
  for (const PlatformPurchaseFailure failure : FAILURES)
    options.push_back(TermLookup::Get("LocalPurchase/" + std::string(EnumName(failure))));

  // Only the popup holds the answer: when it goes without a choice, the purchase is cancelled.
  auto answer = std::make_shared<Completion<std::optional<int>>>(nullptr, std::nullopt);
  const Task<std::optional<int>> chosen = answer->Answer();
  PopupManager::Instance()->InstantiateButtonListPopup(
      options, [answer = std::move(answer)](int index) { answer->Complete(index); }, {});

  const std::optional<int> choice = co_await chosen;
  if (choice == LATE) co_return co_await Charge(order, LATE_SECONDS);
  if (choice != NEVER) Fail(order, choice ? FAILURES[*choice - FIRST_FAILURE] : UserCancelled);
}

Task<> LocalPurchaseService::Charge(PlatformOrder order, double secondsUntilTold) {
  const LocalPayment payment{order.Reference, MakeReceipt(order.Code)};
  Secrets.SetText(UnconfirmedKey(order.Code), WriteJson(payment));
  co_await Delay(secondsUntilTold, Clock::Real);
  if (IsUnconfirmed(order)) Purchased.Raise(order, payment.Receipt);
}

void LocalPurchaseService::Fail(const PlatformOrder& order, PlatformPurchaseFailure reason) {
  if (reason == PlatformPurchaseFailure::PurchasingUnavailable)
    availableFrom = RealTime() + UNAVAILABLE_SECONDS;
  PurchaseFailed.Raise(order, reason);
}

Task<> LocalPurchaseService::TellOfUnconfirmed() {
  co_await NextFrame();
  for (const std::string& code : std::vector(knownCodes))
    if (const auto payment = FindUnconfirmed(code))
      Purchased.Raise({code, payment->Reference}, payment->Receipt);
}

void LocalPurchaseService::ConfirmPendingPurchase(const PlatformOrder& order) {
  if (IsUnconfirmed(order)) Secrets.Delete(UnconfirmedKey(order.Code));
}
}  // namespace Corvid
