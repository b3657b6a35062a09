// From the grid to a card's own screen and back.
#include <random>

#include "app/collectibles/collection/CollectionListController.h"
#include "app/ui/loading/LoadingManager.h"
#include "engine/base/records/Json.h"
#include "engine/scene/Content.h"
#include "tests/app/RequestLog.h"
#include "tests/app/collectibles/collection/CollectionStage.h"

namespace Corvid {
namespace {
// These tests open cards from the collection's grid, swipe through their neighbours in the
// carousel, change their marks and go back. They check that the grid then shows the card seen last
// and that lists lose the cards that no longer belong to them. The helpers wait until the screen
// rests, because positions and cells mean nothing before that. The last part is a random walk that
// compares the grid with the binder's own answer after each step.
class CardAndBackTest : public CollectionStage {
 protected:
  // The index is a place in the grid and must be one that has a cell at the moment. The name is
  // read before the tap, while the card is still at hand.
  void OpenCard(int index) {
    const Ref<CollectibleController> card = Cards().at(index);
    const std::string name = card->GetModel()->GetFullName();
    Tap(card->GetObject());
    EXPECT_TRUE(Sees("Favourite") && Sees(name)) << name;
    Settle();
  }
  static void GoBack() {
    PressBack();
    Settle();
  }
  // Moves the carousel by a number of cards, back if it is negative, by jumping to the index
  // instead of dragging through them.
  static void SwipeCards(int steps) {
    const auto carousel =
        FindText("Favourite")->GetObject()->GetAbove<Canvas>()->GetObject()->GetBelow<SnapScrollView>();
    carousel->JumpToIndex(carousel->GetItemIndexByOffset(steps));
    Settle();
  }
};

TEST_F(CardAndBackTest, ACardOpensWithinTheQueryAndTheGridShowsTheOneSeenLast) {
  Open();
  Choose({"Newest", "Name", "Apply", "JD"});
  // Made after the choices, so the first request in it is the one for the opened card's
  // neighbours.
  RequestLog requests(GetSandbox());
  OpenCard(4);
  const Json asked = requests.Take("binder/find").at(0);
  EXPECT_EQ(asked.at("filter_fields"), boost::json::parse(R"({"parallel_id": "parallel-3"})"));
  // Sorting by name uses the second name first and the first name to settle ties.
  EXPECT_EQ(asked.at("sorts"), boost::json::parse(R"([{"secondary_name": true}, {"primary_name": true}])"));
  GoBack();
  EXPECT_EQ(Grid()->GetScrollPosition(), 1);

  int seen = 4;
  // Starting from 4, the cards seen last are 10, 90, 87, 81 and 41. The large steps lead to cards
  // far outside the part of the grid that was in view.
  for (const int steps : {6, 80, -3, -6, -40}) {
    OpenCard(seen);
    SwipeCards(steps);
    GoBack();
    ASSERT_TRUE(IsInSight(seen += steps)) << seen;
  }
}

TEST_F(CardAndBackTest, AListLosesItsCardOnAllPagesAlsoWhenTheAnswerComesAfterTheReturn) {
  Open();
  Choose({"My cards", "Favourites"});
  // The count of the page shown first. The card is removed from another page, and this one must
  // still lose it.
  const int count = Grid()->GetItemCount();
  Swipe(-1);
  OpenCard(0);
  // The answer comes after 8, when the card's screen has been left already, and the wait of 9 lets
  // it arrive.
  Fault("*/favorite", "late 8");
  Tap("Favourite");
  PressBack();
  Pass(9);
  Settle();
  Swipe(1);
  EXPECT_EQ(Grid()->GetItemCount(), count - 1);
  EXPECT_FALSE(Shows("Favourite"));
}

TEST_F(CardAndBackTest, TheCardSeenLastStaysInSightWhenThoseBeforeItLeaveTheList) {
  CollectibleFindRequest owned;
  owned.Mode = "mine";
  owned.PageCount = 60;
  CollectiblePreferenceRequestData marks;
  for (const auto& card :
       CollectibleModels(Await(CollectibleManager::Instance()->GetCollectiblesAsync(owned)).value()))
    marks.CollectibleIdsAndStatus[card->GetId()] = true;
  Await(CollectibleManager::Instance()->SetFavoritePreferences(marks));
  Open();
  Choose({"My cards", "Favourites"});
  const CollectibleModels cards = collection->GetAllModels();
  Grid()->ScrollToIndex(12);
  Settle();
  OpenCard(12);
  // Takes the marks off cards 11, 10, 9 and 8. The carousel keeps them while it is open, so four
  // steps forward lead back to card 12.
  for (int i = 0; i < 4; ++i) {
    SwipeCards(-1);
    Choose({"Favourite"});
  }
  SwipeCards(4);
  GoBack();
  // Four cards before it have left the list, so the card from index 12 is now at 12 - 4 = 8.
  EXPECT_TRUE(IsInSight(8) && Cards().at(8)->GetModel()->Equals(cards.at(12).get()));
}

TEST_F(CardAndBackTest, AnOwnersProfileThatFailsGivesTheOverlayBackAndTwoTapsOpenOneScreen) {
  AllowErrors();
  Open("profile-2");
  Await(ProfileManager::Instance()->GetProfileWithId("profile-3"));  // in place of the one that it keeps
  Fault("users://*", "status 500");
  const Ref<CollectibleController> card = Cards().at(1);
  // Raised directly and twice in a row, so that the second tap comes while the first is still
  // loading the owner.
  card->OnTap.Raise(card);
  EXPECT_TRUE(LoadingManager::Instance()->IsFullScreenLoadingScreenDisplayed());
  card->OnTap.Raise(card);
  Settle();
  if (Shows("OK")) Choose({"OK"});
  EXPECT_FALSE(LoadingManager::Instance()->IsFullScreenLoadingScreenDisplayed());
  EXPECT_TRUE(Shows("They have"));
  GoBack();
  // One step back is enough to leave the card, so the two taps opened a single screen.
  EXPECT_FALSE(Shows("They have"));
}

TEST_F(CardAndBackTest, AListOfCardsAtHandOpensThoseAndAsksForNone) {
  const Ref<SceneObject> sheet = SceneObject::Make("Sheet");
  sheet->Add<Canvas>()->SetOrder(1000);
  const auto list = Clone(Content::Template("collection/List"), sheet)->Get<CollectionListController>();
  list->Init(CollectibleModels(), {}, {}, nullptr);
  EXPECT_TRUE(Shows("No cards"));

  const CollectibleModels cards = Await(CollectibleManager::Instance()->GetRecentlyCollectedAsync()).value();
  // Made after the cards were fetched, as that fetch must not count against the list.
  RequestLog requests(GetSandbox());
  list->Init({cards[5], cards[2]}, {}, {}, nullptr);
  Settle();
  // The second cell holds cards[2], which shows that the list keeps the order it was given.
  Tap(sheet->GetAllBelow<CollectibleController>().at(1)->GetObject());
  // The list goes right after the tap, and the card must open all the same.
  sheet.Destroy();
  EXPECT_TRUE(Sees(cards[2]->GetFullName()));
  GoBack();
  EXPECT_TRUE(requests.Take("binder/find").empty());
}

// Chooses at random, keeps its own account of that, and compares what is shown with the binder's answer.
class CollectionWalkTest : public CardAndBackTest {
 protected:
  // Indexes into CATEGORIES and SORTS.
  struct Choice {
    size_t Category = 0, Sort = 0;
  };
  // Label is what the user taps and Name what the binder is asked for. Each mode remembers its own
  // choice, as the app does.
  struct Mode {
    const char *Label, *Name;
    bool IsOfOwned;
    Choice Chosen;
  };
  struct Field {
    const char *Label, *Key;
    bool IsAscending;
  };
  static constexpr Field CATEGORIES[] = {
      {"Parallel", "parallel_id", true}, {"Team", "affiliation_id", true}, {"Year", "year", true}};
  // The first sort is only offered for cards that are owned.
  static constexpr Field SORTS[] = {
      {"Newest", "acquired", false}, {"Name", "secondary_name", true}, {"Rarest", "parallel", false}};

