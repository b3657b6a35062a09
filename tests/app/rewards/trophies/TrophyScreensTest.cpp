// The trophy case and its trophies large: paged, searched, shared and picked from.
#include <gmock/gmock.h>

#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/trophies/TrophyCellController.h"
#include "app/rewards/trophies/TrophyCollectionController.h"
#include "app/rewards/trophies/TrophyDetailController.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/lists/scroll/SnapScrollView.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/controls/Button.h"
#include "tests/app/AppTest.h"
#include "tests/app/RequestLog.h"

namespace Corvid {
namespace {
// Opens the trophy case as its owner, as a visitor and as a list to pick from. Cells are found by
// climbing up from a trophy's name on screen, and a tap on a cell's picture opens the large view,
// whose pages are then counted. What the case has searched for or loaded decides what the large
// view can page through. The picking test drives the list's controller directly and keeps count of
// its events.
class TrophyScreensTest : public AppTest {
 protected:
  void SetUp() override { StartSignedIn(); }
  static void OpenCaseOf(const std::string& profileId) {
    ProfileViewModel owner;
    owner.Id = profileId;
    Open(LayoutDefinitions::GetUserTrophyScreen(owner));
  }
  // The trophy's name must be on screen, since what is found is used without a check.
  static Ref<SceneObject> CellOf(const std::string& trophy) {
    return FindText(trophy)->GetObject()->GetAbove<TrophyCellController>()->GetObject();
  }
  // The panel is not below the detail controller but beside it, hence the step up in the path.
  static int CountLarge() {
    return Scenes::Find<TrophyDetailController>()
        ->GetObject()
        ->Child("../Panel")
        ->GetBelow<SnapScrollView>()
        ->GetItemCount();
  }
  // The share button is the sign that the large view is open. Settle then lets it come to rest
  // before anything is counted or tapped.
  static void OpenTrophy(const Ref<SceneObject>& cell) {
    Tap(cell->Named("Trophy"));
    ASSERT_TRUE(Sees(TermLookup::Get("Sharing/SHARE")));
    Settle();
  }
};

TEST_F(TrophyScreensTest, OnesOwnAreSearchedShownLargeAndShared) {
  Open(LayoutDefinitions::GetTrophyScreen());
  Tap(TermLookup::Get("Awards/SEARCH_TROPHIES"));
  Type("road\n");
  Settle();
  EXPECT_TRUE(FindText("Long Road") && !FindText("Top Ten"));
  OpenTrophy(CellOf("Long Road"));
  EXPECT_TRUE(FindText(TermLookup::Get("Awards/EARNED", "3 days ago")));
  // The large view pages through what the search left, not through the whole case.
  EXPECT_EQ(CountLarge(), 1);
  Tap(TermLookup::Get("Sharing/SHARE"));
  EXPECT_TRUE(Sees(TermLookup::Get("Sharing/PANEL_TITLE")));
}

TEST_F(TrophyScreensTest, ACaseOfMoreThanOnePageGoesOnBesideTheLargeTrophy) {
  // Opened before the case, so that its first page is logged too.
  RequestLog requests(GetSandbox());
  OpenCaseOf("profile-3");
  OpenTrophy(Scenes::Find<TrophyCollectionController>()
                 ->GetObject()
                 ->GetAllBelow<TrophyCellController>()
                 .front()
                 ->GetObject());
  // The rest of the pages load while the large view is open. The result is ignored because the
  // next line compares again and prints the number reached.
  Reach([] { return CountLarge() == 151; });
  EXPECT_EQ(CountLarge(), 151);
  // Later pages have to ask for the visited profile as well, not for the user who is signed in.
  for (const Json& asked : requests.Take("trophy_instances/find"))
    EXPECT_EQ(asked.at("filter_fields").at("profile_id"), "profile-3");
}

TEST_F(TrophyScreensTest, ThoseToPickFromShowWhatCanStillBePicked) {
  Open(LayoutDefinitions::GetTrophyScreen());
  const Ref<TrophyCollectionController> list = Scenes::Find<TrophyCollectionController>();
  int changes = 0, added = 0;
  // Both listeners come before Init, whose own report of an empty selection is counted.
  list->OnSelectionChanged.Add(list, [&](const auto&) { ++changes; });
  list->OnItemCountChanged.Add(list, [&](const auto&, int change) { added += change; });
  list->Init(std::nullopt, true);
  list->SetMaxCount(2);
  // The one copy of trophy-9, Long Road, is blocked, so its cell is veiled and has no button to
  // add it.
  list->SetBlockedItems({{"trophy-9", 1}});
  Settle();
  const auto shows = [](const std::string& trophy, const std::string& name) {
    return CellOf(trophy)->Named(name)->IsActive();
  };
  EXPECT_TRUE(shows("Long Road", "Veil") && !shows("Long Road", "Add"));
  Tap(CellOf("Top Ten")->Named("Add"));
  Tap(CellOf("Lucky Spin")->Named("Add"));
  EXPECT_TRUE(shows("Top Ten", "Remove"));
  // Two are picked and two is the limit, so the others can't be added until one is removed.
  EXPECT_FALSE(CellOf("Sharp Eye")->Named("Add")->Get<Button>()->IsInteractable());
  EXPECT_EQ(added, 2);
  list->RemoveItem("trophy-8");
  EXPECT_TRUE(CellOf("Sharp Eye")->Named("Add")->Get<Button>()->IsInteractable());
  EXPECT_EQ(list->GetSelectedCount(), 1);
  // Removing through the call changes the selection but is not reported as a change of an item's
  // count, so the sum stays at 2.
  EXPECT_EQ(added, 2);
  // One from Init, two from adding, one from removing.
  EXPECT_EQ(changes, 4);  // it began with none
}

}  // namespace
}  // namespace Corvid
