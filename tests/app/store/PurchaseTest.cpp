// Purchases for coins, gems and money, and all that may come between a tap and its reward.
#include "app/core/config/GameConfig.h"
#include "app/services/purchase/LocalPurchaseService.h"
#include "app/store/payments/PendingPurchases.h"
#include "engine/device/Preferences.h"
#include "sandbox/world/Stores.h"
#include "tests/app/services/Journal.h"
#include "tests/app/store/StoreTest.h"

namespace Corvid {
namespace {
// Plays purchases against the sandbox server and a local payment platform that can be told to go
// wrong. Those for coins and gems are judged by the balance and the number left. One for money
// also keeps an entry in Secrets, which outlives a restart and stays until the server has granted
// or refused the purchase, so that it can be delivered later, to its own buyer. Scenarios break
// something, buy, let time pass or restart, and then count the grants.
class PurchaseTest : public StoreTest {
 protected:
  // Returns right after the mishap is chosen, without waiting for what it brings, so the caller
  // passes the time that it needs. The product for $9.99 has to be open.
  static void BuyWithMishap(const char* mishap) {
    Tap("$9.99");
    Tap("Let it go wrong");
    Tap(mishap);
  }
  // Works on a copy of the document, so nothing changes until Put. Call it before the app loads
  // the product.
  void LimitBigWeekendToOne() const {
    GetSandbox().Do([](Sandbox::Documents& documents) {
      auto product = *documents.Get(Sandbox::STORE_PRODUCTS, "tide", "product-8");
      product["store_items"].at(0).as_object()["purchase_limit"] = 1;
      documents.Put(Sandbox::STORE_PRODUCTS, "tide", product);
    });
  }
  static bool IsUnconfirmed() { return Secrets.Has("local_purchase_big_weekend"); }
};
}  // namespace

TEST_F(PurchaseTest, CoinsBuyUpToTheLimitAndWhatIsMissingIsTold) {
  LeaveCoins(5000);
  Enter("store");
  Tap("1,500");
  Settle();
  Tap("1,500");
  Tap("Cancel");
  for (const char* left : {"1 left for you", "0 left for you"}) {
    Tap("1,500");
    Tap("OK");
    SkipCelebration();
    EXPECT_TRUE(Shows(left)) << DescribeScreen();
  }
  // The limit is two and the cancelled question cost nothing, so 5000 - 2 x 1500 leaves 2000.
  // Hence the price of 2,800 below lacks 800, and the one of 2,000 gems lacks 760 with 1240 in
  // hand.
  EXPECT_EQ(Coins(), 5000 - 3000);
  EXPECT_TRUE(Shows("Sold out"));
  PressBack();
  Settle();
  EXPECT_TRUE(Shows("Featured") && Shows("0 left for you"));

  Tap("Opening Night Premium");
  Tap("600");
  EXPECT_TRUE(Sees("Opening Night Premium (x3) for 600 gems")) << DescribeScreen();
  Tap("Cancel");
  Tap("2,800");
  EXPECT_TRUE(Sees("You need 800 more to buy this.") && Shows("Watch a video"));
  Tap("Cancel");
  Follow("product:product-4");
  Tap("2,000");
  EXPECT_TRUE(Sees("You need 760 more to buy this."));
  Tap("Get gems");
  EXPECT_TRUE(Sees("Pouch of gems"));
}

TEST_F(PurchaseTest, AProductThatIsNoLongerForTheBuyerMakesWayForTheNext) {
  Enter("store");
  Tap("Welcome Gift");
  Settle();
  Tap("100");
  Tap("OK");
  SkipCelebration();
  EXPECT_TRUE(Shows("Featured") && Shows("Regulars' Box"));
  EXPECT_FALSE(Shows("Welcome Gift"));

  AllowErrors("Buying item-5-1");
  Fault("store://purchase", "code 10008");
  Tap("Lucky Dip");
  Settle();
  Tap("Free");
  EXPECT_TRUE(Sees("This is no longer available."));
}

TEST_F(PurchaseTest, TapsAndBackDuringAPurchaseBeginNoSecond) {
  Enter("product:product-2");
  Fault("store://purchase", "late 1");
  const Vector2 price = FindText("120")->GetObject()->Get<Rectangle>()->GetOnScreen().Center();
  Tap(price);
  Pass(0.2);
  Tap(price);  // where OK has come up
  Pass(0.5);
  Tap("OK");
  PressBack();
  // Taps go on at the same spot until the celebration begins, through the whole wait for the
  // answer. The balance then shows a single charge: 1240 - 120 = 1120.
  EXPECT_TRUE(Reach([&] {
    Tap(price);
    return Celebrations::Instance()->Begun > 0;
  }));
  SkipCelebration();
  EXPECT_FALSE(Shows("Buy this?"));
  EXPECT_EQ(Gems(), 1240 - 120);
}

TEST_F(PurchaseTest, EachFailureOfThePlatformHasItsWords) {
  AllowErrors("failed");
  Enter("home", "guest");
  Tap("Reject all");
  Tap("Not now");
  Settle();
  Follow("product:product-8");
  // A null mishap means Cancel in the payment dialog. Buy anyway has to be tapped because this
  // user is a guest; for the signed-in buyers of the other scenarios the payment follows the price
  // directly.
  const auto failsWith = [](const char* mishap, const char* words) {
    Tap("$9.99");
    Tap("Buy anyway");
    Tap(mishap ? "Let it go wrong" : "Cancel");
    if (mishap) Tap(mishap);
    Pass(0.1);
    EXPECT_TRUE(Shows(words)) << words << '\n' << DescribeScreen();
    Tap("OK");
    Settle();
  };
  failsWith(nullptr, "Purchase cancelled");
  failsWith("Decline the payment", "Payment declined");
  failsWith("Fail: wrong signature", "This is no longer available.");
  failsWith("Fail without a reason", "Purchase not completed");
  // Has to come last, since the price is missing from here on until UNAVAILABLE_SECONDS have
  // passed.
  failsWith("Be unavailable for a while", "Payments unavailable");

  Tap("<sprite=alert> No price");
  Tap("Try again");
  Pass(LocalPurchaseService::UNAVAILABLE_SECONDS);
  Tap("Try again");
  EXPECT_TRUE(Sees("$9.99"));
  EXPECT_EQ(Celebrations::Instance()->Begun, 0);
}

TEST_F(PurchaseTest, ASilentPlatformHoldsNothingUp) {
  Restart({"silentbilling"});
  Enter("store");
  EXPECT_TRUE(Shows("Big Weekend"));
  EXPECT_FALSE(Shows("$9.99"));
  SetSetting(ConfigSection::Store, "LocalPurchasing", "Available");
  EXPECT_TRUE(Sees("$9.99"));

  // The app gives up after 3 seconds on the purchase that never gets an answer, which makes way
  // for a second try. Only the second may grant the item.
  SetSetting(ConfigSection::Config, "IapPurchaseTimeout", "3");
  Follow("product:product-8");
  BuyWithMishap("Never answer");
  Tap("OK");
  Tap("$9.99");
  Tap("Pay $9.99");
  SkipCelebration();
  EXPECT_EQ(TimesGranted("item-8-1"), 1);
}

TEST_F(PurchaseTest, WhateverGetsLostEachPurchaseIsChargedOnceAndGrantedOnce) {
  AllowErrors("Buying item-1-1");
  AllowErrors("Delivering order");
  Enter("store");
  Tap("1,500");
  Settle();
  Fault("store://purchase", "answer lost");
  // Besides the answer to the purchase, two answers each for the store and the profile get lost.
  // The number left and the balance must still come right in the end.
  Fault("store://store", "answer lost", 2);
  AllowErrors("Fetching the store");
  Fault("users://profiles/find_one", "answer lost", 2);
  AllowErrors("Profile find_one");
  Tap("1,500");
  Tap("OK");
  EXPECT_TRUE(Sees("No answer from the store"));
  Tap("OK");
  EXPECT_TRUE(Sees("1 left for you"));
  Pass(10);
  EXPECT_EQ(Coins(), 24850 - 1500);
  PressBack();
  Settle();
  EXPECT_TRUE(Shows("Featured") && Shows("1 left for you")) << DescribeScreen();
  Follow("home");
  Choose({"Opening Night, first printing"});
  EXPECT_TRUE(Shows("1 left for you")) << DescribeScreen();

  // The server's answer gets lost, twice.
  Follow("product:product-8");
  Fault("store://purchase", "answer lost", 2);
  Tap("$9.99");
  Tap("Pay $9.99");
  // The money is paid but the server's word is missing, so the entry stays until a later attempt
  // gets through, and the item is still granted once.
  EXPECT_TRUE(Sees("No answer from the store") && IsUnconfirmed());
  Tap("OK");
  Pass(12);
  SkipCelebration();
  EXPECT_EQ(TimesGranted("item-8-1"), 1);
  EXPECT_FALSE(IsUnconfirmed());

  // The platform answers after the app has given up.
  BuyWithMishap("Pay, but answer late");
  Pass(61);
  Tap("OK");
  Pass(LocalPurchaseService::LATE_SECONDS - 61);
  SkipCelebration();
  EXPECT_EQ(TimesGranted("item-8-1"), 2);

  // The app ends before the platform has answered, and somebody else is next.
  BuyWithMishap("Pay, but answer late");
  Pass(1);
  Restart();
  Enter("home", "juno.west");
  Pass(10);
  // The entry belongs to the first user: nothing is granted to the second, and the entry must not
  // get lost either.
  EXPECT_EQ(Celebrations::Instance()->Begun, 0);
  EXPECT_TRUE(IsUnconfirmed());

  // It ends again while the server fails.
  Restart();
  Fault("store://purchase", "status 500", 100);
  Enter("home");
  Pass(10);
  Restart();
  Enter("home");
  SkipCelebration();
  Pass(20);
  // Counted since the last restart, which begins the count anew. The three grants are the one with
  // the lost answers, the late one and the one during which the app ended, so the gems are 1240 +
  // 3 x 400 = 2440.
  EXPECT_EQ(Celebrations::Instance()->Begun, 1);
  EXPECT_EQ(TimesGranted("item-8-1"), 3);
  EXPECT_EQ(TimesGranted("item-1-1"), 1);
  EXPECT_EQ(Gems(), 1240 + 3 * 400);
  EXPECT_FALSE(IsUnconfirmed());
  EXPECT_EQ(CountLogged("purchaseToken"), 0);
  EXPECT_EQ(ReadJournal("engagement", "iap.verified").size(), 3u);
  EXPECT_EQ(ReadJournal("engagement", "iap").size(), 3u);
}

TEST_F(PurchaseTest, NothingIsSoldFromAPurseThatMayBeSpentAlready) {
  AllowErrors();
  Enter("product:product-1");
  Tap("1,500");
  SetOnline(false);
  Choose({"OK"});
  EXPECT_TRUE(Shows("No connection")) << "nothing was sent";
  SetOnline(true);
  Pass(10);

  Fault("store://purchase", "answer lost");
  Fault("users://profiles/find_one", "answer lost", 2);
  Choose({"OK", "1,500", "OK"});
  EXPECT_TRUE(Shows("No answer from the store"));
  // After a lost answer the balance is in doubt and the profile must be read before anything is
  // sold. The second loss ends this attempt without a question, with the old 24850 still showing;
  // the next one gets through and finds 23350.
  Choose({"OK", "1,500"});
  EXPECT_TRUE(Shows("No connection"));
  EXPECT_EQ(Coins(), 24850);
  Choose({"OK", "1,500"});
  EXPECT_TRUE(Shows("Cancel")) << "the question whether to buy";
  EXPECT_EQ(Coins(), 24850 - 1500);
  EXPECT_EQ(TimesGranted("item-1-1"), 1);

  // An answer brings the balances with it, whatever gets lost afterwards.
  Fault("users://profiles/find_one", "answer lost", 99);
  Choose({"OK"});
  SkipCelebration();
  EXPECT_EQ(Coins(), 24850 - 2 * 1500);
  Follow("product:product-2");
  Choose({"120"});
  EXPECT_TRUE(Shows("Cancel")) << DescribeScreen();
}

TEST_F(PurchaseTest, ALateReceiptGoesToItsOwnBuyerAtThePriceThatWasPaid) {
  Enter("product:product-8");
  BuyWithMishap("Pay, but answer late");
  Pass(1);

  // The next user's attempt is written down, and the platform tells of the older payment meanwhile.
  const std::string payment = Secrets.GetText("local_purchase_big_weekend");
  // The first buyer's entry is set aside so that the next user's attempt can write its own under
  // the same key. It is put back once that attempt waits at the payment dialog.
  Secrets.Delete("local_purchase_big_weekend");
  Restart();
  Enter("home", "juno.west");
  ASSERT_TRUE(Await(IapManager::Instance()->InitializePurchasingAsync()));
  // Started without waiting for its end, because the payment dialog that it opens is never
  // answered here.
  Forget(PendingPurchases::Instance()->Buy({.ProductId = "product-8", .StoreItemId = "item-8-1"},
                                           "big_weekend", 0));
  ASSERT_TRUE(Sees("Pay $9.99"));
  Secrets.SetText("local_purchase_big_weekend", payment);
  Await(PurchaseServices::Instance()->Service->FetchProducts());
  Pass(6);
  EXPECT_EQ(Celebrations::Instance()->Begun, 0);

  // The platform stays silent this time, so the grant has to come from the entry that the app kept
  // itself.
  Restart({"silentbilling"});
  Enter("home");
  SkipCelebration();
  EXPECT_EQ(TimesGranted("item-8-1"), 1);
  const std::vector<Json> revenue = ReadJournal("engagement", "iap");
  ASSERT_EQ(revenue.size(), 1u);
  EXPECT_EQ(revenue[0].at("price"), "9.99");

  SetSetting(ConfigSection::Store, "LocalPurchasing", "Available");
  EXPECT_TRUE(Reach([] { return !IsUnconfirmed(); }));
}

TEST_F(PurchaseTest, AReceiptWaitsForItsEditionsTokenAndItsGrantUsesUpTheOffer) {
  AllowErrors("Delivering order");
  LimitBigWeekendToOne();
  Enter("product:product-8");
  Await(ProfileManager::Instance()->FetchAssociatedProfiles());
  // Holds the receipt back until the faults are cleared, which happens only after the switch to
  // the other edition.
  Fault("store://purchase", "status 503", Sandbox::Faults::ALWAYS);
  Tap("$9.99");
  Tap("Pay $9.99");
  Tap("OK");
  Settle();

  // Halfway through a switch: the buyer's profile is current again, the token is still the other edition's.
  const GameConfig::AppName own = GameConfig::GetApp();
  ASSERT_TRUE(Await(GameConfig::SwitchApp(GameConfig::AppName::Summit)));
  EXPECT_FALSE(IapManager::Instance()->IsInitialized()) << "its codes are still to be fetched";
  EXPECT_EQ(Await(PendingPurchases::Instance()->Buy({}, "big_weekend", 0)).Reason,
            PurchaseFailReason::Billing_ExistingPurchasePending);
  ClearFaults();
  // Unlike SwitchApp, this only makes the edition current again and leaves the token as it is. The
  // server works by now, yet the receipt must still be waiting 10 seconds later.
  GameConfig::SetApp(own);
  Pass(10);
  EXPECT_TRUE(IsUnconfirmed());

  ASSERT_TRUE(Await(GameConfig::SwitchApp(own)));
  Pass(20);
  SkipCelebration();
  EXPECT_EQ(TimesGranted("item-8-1"), 1);
  EXPECT_TRUE(Shows("0 left for you")) << DescribeScreen();
}

TEST_F(PurchaseTest, WhoHasPaidForWhatIsRefusedIsToldHowToGetItBack) {
  AllowErrors("Delivering order");
  Enter("product:product-8");
  Fault("store://purchase", "code 10008");
  Tap("$9.99");
  Tap("Pay $9.99");
  Settle();
  EXPECT_NE(DescribeScreen().find("a refund of order LOCAL."), std::string::npos) << DescribeScreen();
  // Unlike a lost answer or a failing server, this refusal ends the wait: the entry goes, no
  // revenue is recorded, and the buyer is given the order to ask a refund for.
  EXPECT_FALSE(IsUnconfirmed());
  EXPECT_TRUE(ReadJournal("engagement", "iap").empty());
}
}  // namespace Corvid
