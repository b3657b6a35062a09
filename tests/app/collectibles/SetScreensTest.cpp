// The sets screen and a set's own, as a user meets them.
#include <gmock/gmock.h>

#include "app/collectibles/binder/CollectibleEvents.h"
#include "app/collectibles/cards/CollectibleController.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/sets/SetCollectionManager.h"
#include "app/collectibles/sets/SetLevelView.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/store/StoreManager.h"
#include "app/ui/lists/scroll/AutoScrollView.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/ui/Canvas.h"
#include "sandbox/world/Checklists.h"
#include "tests/app/AppTest.h"
#include "tests/app/RequestLog.h"

namespace Corvid {
namespace {
// These tests walk through the sets screen and the screen of a single set against the sandbox,
// from waves to variants to cards. The helpers find rows, buttons and cards by climbing from a
// visible text to its row or canvas, so the text has to be on the screen first. Faults make
// answers fail or come late, and a request log shows what was asked of the sandbox. A log covers
// what is sent after it is made, so where it is created matters.
class SetScreensTest : public AppTest {
 protected:
  void SetUp() override { StartSignedIn(); }

  static void OpenSets() { Open(LayoutDefinitions::GetSetsScreen(LayoutDefinitions::SetsScreenType::SETS)); }
  // Opens a set by its ids, as a link would, and returns once the screen has settled. A wave or
  // variant left empty is simply not asked for.
  static void OpenSet(std::string setId, std::string waveId = {}, std::string variantId = {}) {
    Await(SetCollectionManager::OpenSetDetails({{}, std::move(waveId), std::move(variantId)},
                                               std::move(setId)));
    Settle();
  }
  // Climbs from the text to its row, because the award mark is a sibling somewhere below that row
  // and its name is the same in other rows.
  static bool IsMarkedWithAward(const std::string& row) {
    return FindText(row)->GetObject()->GetAbove<SetLevelView>()->GetObject()->Named("Award")->IsActive();
  }
  // The object of this name on the screen that shows the text.
  static Ref<SceneObject> OnScreen(const std::string& text, const std::string& name) {
    // The nearest canvas limits the search to one screen, so an object of the same name on another
    // canvas isn't picked up.
    return FindText(text)->GetObject()->GetAbove<Canvas>()->GetObject()->Named(name);
  }
  // Needs the text "Cards" on the screen, which is there at the level of a variant. The result
  // holds the cards that have a cell at the moment, not the whole variant.
  static std::vector<Ref<CollectibleController>> ShownCards() {
    return FindText("Cards")
        ->GetObject()
        ->GetAbove<Canvas>()
        ->GetObject()
        ->GetAllBelow<CollectibleController>();
  }
};

TEST_F(SetScreensTest, TheListIsSortedAndFilteredAsTheUserLeftItInThatMode) {
  RequestLog requests(GetSandbox());
  OpenSets();
  // Taking the requests also empties the log, so the first one taken after "Apply" is the one that
  // the new choice caused.
  EXPECT_EQ(requests.Take("sets/index").size(), 1u);
  EXPECT_TRUE(IsMarkedWithAward("Opening Night"));
  EXPECT_FALSE(IsMarkedWithAward("Long Shadows"));

  Choose({"Newest", "Name", "2025", "2024", "Apply"});
  const Json asked = requests.Take("sets/index").at(0);
  EXPECT_EQ(asked.at("sorts"), boost::json::parse(R"([{"name": true}])"));
  EXPECT_EQ(asked.at("filter_fields"), boost::json::parse(R"({"year": ["2025", "2024"]})"));
  EXPECT_EQ(asked.at("page_count"), 100);
  EXPECT_FALSE(Shows("Opening Night"));

  Restart();
  Start();
  OpenSets();
  EXPECT_TRUE(Shows("Name") && Shows("2025, 2024"));
  // The choice was made under "My sets". "All sets" still has its own, so it shows "Newest" and no
  // year filter.
  Choose({"My sets", "All sets"});
  EXPECT_TRUE(Shows("Newest") && Shows("Opening Night"));
}

TEST_F(SetScreensTest, TheSetsDontWaitForTheirAwards) {
  // The awards come after the list, so the row must be visible unmarked first and get its mark
  // later without being opened again.
  Fault("collections://set_award_instance/granted_awards", "late 10");
  Navigator::Open(LayoutDefinitions::GetSetsScreen(LayoutDefinitions::SetsScreenType::SETS));
  ASSERT_TRUE(Sees("Opening Night"));
  EXPECT_FALSE(IsMarkedWithAward("Opening Night"));
  EXPECT_TRUE(Reach([] { return IsMarkedWithAward("Opening Night"); }));
}

TEST_F(SetScreensTest, ASearchForNothingSaysWhatToDo) {
  OpenSets();
  Tap("Name of a set");
  Type("zzz\n");
  Settle();
  EXPECT_TRUE(Shows("Try another name, or fewer filters."));
  EXPECT_FALSE(Shows("Opening Night"));
}

TEST_F(SetScreensTest, TheListComesWithoutItsMenuAndBothCanBeTriedAgain) {
  AllowErrors();
  // The menu's context fails twice and the list once. One retry brings the list, while the first
  // tap on "Sort" still ends in a message and the second opens the menu.
  Fault("collections://sets/context", "status 500", 2);
  Fault("collections://sets/index", "status 500");
  OpenSets();
  Choose({"Try again"});
  EXPECT_TRUE(Shows("Opening Night"));

  const auto sortButton = OnScreen("Name of a set", "Sort");
  Tap(sortButton);
  Choose({"OK"});
  Tap(sortButton);
  EXPECT_TRUE(Sees("Oldest"));
}

TEST_F(SetScreensTest, ASetIsWalkedDownAndUpAndLeftByTheContainersButton) {
  OpenSets();
  Choose({"Opening Night"});
  EXPECT_TRUE(IsMarkedWithAward("Daybreak"));
  Choose({"All waves"});
  // 148 of 216 is 68.52 percent, shown with one decimal as 68.5%.
  EXPECT_TRUE(Shows("148") && Shows(" / 216") && Shows("68.5% complete"));
  EXPECT_TRUE(IsMarkedWithAward("All - Core"));

  Choose({"Waves", "Daybreak", "Daybreak - Copper"});
  EXPECT_TRUE(Shows("42") && Shows(" / 48"));
  // Without this check an empty grid would let the loop below pass without comparing anything.
  ASSERT_FALSE(ShownCards().empty());
  for (const auto& card : ShownCards()) EXPECT_EQ(card->GetModel()->GetSet()->VariantName, "Copper");

  Choose({"Variants", "Waves", "Moonrise"});
  EXPECT_TRUE(Shows("No cards yet"));
  // One step back leaves the set altogether, even from a wave. Going up a level is left to the
  // "Waves" and "Variants" buttons.
  PressBack();
  EXPECT_TRUE(Sees("Name of a set"));
}

TEST_F(SetScreensTest, BackFromASetTheListIsLoadedAgainWhereItStood) {
  OpenSets();
  FindText("Opening Night")->GetObject()->GetAbove<AutoScrollView>()->ScrollToIndex(20);
  Settle();
  Choose({"Short Notice"});
  // Made after the set was opened, so it counts just the reload on the way back.
  RequestLog requests(GetSandbox());
  PressBack();
  Settle();
  EXPECT_EQ(requests.Take("sets/index").size(), 1u);
  EXPECT_TRUE(Shows("The Long Way"));
}

TEST_F(SetScreensTest, ASetOpensAsDeepAsItsIdsLead) {
  // An id that isn't found ends the descent at the level above it. In the second case the wave's
  // variants are shown, and in the third the unknown wave stops it at the waves although the
  // variant exists.
  const struct {
    const char *Set, *Wave, *Variant, *Shown, *NotShown;
  } cases[] = {
      {"set-1", "wave-1-2", "variant-1-7", "Cards", "Waves"},
      {"set-1", "wave-1-2", "unknown", "Nightfall - Gold", "Cards"},
      {"set-1", "unknown", "variant-1-7", "All waves", "Variants"},
      {"set-4", "", "", "Copper", "Waves"},  // it has a single wave
  };
  for (const auto& [set, wave, variant, shown, notShown] : cases) {
    OpenSet(set, wave, variant);
    EXPECT_TRUE(Shows(shown)) << shown;
    EXPECT_FALSE(Shows(notShown)) << shown;
  }
  OpenSet("unknown");
  EXPECT_TRUE(Shows("This set can't be found."));
}

TEST_F(SetScreensTest, WhatComesLateForALevelThatWasLeftIsNotShown) {
  OpenSet("set-1");
  // The variants arrive after 3 while the test waits 4, so their answer does come in, but for a
  // level that has been left by then. It must not replace the waves.
  Fault("collections://variants/overall", "late 3");
  Tap("All waves");
  Tap("Waves");
  Pass(4);
  Settle();
  EXPECT_TRUE(Shows("Moonrise"));
  EXPECT_FALSE(Shows("All - Core"));

  Choose({"Daybreak"});
  // The fault holds for one request, the one for the Core cards. They arrive after Copper was
  // opened and must not take the place of its cards.
  Fault("collectibles://collectible_binder/find", "late 3");
  Tap("Daybreak - Core");
  Tap("Variants");
  Tap("Daybreak - Copper");
  Pass(4);
  Settle();
  ASSERT_FALSE(ShownCards().empty());
  for (const auto& card : ShownCards()) EXPECT_EQ(card->GetModel()->GetSet()->VariantName, "Copper");
}

TEST_F(SetScreensTest, EachLevelThatFailsOffersToTryAgain) {
  AllowErrors();
  OpenSet("set-1");
  Fault("collections://variants/index", "status 500");
  Choose({"Daybreak", "Try again"});
  Fault("collectibles://collectible_binder/find", "status 500");
  Choose({"Daybreak - Core", "Try again"});
  EXPECT_FALSE(ShownCards().empty());

  // Opening the set meets the first failure and the first retry the second. The second retry
  // succeeds and must still go on to the variant that the link named.
  Fault("collections://variants/index", "status 500", 2);
  OpenSet("set-1", "wave-1-2", "variant-1-7");
  Choose({"Try again", "Try again"});
  EXPECT_TRUE(Shows("Cards")) << "it ends where the link leads";
}

TEST_F(SetScreensTest, ALaterPageThatFailsLeavesTheCardsThatAreThere) {
  AllowErrors();
  GetSandbox().Do([](Sandbox::Documents& documents) {
    auto variant = documents.Get(Sandbox::VARIANTS, "tide", "variant-1-7").value();
    // Replaces the variant's card list with 200 ids. The total is set to match, as the grid needs
    // places up to index 199 for the scroll below.
    boost::json::array& ids = variant["card_ids"].emplace_array();
    for (int card = 1; card <= 200; ++card) ids.emplace_back("card-" + std::to_string(card));
    variant["total_collectibles"] = ids.size();
    documents.Put(Sandbox::VARIANTS, "tide", variant);
  });
  OpenSet("set-1", "wave-1-2", "variant-1-7");
  const auto grid = ShownCards().front()->GetObject()->GetAbove<AutoScrollView>();
  // As many as 100 failures, so that no further request succeeds before the faults are cleared.
  Fault("collectibles://collectible_binder/find", "status 500", 100);
  grid->ScrollToIndex(199);
  ASSERT_TRUE(Reach([] { return Shows("Try again"); }));
  // The grid stays although no card is loaded at the place that was scrolled to.
  EXPECT_TRUE(grid->IsActive() && ShownCards().empty());
  ClearFaults();
  Choose({"Try again"});
  EXPECT_FALSE(ShownCards().empty() || Shows("Try again"));
}

TEST_F(SetScreensTest, AWaveOfOneVariantIsPassedOverAndCardsToComeKeepTheirPlaces) {
  GetSandbox().Do([](Sandbox::Documents& documents) {
    auto prism = documents.Get(Sandbox::VARIANTS, "tide", "variant-1-8").value();
    // Moving this variant gives Moonrise a single one, so choosing the wave leads straight to the
    // cards. The total of 3 against 2 known cards leaves one place for "Coming soon".
    prism["wave_id"] = "wave-1-3";
    prism["total_collectibles"] = 3;
    documents.Put(Sandbox::VARIANTS, "tide", prism);
  });
  OpenSet("set-1");
  AllowErrors();
  Fault("collections://variants/index", "status 500");
  Choose({"Moonrise", "Try again"});
  EXPECT_EQ(ShownCards().size(), 2u);
  EXPECT_TRUE(Shows("Coming soon"));
  // The variants level was passed over on the way down, so the way up leads past it to the waves
  // too.
  Choose({"Waves"});
  EXPECT_TRUE(Shows("All waves"));
}

TEST_F(SetScreensTest, CardsForSaleLeadToTheStoreUnlessTheirParallelIsExcluded) {
  OpenSet("set-1", "wave-1-2", "variant-1-8");
  // Looked up once and kept, because "Cards" isn't on the screen at the other levels and the
  // lookup would fail there.
  const auto buy = OnScreen("Cards", "Buy");
  const auto card = ShownCards().front()->GetModel();
  ASSERT_TRUE(buy->IsActive());
  Choose({"Variants"});
  EXPECT_FALSE(buy->IsActive());

  Choose({"Nightfall - Prism"});
  RequestLog requests(GetSandbox());
  Tap(buy);
  Settle();
  EXPECT_EQ(requests.Take("dynamic_store/find").at(0).at("filter_fields").at("collectible_ids").at(0),
            Json(card->GetId()));
  EXPECT_FALSE(Shows("Nightfall - Prism"));

  // The set is opened again after the setting changes, and the button is then looked up anew.
  SetSetting(ConfigSection::ProgressBlacklist, "blacklistIds", "[" + card->GetParallelId() + "]");
  OpenSet("set-1", "wave-1-2", "variant-1-8");
  EXPECT_FALSE(OnScreen("Cards", "Buy")->IsActive());

  Await(StoreManager::Instance()->OpenDynamicStore("card", {"unknown"}));
  EXPECT_TRUE(Sees("Not on sale"));
}

TEST_F(SetScreensTest, BackFromACardTheLevelIsTheSameAndKnowsWhatWasGainedMeanwhile) {
  OpenSet("set-1", "wave-1-2", "variant-1-8");
  EXPECT_TRUE(Shows("50.0% complete"));
  Tap(ShownCards().front()->GetObject());
  Settle();
  // Makes sure that the card's own screen is open, or the checks after the step back would prove
  // nothing.
  ASSERT_FALSE(Shows("50.0% complete"));
  GetSandbox().Do([](Sandbox::Documents& documents) {
    documents.Tables().Run("UPDATE holdings SET count = 1 WHERE profile = 'profile-1' AND card = 'card-12'");
  });
  // The row was changed in the sandbox behind the app's back, so this event is what tells it. One
  // more card takes the level from 50% to 100%, that is from 1 of 2 to 2 of 2.
  GlobalEventDispatcher::Dispatch(HoldingsChanged{{"card-12"}});
  PressBack();
  Settle();
  EXPECT_TRUE(Shows("100.0% complete") && Shows("Nightfall - Prism"));
}
}  // namespace
}  // namespace Corvid
