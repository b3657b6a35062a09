// The store, a product's page and the currency store, as a collector browses them.
#include "app/store/StoreItemInfoPopup.h"
#include "app/store/StoreManager.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/Time.h"
#include "engine/base/text/Terms.h"
#include "engine/ui/input/Pointer.h"
#include "sandbox/world/Stores.h"
#include "tests/app/store/StoreTest.h"

namespace Corvid {
namespace {
// Drives the store through its screens: a test signs in by way of Enter, taps what is shown and
// checks the words on the screen. Faults, the clock and the sandbox's documents are changed
// between two steps, and Pull then makes the page fetch again. Where a test needs what other
// features use, it calls StoreManager directly.
class StoreScreensTest : public StoreTest {
 protected:
  static void Pull() {
    Pointer::Drag({270, 900}, {270, 400}, 0.3, 0.2);
    Pass(1);
    Settle();
  }
  // Empties the product table in the sandbox only. The app goes on showing what it has until its
  // next fetch, so a Pull has to follow.
  void TakeAllOffSale() const {
    GetSandbox().Do(
        [](Sandbox::Documents& documents) { documents.Replace(Sandbox::STORE_PRODUCTS, "tide", {}); });
  }
};
}  // namespace

TEST_F(StoreScreensTest, TheFrontLeadsToCategoriesPagesAndTheCurrencyStore) {
  Enter("store");
  for (const char* words :
       {"Opening Night, first printing", "2 left for you", "New", "Sold out", "Free", "$9.99"})
    EXPECT_TRUE(Shows(words)) << words;
  EXPECT_FALSE(Shows("Preseason") || Shows("Regulars' Box"));

  Tap("@Tab2");
  Settle();
  EXPECT_FALSE(Shows("Lucky Dip"));
  Tap("900");
  Settle();
  for (const char* words :
       {"Long Shadows (x2)", "Jade or better", "3 cards", "Avatars", "2,500 Coins\n50 Gems"})
    EXPECT_TRUE(Shows(words)) << words;
  EXPECT_EQ(Gems(), 1240) << "a price in a list only tells";

  PressBack();
  Settle();
  Tap("Coins and gems");
  Tap("Gems");
  EXPECT_TRUE(Sees("2,400 Gems"));

  // Only products that contain the card are listed, which is why Lucky Dip is absent although the
  // store sells it.
  Await(StoreManager::Instance()->OpenDynamicStore("card", {"card-1"}));
  Settle();
  EXPECT_TRUE(Shows("Where to find them") && Shows("Big Weekend"));
  EXPECT_FALSE(Shows("Lucky Dip"));

  Terms::SetLanguage("German");
  // German puts a comma in the price and the sign behind it, after a no-break space.
  EXPECT_EQ(IapManager::Instance()->DisplayPriceString("big_weekend"), "9,99\u00a0$");
}

TEST_F(StoreScreensTest, AFailedFetchIsNoEmptyStore) {
  AllowErrors("Fetching the store");
  // Without a count a fault is spent on one call, so the Pull below succeeds.
  Fault("store://store", "status 500");
  Enter("store");
  EXPECT_TRUE(Shows("Try again"));
  EXPECT_FALSE(Shows("Nothing on sale"));
  Pull();
  EXPECT_TRUE(Shows("Lucky Dip"));

  // With products already shown, a failed fetch is logged but keeps them on the screen instead of
  // offering a retry.
  Fault("store://store", "status 500");
  Pull();
  EXPECT_EQ(CountLogged("Fetching the store"), 2);
  EXPECT_FALSE(Shows("Try again"));

  Tap("Lucky Dip");
  Settle();
  // The product's own page is open now. The first Pull finds it gone and leads back to the front,
  // the second one empties the front.
  TakeAllOffSale();
  Pull();
  ASSERT_TRUE(Shows("Featured")) << "a product that is gone sends the user back";
  Pull();
  EXPECT_TRUE(Shows("Nothing on sale"));
}

TEST_F(StoreScreensTest, AnOfferThatRunsOutWhileShownIsNotSold) {
  Enter("product:product-1");
  Fault("store://store", "status 500", 100);  // or the next offer would take its place
  // Takes the clock past the end of the offer while its page is open; no fetch can help, so the
  // page has to notice by itself.
  SetUtcNow(UtcNow() + TimeSpan::FromHours(6));
  Pass(0.2);
  EXPECT_TRUE(Shows("Ended"));
  EXPECT_FALSE(Shows("2 left for you") || Shows("Sold out")) << DescribeScreen();
  Tap(FindText("1,500")->GetObject());
  Settle();
  EXPECT_FALSE(Shows("Buy this?"));
}

TEST_F(StoreScreensTest, OtherFeaturesLookProductsUpAndOfferTheirItems) {
  Enter("home");
  // The unknown id is left out of the answer and doesn't spoil the lookup of the other one.
  const auto found =
      Await(StoreManager::Instance()->FetchProductInfoWithPackDataAndCounts({"product-4", "unknown"}));
  ASSERT_TRUE(found && found->Products.size() == 1);
  const Product product(found->Products[0], "", found->PackDefinitions);

  int accepted = 0;
  // The popup only reports the choice through the callback, so one tap on the price must count
  // exactly once.
  PopupManager::Instance()->InstantiateStoreItemInfoPopup(product.StoreItems[0], product.Data.Image,
                                                          [&] { ++accepted; });
  EXPECT_TRUE(Shows("In stock: 137"));
  Tap("2,000");
  EXPECT_EQ(accepted, 1);
}
}  // namespace Corvid
