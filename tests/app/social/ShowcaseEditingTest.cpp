// One collection on its screen: how its owner edits it, and what becomes of it.
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/picker/CollectiblesSelectionController.h"
#include "app/collectibles/removable/FilteredPagedRemovableCollectiblesController.h"
#include "app/collectibles/removable/RemovableCollectibleView.h"
#include "app/social/curated/CuratedCollectionController.h"
#include "app/social/curated/CuratedCollectionDetailsView.h"
#include "engine/base/Random.h"
#include "tests/app/social/ShowcasesTest.h"

namespace Corvid {
namespace {
// Opens a collection's screen, edits it as its owner would and compares what the head shows, what
// the list holds and what the server has stored. The first test makes random changes to the app
// and to a model of its own side by side; the others follow single cases such as refused names,
// late answers and collections of other people. The helpers expect the right scene to be open
// already: Edit the collection's screen, Pick the picker, and Rename a popup with an input.
class ShowcaseEditingTest : public ShowcasesTest {
 protected:
  using Card = std::shared_ptr<CollectibleModel>;

  static Details Head() { return Scenes::Find<CuratedCollectionDetailsView>()->GetData(); }
  static Ref<FilteredPagedRemovableCollectiblesController> List() {
    return Scenes::Find<FilteredPagedRemovableCollectiblesController>();
  }
  Card Find(const std::string& id) {
    // Cards are fetched once and then kept. The reference stays good during the wait, since a
    // std::map doesn't move its entries when others are added.
    Card& card = cards[id];
    if (!card)
      card = Await(CollectibleManager::Instance()->GetCollectiblesByIdAndProfileAsync({id}, {}))->at(0);
    return card;
  }
  static void Edit() {
    Tap("@Actions/Menu");
    Choose({"Edit"});
  }
  // Chooses these cards in the picker that is open.
  void Pick(const std::vector<std::string>& ids) {
    // A failed assertion leaves this method alone and not the test that called it, which is why
    // the loop over the random steps asks for fatal failures itself.
    ASSERT_EQ(CurrentScene(), "CollectiblesSelection");
    CollectiblesSelectionController::ItemCounts chosen;
    for (const std::string& id : ids) chosen[Find(id)] = 1;
    const auto picker = Scenes::Find<CollectiblesSelectionController>();
    picker->SetSelectedItems(chosen);
    picker->AcceptSelection();
    Settle();
    ASSERT_EQ(CurrentScene(), "CuratedCollection");
  }
  // Fills in the text and no more; the caller still has to confirm the popup.
  static void Rename(const std::string& name) { Scenes::Find<InputFieldPopup>()->SetText(name); }

  std::map<std::string, Card> cards;
};

// What the collection should be by now.
struct Expected {
  std::vector<std::string> Cards;
  std::string Name, Featured;
  // Compares the card ids in their order as well, so the same cards arranged differently do not
  // count as equal.
  bool operator==(const Expected&) const = default;