  // The count must not be 0, since it is the divisor.
  size_t Draw(size_t count) { return chance() % count; }

  void ChooseMode() {
    mode = Draw(modes.size());
    Choose({"@Modes", modes[mode].Label});
    // Choosing a mode empties the search, so the test's own account has to follow.
    search.clear();
  }
  void ChooseSort() {
    // "Newest" has index 0 and is left out for modes with cards that aren't owned: 1 + Draw(2)
    // gives 1 or 2.
    const Choice next{Draw(std::size(CATEGORIES)), modes[mode].IsOfOwned ? Draw(3) : 1 + Draw(2)};
    Choose({"@Find/Sort", CATEGORIES[next.Category].Label, SORTS[next.Sort].Label, "Apply"});
    modes[mode].Chosen = next;
  }
  void MarkACard() {
    const ShownCards cards = Cards();
    const auto inSight = std::ranges::find_if(cards, [&](const auto& card) { return IsInSight(card.first); });
    // An empty page or one without a card in sight makes this step do nothing.
    if (inSight == cards.end()) return;
    const bool isOwned = inSight->second->GetModel()->GetMyOwnedCount() > 0;
    OpenCard(inSight->first);
    // An owned card changes its favourite mark, except in the wish list, where the wish itself is
    // changed so that the list shown can lose the card.
    if (isOwned && modes[mode].Name != std::string("wishlist"))
      Choose({"Favourite"});
    else
      Choose({"Lists", "Wish list", "Apply"});
    Pass(2.5);  // what confirms it leaves by itself
    SwipeCards(int(Draw(20)));
    GoBack();
  }

