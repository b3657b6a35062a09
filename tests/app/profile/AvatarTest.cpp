// Avatars and titles: their table, what profiles wear, and the popup that selects and shares one.
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/launch/Sight.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/customization/AvatarDetailPopup.h"
#include "app/profile/customization/CustomizationManager.h"
#include "app/social/sharing/SocialShareEvents.h"
#include "app/ui/lists/scroll/SnapScrollView.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupPanel.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/controls/Button.h"
#include "tests/app/AppTest.h"
#include "tests/app/RequestLog.h"

namespace Corvid {
namespace {
// Covers the table of customizations by itself, the manager's shared fetching of what other
// profiles wear, and the popup that pages through avatars and selects one. The first test fills
// its table from Record alone, while the other two sign in and await the manager. Open fetches
// definitions, shows the first and keeps the popup in a field that TurnPage and SelectButton read,
// so both need an Open before them. That field turns null once the popup is gone, which is how a
// test sees it close.
class AvatarTest : public AppTest {
 protected:
  using Avatar = AvatarCustomizationDefinition;

  static CustomizationDefinitionData Record(const char* id, const char* name, const char* type = "avatar") {
    return {.Id = id, .Name = name, .CustomizationType = type, .Data = R"({"image": "a12"})"};
  }
  // The first definition that comes back is the one shown, so at least one id must be known. The
  // two definition fields of the input are overwritten, and the rest, such as FromList, pass
  // through.
  void Open(std::vector<std::string> ids, AvatarDetailInitializationData input = {}) {
    input.AllDefinitions = Await(CustomizationManager::Instance()->FetchDefinitions<Avatar>(ids));
    input.ViewedDefinition = input.AllDefinitions.front();
    popup = PopupManager::Instance()->InstantiateAvatarDetailPopup(input);
    Settle();
  }
  void TurnPage() const {
    popup->GetObject()->GetBelow<SnapScrollView>()->IncrementIndex();
    Settle();
  }
  Ref<Button> SelectButton() const {
    return popup->GetObject()->Child("Box/Shown/Buttons/Select")->Get<Button>();
  }

  Ref<AvatarDetailPopup> popup;
};

TEST_F(AvatarTest, TheTableKeepsItsOrderAndItsKindsApart) {
  AllowErrors("failed type cast!");
  CustomizationOptions options({Record("a", "Moon"), Record("b", "best"), Record("t", "First", "user_title2"),
                                Record("c", ""), Record("f", "Frame", "frame")});
  // An update with a known id replaces the record where it stands, so "a" still comes first under
  // its new name.
  options.Update({Record("a", "Star")});
  // The search ignores case: "st" is found in "Star" and "best". "First" has it too but is a
  // title, so two remain.
  const auto found = options.GetAll<Avatar>("st");
  ASSERT_EQ(found.size(), 2);
  EXPECT_EQ(found[0]->GetName(), "Star");
  EXPECT_TRUE(found[0]
                  ->GetProperyFieldValue(Avatar::Property::Image_Large)
                  .ToText()
                  .ends_with("/avatars/a12_lg.png"));
  EXPECT_EQ(options.Get<Avatar>("c")->GetName(), "AVATAR");
  // Of the three ids only "t" is a title; the avatar and the frame are left out instead of coming
  // back as null.
  EXPECT_EQ(options.GetList<UserTitleCustomizationDefinition>({"a", "t", "f"}).size(), 1);
  EXPECT_FALSE(options.GetDefault<Avatar>());
}

TEST_F(AvatarTest, OthersAreFetchedInOneBatchAndEverybodyIsAnswered) {
  StartSignedIn();
  RequestLog requests(GetSandbox());
  const Ref<CustomizationManager> manager = CustomizationManager::Instance();
  const auto juno = manager->FetchCustomizationAsync("profile-2"),
             again = manager->FetchCustomizationAsync("profile-2");
  Pass(0.5);
  // Asked half a second after the other two, this still joins their request, and an unknown
  // profile is answered with null instead of being left waiting.
  const auto nobody = manager->FetchCustomizationAsync("nobody");
  EXPECT_EQ(Await(juno)->GetAvatarDefinition()->GetName(), "Orbits");
  EXPECT_EQ(Await(again), Await(juno));
  EXPECT_FALSE(Await(nobody));
  EXPECT_TRUE(manager->FetchCustomizationAsync("profile-2").IsDone());
  EXPECT_EQ(requests.Take("customization_instances/find").size(), 1);

  GlobalEventDispatcher::Dispatch(CustomizationDefinitionsUpdatedEvent{{Record("merged", "Merged")}});
  EXPECT_TRUE(manager->FetchDefinition<Avatar>("merged").IsDone());
  // The merged record lives only in the local table, so options fetched anew don't have it.
  EXPECT_FALSE(Await(manager->FetchOptionsAsync(true))->HasCustomizationDefinition("merged"));
}

TEST_F(AvatarTest, ThePopupTellsWhatEachIsAndSelectsOneThatIsFree) {
  StartSignedIn();
  Open({"avatar-1", "avatar-12", "avatar-3"});
  EXPECT_TRUE(FindText("Your avatar") && !SelectButton()->IsInteractable());
  TurnPage();
  EXPECT_TRUE(FindText("Not collected yet") && !SelectButton()->IsActive());
  TurnPage();
  Tap("Select");
  ASSERT_TRUE(Reach([&] { return !popup; }));
  EXPECT_EQ(ProfileManager::GetCurrent()->GetAvatarId(), "avatar-3");

  AllowErrors("Selecting an avatar");
  Fault("users://customization_instances/select", "status 500");
  // Each Open starts a fresh popup. After the refusal it closes all the same, but another panel is
  // up and the avatar chosen before stays worn.
  Open({"avatar-4"}, {.FromList = true});
  EXPECT_FALSE(FindText("My avatars"));
  Tap("Select");
  ASSERT_TRUE(Reach([&] { return !popup; }));
  EXPECT_TRUE(Scenes::Find<PopupPanel>());
  EXPECT_EQ(ProfileManager::GetCurrent()->GetAvatarId(), "avatar-3");
}
}  // namespace
}  // namespace Corvid
