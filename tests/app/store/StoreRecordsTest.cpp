// What a product and its items make of their records, and what the server gets of a receipt.
#include "app/store/Store.h"
#include "app/store/payments/StoreReceipt.h"
#include "engine/base/Time.h"
#include "engine/base/records/Record.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
// Feeds hand-written JSON through ReadJson into Product and Store, and through StoreReceipt::Read,
// and compares the answers with fixed values. No user signs in and no screen opens, so a failure
// points at the reading of records or the rules on top of them. The fixture adds nothing to
// AppTest, whose clock and log helpers the tests use.
class StoreRecordsTest : public AppTest {};
}  // namespace

TEST_F(StoreRecordsTest, OnlyWholeHoursMakeAProductNewOrAboutToGo) {
  // The clock stands at noon. A release at 05:01 is 6:59 h old and still new, one at 05:00 is 7 h
  // old and isn't. Ahead of now the same limit holds: 18:59 is soon, 19:00 isn't.
  SetUtcNow(DateTime::Of(2026, 3, 1, 12, 0, 0, TimeKind::Utc));
  const struct {
    const char* Record;
    bool IsNew, IsExpiringSoon, IsExpired;
  } CASES[] = {{R"({})", false, false, false},
               {R"({"release_at": "2026-03-01T05:01:00Z"})", true, false, false},
               {R"({"release_at": "2026-03-01T05:00:00Z"})", false, false, false},
               {R"({"release_at": "2026-03-02T12:00:00Z"})", true, false, false},
               {R"({"expires_at": "2026-03-01T18:59:00Z"})", false, true, false},
               {R"({"expires_at": "2026-03-01T19:00:00Z"})", false, false, false},
               {R"({"expires_at": "2026-03-01T12:00:00Z"})", false, false, true},
               {R"({"expires_at": "some day"})", false, false, false}};
  // An end equal to now counts as expired and no longer as soon, and a date that can't be read
  // leaves all three false, as if the record had none.
  for (const auto& [record, isNew, isExpiringSoon, isExpired] : CASES) {
    const Product product(*ReadJson<ProductData>(record), "", {});
    EXPECT_EQ(std::tuple(product.IsNew(), product.IsExpiringSoon(), product.IsExpired()),
              std::tuple(isNew, isExpiringSoon, isExpired))
        << record;
  }
}

TEST_F(StoreRecordsTest, AStoreIsSortedAndAStatusGoesBeforeTheStock) {
  // Both lists are written in the wrong order, so that only sorting can pass. The pack is used up,
  // with 5 of 5 sold.
  const Store store(*ReadJson<StoreData>(R"({
      "profile_data": {"store_item_purchases": {"b": 2}},
      "pack_definitions": {"gone": {"show_count": true, "max_purchase_count": 5, "sold_count": 5}},
      "categories": [
        {"id": "second", "sort_order": 2, "products": [{"id": "last"}]},
        {"id": "first", "sort_order": 1, "products": [
          {"id": "middle", "sort_order": 9},
          {"id": "front", "store_items": [{"id": "a", "redeemable": {"packs": {"gone": 1}}},
                                          {"id": "b", "redeemable": {"packs": {"gone": 1}}, "status": "active"}]}]}]})"));
  const std::vector<Product> products = store.GetAllProducts();
  ASSERT_EQ(products.size(), 3u);
  EXPECT_EQ(products[0].GetId() + products[1].GetId() + products[2].GetId(), "frontmiddlelast");
  // Without a status the stock decides, so "a" is sold out; "b" holds the same pack, but its
  // "active" wins.
  EXPECT_TRUE(products[0].FindItem("a")->IsSoldOut());
  EXPECT_FALSE(products[0].FindItem("b")->IsSoldOut());
  EXPECT_FALSE(products[0].AllStoreItemsSoldOut());
  // An item missing from the purchases counts as bought 0 times.
  EXPECT_EQ(products[0].FindItem("a")->GetUserPurchaseCount(), 0);
  EXPECT_EQ(products[0].FindItem("b")->GetUserPurchaseCount(), 2);
}

TEST_F(StoreRecordsTest, AReceiptTravelsInTheFormOfItsStoreAndIsNeverLogged) {
  const auto read = [](const char* store, const std::string& payload) {
    return StoreReceipt::Read(
        serialize(Json{{"Store", store}, {"TransactionID", "order-1"}, {"Payload", payload}}));
  };
  // Here the payload goes out untouched and the transaction's id becomes the purchaseId.
  EXPECT_EQ(read("AppleAppStore", "secret")->Data,
            (Json{{"purchaseId", "order-1"}, {"data", "secret"}, {"version", 2}}));

  // The purchase is JSON in a string within JSON. Its token replaces "order-1" as purchaseId, the
  // number 0 becomes the text "0", and a missing orderId gets a fixed stand-by.
  const Json purchase{{"json", R"({"purchaseToken": "secret", "purchaseState": 0})"}, {"signature", "s"}};
  const Json google = read("GooglePlay", serialize(purchase))->Data;
  EXPECT_EQ(google.at("purchaseId"), "secret");
  EXPECT_EQ(google.at("purchaseState"), "0");
  EXPECT_EQ(google.at("orderId"), "TEST_WITH_SANDBOX");

  AllowErrors("Invalid store");
  EXPECT_FALSE(read("Bazaar", "secret"));
  // The refused receipt can be found in the log by its transaction, but its payload must stay out.
  EXPECT_EQ(CountLogged("order-1"), 1);
  EXPECT_EQ(CountLogged("secret"), 0);
}
}  // namespace Corvid
