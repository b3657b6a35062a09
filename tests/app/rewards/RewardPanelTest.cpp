// The reward panel: which entries it shows, what it fetches for them, and where taps lead.
#include <gmock/gmock.h>

#include "app/collectibles/cards/CollectibleController.h"
#include "app/launch/Sight.h"
#include "app/rewards/Redeemable.h"
#include "app/rewards/panel/RedeemableItemPanel.h"
#include "app/rewards/panel/RedeemableItemView.h"
#include "app/ui/navigation/LayoutContainer.h"
#include "app/ui/navigation/UrlBuilder.h"
#include "engine/base/records/Record.h"
#include "engine/scene/Content.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "tests/app/AppTest.h"
#include "tests/app/RequestLog.h"

namespace Corvid {
namespace {
using testing::ElementsAre;

// Fills a reward panel from JSON bundles or from a list of items, reads back what its cells show,
// and follows taps to callbacks and screens. Fill returns a task without waiting for it, so a test
// can overtake it with another fill or with Clear. Shown turns the cells into short strings, which
// lets one comparison cover order, amounts, blanks and the sign for more. The order of the cells
// comes from the panel and not from the input, so the indices given to Cells follow what is
// displayed.
class RewardPanelTest : public AppTest {
 protected:
  using Type = RedeemableItemType;

  void SetUp() override {
    StartSignedIn();
    const Ref<SceneObject> canvas = SceneObject::Make("Sheet");
    canvas->Add<Canvas>()->SetOrder(1000);
    panel = Clone(Content::Template("rewards/Panel"), canvas)->Get<RedeemableItemPanel>();
  }

  Task<> Fill(const char* bundle) { return panel->InitAsync(Redeemable(ReadJson<RedeemableData>(bundle))); }
  std::vector<Ref<RedeemableItemView>> Cells() const {
    return panel->GetObject()->GetAllBelow<RedeemableItemView>();
  }
  // Each cell's main line, "?" for a blank one, and "…" when there is more.
  std::vector<std::string> Shown() const {
    std::vector<std::string> shown;
    for (const auto& cell : Cells())
      shown.push_back(cell->GetObject()->Child("Face/Blank")->IsActive()
                          ? "?"
                          : cell->GetObject()->Child("Lines/Main")->Get<Text>()->GetText());
    if (panel->GetObject()->Child("More")->IsActive()) shown.push_back("…");
    return shown;
  }

