// Choosing cards: the counts, the slots, and the panel that joins them to a collection.
#include "app/collectibles/cards/CollectibleFactory.h"
#include "app/collectibles/cards/overlays/CollectibleLayerController.h"
#include "app/collectibles/cards/overlays/CollectibleSelectionLayer.h"
#include "app/collectibles/slots/CollectiblePanel.h"
#include "app/collectibles/slots/CollectibleSelectionController.h"
#include "app/collectibles/slots/CollectibleSelectionPanel.h"
#include "app/collectibles/slots/CollectibleSlot.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/controls/Button.h"
#include "tests/app/collectibles/collection/CollectionStage.h"

namespace Corvid {
namespace {
using testing::ElementsAre;

// Checks the choosing of cards on two levels: the selection controller's counts, on models built
// in memory, and a loaded sample scene in which panel, slots and collection work together.
// CardsOwned numbers its cards from "card-0" by position, so a list of copy counts is enough to
// describe a case. The panel tests press buttons on cards in the collection or in the slots, then
// compare the count shown, the slots and the cards that remain.
CollectibleModels CardsOwned(const std::vector<int>& copies) {
  CollectibleModels cards;
  for (const int owned : copies) {
    const auto record = std::make_shared<UnopenableCollectibleDefinitionDTO>();
    record->Id = "card-" + std::to_string(cards.size());
    record->OwnedCount = owned;
    cards.push_back(std::make_shared<CollectibleModel>(record, ""));
  }
  return cards;
}

using SelectionCountsTest = AppTest;

TEST_F(SelectionCountsTest, AutoSelectTakesFromACardWhileItHasAsManyAsTheNext) {
  // The results fit taking one copy at a time from the card with the most left, the earlier one on
  // a tie. For 5, 3, 3, 1 and six wanted, three come from the first card (5 to 2), one from each
  // 3, and at 2, 2, 2, 1 the sixth comes from the first again: 4, 1, 1, 0. Without a required
  // number, or with one above what is owned, every copy is taken.
  const struct {
    std::vector<int> Owned;
    std::optional<int> Required;
    std::vector<int> Chosen;
  } cases[] = {{{5, 3, 3, 1}, 6, {4, 1, 1, 0}},
               {{2, 2, 2}, 4, {2, 1, 1}},
               {{1, 4, 2}, 3, {0, 3, 0}},
               {{1, 2, 3}, 3, {0, 1, 2}},
               {{3, 1, 2}, {}, {3, 1, 2}},
               {{1, 0, 2}, 9, {1, 0, 2}},
               {{}, 2, {}}};
  CollectibleSelectionController selection;
  for (const auto& each : cases) {
    const CollectibleModels cards = CardsOwned(each.Owned);
    // One controller serves all cases and the ids repeat from case to case, so each call must drop
    // what the last one chose.
    selection.AutoSelect(cards, each.Required);
    std::vector<int> chosen;
    for (const auto& card : cards) chosen.push_back(selection.GetSelectedModels().CountOf(card->GetId()));
    EXPECT_EQ(chosen, each.Chosen);
  }
}

TEST_F(SelectionCountsTest, APresetMayExceedTheMaximumAndAResetTellsOfEveryCard) {
  const CollectibleModels cards = CardsOwned({3, 3});
  CollectibleSelectionController selection(3, {cards[1], cards[0], cards[1], cards[1]});
  // Copies are grouped by card, in the order in which the preset first names each: three of
  // card-1, then card-0.
  EXPECT_THAT(selection.GetFlattenedSelectedModels(), ElementsAre(cards[1], cards[1], cards[1], cards[0]));
  // The preset holds four with a maximum of three. Taking one away is allowed and leaves exactly
  // three, which still counts as full.
  EXPECT_TRUE(selection.ApplySelectionChange("card-0", -1) && selection.GetIsAtMaxCount());
  // A card brought down to zero stays known with a count of 0, whereas an id that was never there
  // gives no count at all.
  EXPECT_EQ(selection.GetSelectedCount("card-0"), 0);
  EXPECT_EQ(selection.GetSelectedCount("card-9"), std::nullopt);
  AllowErrors("selection data not found");
  EXPECT_FALSE(selection.ApplySelectionChange("card-9", 1));

  std::vector<int> changes;
  const Ref<SceneObject> listener = SceneObject::Make("Listener");
  selection.OnItemCountChanged.Add(listener, [&](const auto&, int by) { changes.push_back(by); });
  selection.Reset();
  // Card-1 loses its three copies. Card-0 had none left but is told of too, with a change of 0.
  EXPECT_THAT(changes, ElementsAre(-3, 0));
  EXPECT_FALSE(selection.HasSelection());
}

class SelectionPanelTest : public CollectionStage {
 protected:
  // The stage's SetUp isn't called, so this one signs in itself and takes the collection from the
  // scene.
  void SetUp() override {
    StartSignedIn();
    sheet = Await(Scenes::Load("samples/Selection"))->GetRoots().front();
    panel = sheet->GetBelow<CollectibleSelectionPanel>();
    slots = sheet->GetBelow<CollectibleSlotPanel>();
    collection = sheet->GetBelow<CollectionController>();
    Settle();
  }