  void ExpectWhatTheBinderHas() {
    const Choice chosen = modes[mode].Chosen;
    CollectibleFindRequest request;
    request.Mode = modes[mode].Name;
    request.Search = search;
    request.AddSort(SORTS[chosen.Sort].Key, SORTS[chosen.Sort].IsAscending);
    // The request must settle ties as the grid does, or equal names would come in another order
    // and the comparison would fail.
    if (SORTS[chosen.Sort].Key == std::string("secondary_name")) request.AddSort("primary_name", true);
    if (SORTS[chosen.Sort].Key == std::string("parallel")) request.AddSort("visible_count", true);
    if (Grid() && !PageKey().empty()) request.AddFilter(CATEGORIES[chosen.Category].Key, PageKey());
    const ShownCards cards = Cards();
    // Reaches up to the last index that has a cell: if that is 23, the page has 24 cards. An empty
    // grid still asks for one, because the total is needed.
    request.PageCount = cards.empty() ? 1 : cards.rbegin()->first + 1;
    const auto binder = Await(CollectibleManager::Instance()->GetCollectiblesWithCount(request)).value();

    ASSERT_EQ(Grid() ? Grid()->GetItemCount() : 0, binder.TotalCount);
    ASSERT_EQ(cards.empty(), binder.TotalCount == 0);
    for (const auto& [index, card] : cards) {
      ASSERT_TRUE(card) << "no card at " << index;
      // The key is the place in the grid, so this compares order and not just content.
      ASSERT_EQ(card->GetModel()->GetId(), binder.Collectibles.at(size_t(index))->GetId()) << "at " << index;
    }
  }

  // A fixed seed makes the walk the same on each run, so that a failure can be repeated.
  std::mt19937 chance{17};
  std::vector<Mode> modes{{"My cards", "mine", true},
                          {"All cards", "all", false, {.Sort = 1}},
                          {"Favourites", "favorites", true},
                          {"Wish list", "wishlist", false, {.Sort = 1}}};
  size_t mode = 0;
  std::string search;
};

TEST_F(CollectionWalkTest, WheneverItRestsEachCellShowsWhatTheBinderHasThere) {
  static constexpr const char* SEARCHES[] = {"a", "ro", "", "zzz", "e"};
  // Marking a card is listed twice to be drawn twice as often, 2 times in 7. Three drags in four
  // go one way, so the walk gets deeper into the grid.
  const std::function<void()> deeds[] = {
      [&] { ChooseMode(); },
      [&] { ChooseSort(); },
      [&] { Search(search = SEARCHES[Draw(std::size(SEARCHES))]); },
      [&] { Swipe(Draw(2) ? 1 : -1); },
      [&] { Drag({0, Draw(4) ? 400. : -400.}, 0.1); },
      [&] { MarkACard(); },
      [&] { MarkACard(); },
  };
  Open();
  // A failed assertion in a helper ends just that helper. The loop therefore checks for failures
  // itself, as further steps would build on a state that no longer matches.
  for (int step = 0; step < 40 && !HasFailure(); ++step) {
    const size_t deed = Draw(std::size(deeds));
    SCOPED_TRACE(Format("step {0}, deed {1}, in {2}", step, deed, modes[mode].Label));
    deeds[deed]();
    ExpectWhatTheBinderHas();
  }
}
}  // namespace
}  // namespace Corvid
