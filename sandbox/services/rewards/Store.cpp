// Store: what is on sale to the acting collector now, and its purchase for coins, gems or a receipt.
#include "sandbox/services/rewards/Store.h"

#include <algorithm>

#include "engine/base/Crypto.h"
#include "sandbox/Service.h"
#include "sandbox/Times.h"
#include "sandbox/accounts/Profiles.h"
#include "sandbox/books/Books.h"
#include "sandbox/books/Ledger.h"
#include "sandbox/world/Customizations.h"
#include "sandbox/world/Packs.h"
#include "sandbox/world/Stores.h"

namespace Sandbox {
namespace {

// Each product is judged for the acting collector through Ware, which shifts renewed dates and
// counts purchases in the ledger. Window builds the listings from wares and gathers the packs and
// customizations that they name, so Answer has to run after the last Show. A purchase goes through
// SellItem, which refuses items with an in-app code, or through SellForReceipt, which checks the
// receipt and remembers its answer. Both end in Sell, which makes the remaining checks, takes the
// payment and gives the reward.
constexpr int PACK_SOLD_OUT = 10008, NOT_ENOUGH_CURRENCY = 10011;

// The answer that each receipt got, by the number of its order. Orders count across the editions.
const Collection RECEIPTS{"receipts", {}};
constexpr std::string_view RECEIPTS_EDITION = "all";

// A field that is missing, or of another kind, reads as empty.
template <class T>
T FieldOr(const json::object& document, std::string_view key) {
  const json::value* field = document.if_contains(key);
  if (!field) return T();
  auto read = json::try_value_to<T>(*field);
  return read ? std::move(*read) : T();
}

// Sell books under this text, and Bought and Sold count by it. If one of them used another, limits
// and stock would no longer notice the sales.
std::string ItemSource(const json::object& item) {
  return "item/" + FieldOr<std::string>(item, "id");
}

// A ware is one product as the acting collector finds it now.
class Ware {
 public:
  Ware(Call& call, json::object document) : call(call), product(std::move(document)) {
    const auto round = Engine::TimeSpan::FromHours(FieldOr<int>(product, "renewal_hours"));
    // A product without renewal keeps its stored dates and the default roundBegan. Leaving here
    // also keeps the remainder below from dividing by zero.
    if (round == Engine::TimeSpan()) return;
    // Rounds are measured from the zero of the clock, not from the release of the product, so
    // products with equal renewal_hours turn over together. With 24 hours and a clock 50 hours
    // past its zero, the remainder is 2, and the round began at 48.
    roundBegan = call.Now() - Engine::TimeSpan(call.Now().Ticks() % round.Ticks());
    // Only the dates that the product lists are replaced: release_at by the beginning of the
    // round, another by its end. This changes the ware's own copy, which IsInSeason and the
    // listings then read.
    for (const std::string& date : FieldOr<std::vector<std::string>>(product, "renewed_dates"))
      product[date] = TimeText(date == "release_at" ? roundBegan : roundBegan + round);
  }

  const json::object& Product() const { return product; }

  // The release belongs to the season and the end doesn't: what expires at 12:00 is gone at 12:00
  // sharp. A missing date leaves its side open.
  bool IsInSeason() const {
    const json::value *release = product.if_contains("release_at"), *end = product.if_contains("expires_at");
    return (!release || TimeOf(*release) <= call.Now()) && (!end || call.Now() < TimeOf(*end));
  }

  // The collector needs every one of the profile_tags and none of the restricted ones. A missing
  // or empty list turns nobody away.
  bool IsFor(const json::array& tags) const {
    const auto isOwn = [&](const json::value& tag) { return std::ranges::count(tags, tag) > 0; };
    return std::ranges::all_of(FieldOr<json::array>(product, "profile_tags"), isOwn) &&
           std::ranges::none_of(FieldOr<json::array>(product, "restricted_profile_tags"), isOwn);
  }

  json::object Item(std::string_view id) const {
    for (const json::value& item : product.at("store_items").as_array())
      if (item.at("id").as_string() == id) return item.as_object();
    throw Refusal(NOT_FOUND, "This product has no such item.");
  }

  // Counts from the beginning of the current round, so a purchase limit starts afresh with each
  // round.
  int Bought(const json::object& item) const { return Ledger(call).Count(ItemSource(item), roundBegan); }

