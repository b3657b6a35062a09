// Crafting and the free rewards as a collector meets them, and what the sandbox's books say of that.
#include "app/crafting/CraftingEvents.h"
#include "app/crafting/CraftingManager.h"
#include "app/rewards/free/GiveawaysManager.h"
#include "app/rewards/free/TimedClaimableManager.h"
#include "app/rewards/free/box/MysteryBoxManager.h"
#include "tests/app/store/StoreTest.h"

namespace Corvid {
namespace {
// These tests call the managers for crafting and free rewards directly, lose some of the answers
// on the way, and compare what the app believes with the sandbox's ledger and the balances shown.
// A lost answer is the hard case, because the server may have done the work already and a repeat
// must not pay or give twice. Craft reads the app's side and Count the server's.
class CraftingTest : public StoreTest {
 protected:
  // Counts the lines in Marlow's ledger.
  int Count(const std::string& source, bool isGiven) const {
    int lines = 0;
    // The count is written through a reference and read right after, so Do must have run the
    // function by the time it returns.
    GetSandbox().Do({"profile-1", "tide"}, [&](Sandbox::Call& call) {
      lines = call.Count(Sandbox::LEDGER, {.Filter = {{"source", source}, {"is_given", isGiven}}});
    });
    return lines;
  }
  static Ref<CraftingManager> Crafting() { return CraftingManager::Instance(); }
  // The craft is looked up in the hub model the manager holds now. A pointer kept from before a
  // request could show an older state.
  static std::shared_ptr<CraftingDefinitionModel> Craft(const std::string& id) {
    return Crafting()->GetHubInstanceModel()->FindCraft(id);
  }
};

TEST_F(CraftingTest, WhateverGetsLostIsPaidOnceAndGivenOnce) {
  AllowErrors();
  Enter("home");
  Await(Crafting()->GetHubFromServer());
  // One answer is lost, and the start still succeeds. The same holds for the skip and the claim
  // below, each with a fault of its own.
  Fault("crafting://*", "answer lost");
  EXPECT_TRUE(Await(Crafting()->StartCraftAsync("craft-1", Craft("craft-1")->GetRecipeDefinitions())));
  EXPECT_TRUE(Craft("craft-1")->IsCrafting());
  Fault("crafting://*", "answer lost");
  EXPECT_TRUE(Await(Crafting()->SkipCraft("craft-1", 60)));
  EXPECT_EQ(Gems(), 1240 - 60);
  Fault("crafting://*", "answer lost");
  Await(Crafting()->ClaimCraftAsync("craft-1"));
  EXPECT_TRUE(Craft("craft-1")->NotStarted());
  EXPECT_EQ(Craft("craft-1")->GetCurrentCraftModel()->GetNumCompleted(), 1);
  EXPECT_EQ(Count("craft/craft-1", false), 2);  // the cards, then the gems
  EXPECT_EQ(Count("craft/craft-1", true), 1);

  Fault("dispensary://mystery_box_instances/claim", "answer lost");
  // The claim brings no value, yet the box already knows its next time. A second try is refused as
  // too early, and the ledger shows a single gift.
  EXPECT_FALSE(Await(MysteryBoxManager::Instance()->ClaimMysteryBoxAsync()).Value);
  EXPECT_GT(*MysteryBoxManager::Instance()->GetCurrentMysteryBox()->NextClaimableTime, UtcNow());
  EXPECT_EQ(Await(MysteryBoxManager::Instance()->ClaimMysteryBoxAsync()).Code,
            MysteryBoxService::ClaimResultCode::NOT_CLAIMABLE_YET);
  EXPECT_EQ(Count("mystery_box", true), 1);

  const Ref<TimedClaimableManager> coins = TimedClaimableManager::Instance();
  EXPECT_EQ(Await(coins->FetchCurrentTimedClaimableAsync())->Data.Id, "claimable-1");
  Fault("minigames://timed_claimables/claim", "answer lost");
  EXPECT_FALSE(Await(coins->ClaimAsync("claimable-1")).Value);
  // The claim went unheard, but the next fetch already brings another claimable, so the first is
  // known to be spent.
  EXPECT_NE(Await(coins->FetchCurrentTimedClaimableAsync())->Data.Id, "claimable-1");
  EXPECT_EQ(Await(coins->ClaimAsync("claimable-1")).Code,
            TimedClaimableService::ClaimResultCode::NOT_CLAIMABLE_YET);
  EXPECT_EQ(Count("claimable/claimable-1", true), 1);
  Settle();
  // The balance comes to 25100, which has room for one payment of 250 and no second.
  EXPECT_EQ(Coins(), 24850 + 250);
}

TEST_F(CraftingTest, ACraftOfWhichNothingWasHeardShowsOnceTheLineIsBack) {
  AllowErrors();
  Enter("home");
  Await(Crafting()->GetHubFromServer());
  // Two lost answers are one more than the app gets over by itself, so the start reports failure
  // although the server has begun the craft.
  Fault("crafting://*", "answer lost", 2);
  EXPECT_FALSE(Await(Crafting()->StartCraftAsync("craft-1", Craft("craft-1")->GetRecipeDefinitions())));
  // Nothing is asked for here; the app has to find out by itself within these 30 seconds.
  Pass(30);
  EXPECT_TRUE(Craft("craft-1")->IsCrafting());
  Fault("crafting://*", "answer lost", 2);
  EXPECT_FALSE(Await(Crafting()->SkipCraft("craft-1", 60)));
  Settle();
  EXPECT_EQ(Gems(), 1240 - 60);
  // The gems are gone after the first skip, at 1180. The server refuses this one, the app takes
  // that as done, and the balance stays.
  EXPECT_TRUE(Await(Crafting()->SkipCraft("craft-1", 60))) << "it is refused, since it was done";
  EXPECT_EQ(Gems(), 1240 - 60);
}

TEST_F(CraftingTest, ARewardThatWasGivenUnheardIsKnownWithoutTheHub) {
  AllowErrors();
  Enter("home");
  Await(Crafting()->GetHubFromServer());
  // Any card the collector surely has will do, so the first one from the recipe of craft-1 is
  // taken, and craft-3 gets two copies of it.
  const std::string card = Craft("craft-1")->GetRecipeDefinitions().begin()->first;
  EXPECT_TRUE(Await(Crafting()->StartCraftAsync("craft-3", {{card, 2}})));
  EXPECT_TRUE(Reach([] { return Craft("craft-3")->IsClaimable(); }));
  Await(Crafting()->GetHubFromServer());

  const int coins = Coins();
  Fault("crafting://v2/crafting_hub_instance/claim", "answer lost");
  // The hub is kept away for longer than this test needs, so the app can't learn from it that the
  // claim went through.
  Fault("crafting://v2/crafting_hub_instance/find_my_hub", "status 503", 100);
  EXPECT_FALSE(Await(Crafting()->ClaimCraftAsync("craft-3")));
  // The server's refusal, that the reward was claimed before, counts as success here and must also
  // reset the craft.
  EXPECT_TRUE(Await(Crafting()->ClaimCraftAsync("craft-3")));
  EXPECT_TRUE(Sees("You've already claimed this reward."));
  EXPECT_TRUE(Craft("craft-3")->NotStarted()) << "it can't be claimed a third time";
  Settle();
  EXPECT_EQ(Coins(), coins + 100);
}

TEST_F(CraftingTest, ANewCollectorGetsTheBonusEvenIfItsFirstClaimFails) {
  AllowErrors("Claiming a bonus");
  // Unlike a lost answer this is a plain failure, so the bonus is still to be given.
  Fault("giveaways://bonus_instances/claim", "status 500");
  Enter("home", "new");
  ASSERT_TRUE(Sees("A gift to begin with"));
  Tap("Claim");
  Settle();
  EXPECT_FALSE(Shows("A gift to begin with"));
  Tap("Allow all");
  const int coins = Coins();
  // Two fetches are under way at once, and neither is waited for. The bonus must still be given
  // just once, so the balance grows by 500 and not by 1000.
  Forget(GiveawaysManager::Instance()->FetchGiveawaysAsync());
  Forget(GiveawaysManager::Instance()->FetchGiveawaysAsync());
  ASSERT_TRUE(Sees("A gift to begin with"));
  Tap("Claim");
  SkipCelebration();
  EXPECT_EQ(Coins(), coins + 500);
  Await(GiveawaysManager::Instance()->FetchGiveawaysAsync());
  EXPECT_FALSE(Shows("A gift to begin with"));
}
}  // namespace
}  // namespace Corvid
