// Lists from which cards can be removed, while their owner, their user and the binder all have their say.
#include <gmock/gmock.h>

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/binder/CollectionMode.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/removable/CollectibleSlotView.h"
#include "app/collectibles/removable/FilteredPagedRemovableCollectiblesController.h"
#include "app/collectibles/removable/PagedRemovableCollectiblesView.h"
#include "app/collectibles/removable/RemovableCollectibleView.h"
#include "app/profile/ProfileManager.h"
#include "engine/scene/Content.h"
#include "engine/ui/Canvas.h"
#include "tests/app/AppTest.h"
#include "tests/app/RequestLog.h"

namespace Corvid {
namespace {
using testing::ElementsAre, testing::IsEmpty, testing::SizeIs;

// Runs the lists of removable cards and a single card slot against the sandbox, and checks the
// screen, the ids a list holds and the requests that went out. The constructor signs in and
// fetches the user's cards; cards and ids run in parallel, so an index means the same card in
// both. ShowList clones a list onto the shared screen. Load then gives it ids, for which it has to
// fetch the cards, while the list's own Show takes the finished models.
class RemovableListTest : public AppTest {
 protected:
  static constexpr char FIND[] = "collectibles://collectible_binder/find", TAG[] = "test";

  RemovableListTest() {
    StartSignedIn();
    screen = SceneObject::Make("Stage");
    screen->Add<Canvas>()->SetOrder(1000);
    // Tests below count on 60 cards coming back: they expect a list of that size and use 60 as the
    // first index past its end.
    cards = Await(CollectibleManager::Instance()->GetCollectiblesAsync({}, {}, CollectionMode::MY_CARDS, "",
                                                                       ProfileManager::GetCurrentId(), 1, 60))
                .value();
    for (const auto& card : cards) ids.push_back(card->GetId());
  }
  template <class T = PagedRemovableCollectiblesController>
  Ref<T> ShowList(const char* name = "RemovableList") const {
    return Clone(Content::Template(std::string("collectibles/") + name), screen)->template Get<T>();
  }
  Task<bool> Load(const Ref<PagedRemovableCollectiblesController>& list, bool refresh = true) const {
    return list->ShowAsync(ids, ProfileManager::GetCurrentId(), TAG, {}, {}, refresh);
  }
  // Goes by the name on the screen, so it tells two cards apart only if their full names differ.
  bool Shows(int index) const { return bool(FindText(cards[size_t(index)]->GetFullName())); }