  static void Press(const Ref<CollectibleController>& card, const std::string& button) {
    Tap(card->GetObject()->Named(button));
    Settle();
  }
  int CountSlotsSeen() const { return int(slots->GetObject()->GetAllBelow<CollectibleSlot>().size()); }
  // Inactive cards are included, so an empty result means that the cards are gone, not merely
  // hidden.
  static std::vector<Ref<CollectibleController>> CardsIn(const Ref<SceneObject>& object) {
    return object->GetAllBelow<CollectibleController>(Inactive::Too);
  }

  Ref<SceneObject> sheet;
  Ref<CollectibleSelectionPanel> panel;
  Ref<CollectibleSlotPanel> slots;
};

TEST_F(SelectionPanelTest, CardsAreChosenUpToTheMaximumThenAcceptedOrLeft) {
  EXPECT_EQ(CountSlotsSeen(), 1);
  Choose({"@Empty"});
  const Ref<Button> accept = sheet->Named("Accept")->Get<Button>();
  EXPECT_FALSE(accept->IsInteractable());
  const auto one = Cards().at(0), twelve = Cards().at(2);
  Press(one, "Add");
  Press(twelve, "Add");
  // Two taps on Add and eight on More ask for ten copies where nine are allowed, so the last tap
  // must change nothing.
  for (int tap = 0; tap < 8; ++tap) Press(twelve, "More");
  EXPECT_TRUE(Shows("9/9"));
  EXPECT_FALSE(Cards().at(1)->GetObject()->Named("Add")->Get<Button>()->IsInteractable());

  // Out of its slot, by the card whose tap is still being told.
  const auto slotted = CardsIn(slots->GetObject());
  Press(slotted[0], "Tick");
  EXPECT_TRUE(Shows("8/9"));
  // The second card moves up as the same object; it isn't made anew.
  EXPECT_EQ(CardsIn(slots->GetObject()).front(), slotted[1]);
  EXPECT_TRUE(Cards().at(1)->GetObject()->Named("Add")->Get<Button>()->IsInteractable());

  Choose({"Take these"});
  EXPECT_EQ(CardsIn(sheet->Child("Accepted")).size(), 8u);
  EXPECT_TRUE(CardsIn(collection->GetObject()).empty());

  Choose({"@Edit"});
  // One tap on the tick takes all eight copies of this card. Accept was closed while nothing had
  // been chosen at the start, but with eight accepted before, an empty choice can be accepted.
  Press(Cards().at(2), "Tick");
  EXPECT_TRUE(Shows("0/9") && accept->IsInteractable());
  Choose({"Cancel"});
  EXPECT_TRUE(Shows("8/9"));
  sheet->Child("Accepted").Show(false);
  EXPECT_TRUE(CardsIn(sheet->Child("Accepted")).empty());
}

TEST_F(SelectionPanelTest, LayoutsShowTheirSlotsAndBlockedCopiesCannotBeChosen) {
  const auto found =
      Await(CollectibleManager::Instance()->GetGroupedCollectiblesByIdAsync({"card-7"}, "test"));
  const std::shared_ptr<CollectibleModel> three = found.value().at("card-7");
  // Two copies of one card fill two slots, and while the panel can be edited an empty third one
  // follows.
  panel->SyncSlotPanel({three, three});
  EXPECT_EQ(CountSlotsSeen(), 3);
  panel->SetIsEditable(false);
  EXPECT_EQ(CountSlotsSeen(), 2);
  Choose({"@Layout"});
  EXPECT_EQ(CountSlotsSeen(), 9);
  EXPECT_EQ(CardsIn(slots->GetVisibleView()->GetObject()).size(), 2u);

  AllowErrors("lot panel");
  // This mode isn't accepted, and each of the two calls logs an error. SetSlotMode leaves the nine
  // slots standing, while after Configure no cards are left in them.
  panel->SetSlotMode("Fan");
  EXPECT_EQ(CountSlotsSeen(), 9);
  panel->Configure("Fan", CollectibleSlotPanel::SortMode::Default);
  EXPECT_TRUE(CardsIn(slots->GetObject()).empty());
  EXPECT_EQ(CountLogged("lot panel"), 2);

  const auto selection = std::make_shared<CollectibleSelectionController>();
  selection->SetBlockedCount(three, 2);
  const auto card = CollectibleFactory::Instance()->Create(
      three, {.LayerTypes = {CollectibleLayerType::Selection}}, selection, sheet);
  EXPECT_FALSE(card->GetObject()->Named("Blocked")->IsActive());
  // Blocking two copies doesn't bring up the sign by itself; it appears once a copy is chosen as
  // well.
  selection->SetCount("card-7", 1);
  EXPECT_TRUE(card->GetObject()->Named("Blocked")->IsActive());
  CollectibleFactory::Instance()->Destroy(card);
}
}  // namespace
}  // namespace Corvid
