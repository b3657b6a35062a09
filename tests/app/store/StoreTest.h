// StoreTest: a collector in the store, and what the sandbox's books say of that.
#pragma once
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/launch/Sight.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/RedemptionEvents.h"
#include "app/routes/DeepLinkManager.h"
#include "app/store/payments/IapManager.h"
#include "engine/ui/Text.h"
#include "sandbox/Server.h"
#include "sandbox/books/Ledger.h"
#include "tests/app/AppTest.h"

namespace Corvid {
// Gives store tests a way in, a way past the celebrations and a look at the balances. Enter comes
// first, since it sets up the counting of celebrations before it signs in and follows the link.
// Coins and Gems read the app's current profile, whereas LeaveCoins and TimesGranted work on the
// sandbox's books, so the two sides can be compared.
class StoreTest : public AppTest {
 protected:
  // Counts them, until the app ends.
  struct Celebrations : Singleton<Celebrations> {
    Celebrations() {
      GlobalEventDispatcher::Of<RedemptionCelebrationStartedEvent>().Add(this,
                                                                         [this](const auto&) { ++Begun; });
      GlobalEventDispatcher::Of<RedemptionAcquiredEvent>().Add(this, [this](const auto&) { ++Ended; });
    }
    // A celebration is running while Begun is greater than Ended.
    int Begun = 0, Ended = 0;
  };

  void Enter(const std::string& link, const std::string& user = "Marlow") {
    Celebrations::Instance();
    StartSignedIn(user);
    Follow(link);
  }
  static void Follow(const std::string& link) {
    Await(DeepLinkManager::Instance()->Follow(link, DeepLinkSource::LINK_WIDGET));
    Settle();
  }

  // Waits for a celebration to begin, then presses back until each one begun has ended. Ten
  // presses are the limit, so one that never ends can't hang the test.
  static void SkipCelebration() {
    const Ref<Celebrations> celebrations = Celebrations::Instance();
    ASSERT_TRUE(Reach([&] { return celebrations->Begun > celebrations->Ended; })) << DescribeScreen();
    for (int presses = 0; presses < 10 && celebrations->Begun > celebrations->Ended; ++presses) {
      PressBack();
      Pass(1);
    }
    Settle();
  }

  static int Coins() { return ProfileManager::GetCurrent()->GetCoins(); }
  static int Gems() { return ProfileManager::GetCurrent()->GetGems(); }
  // Marlow comes with no more than these.
  void LeaveCoins(int left) const {
    // Spends the difference to the starting balance: LeaveCoins(100) pays 24,750. It works once,
    // from the untouched balance.
    GetSandbox().Do({"profile-1", "tide"},
                    [&](Sandbox::Call& call) { call.Pay({.Coins = 24'850 - left}, "spent", 0); });
  }
  // To Marlow.
  int TimesGranted(const std::string& itemId) const {
    // Counts entries in the ledger, so an item granted twice shows up as 2 even if the app shows
    // it once.
    int times = 0;
    GetSandbox().Do({"profile-1", "tide"},
                    [&](Sandbox::Call& call) { times = Sandbox::Ledger(call).Count("item/" + itemId); });
    return times;
  }
};
}  // namespace Corvid
