// The menu that rises from the tab bar.
#include "app/core/config/FeatureStateSettings.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/widgets/figures/RoosterItem.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
class MenuTest : public AppTest {
 protected:
  static void Press(const std::string& words) {
    Tap(words);
    Settle();
  }
  static bool IsUsable(const char* words) {
    return FindText(words)->GetObject()->GetAbove<Button>()->IsInteractable();
  }
  static bool HasBadge(const char* words) {
    return bool(FindText(words)->GetObject()->GetAbove<Button>()->GetObject()->GetBelow<RoosterItem>());
  }
};

TEST_F(MenuTest, EachButtonLeadsToItsFeatureAsTheFirstScreen) {
  AllowErrors();  // not every feature has something for this user
  StartSignedIn();
  for (const auto& [place, scene] :
       std::initializer_list<std::pair<const char*, const char*>>{{"Missions", "Missions"},
                                                                  {"Contests", "UpcomingContests"},
                                                                  {"Campaigns", "CampaignHub"},
                                                                  {"Sets", "SetAwardProgress"},
                                                                  {"Crafting", "Crafting"},
                                                                  {"Wheel", "PrizeWheel"},
                                                                  {"Timeline", "CollectorTimelinePosts"},
                                                                  {"News", "Articles"},
                                                                  {"Profile", "ProfileDetail"},
                                                                  {"Settings", "Settings"}}) {
    Press("Menu");
    Press(fmt::format("@Places/{}", place));
    EXPECT_TRUE(NavigationManager::Instance()->GetMostRecentlyViewedSceneName().ends_with(scene)) << place;
    EXPECT_EQ(NavigationManager::Instance()->CountScreens(), 1) << place;
  }
}

TEST_F(MenuTest, WhatIsOffIsGoneAndWhatPausesIsGrey) {
  SetSetting(ConfigSection::FeatureStates, "Missions", "Off");
  StartSignedIn();
  Press("Menu");
  EXPECT_FALSE(FindText("Missions"));
  EXPECT_TRUE(IsUsable("Campaigns") && HasBadge("Campaigns"));

  PressBack();
  Settle();
  SetSetting(ConfigSection::FeatureStates, "Campaigns", "TempOff");
  Press("Menu");
  EXPECT_FALSE(IsUsable("Campaigns")) << "each opening looks anew";
  EXPECT_FALSE(HasBadge("Campaigns"));
}
}  // namespace
}  // namespace Corvid