  Ref<RedeemableItemPanel> panel;
};

TEST_F(RewardPanelTest, SlotsAreSharedFairlyAndTheLatestFillCounts) {
  // Five places are shared out among the kinds. With five cards and coins, the coins keep a place
  // and the fifth card gives way; with one card, three packs and two trophies, the third pack
  // does. "…" then stands for what was left out. The last bundle has two unlocks but fills only
  // one cell.
  const std::pair<const char*, std::vector<std::string>> cases[] = {
      {R"({"gems": 5, "coins": 2500})", {"2.5K", "5"}},
      {R"({"coins": 7, "collectibles": {"card-1": 2, "card-2": 3, "card-3": 4, "card-4": 5, "card-5": 6}})",
       {"x2", "x3", "x4", "x5", "7", "…"}},
      {R"({"collectibles": {"card-1": 9}, "packs": {"a": 1, "b": 2, "c": 3}, "trophies": ["trophy-1", "trophy-2"]})",
       {"First Pack", "Fair Trader", "x1", "x2", "x9", "…"}},
      {R"({"customization_unlocks": {"avatar": ["avatar-3"], "user_title1": ["title-first-1"]}})",
       {"Harbour"}}};
  for (const auto& [bundle, shown] : cases) {
    // This fill is left running and overtaken by the next one. Its trophy and card must not turn
    // up later.
    Forget(Fill(R"({"trophies": ["trophy-9"], "collectibles": {"card-9": 1}})"));
    Await(Fill(bundle));
    // Leaves the overtaken fill some time to do its damage before the cells are read.
    Pass(0.2);
    EXPECT_EQ(Shown(), shown) << bundle;
  }
}

TEST_F(RewardPanelTest, WhatDidNotComeStaysBlankAndOnlyThatIsAskedForAgain) {
  AllowErrors("Trophy request");
  const char* bundle = R"({"coins": 7, "collectibles": {"card-1": 2}, "trophies": ["trophy-1"]})";
  RequestLog requests(GetSandbox());
  // The fault is spent on the first fill, which is why the second gets its trophy.
  Fault("dispensary://*", "status 500");
  Await(Fill(bundle));
  EXPECT_THAT(Shown(), ElementsAre("?", "x2", "7"));
  const Ref<SceneObject> cardPlace = Cells()[1]->GetObject();
  const auto card = cardPlace->GetBelow<CollectibleController>();
  // Empties the log of the first fill's card request, so that the check below sees only the second
  // fill.
  requests.Take("collectible_binder/find");

  Await(Fill(bundle));
  EXPECT_THAT(Shown(), ElementsAre("First Pack", "x2", "7"));
  // The same controller is still in place, so the card's view was kept and not built again.
  EXPECT_EQ(cardPlace->GetBelow<CollectibleController>(), card);
  EXPECT_THAT(requests.Take("collectible_binder/find"), testing::IsEmpty());

  const Task<> late = Fill(R"({"trophies": ["trophy-2"]})");
  // The fill ends after Clear and must not put its trophy into the emptied panel.
  panel->Clear();
  Await(late);
  EXPECT_EQ(panel->GetItemsCount(), 0);
}

TEST_F(RewardPanelTest, TapsAndRemovalsCountWithinTheirKind) {
  std::vector<std::string> notes;
  panel->RemoveItemSelected.Add(
      panel, [&](Type type, int index) { notes.push_back(Format("{0} {1}", type, index)); });
  // Displayed, the trophies take cells 0 and 1, the cards 2 and 3, the avatar 4. Removals and card
  // taps report the index within the kind, so cell 3 gives "Collectible 1" and "tap 1".
  Await(panel->InitAsync(
      {{{Type::Collectible, "card-1"}},
       {{Type::Collectible, "card-2"}},
       {{Type::Avatar, "avatar-3"}},
       {{Type::Trophy, "trophy-1"}},
       {{Type::Trophy, "trophy-2"}}},
      false, {}, {&*panel, std::function([&](int index) { notes.push_back(Format("tap {0}", index)); })}));
  Settle();
  Tap(Cells()[1]->GetObject()->Child("Remove"));
  Tap(Cells()[3]->GetObject()->Child("Remove"));
  Tap(Cells()[3]->GetObject()->Child("Face"));
  EXPECT_THAT(notes, ElementsAre("Trophy 1", "Collectible 1", "tap 1"));

  // The tap callback is for cards. An avatar or a trophy leads to its own screen instead, so
  // `notes` gets no "tap" entry for it.
  Tap(Cells()[4]->GetObject()->Child("Face"));
  EXPECT_TRUE(Sees("My avatars"));
  PressBack();
  Settle();
  LayoutContainer::TabSelectedEvent.Add(panel, [&](const UrlBuilder& url) { notes.push_back(url.GetUrl()); });
  Tap(Cells()[0]->GetObject()->Child("Face"));
  Settle();
  EXPECT_THAT(notes.back(), testing::HasSubstr("TrophyDetail"));
}

TEST_F(RewardPanelTest, ACardOpensItsScreenAmongThoseThatCame) {
  std::vector<bool> visible;
  panel->CollectibleDetailsViewVisible.Add(panel, [&](bool isVisible) { visible.push_back(isVisible); });
  // Each of the three cards has a cell, but "card-gone" doesn't come. The third cell must
  // therefore not be looked up as index 2, since only two cards are there to page through.
  Await(Fill(R"({"collectibles": {"card-gone": 1, "card-1": 2, "card-10": 2}})"));
  Settle();
  Tap(Cells()[2]->GetObject()->Child("Face"));
  EXPECT_TRUE(Sees("Nadia Voss"));
  Settle();
  PressBack();
  Settle();
  // One notice on opening and one on the way back, with none repeated.
  EXPECT_THAT(visible, ElementsAre(true, false));
}

}  // namespace
}  // namespace Corvid