  Ref<SceneObject> screen;
  CollectibleModels cards;
  std::vector<std::string> ids;
};

TEST_F(RemovableListTest, CardsComeAndGoWithoutARequest) {
  const auto list = ShowList();
  // The list only reports which card is to go; this handler, in the role of the list's owner,
  // takes it out. RemoveCollectible has to answer true, so the card must still be at that index
  // when the event comes.
  list->RemoveCollectibleSelected.Add(&*screen,
                                      [&](const std::shared_ptr<CollectibleModel>& card, int index) {
                                        EXPECT_TRUE(list->RemoveCollectible(index, card));
                                      });
  // Made after the fixture has fetched its cards, so that this fetch isn't among the requests
  // looked at in the end.
  RequestLog requests(GetSandbox());
  list->Show(cards, ProfileManager::GetCurrentId(), TAG, {});
  Settle();
  Tap(FindText(cards[0]->GetFullName())->GetObject());
  EXPECT_THAT(list->GetCollectibleIds(), SizeIs(60)) << "nothing is removed before it is edited";

  list->SetEditing(true, {});
  // Climbs from the name to the view that holds it and down again to its button, so that the
  // button of this very card is tapped.
  Tap(FindText(cards[0]->GetFullName())
          ->GetObject()
          ->GetAbove<RemovableCollectibleView>()
          ->GetObject()
          ->Named("Remove"));
  Settle();
  EXPECT_FALSE(Shows(0));
  EXPECT_TRUE(Shows(1));
  // With the first card gone, the second has moved up to index 0. Putting the first back at 1
  // therefore swaps the two, and ids[0] is found at index 1.
  EXPECT_TRUE(list->AddCollectibles({{1, cards[0]}}));
  Settle();
  EXPECT_TRUE(Shows(0));
  EXPECT_EQ(list->GetCollectibleIds()[1], ids[0]);
  // The list is back at 60 cards, so 62 would leave a gap behind the last one, and 60 is already
  // past the last that can be removed. Both are refused with false.
  EXPECT_FALSE(list->AddCollectibles({{62, cards[0]}}));
  EXPECT_FALSE(list->RemoveCollectible(60, cards[0]));
  EXPECT_THAT(requests.Take("collectible_binder/find"), IsEmpty());
}

TEST_F(RemovableListTest, AnotherLayoutShowsTheSameCards) {
  const auto list = ShowList();
  list->SetViewMode(ViewMode::LIST, {ViewMode::LIST, ViewMode::GRID});
  Await(Load(list));
  Settle();
  const auto place = [&] { return list->GetObject()->GetBelow<PagedRemovableCollectiblesView>(); };
  // The drag plays over several frames, so the loop steps until it is done before the position is
  // read.
  Pointer::Drag({270, 200}, {270, 1000});
  while (Pointer::IsPlaying()) Step();
  Settle();
  const double before = place()->GetScrollPosition().value();
  EXPECT_LT(before, 0.95);

  // Starts after the first load, so that only what the change of layout sends is counted.
  RequestLog requests(GetSandbox());
  std::vector<ViewMode> asked;
  list->SwitchViewModeSelected.Add(&*screen, [&](ViewMode mode) { asked.push_back(mode); });
  Tap("@Mode");
  // The button asks for the layout that isn't shown: GRID while in LIST, and LIST once SetViewMode
  // has made it GRID. The test answers as the owner would, with SetViewMode and another Load.
  EXPECT_THAT(asked, ElementsAre(ViewMode::GRID));
  list->SetViewMode(ViewMode::GRID, {ViewMode::LIST, ViewMode::GRID});
  // Without a refresh the same ids must be shown from what is already there, with no new find
  // request.
  Await(Load(list, false));
  Settle();
  Tap("@Mode");
  EXPECT_THAT(asked, ElementsAre(ViewMode::GRID, ViewMode::LIST));
  EXPECT_THAT(requests.Take("collectible_binder/find"), IsEmpty());
}

TEST_F(RemovableListTest, APageOnItsWayFitsTheListAsItIsWhenItComes) {
  Fault(FIND, "late 1");
  const auto list = ShowList();
  const Task<bool> loading = Load(list);
  // Only 0.3 of the delay of 1 has passed, so the card is removed while its page is still awaited.
  Pass(0.3);
  EXPECT_TRUE(list->RemoveCollectible(0, cards[0]));
  Settle();
  // The removed card was among the ids asked for, so the page must be fitted to the list as it is
  // now, not as it was when the request went out.
  EXPECT_FALSE(Shows(0));
  EXPECT_TRUE(Shows(1));
  EXPECT_FALSE(FindText("Nothing here yet"));
}

TEST_F(RemovableListTest, AFailureIsNoEmptyList) {
  AllowErrors();
  Fault(FIND, "status 500");
  const auto list = ShowList();
  EXPECT_FALSE(Await(Load(list)));
  Settle();
  // Load has told its caller false, and the user gets this button. Tapping it must bring the cards
  // with no further Load from the test.
  Tap("Try again");
  EXPECT_TRUE(Sees(cards[0]->GetFullName()));
  EXPECT_FALSE(FindText("Try again"));
}

TEST_F(RemovableListTest, OfTwoQuickSearchesTheLaterWins) {
  const auto list = ShowList<FilteredPagedRemovableCollectiblesController>("FilteredRemovableList");
  std::vector<std::string> searched;
  list->SearchChanged.Add(&*screen, [&](const std::string& text) { searched.push_back(text); });
  Await(Load(list));
  Settle();
  const std::string first = cards[0]->GetFullName(), second = cards[1]->GetFullName();
  // Holds back the answer, so that the first search is still open when the second is typed.
  Fault(FIND, "late 2");
  Tap("Name, team or set");
  Type(first + "\n");
  Tap("@Clear");
  Tap("Name, team or set");
  Type(second + "\n");
  Settle();
  // Outlasts the delay of 2, so that a late answer to the first search has had its chance to
  // replace the second's.
  Pass(3);
  EXPECT_TRUE(Shows(1));
  // The third card was in the full list and matches neither search, so its absence shows that the
  // list is filtered.
  EXPECT_FALSE(Shows(2));
}

TEST_F(RemovableListTest, ASlotShowsTheCardThatWasAskedForLast) {
  const auto slot = Clone(Content::Template("collectibles/Slot"), screen)->Get<CollectibleSlotView>();
  std::vector<std::string> tapped;
  slot->CollectibleClicked.Add(
      &*screen, [&](const Ref<ICollectibleSlotView>&, const ICollectibleSlotView::Model& card) {
        tapped.push_back(card->GetId());
      });
  Fault(FIND, "late 1");
  slot->Show(ids[0], {}, {});
  Pass(0.3);
  // Asked for while the first card is still on its way, 0.3 into a delay of 1. Pass(2) below lets
  // that late answer arrive before the slot is tapped.
  slot->Show(ids[1], {}, {});
  Settle();
  Pass(2);
  Tap(slot->GetObject());
  // The slot is switched off and given the same card again, which must make it answer taps as
  // before.
  slot->Show(false);
  slot->Show(ids[1], TAG, {});
  Settle();
  Tap(slot->GetObject());
  // A tap reports the card the slot holds, so ids[0] here would mean that the late answer had won.
  EXPECT_THAT(tapped, ElementsAre(ids[1], ids[1]));
}
}  // namespace
}  // namespace Corvid
