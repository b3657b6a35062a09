// Stores: a product in each state that the screens know.
#include "sandbox/world/Stores.h"

#include <fmt/format.h>

#include "sandbox/world/Customizations.h"
#include "sandbox/world/Editions.h"
#include "sandbox/world/Theme.h"

namespace Sandbox::World {
namespace {

// Builds each edition's stores: the categories, the products with their items, and the codes of
// what is sold for money. Offers lists the products in a fixed order, ProductDocument turns them
// into JSON and numbers them by their place, and FillStores hands the result to the documents.
// AddProductPictures walks the same list with the same numbers, so that the image names in the
// documents find their covers. The values of Shelf must follow the order of SHELVES, since ShelfId
// makes a category's id from either one.
enum Shelf { PackShelf, BundleShelf, CoinShelf, GemShelf };

// The place of a row gives the category's id and sort order: "Coins" stands third, as CoinShelf is
// 2, and becomes category-3. Packs and bundles are two categories of one store, and so are coins
// and gems.
constexpr struct {
  const char *Name, *Store, *Tag;
} SHELVES[] = {{"Packs", "store_front", "packs"},
               {"Bundles", "store_front", "bundles"},
               {"Coins", "currency", "do_not_change_coins"},
               {"Gems", "currency", "do_not_change_gems"}};

// An offer with an "iap" cost names one of these codes, so the two must be spelled alike. The ids
// follow the place in the list, which makes "big_weekend" iap-1.
constexpr struct {
  const char *Code, *Description;
  double Price;
} PLATFORM_PRODUCTS[] = {{"big_weekend", "Big Weekend", 9.99},   {"coins_1000", "Handful of coins", 0.99},
                         {"coins_6000", "Stack of coins", 4.99}, {"gems_100", "Pouch of gems", 0.99},
                         {"gems_550", "Casket of gems", 4.99},   {"gems_2400", "Hoard of gems", 19.99}};

// The offers below are mostly written by position, so the order of these fields matters. A
// LikePack of 0 means that the product has its own Cover.
struct Offer {
  Shelf On;
  std::string Name, Description;
  std::vector<json::object> Items;
  json::object More = {};  // further fields of its document
  // A product looks like the pack of this number, or has a cover of its own.
  int LikePack = 0;
  CoverData Cover = {};
};

// Cost and reward are set after the further fields, and so win over the same keys in them.
json::object StoreItem(json::object cost, json::object reward, json::object more = {}) {
  more["currency_cost"] = std::move(cost);
  more["redeemable"] = std::move(reward);
  return more;
}

// The key is the kind of payment, and the price depends on it: a number for "coins" or "gems",
// true for "free", a platform code for "iap".
json::object Costing(const char* key, json::value price) {
  json::object cost;
  cost[key] = std::move(price);
  return cost;
}

// For number 2 and count 3 this gives {"packs": {"…pack-2": 3}}, with the edition's prefix before
// "pack-2".
json::object PacksOf(const Edition& edition, int number, int count = 1) {
  json::object packs;
  packs[fmt::format("{}pack-{}", edition.Prefix, number)] = count;
  return {{"packs", std::move(packs)}};
}

// The date is the name of a field, "expires_at" or "release_at", and not a time. The offers that
// use this set no such time themselves.
json::object Renewed(int hours, const char* date, json::object more = {}) {
  more["renewal_hours"] = hours;
  more["renewed_dates"] = json::array{date};
  return more;
}

// The edition needs at least four sets, as set(3) is asked for. The last number of an offer is the
// pack whose picture it takes, which for the Premium product is that of its first item.
std::vector<Offer> PackOffers(const Edition& edition) {
  const auto set = [&](int place) { return edition.Sets[place].Name; };
  const auto packs = [&](int number, int count = 1) { return PacksOf(edition, number, count); };
  const auto leadingTo = [&](int place) {
    return json::object{{"is_showcased", true},
                        {"destinations", json::array{"sets:" + edition.Sets[place].Id, "collection"}}};
  };
  return {
      {PackShelf,
       set(0) + ", first printing",
       "6 cards of the new season",
       {StoreItem(Costing("coins", 1500), packs(1), {{"purchase_limit", 2}})},
       Renewed(6, "expires_at", leadingTo(0)),
       1},
      {PackShelf,
       set(1),
       "6 cards, many of them in motion",
       {StoreItem(Costing("gems", 120), packs(4))},
       Renewed(6, "release_at", leadingTo(1)),
       4},
      {PackShelf,
       set(0) + " Premium",
       "By the pack or by the box",
       {StoreItem(Costing("gems", 250), packs(2)), StoreItem(Costing("gems", 600), packs(2, 3)),
        StoreItem(Costing("coins", 2800), packs(3))},
       leadingTo(0),
       2},
      {PackShelf,
       set(0) + " Single",
       "One rare card, while stock lasts",
       {StoreItem(Costing("gems", 2000), packs(6), {{"stock", 137}})},
       {},
       6},
      {PackShelf,
       "Lucky Dip",
       "One a day: the next comes when this ends",
       {StoreItem(Costing("free", true), packs(5), {{"purchase_limit", 1}})},
       Renewed(24, "expires_at"),
       5},
      {PackShelf,
       set(3),
       "6 cards",
       {StoreItem(Costing("coins", 900), packs(7), {{"status", "sold_out"}})},
       {},
       7},
      {PackShelf,
       "Preseason",
       "6 cards",
       {StoreItem(Costing("coins", 500), packs(1))},
       {{"expires_at", "2020-01-01T00:00:00Z"}},
       1},
  };
}

std::vector<Offer> BundleOffers(const Edition& edition) {
  json::object weekend = PacksOf(edition, 1, 3), chest = PacksOf(edition, 2), gift = PacksOf(edition, 4);
  weekend["gems"] = 400;
  // The same tag stands in the gift's own "restricted_profile_tags" and in the "profile_tags" of
  // the Regulars' Box, so a change of its name has to be made in all three places.
  gift["profile_tags_added"] = json::array{"welcomed"};
  // PacksOf has already made "packs" an object with one pack-2. This adds two of pack-4 beside it.
  chest["packs"].as_object()[edition.Prefix + "pack-4"] = 2;
  // The reference points into the chest, and adding another key to the chest may move its values.
  // The cards are therefore filled in before the next key is set.
  json::object& cards = chest["collectibles"].emplace_object();
  // These are places in the edition's list of cards, which must hold at least 41.
  for (int card : {9, 26, 40}) cards[edition.Cards[card].Id] = 1;
  chest["customization_unlocks"].emplace_object()["avatar"] = json::array{AvatarId(15), AvatarId(16)};
  chest["coins"] = 2500;
  chest["gems"] = 50;

  const json::object once = {{"purchase_limit", 1}};
  return {
      {BundleShelf,
       "Big Weekend",
       "3 packs and 400 gems",
       {StoreItem(Costing("iap", "big_weekend"), weekend)},
       Renewed(7 * 24, "expires_at", {{"is_showcased", true}}),
       0,
       {.Color = 0xE0463B}},
      {BundleShelf,
       "Collector's Chest",
       "Something of everything",
       {StoreItem(Costing("gems", 900), chest, once)},
       {},
       0,
       {.Color = 0xF2B01E}},
      {BundleShelf,
       "Welcome Gift",
       "A first pack, almost for nothing",
       {StoreItem(Costing("coins", 100), gift)},
       {{"restricted_profile_tags", json::array{"welcomed"}}},
       0,
       {.Color = 0xE75698}},
      {BundleShelf,
       "Regulars' Box",
       "12 cards, for those we know",
       {StoreItem(Costing("coins", 2400), PacksOf(edition, 3))},
       {{"profile_tags", json::array{"welcomed"}}},
       0,
       {.Color = 0x1F6FEB}},
  };
}

std::vector<Offer> CurrencyOffers() {
  // The shelf decides both the currency of the reward and the heap on the cover. CoinShelf with
  // 6000 and 3 pieces gives {"coins": 6000} and a cover with 3 coins and no gems.
  const auto heap = [](Shelf shelf, const char* name, int amount, json::object cost, int pieces) {
    json::object reward;
    reward[shelf == CoinShelf ? "coins" : "gems"] = amount;
    return Offer{.On = shelf,
                 .Name = name,
                 .Items = {StoreItem(std::move(cost), std::move(reward))},
                 .Cover = {.Coins = shelf == CoinShelf ? pieces : 0, .Gems = shelf == GemShelf ? pieces : 0}};
  };
  return {heap(CoinShelf, "Handful of coins", 1000, Costing("iap", "coins_1000"), 1),
          heap(CoinShelf, "Stack of coins", 6000, Costing("iap", "coins_6000"), 3),
          heap(CoinShelf, "Trunk of coins", 10000, Costing("gems", 700), 6),
          heap(GemShelf, "Pouch of gems", 100, Costing("iap", "gems_100"), 1),
          heap(GemShelf, "Casket of gems", 550, Costing("iap", "gems_550"), 3),
          heap(GemShelf, "Hoard of gems", 2400, Costing("iap", "gems_2400"), 6)};
}

// Products have the ids "product-1", "product-2"…, their items "item-1-1", "item-1-2"… The ledger keeps them:
// a new product goes to the end.
std::vector<Offer> Offers(const Edition& edition) {
  // With 7 packs, 4 bundles and 6 currency offers, the products are 1 to 7, 8 to 11 and 12 to 17.
  // An eighth offer in PackOffers would turn "Big Weekend" from product-8 into product-9, so the
  // end means the end of this joined list.
  std::vector<Offer> all = PackOffers(edition);
  std::ranges::move(BundleOffers(edition), std::back_inserter(all));
  std::ranges::move(CurrencyOffers(), std::back_inserter(all));
  return all;
}

std::string ShelfId(const Edition& edition, int shelf) {
  return fmt::format("{}category-{}", edition.Prefix, shelf + 1);
}

// The same name draws the same motif, so a product that looks like a pack takes the pack's.
std::string OfferImage(const Edition& edition, const Offer& offer, int number) {
  return offer.LikePack ? fmt::format("{}pack-{}", edition.Prefix, offer.LikePack)
                        : fmt::format("{}product-{}", edition.Prefix, number);
}

json::object ProductDocument(const Edition& edition, const Offer& offer, int number) {
  json::array items;
  // The item is a copy, since it gets its id here: the second item of product 3 becomes item-3-2.
  for (json::object item : offer.Items) {
    item["id"] = fmt::format("{}item-{}-{}", edition.Prefix, number, items.size() + 1);
    items.push_back(std::move(item));
  }
  json::object product = {{"id", fmt::format("{}product-{}", edition.Prefix, number)},
                          {"app", edition.Key},
                          {"category_id", ShelfId(edition, offer.On)},
                          {"name", offer.Name},
                          {"des", offer.Description},
                          {"img", OfferImage(edition, offer, number)},
                          {"status", "active"},
                          {"sort_order", number},
                          {"store_items", std::move(items)}};
  // These come last, so a key given in More replaces a default from above, such as "status".
  for (const auto& [key, value] : offer.More) product[key] = value;
  return product;
}

void FillStores(Documents& documents) {
  for (const Edition& edition : Editions()) {
    std::vector<json::object> categories, products, codes;
    // The size before the push is the place of the shelf. Sort orders thus begin at 0, while the
    // ids begin at 1.
    for (const auto& shelf : SHELVES)
      categories.push_back({{"id", ShelfId(edition, int(categories.size()))},
                            {"app", edition.Key},
                            {"name", shelf.Name},
                            {"type_ids", json::array{shelf.Store}},
                            {"internal_tag", shelf.Tag},
                            {"sort_order", categories.size()}});
    for (const Offer& offer : Offers(edition))
      products.push_back(ProductDocument(edition, offer, int(products.size()) + 1));
    for (const auto& sold : PLATFORM_PRODUCTS)
      codes.push_back({{"id", fmt::format("{}iap-{}", edition.Prefix, codes.size() + 1)},
                       {"app", edition.Key},
                       {"code", sold.Code},
                       {"des", sold.Description},
                       {"price", sold.Price}});
    documents.Replace(STORE_CATEGORIES, edition.Key, categories);
    documents.Replace(STORE_PRODUCTS, edition.Key, products);
    documents.Replace(IN_APP_PURCHASES, edition.Key, codes);
  }
}

void AddProductPictures(Pictures& pictures) {
  for (const Edition& edition : Editions())
    for (int number = 0; Offer & offer : Offers(edition)) {
      const std::string image = OfferImage(edition, offer, ++number);
      offer.Cover.Title = offer.Name;
      // A pack's cover is copied under the same image name, but as a product's. The packs' covers
      // must be in the map by then, because at() throws when one is missing. Two products like the
      // same pack write the same entry twice, with the same cover.
      pictures.Covers[{CoverKind::Product, image}] =
          offer.LikePack ? pictures.Covers.at({CoverKind::Pack, image}) : offer.Cover;
    }
}

}  // namespace

const Theme STORES{"stores", 4, FillStores, AddProductPictures};

}  // namespace Sandbox::World
