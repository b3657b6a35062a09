// The avatar grid: to wear one, and to pick some.
#include <gmock/gmock.h>

#include "app/profile/ProfileManager.h"
#include "app/profile/customization/AvatarSelectionItem.h"
#include "app/profile/customization/AvatarSelectionList.h"
#include "app/profile/customization/CustomizationDefinition.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/lists/scroll/AutoScrollView.h"
#include "app/ui/lists/scroll/SnapScrollView.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/Popup.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/controls/Button.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
// Opens the customization screen and uses its avatar grid in two ways: to wear an avatar through
// the popup, and, after Init, to pick several with Add and Remove. OpenGrid must come first,
// because GetCells and PartOf start from the grid it finds. Tests read the marks on single cells,
// such as the ring on the worn avatar, and compare them with the profile or with the changes the
// grid reports.
class AvatarGridTest : public AppTest {
 protected:
  void OpenGrid() {
    Open(LayoutDefinitions::GetProfileCustomizationScreen());
    grid = Scenes::Find<AvatarSelectionList>();
  }
  Ref<AutoScrollView> GetCells() const { return grid->GetObject()->GetBelow<AutoScrollView>(); }
  // Looks by name among the cells now in the scene and gives null when there is none, so a caller
  // that uses the result must know the avatar is on display.
  Ref<SceneObject> PartOf(const std::string& avatar, const char* part) const {
    for (const auto& item : grid->GetObject()->GetAllBelow<AvatarSelectionItem>())
      if (item->GetAvatarDefinition()->GetName() == avatar) return item->GetObject()->Child(part);
    return {};
  }

  Ref<AvatarSelectionList> grid;
};

TEST_F(AvatarGridTest, LockedOnesFollowAndAChoiceIsWornAtOnce) {
  StartSignedIn();
  OpenGrid();
  EXPECT_EQ(GetCells()->GetItemCount(), 19);  // one is hidden
  EXPECT_TRUE(PartOf("Stripes", "Ring")->IsActive());
  EXPECT_TRUE(PartOf("Sherbet", "Lock")->IsActive());
  Tap("Harbour");
  Settle();
  EXPECT_EQ(Scenes::Find<Popup>()->GetObject()->GetBelow<SnapScrollView>()->GetItemCount(), 17);
  Tap("Select");
  Settle();
  EXPECT_EQ(ProfileManager::GetCurrent()->GetAvatarId(), "avatar-3");
  EXPECT_TRUE(PartOf("Harbour", "Ring")->IsActive() && !PartOf("Stripes", "Ring")->IsActive());

  Tap("Search avatars");
  Type("MID\n");
  Settle();
  EXPECT_EQ(GetCells()->GetItemCount(), 1);
  EXPECT_TRUE(PartOf("Midnight", "Secret")->IsActive());
  // The field now shows the search text in place of its hint and is found by that.
  Tap("MID");
  Type("x\n");
  EXPECT_TRUE(Sees("No avatar has such a name."));
  Tap("Close");
  EXPECT_TRUE(Reach([&] { return !grid; }));
}

TEST_F(AvatarGridTest, PickingKeepsToTheMaximumAndToWhatIsBlocked) {
  StartSignedIn();
  OpenGrid();
  std::vector<std::string> changes;
  grid->OnItemCountChanged.Add(&*grid, [&](const AvatarSelectionList::Item& avatar, int by) {
    changes.push_back((by > 0 ? "+" : "-") + avatar->GetName());
  });
  grid->Init(AvatarListType::All);
  Settle();
  EXPECT_EQ(GetCells()->GetItemCount(), 20);
  EXPECT_TRUE(PartOf("Sherbet", "Add")->IsActive());

  grid->Init(AvatarListType::Mine);
  grid->SetMaxCount(2);
  grid->SetBlockedItems({{"avatar-4", 1}});
  Settle();
  EXPECT_EQ(GetCells()->GetItemCount(), 17);
  EXPECT_FALSE(PartOf("Sherbet", "Add")->IsActive() || PartOf("Lantern", "Add")->IsActive());
  // With a maximum of two, Stripes and Orbits go in and Harbour is turned away. Removing Stripes
  // frees a place, so Harbour's second tap works.
  for (const char* name : {"Stripes", "Orbits", "Harbour"}) Tap(PartOf(name, "Add"));
  Tap(PartOf("Stripes", "Remove"));
  Tap(PartOf("Harbour", "Add"));
  // Removing from code lowers the count but isn't reported: the changes hold no "-Orbits", and of
  // the two picked one is left.
  grid->RemoveItem("avatar-2");
  EXPECT_THAT(changes, testing::ElementsAre("+Stripes", "+Orbits", "-Stripes", "+Harbour"));
  EXPECT_EQ(grid->GetSelectedCount(), 1);
  EXPECT_FALSE(Scenes::Find<Popup>());
}

TEST_F(AvatarGridTest, WithoutTheUsersOwnItShowsNoSecretsAndTriesAgain) {
  AllowErrors();
  Fault("users://customization_instances/find_create", "status 500", 100);
  StartSignedIn();
  OpenGrid();
  EXPECT_EQ(GetCells()->GetItemCount(), 0);
  // Must come before the retry, as the fault was set for 100 requests and would fail this one too.
  ClearFaults();
  Tap("Try again");
  EXPECT_TRUE(Sees("Harbour"));
}
}  // namespace
}  // namespace Corvid