  static Expected Of(const ICollectionDetailedInfo& collection) {
    return {collection.GetCollectibleIdList(), collection.GetName(), collection.GetFeaturedCollectibleId()};
  }
};

TEST_F(ShowcaseEditingTest, HeadListAndServerAgreeWhateverIsChanged) {
  AllowErrors();
  OpenCollection("collection-4");
  // Here saved is what the server should have, and edited what the screen should show with its
  // unsaved changes.
  Expected saved = Expected::Of(*Head()), edited = saved;
  // A fixed seed gives the same cards and the same order in each run, so a failing step can be met
  // again.
  Random::Seed(31);
  const auto anyCard = [] { return "card-" + std::to_string(Random::Whole(1, 300)); };
  const auto holds = [&](const std::string& id) { return std::ranges::count(edited.Cards, id) > 0; };
  // A card that was only taken out goes back to its place.
  const auto add = [&](const std::string& id) {
    const auto place = std::ranges::find(saved.Cards, id);
    if (place == saved.Cards.end()) return edited.Cards.push_back(id);
    // A card that isn't among the saved ones is found at the end and so never counts as before.
    // With A, B, C saved and A, C, X shown, B comes back in front of C: A is before it, C is not.
    const auto isBefore = [&](const std::string& other) {
      const auto found = std::ranges::find(saved.Cards, other);
      return found < place;
    };
    edited.Cards.insert(std::ranges::find_if_not(edited.Cards, isBefore), id);
  };
  // Each step starts and ends with the screen in editing and makes the same change to edited as to
  // the app. A step that has nothing to do at the moment returns before it touches the screen.
  const std::function<void()> steps[] = {
      [&] {
        // The second card comes from the saved ones, so a card that was taken out has a good
        // chance to be put back.
        const std::string first = anyCard(), second = saved.Cards[Random::Index(saved.Cards.size())];
        std::vector<std::string> picked;
        for (const std::string& id : {first, second})
          if (!holds(id)) picked.push_back(id);
        if (picked.empty()) return;
        Choose({"Add"});
        Pick(picked);
        for (const std::string& id : picked) add(id);
      },
      [&] {
        if (edited.Cards.empty()) return;
        const size_t index = Random::Index(edited.Cards.size());
        const std::string id = edited.Cards[index];
        const Ref<IRemovableCollectiblesController> list = List();
        list->RemoveCollectibleSelected.Raise(Find(id), int(index));
        Settle();
        // Taking out the featured card is asked about first, and leaves the collection without
        // one.
        if (id == edited.Featured) Choose({"Yes"});
        if (id == edited.Featured) edited.Featured.clear();
        edited.Cards.erase(edited.Cards.begin() + std::ptrdiff_t(index));
      },
      [&] {
        // About half the time the first card of the list is featured, and otherwise any card,
        // which may have to join the list by it.
        const std::string id = Random::Index(2)       ? anyCard()
                               : edited.Cards.empty() ? anyCard()
                                                      : edited.Cards.front();
        if (id == edited.Featured) return;
        // What opens the picker depends on whether a card is featured already.
        Tap(edited.Featured.empty() ? "@Feature/Own" : "Featured card");
        Settle();
        Pick({id});
        if (!holds(id)) add(id);
        edited.Featured = id;
      },
      [&] {
        edited.Name = "Shelf " + std::to_string(Random::Index(100));
        Choose({"Rename"});
        Rename(edited.Name);
        Choose({"Apply"});
      },
      [&] {
        if (edited == saved) return;
        Choose({"Discard", "Yes"});
        edited = saved;
        // Discarding ends the editing, and the next step expects it to be open.
        Edit();
      },
      [&] {
        // Without changes there is nothing to save, and without a featured card saving is refused
        // before the server is asked.
        if (edited == saved || edited.Featured.empty()) return;
        Fault("collections://curated_collections/update_curated_collection", "status 500");
        // Neither saved nor edited changes here: after a failed save the screen must still be in
        // editing and hold the same changes.
        Choose({"Save", "OK"});
      },
      [&] {
        if (edited == saved || edited.Featured.empty()) return;
        Choose({"Save"});
        saved = edited;
        EXPECT_EQ(Expected::Of(*Stored("collection-4")), saved);
        Edit();
      }};

  // Each kind of change three times, in any order.
  std::vector<size_t> order;
  // With seven kinds this gives 21 steps, as i % 7 runs through 0 to 6 three times.
  for (size_t i = 0; i < 3 * std::size(steps); ++i) order.push_back(i % std::size(steps));
  Random::Shuffle(order);
  Edit();
  for (size_t i = 0; i < order.size() && !HasFatalFailure(); ++i) {
    SCOPED_TRACE(fmt::format("step {}, kind {}", i, order[i]));
    steps[order[i]]();
    // Fatal, because the later steps build on the screen and the model being alike.
    ASSERT_EQ(Expected::Of(*Head()), edited);
    ASSERT_EQ(List()->GetCollectibleIds(), edited.Cards);
    EXPECT_EQ(Head()->GetTotalCount(), int(edited.Cards.size()));
    EXPECT_EQ(Head()->GetOwnedCount(), std::ranges::count_if(edited.Cards, [this](const std::string& id) {
                return Find(id)->GetMyOwnedCount() > 0;
              }));
  }
}

TEST_F(ShowcaseEditingTest, WhatStandsInTheWayIsToldAndLeavingIsAskedAbout) {
  OpenCollection("collection-5");
  Edit();
  Choose({"Rename"});
  Rename("Kick arse");
  Choose({"Apply"});
  EXPECT_TRUE(Shows("Not allowed here: 'arse'"));
  // The refused name leaves the popup open, so another can be typed into it directly.
  Rename("My favourites");
  Choose({"Apply", "Save"});
  EXPECT_TRUE(Shows("Choose a card to feature, then save your changes."));
  Choose({"OK"});
  Tap("@Feature/Own");
  Settle();
  Pick({Head()->GetCollectibleIdList().front()});
  Choose({"Save"});
  EXPECT_TRUE(Shows("You already have a showcase with this name. Choose another one."));
  Choose({"Cancel"});
  // Leaving with unsaved changes asks first, and "No" stays on the screen with the changes kept.
  PressBack();
  Settle();
  Choose({"No"});
  EXPECT_EQ(CurrentScene(), "CuratedCollection");
  EXPECT_TRUE(Shows("My favourites"));

  // The name is still taken, so saving brings up the popup for another one. It stays open when the
  // server refuses the word in the next, and the second saveAs uses it again.
  Choose({"Save"});
  const auto saveAs = [](const std::string& name) {
    Rename(name);
    Tap(Scenes::Find<InputFieldPopup>()->GetObject()->Named("Main"));
    Settle();
  };
  Fault("collections://curated_collections/update_curated_collection", "code 12012");
  saveAs("Word of the day");
  EXPECT_TRUE(Shows("This name has a word that isn't allowed here."));
  saveAs("Found at last");
  EXPECT_EQ(Stored("collection-5")->GetName(), "Found at last");
  EXPECT_FALSE(Stored("collection-5")->GetFeaturedCollectibleId().empty());
  // All is saved by now, so going back leaves without a question.
  PressBack();
  EXPECT_TRUE(Reach([] { return CurrentScene() != "CuratedCollection"; }));

  OpenCollection("collection-3");
  Edit();
  Choose({"Add"});
  // The collection is full, and the user is told so instead of being shown the picker.
  EXPECT_TRUE(Shows("It holds 40 cards. Take some out to add others."));
}

TEST_F(ShowcaseEditingTest, OpenedToSetItsFeaturedCardItShowsItsCardsAfterwards) {
  OpenCollection("collection-5", "profile-1",
                 Screens::CuratedCollectionScreenInitMode::EDIT_CURATED_COLLECTIBLE);
  // Opened this way the screen goes straight to the picker, so no tap is needed before the choice.
  // Afterwards the collection is in editing, with "Save" on offer.
  Pick({"card-1"});
  EXPECT_EQ(List()->GetCollectibleIds().size(), 7u);
  EXPECT_TRUE(Shows("Save"));
}

TEST_F(ShowcaseEditingTest, SortAndFiltersAreRememberedForEachAndACardOpensWithinThem) {
  OpenCollection("collection-1");
  // Made after the collection has opened, so the first search it holds is the one that "Apply"
  // sends.
  RequestLog requests(GetSandbox());
  Tap("@Find/Choice/Button");
  Settle();
  Choose({"Parallel", "Cards I need", "From 2025", "Apply"});
  // The request must carry the sort, both filters and the ids of the collection's 32 cards, which
  // keep the search within it.
  const auto isNarrowed = [](const Json& asked) {
    const Json& filter = asked.at("filter_fields");
    return asked.at("sorts") == boost::json::parse(R"([{"parallel": true}])") && filter.at("need") == true &&
           filter.at("year") == boost::json::parse("[2025]") && filter.at("id").as_array().size() == 32;
  };
  EXPECT_TRUE(isNarrowed(requests.Take("collectible_binder/find").at(0)));
  Tap(List()->GetObject()->GetBelow<RemovableCollectibleView>()->GetObject());
  Settle();
  EXPECT_EQ(CurrentScene(), "CollectibleDetail");
  // The earlier request was taken out of the log, so this one comes from opening the card, which
  // must search by the same sort and filters.
  EXPECT_TRUE(isNarrowed(requests.Take("collectible_binder/find").at(0)));

  // The choice must outlast a restart and belong to its own collection, so collection-4 shows none
  // of it.
  Restart();
  Start();
  OpenCollection("collection-4");
  EXPECT_FALSE(Shows("Cards I need, From 2025"));
  OpenCollection("collection-1");
  EXPECT_TRUE(Shows("Cards I need, From 2025"));
}

TEST_F(ShowcaseEditingTest, AnAnswerThatComesLateLeavesTheChangesAlone) {
  OpenCollection("collection-4");
  // The refresh is answered only after the renaming has begun, and the wait below outlasts it. The
  // old name in that answer must not replace the new one.
  Fault("collections://curated_collections/find", "late 2");
  Scenes::Find<CuratedCollectionController>()->RefreshAndScrollToTop();
  Edit();
  Choose({"Rename"});
  Rename("Late shift");
  Tap("Apply");
  Pass(4);
  EXPECT_EQ(Head()->GetName(), "Late shift");
  Choose({"Save"});
  EXPECT_EQ(Stored("collection-4")->GetName(), "Late shift");
}

TEST_F(ShowcaseEditingTest, OnlyItsOwnerCanChangeItWhateverTheLinkSays) {
  // The link names profile-1 as the owner, but the collection is someone else's, so its menu stays
  // hidden. A copy does belong to the user and can be deleted.
  OpenCollection("collection-2", "profile-1");
  EXPECT_TRUE(Shows("All in gold"));
  EXPECT_FALSE(Scenes::Find<CuratedCollectionDetailsView>()->GetObject()->Named("Menu")->IsActive());
  Tap("@Actions/Copy");
  Settle();
  Rename("Gold of my own");
  Choose({"Make a copy"});
  EXPECT_TRUE(Shows("Gold of my own"));
  EXPECT_EQ(Head()->GetOwnerProfileId(), "profile-1");
  EXPECT_EQ(Head()->GetTotalCount(), 18);

  Tap("@Actions/Menu");
  // The first "Delete" is the menu's entry, the second confirms it.
  Choose({"Delete", "Delete"});
  EXPECT_NE(CurrentScene(), "CuratedCollection");
  OpenCollection("collection-99");
  EXPECT_TRUE(Shows("This showcase can't be found. It may have been deleted."));
  Choose({"OK"});
  EXPECT_NE(CurrentScene(), "CuratedCollection");
}
}  // namespace
}  // namespace Corvid
