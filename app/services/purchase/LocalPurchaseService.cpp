#include "app/services/purchase/LocalPurchaseService.h"

#include "app/core/config/ConfigManager.h"
#include "app/core/config/IniSettings.h"
#include "app/core/text/TermLookup.h"
#include "app/net/Call.h"
#include "app/net/Request.h"
#include "app/ui/popups/Ask.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/choosers/ButtonListPopup.h"
#include "engine/base/Crypto.h"
#include "engine/base/Time.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/text/Format.h"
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
RECORD(LocalPrice, FIELD(Code, "code"), FIELD(Description, "des"), FIELD(Price, "price"))
RECORD(LocalPriceList, FIELD(Prices, "iaps"))

PurchaseServices::PurchaseServices() : Service(std::make_shared<LocalPurchaseService>()) {}

// Under it stands the receipt of a purchase until that is confirmed.
static std::string UnconfirmedKey(const std::string& code) {
  return "local_purchase_" + code;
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
  if (isSet("Unavailable") || RealTime() < availableFrom ||
      !IniSettings::Get(ConfigSection::API, "UseSandbox", false))
    co_return PlatformStartFailure::PurchasingUnavailable;

  const auto reply = co_await Call<LocalPriceList>("store://iaps/find", Request());
  if (!reply) co_return PlatformStartFailure::NoProductsAvailable;
  products.clear();
  for (const LocalPrice& entry : reply.Data->Prices)
    if (std::ranges::count(knownCodes, entry.Code) > 0)
      products.push_back({.Id = entry.Code,
                          .Title = entry.Description,
                          .Description = entry.Description,
                          .PriceText = Format("${0:N2}", entry.Price),
                          .CurrencyCode = "USD",
                          .Price = entry.Price});
  Forget(TellOfUnconfirmed());
  co_return std::nullopt;
}

std::optional<PlatformProduct> LocalPurchaseService::FindProduct(const std::string& code) const {
  const auto found = std::ranges::find(products, code, &PlatformProduct::Id);
  return found == products.end() ? std::nullopt : std::optional(*found);
}

// ---- Purchases

Task<> LocalPurchaseService::AskHowItEnds(std::string code) {
  using Style = PopupButtonData::Style;
  enum { PAY, MISHAP };

  co_await NextFrame();
  const std::optional<PlatformProduct> product = FindProduct(code);
  if (!product) co_return Fail(code, PlatformPurchaseFailure::ProductUnavailable);
  if (Secrets.Has(UnconfirmedKey(code))) co_return Fail(code, PlatformPurchaseFailure::DuplicateTransaction);

  const std::optional<int> choice =
      co_await Ask(PopupWindowData{.Title = product->Title,
                                   .Message = TermLookup::Get("LocalPurchase/BODY"),
                                   .Buttons = {{TermLookup::Get("LocalPurchase/PAY", product->PriceText)},
                                               {TermLookup::Get("LocalPurchase/MISHAP"), {}, Style::Muted},
                                               {TermLookup::Get("Common/Cancel"), {}, Style::Muted, true}}});
  if (choice == PAY) co_return co_await Charge(code, 0);
  if (choice == MISHAP) co_return co_await AskForMishap(code);
  Fail(code, PlatformPurchaseFailure::UserCancelled);
}

Task<> LocalPurchaseService::AskForMishap(std::string code) {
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

  // Only the popup holds it: when that goes without a choice, the purchase is cancelled.
  auto answer = std::make_shared<Completion<std::optional<int>>>(nullptr, std::nullopt);
  const Task<std::optional<int>> chosen = answer->Answer();
  PopupManager::Instance()->InstantiateButtonListPopup(
      options, [answer = std::move(answer)](int index) { answer->Complete(index); }, {});

  const std::optional<int> choice = co_await chosen;
  if (choice == LATE) co_return co_await Charge(code, LATE_SECONDS);
  if (choice != NEVER) Fail(code, choice ? FAILURES[*choice - FIRST_FAILURE] : UserCancelled);
}

Task<> LocalPurchaseService::Charge(std::string code, double secondsUntilTold) {
  const std::string receipt = MakeReceipt(code);
  Secrets.SetText(UnconfirmedKey(code), receipt);
  co_await Delay(secondsUntilTold, Clock::Real);
  if (Secrets.GetText(UnconfirmedKey(code)) == receipt) Purchased.Raise(code, receipt);
}

void LocalPurchaseService::Fail(const std::string& code, PlatformPurchaseFailure reason) {
  if (reason == PlatformPurchaseFailure::PurchasingUnavailable)
    availableFrom = RealTime() + UNAVAILABLE_SECONDS;
  PurchaseFailed.Raise(code, reason);
}

Task<> LocalPurchaseService::TellOfUnconfirmed() {
  co_await NextFrame();
  for (const std::string& code : std::vector(knownCodes))
    if (Secrets.Has(UnconfirmedKey(code))) Purchased.Raise(code, Secrets.GetText(UnconfirmedKey(code)));
}

void LocalPurchaseService::ConfirmPendingPurchase(const std::string& code) {
  Secrets.Delete(UnconfirmedKey(code));
}
}  // namespace Corvid
