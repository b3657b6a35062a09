// The menu that rises from the tab bar.
#include "app/core/config/FeatureStateSettings.h"
#include "app/ui/input/ComplexButton.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/widgets/figures/RoosterItem.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
// Opens the menu from the tab bar and checks where its buttons lead and how they look in each
// feature state. A button is found by the words on it, then by climbing to the CustomButton that
// holds them; the badge is searched below that same button. The menu reads the feature states when
// it opens, so a test that changes them has to close it and open it again.
class MenuTest : public AppTest {
 protected:
  static void Press(const std::string& words) {
    Tap(words);
    Settle();
  }
  // The words must be on the screen, so ask this only about places that are not switched off.
  static bool IsUsable(const char* words) {
    return FindText(words)->GetObject()->GetAbove<CustomButton>()->button->IsInteractable();
  }
  static bool HasBadge(const char* words) {
    return bool(FindText(words)->GetObject()->GetAbove<CustomButton>()->GetObject()->GetBelow<RoosterItem>());
  }
};

TEST_F(MenuTest, EachButtonLeadsToItsFeatureAsTheFirstScreen) {
  AllowErrors();  // not every feature has something for this user
  StartSignedIn();
  // The left name is that of the button's object, the right one the end of the scene's name. They
  // often differ: Wheel leads to PrizeWheel.
  for (const auto& [place, scene] :
       std::initializer_list<std::pair<const char*, const char*>>{{"Missions", "Missions"},
                                                                  {"Contests", "UpcomingContests"},
                                                                  {"Campaigns", "CampaignHub"},
                                                                  {"Awards", "SetAwardProgress"},
                                                                  {"Crafting", "Crafting"},
                                                                  {"Wheel", "PrizeWheel"},
                                                                  {"Timeline", "CollectorTimelinePosts"},
                                                                  {"News", "Articles"},
                                                                  {"Profile", "ProfileDetail"},
                                                                  {"Settings", "Settings"}}) {
    Press("Menu");
    // Addresses the button by its place in the tree, since the same words may also stand on the
    // screen behind the menu.
    Press(fmt::format("@Places/{}", place));
    EXPECT_TRUE(NavigationManager::Instance()->GetMostRecentlyViewedSceneName().ends_with(scene)) << place;
    // One screen means that the new one replaced what was open instead of lying on top of it. That
    // also keeps the menu button within reach for the next round.
    EXPECT_EQ(NavigationManager::Instance()->CountScreens(), 1) << place;
  }
}

TEST_F(MenuTest, WhatIsOffIsGoneAndWhatPausesIsGrey) {
  // The feature's name in the settings, then the words on its button. Sets, for instance, is shown
  // as Awards, and Spin as Prize wheel.
  static constexpr std::pair<const char*, const char*> PLACES[] = {{"Missions", "Missions"},
                                                                   {"Contests", "Contests"},
                                                                   {"Campaigns", "Campaigns"},
                                                                   {"Sets", "Awards"},
                                                                   {"Fusion", "Crafting"},
                                                                   {"Spin", "Prize wheel"},
                                                                   {"News", "News"},
                                                                   {"CollectorTimeline", "Timeline"},
                                                                   {"Settings", "Settings"},
                                                                   {"Store", "Store"},
                                                                   {"Collection", "Collection"},
                                                                   {"Trade", "Trades"}};
  const auto switchAll = [](const char* state) {
    for (const auto& [feature, words] : PLACES) SetSetting(ConfigSection::FeatureStates, feature, state);
  };
  // Closes the menu before the states change, so that the next opening has to read them.
  const auto openAgain = [&](const char* state) {
    PressBack();
    Settle();
    switchAll(state);
    Press("Menu");
  };
  switchAll("Off");
  // FindText searches the whole screen, so these sections of the home page would otherwise be
  // found in place of the menu's buttons.
  for (const char* section : {"Activity", "Home_Awards"})  // home has the same words
    SetSetting(ConfigSection::FeatureStates, section, "Off");
  StartSignedIn();
  // Aims without doing anything; an empty Pixel means that there is no spot where the button could
  // be tapped.
  EXPECT_FALSE(AimAt("@Content/Settings", [] {}).Pixel) << "there is no other way to it either";
  Press("Menu");
  for (const auto& [feature, words] : PLACES) EXPECT_FALSE(FindText(words)) << words;

  openAgain("TempOff");
  // Paused places are still found, unlike those that are off, but they can neither be pressed nor
  // carry a badge.
  for (const auto& [feature, words] : PLACES) EXPECT_FALSE(IsUsable(words) || HasBadge(words)) << words;

  openAgain("On");
  EXPECT_TRUE(IsUsable("Campaigns") && HasBadge("Campaigns")) << "each opening looks anew";
}
}  // namespace
}  // namespace Corvid
