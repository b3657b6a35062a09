// The store checks for itself what the app may have let pass.
#include <gtest/gtest.h>

#include "engine/base/Crypto.h"
#include "sandbox/world/Checklists.h"
#include "tests/sandbox/Client.h"

namespace Sandbox {
namespace {
// Buys from a server that runs on a test's own copy of the sample data, and compares the code of
// each answer. Buy turns numbers into the ids of product and item, and Receipt signs with the key
// that the server was given, so a test can make both good and forged receipts. Purchases are kept
// between calls, so the order within a test matters. The test of the sets compares what a card
// says of itself with what the store lists.
class SellingTest : public testing::Test {
 protected:
  // The refusal's code, 0 when it was sold.
  int Buy(const Client& buyer, int product, int item = 1, json::value receipt = nullptr) {
    const json::object body = {
        {"product_id", "product-" + std::to_string(product)},
        {"store_item_id", "item-" + std::to_string(product) + "-" + std::to_string(item)},
        {"receipt", std::move(receipt)}};
    return CodeOf(server.Handle(buyer.Signed("POST", "store://purchase", body)));
  }
  static json::object Receipt(const std::string& order, const std::string& code) {
    // The signature covers order and code together, "order-1:big_weekend" for instance, so
    // changing either afterwards makes the token worthless.
    const std::string token =
        Engine::Base64(Engine::HmacSha256(TEST_SETTINGS.SigningKey, order + ":" + code));
    return {{"orderId", order}, {"productId", code}, {"purchaseToken", token}};
  }

  // The folder stands before the server, and the server before its clients: each is built from the
  // one above and destroyed before it.
  SampleFolder folder;
  Server server{TEST_SETTINGS, folder.Path};
  Client marlow{server, "profile-1"}, other{server, "profile-2"};
};

TEST_F(SellingTest, PricesLimitsDatesAndTagsHold) {
  // One buyer takes these steps in this order. Product 5 is sold once and then refused, and 11 is
  // refused until buying 10 has given the tag, which in turn closes 10.
  const struct {
    int Product, Item, Code;
    const char* Why;
  } STEPS[] = {{4, 1, 10011, "too few gems"},
               {3, 4, 10005, "no such item"},
               {6, 1, 10008, "sold out"},
               {7, 1, 10005, "over"},
               {5, 1, 0, "free"},
               {5, 1, 10008, "once a day"},
               {11, 1, 10005, "lacks a tag"},
               {10, 1, 0, "gives that tag"},
               {10, 1, 10005, "has it now"},
               {11, 1, 0, "with the tag"},
               {8, 1, 10001, "has no receipt"}};
  for (const auto& [product, item, code, why] : STEPS) EXPECT_EQ(Buy(marlow, product, item), code) << why;
}

TEST_F(SellingTest, ASetIsForSaleWhenSomethingOnSaleHasItsCards) {
  for (const auto& [edition, profile] : {std::pair{"tide", "profile-1"}, {"summit", "summit-profile-1"}}) {
    json::value cards;  // the first of each set
    server.Do([&, key = edition](Documents& documents) {
      const Found first = documents.Find(CARDS, key, {.Filter = {{"checklist_num", 1}}});
      cards = json::parse(documents.Texts(CARDS, key, first.Ids));
    });
    for (const json::value& card : cards.as_array()) {
      const json::object found =
          Client(server, profile, edition)
              .Post("store://dynamic_store/find",
                    {{"filter_fields", {{"collectible_ids", json::array{card.at("id")}}}}});
      // Stays false when no product is found, so a card without any offer must not say "for_sale".
      bool isOnSale = false;
      for (const json::value& product : found.at("data").at("products").as_array())
        for (const json::value& item : product.at("store_items").as_array())
          isOnSale |= !item.as_object().contains("status");  // of those that are sold out
      EXPECT_EQ(card.at("availability") == "for_sale", isOnSale) << card.at("set_meta");
    }
  }
}

TEST_F(SellingTest, AReceiptBuysItsOwnItemOnceForOneCollector) {
  // Rightly signed, but for another product than the item asks for. Two lines on the product fits
  // and the signature no longer does.
  json::object forged = Receipt("order-1", "gems_100");
  EXPECT_EQ(Buy(marlow, 8, 1, forged), 10001);
  forged["productId"] = "big_weekend";
  EXPECT_EQ(Buy(marlow, 8, 1, forged), 10001);

  const json::object receipt = Receipt("order-1", "big_weekend");
  EXPECT_EQ(Buy(marlow, 8, 1, receipt), 0);
  // The same buyer may send a receipt again and gets no refusal, but the count below stays at 1.
  EXPECT_EQ(Buy(marlow, 8, 1, receipt), 0);
  EXPECT_EQ(Buy(other, 8, 1, receipt), 10001);
  EXPECT_EQ(
      marlow.Post("store://store").at("data").at("profile_data").at("store_item_purchases").at("item-8-1"),
      1);
}
}  // namespace
}  // namespace Sandbox