  bool IsAtLimit(const json::object& item) const {
    // A limit that is missing or 0 means that there is none.
    const int limit = FieldOr<int>(item, "purchase_limit");
    return limit > 0 && Bought(item) >= limit;
  }

  // The stock is shared: sales to all collectors count.
  int Sold(const json::object& item) const {
    // Unlike Bought, this has no beginning date, so a new round doesn't refill the stock.
    return call.All().Count(LEDGER, call.Edition(),
                            {.Filter = {{"source", ItemSource(item)}, {"is_given", true}}});
  }

  bool IsSoldOut(const json::object& item) const {
    // Without a stock field, only the status can make an item sold out. A stock of 0 is sold out
    // from the start.
    return FieldOr<std::string>(item, "status") == "sold_out" ||
           (item.contains("stock") && Sold(item) >= AmountOf(item.at("stock")));
  }

 private:
  // Held by reference, so a ware mustn't outlive its call.
  Call& call;
  json::object product;
  Engine::DateTime roundBegan;
};

json::array OwnTags(Call& call) {
  return SeenProfile(call, call.Profile()).at("data").at("profile_tags").as_array();
}

// Gathers products for an answer, and the packs and customizations that their items name.
class Window {
 public:
  // An answer that doesn't tell the collector's purchases calls an item that has reached its limit sold out.
  enum Purchases { Untold, Told };

  Window(Call& call, Purchases purchases) : call(call), tags(OwnTags(call)), areTold(purchases == Told) {}

  json::array Show(json::object filter, const std::function<bool(const json::object&)>& isWanted = {}) {
    const Query query{.Filter = std::move(filter), .Sorts = json::array{json::object{{"sort_order", true}}}};
    json::array shown;
    for (json::value& document :
         call.ById(STORE_PRODUCTS, call.All().Find(STORE_PRODUCTS, call.Edition(), query).Ids)) {
      // The ware takes over the document and renews its dates first, so the season and isWanted
      // are judged by the current round.
      const Ware ware(call, std::move(document.as_object()));
      if (ware.IsInSeason() && ware.IsFor(tags) && (!isWanted || isWanted(ware.Product())))
        shown.push_back(Describe(ware));
    }
    return shown;
  }

  json::value Answer(std::string_view key, json::array list) const {
    json::object answer = {
        {"pack_definitions", packs},
        {"customization_definitions", call.ById(CUSTOMIZATION_DEFINITIONS, customizations)}};
    answer[key] = std::move(list);
    if (areTold) answer["profile_data"].emplace_object()["store_item_purchases"] = purchaseCounts;
    return answer;
  }

 private:
  json::object Describe(const Ware& ware) {
    json::object product = ware.Product();
    for (json::value& entry : product["store_items"].as_array()) {
      json::object& item = entry.as_object();
      // Marks only the copy for the answer. With a limit of 2 and 2 bought, an Untold window shows
      // the item as sold out, while a Told one leaves its status and reports the 2.
      if (ware.IsSoldOut(item) || (!areTold && ware.IsAtLimit(item))) item["status"] = "sold_out";
      // An item that wasn't bought in this round gets no entry, so a missing one means 0.
      if (const int bought = ware.Bought(item)) purchaseCounts[item["id"].as_string()] = bought;
      NoteContents(ware, item);
    }
    return product;
  }

  void NoteContents(const Ware& ware, const json::object& item) {
    const json::object& reward = item.at("redeemable").as_object();
    for (const auto& [id, count] : FieldOr<json::object>(reward, "packs")) {
      // A pack is fetched once for the window, however many items hold it. Only an item with a
      // stock adds the counters below, so a pack found just in unlimited items keeps its plain
      // definition.
      if (!packs.contains(id)) packs[id] = call.Get(PACK_DEFINITIONS, id);
      if (!item.contains("stock")) continue;
      json::object& pack = packs[id].as_object();
      pack["show_count"] = true;
      pack["max_purchase_count"] = item.at("stock");
      pack["sold_count"] = ware.Sold(item);
    }
    for (const auto& [type, ids] : FieldOr<json::object>(reward, "customization_unlocks"))
      for (const json::value& id : ids.as_array()) customizations.emplace_back(id.as_string());
  }

  Call& call;
  const json::array tags;
  const bool areTold;
  json::object packs, purchaseCounts;
  std::vector<std::string> customizations;
};

json::value WholeStore(Call& call) {
  Window window(call, Window::Told);
  json::array categories =
      call.ById(STORE_CATEGORIES, call.All().Find(STORE_CATEGORIES, call.Edition(), call.Asked()).Ids);
  for (json::value& category : categories) {
    // One window serves all categories, so the packs and purchases of each end up in the single
    // answer below.
    json::array products = window.Show({{"category_id", category.at("id")}});
    category.as_object()["products"] = std::move(products);
  }
  return window.Answer("categories", std::move(categories));
}

// Finds the products that hold one of the cards, or a pack that may hold one.
json::value ProductsWithCards(Call& call) {
  const json::value cards = call.Filter("collectible_ids");
  // holdsOne reads the cards with get_array, which doesn't check the kind in Boost.JSON, so
  // anything but an array has to be stopped here.
  if (!cards.is_array()) throw Refusal(MISSING_FIELD, "The filter \"collectible_ids\" has to list cards.");

  const Query holding{.Filter = {{"card_ids", json::object{{"has_any", cards}}}}};
  const std::vector<std::string> packs = call.All().Find(PACK_DEFINITIONS, call.Edition(), holding).Ids;
  // The packs that may hold a card were looked up once beforehand, so each item is compared by ids
  // alone. Entries of the filter that aren't texts match nothing.
  const auto holdsOne = [&](const json::value& item) {
    const json::object& reward = item.at("redeemable").as_object();
    const auto itsPacks = FieldOr<json::object>(reward, "packs"),
               itsCards = FieldOr<json::object>(reward, "collectibles");
    return std::ranges::any_of(packs, [&](const std::string& id) { return itsPacks.contains(id); }) ||
           std::ranges::any_of(cards.get_array(), [&](const json::value& id) {
             return id.is_string() && itsCards.contains(id.get_string());
           });
  };
  Window window(call, Window::Untold);
  // The empty filter goes through all products, and the function then keeps those with at least
  // one fitting item. Show is an argument, so it has finished before Answer reads what it
  // gathered.
  return window.Answer("products", window.Show({}, [&](const json::object& product) {
    return std::ranges::any_of(product.at("store_items").as_array(), holdsOne);
  }));
}

json::value ShowcasedProducts(Call& call) {
  Window window(call, Window::Untold);
  return window.Answer("showcase_products", window.Show({{"is_showcased", true}}));
}

template <Window::Purchases PURCHASES>
json::value ProductsById(Call& call) {
  Window window(call, PURCHASES);
  return window.Answer("products", window.Show({{"id", call.Filter("id")}}));
}

// Refuses a receipt that the platform hasn't made.
json::object VerifiedReceipt(Call& call) {
  auto receipt = FieldOr<json::object>(call.Body(), "receipt");
  const std::string purchase =
      FieldOr<std::string>(receipt, "orderId") + ":" + FieldOr<std::string>(receipt, "productId");
  // The token has to be the Base64 form of an HMAC-SHA256 over order and product: for order "A1"
  // and product "p1", the signed text is "A1:p1". Changing either one means that the token no
  // longer fits.
  if (FieldOr<std::string>(receipt, "purchaseToken") !=
      Engine::Base64(Engine::HmacSha256(call.GetSettings().SigningKey, purchase)))
    throw Refusal(MODEL_VALIDATION, "This receipt isn't valid.");
  return receipt;
}

std::string IapCodeOf(const json::object& item) {
  return FieldOr<std::string>(item.at("currency_cost").as_object(), "iap");
}

json::object Sell(Call& call, const Ware& ware, const json::object& item) {
  // The refusals come before payment, so a sale that fails here has taken and given nothing. The
  // season isn't checked, because receipts may come later than that; SellItem does it for itself.
  if (!ware.IsFor(OwnTags(call))) throw Refusal(NOT_FOUND, "This isn't on sale for you.");
  if (ware.IsSoldOut(item)) throw Refusal(PACK_SOLD_OUT, "This is sold out.");
  if (ware.IsAtLimit(item)) throw Refusal(PACK_SOLD_OUT, "You have bought as many of these as one may.");

  const json::object &cost = item.at("currency_cost").as_object(),
                     &reward = item.at("redeemable").as_object();
  // Paying comes before giving, so whoever has too little is refused before they get anything. A
  // currency that the cost leaves out reads as 0, so an item that names none of the three takes
  // nothing.
  call.Pay({FieldOr<int>(cost, "coins"), FieldOr<int>(cost, "gems"), FieldOr<int>(cost, "tickets")},
           ItemSource(item), NOT_ENOUGH_CURRENCY);
  json::object grant = call.Give(reward, ItemSource(item));

  // A pack is listed once for each copy: a count of 3 puts its id in three times, so the deed
  // tells how many were bought.
  std::vector<std::string> packs;
  for (const auto& [id, count] : FieldOr<json::object>(reward, "packs"))
    packs.insert(packs.end(), AmountOf(count), std::string(id));
  call.Did(Deed::PackPurchased, packs);
  call.Did(Deed::ItemPurchased, {FieldOr<std::string>(ware.Product(), "id")});
  // The count is read after the sale, so it includes this purchase.
  return {{"redemption_response", std::move(grant)},
          {"currency_cost", cost},
          {"purchase_count", ware.Bought(item)}};
}

// A known receipt gets its former answer, whatever has become of the product since.
json::object AnswerAgain(Call& call, const json::object& known) {
  if (known.at("profile_id").as_string() != call.Profile())
    throw Refusal(MODEL_VALIDATION, "This receipt has been used by somebody else.");
  json::object answer = known.at("answer").as_object();
  // The stored answer holds the profile as it was at the sale. Only this part is replaced by the
  // present one; the rest is repeated as it was.
  answer["redemption_response"].as_object()["user_profile"] = SeenProfile(call, call.Profile());
  return answer;
}

// A product that was paid for is given also when its offer has ended since: a receipt may be long on its way.
json::object SellForReceipt(Call& call) {
  const json::object receipt = VerifiedReceipt(call);
  const auto order = FieldOr<std::string>(receipt, "orderId");
  // This comes before Sell, so a receipt that is sent twice is paid out once.
  if (const auto known = call.All().Get(RECEIPTS, RECEIPTS_EDITION, order)) return AnswerAgain(call, *known);

  const Ware ware(call, call.Get(STORE_PRODUCTS, call.Text("product_id")));
  const json::object item = ware.Item(call.Text("store_item_id"));
  // The first test matters when the receipt names no productId: that reads as empty, just like the
  // code of an item that isn't sold in this way, and the two would match.
  if (IapCodeOf(item).empty() || IapCodeOf(item) != FieldOr<std::string>(receipt, "productId"))
    throw Refusal(MODEL_VALIDATION, "This receipt isn't for this item.");
  const json::object answer = Sell(call, ware, item);
  // Stored only once the sale has gone through. A receipt whose sale was refused, say for a limit,
  // stays unknown and can be sent again.
  call.All().Put(RECEIPTS, RECEIPTS_EDITION,
                 {{"id", order}, {"profile_id", call.Profile()}, {"answer", answer}});
  return answer;
}

json::value Purchase(Call& call) {
  // A receipt that is missing, empty or not an object counts as none, and the purchase then has to
  // be for coins, gems or nothing.
  if (!FieldOr<json::object>(call.Body(), "receipt").empty()) return SellForReceipt(call);
  return SellItem(call, call.Text("product_id"), call.Text("store_item_id"));
}

void Store(Service& service) {
  service.Post("store", WholeStore);
  service.Post("dynamic_store/find", ProductsWithCards);
  service.Post("showcase_products", ShowcasedProducts);
  service.Post("products/find_by_id", ProductsById<Window::Untold>);
  service.Post("products/find_by_id_for_profile", ProductsById<Window::Told>);
  service.Find("iaps/find", IN_APP_PURCHASES);
  service.Post("purchase", Purchase);
}

const ServiceFile STORE_FILE{"store", Store};

}  // namespace

json::object SellItem(Call& call, const std::string& product, const std::string& itemId) {
  const Ware ware(call, call.Get(STORE_PRODUCTS, product));
  const json::object item = ware.Item(itemId);
  // Sell doesn't look at the in-app code. Without this line, an item that costs only such a
  // purchase would be given for nothing.
  if (!IapCodeOf(item).empty()) throw Refusal(MODEL_VALIDATION, "This is sold only for a receipt.");
  if (!ware.IsInSeason()) throw Refusal(NOT_FOUND, "This isn't on sale any more.");
  return Sell(call, ware, item);
}

}  // namespace Sandbox
