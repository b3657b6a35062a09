// The missions as a collector works through them, in both editions, and the achievements.
#include "app/account/UserChanged.h"
#include "app/home/ActivityManager.h"
#include "app/missions/MissionManager.h"
#include "app/missions/items/BaseMissionItemView.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/base/Time.h"
#include "engine/scene/SceneObject.h"
#include "sandbox/world/Missions.h"
#include "tests/app/store/StoreTest.h"

namespace Corvid {
namespace {
// The missions of a day or a week are other ones tomorrow: only those without an end are named here, and
// those that wait to be claimed.
class MissionScreensTest : public StoreTest {
 protected:
  // Several tests move the clocks, and the next test must not start in their time.
  ~MissionScreensTest() override { ResetClocks(); }

  // Gives an empty reference while the title is not shown, so that it can be asked repeatedly
  // until the item appears.
  static Ref<SceneObject> Item(const std::string& title) {
    const Ref<Text> shown = FindText(title);
    return shown ? shown->GetObject()->GetAbove<BaseMissionItemView>()->GetObject() : Ref<SceneObject>();
  }
  static void Press(const std::string& title, const char* button) {
    // Waits for the button itself, as an item may be there before its button is active. When this
    // fails it leaves only Press; the calling test goes on.
    ASSERT_TRUE(Reach([&] { return Item(title) && Item(title)->Named(button)->IsActiveInTree(); }))
        << DescribeScreen();
    AimAt(title, Settle);  // which brings it into view
    // Looked up once more, because bringing the title into view may have moved or rebuilt the
    // item.
    Tap(Item(title)->Named(button));
  }
  // Gives Marlow this mission for today, in place of the one that he may have had.
  void GiveMarlow(const char* definition) const {
    // Writes straight into the sandbox as the first profile of the Tide edition, so it has to
    // happen before the app loads the missions.
    GetSandbox().Do({"profile-1", "tide", {}}, [definition](Sandbox::Call& call) {
      const auto mission = call.Get(Sandbox::MISSION_DEFINITIONS, definition);
      call.Put(Sandbox::MISSIONS, Sandbox::NewMission(mission, call.Profile(), call.Now().Date()));
    });
  }
  // Dereferences the answer unchecked: use it only where missions can be had, if need be from an
  // earlier load.
  static Missions GetMissions() { return *Await(MissionManager::Instance()->GetMissionsAsync()); }
  static int CountClaimable() {
    return int(GetMissions().FilterByMissionStatus(MissionStatus::Claimable).size());
  }
  // The day that the newest daily missions were handed out.
  static DateTime GetDay() {
    DateTime day;
    // Begins with the default date and keeps the latest start; a mission without one changes
    // nothing.
    for (const Mission& mission : GetMissions().FilterByMissionPeriodicity(MissionPeriodicity::Daily))
      day = std::max(day, mission.Data->startedAt.value_or(day));
    return day;
  }
};

TEST_F(MissionScreensTest, AMissionLeadsToItsWorkPaysOnceAndMakesWayTheNextDay) {
  // Midnight plus 36 hours is noon of the next day, twelve hours from either end. It comes before
  // GiveMarlow, which dates the mission by the current day.
  SetUtcNow(UtcNow().Date() + TimeSpan::FromHours(36));  // far from the end of a day
  GiveMarlow("mission-01");
  Enter("missions");
  const int before = CountClaimable();
  Press("Round and round", "Go");
  Settle();
  Tap("Spin");
  SkipCelebration();
  EXPECT_EQ(Await(ActivityManager::Instance()->GetRoosterCount(ActivityType::Missions)), before + 1);
  PressBack();
  Settle();

  const int coins = Coins();
  EXPECT_EQ(CountClaimable(), before + 1);
  AimAt("Round and round", Settle);
  // The place is kept as a point because the second tap must hit the same spot even if the button
  // has gone by then. Two taps may pay 200 coins once, not twice.
  const Vector2 claim = Item("Round and round")->Named("Claim")->Get<Rectangle>()->GetOnScreen().Center();
  Tap(claim);
  Tap(claim);
  SkipCelebration();
  EXPECT_EQ(Coins(), coins + 200);
  EXPECT_FALSE(Shows("Round and round"));
  EXPECT_EQ(Await(ActivityManager::Instance()->GetRoosterCount(ActivityType::Missions)), before);

  const DateTime today = GetDay();
  // A full day later the daily missions must have been replaced without the screen being opened
  // again.
  AdvanceClocks(24 * 60 * 60);
  Settle();
  EXPECT_EQ(GetDay(), today + TimeSpan::FromDays(1)) << "the new ones come by themselves";
}

TEST_F(MissionScreensTest, WhatFailsIsToldAndWhatIsShownStays) {
  AllowErrors();
  // Enough failures to outlast any attempts on the way; ClearFaults ends them before the user
  // tries again.
  Fault("quests://quest_instances/quests_for_profile", "status 500", 100);
  Enter("missions");
  EXPECT_TRUE(Sees("Try again")) << DescribeScreen();
  ClearFaults();
  Tap("Try again");
  EXPECT_TRUE(Sees("First deal"));

  // Claimed elsewhere meanwhile.
  Fault("quests://quest_instances/claim", "code 13600");
  Press("First deal", "Claim");
  EXPECT_TRUE(Sees("You've already claimed this mission's reward, or its time ran out."));
  // The reload after the message fails too, so the mission can disappear only because the app
  // itself takes it out of the list.
  Fault("quests://quest_instances/quests_for_profile", "status 500");
  Tap("OK");
  Settle();
  EXPECT_FALSE(Shows("First deal")) << "there is nothing to claim";
  EXPECT_TRUE(Shows("First foil"));
  // The claim was refused by a fault, so the server still holds the mission and a later reload
  // brings it back.
  EXPECT_TRUE(Sees("First deal")) << "the server still has it";

  const int gems = Gems();
  Fault("quests://quest_instances/claim", "status 500");
  Press("First deal", "Claim");
  Settle();
  Tap("OK");
  Settle();
  // A claim that failed pays nothing and leaves the button for the next one, which then pays the
  // ten gems.
  EXPECT_EQ(Gems(), gems);
  Press("First deal", "Claim");
  SkipCelebration();
  EXPECT_EQ(Gems(), gems + 10);
}

TEST_F(MissionScreensTest, WhileNewOnesDontComeTheFormerOnesStayTrue) {
  AllowErrors();
  Enter("missions");
  const TimeSpan left = GetMissions().GetTimeRemaining(MissionPeriodicity::Weekly);
  // From here on no list comes any more, so what is shown after the claim has to be worked out
  // from the old one.
  Fault("quests://quest_instances/quests_for_profile", "status 500", 100);
  Press("First deal", "Claim");
  SkipCelebration();
  EXPECT_FALSE(Shows("First deal")) << "it was claimed";
  EXPECT_TRUE(Shows("First foil"));
  SetUtcNow(UtcNow() + TimeSpan::FromMinutes(1));
  // The time left is counted from the clock and not kept from the last answer: a minute later it
  // is shorter by at least a minute.
  EXPECT_LE(GetMissions().GetTimeRemaining(MissionPeriodicity::Weekly), left - TimeSpan::FromMinutes(1));
}

TEST_F(MissionScreensTest, AnotherUserFindsNothingOfTheFormerOne) {
  StartSignedIn();
  EXPECT_TRUE(Await(MissionManager::Instance()->GetMissionsAsync()));
  AllowErrors();
  // With each request for quests failing, whatever the manager returned for the second profile
  // could only be left over from the first.
  Fault("quests://*", "status 500", 100);
  GlobalEventDispatcher::Dispatch(UserChanged{"profile-2"});
  Settle();
  EXPECT_FALSE(Await(MissionManager::Instance()->GetMissionsAsync()));
  // The count has to be empty as well, since a zero would claim to know that there is nothing.
  EXPECT_FALSE(Await(MissionManager::Instance()->GetNotificationCountAsync(false)));
  ClearFaults();
  GlobalEventDispatcher::Dispatch(UserChanged{"profile-1"});
  Settle();
  EXPECT_TRUE(Await(MissionManager::Instance()->GetMissionsAsync()));
}

TEST_F(MissionScreensTest, SectionsStayFoldedAndItemsTellMore) {
  Enter("missions");
  // Tapping the heading folds the section away. That is remembered over the restart below, while
  // an opened item is closed again.
  Tap("Ready to claim");
  EXPECT_FALSE(Shows("First foil"));
  Tap("Silverware");
  Settle();
  EXPECT_TRUE(Shows("One waits at the end of a campaign, the other in a set."));
  EXPECT_EQ(Item("Silverware")->Named("Total")->Get<Text>()->GetText(), " / 2");

  Restart();
  Enter("missions");
  EXPECT_FALSE(Shows("First foil"));
  EXPECT_TRUE(Shows("Silverware"));
  EXPECT_FALSE(Shows("One waits at the end of a campaign, the other in a set."));
}

TEST_F(MissionScreensTest, TheOtherEditionHasThemInTabsAndBeginsWithThoseToClaim) {
  Restart({"summit"});
  Enter("missions");
  // Claims all that are ready, one after another, until their tab is empty and the screen has to
  // move on to the next.
  for (const char* mission : {"Fresh foil", "Window shopping", "Pack rat", "First foil", "First deal"}) {
    Press(mission, "Claim");
    SkipCelebration();
  }
  EXPECT_FALSE(Shows("Ready to claim")) << "a tab without missions has no button";
  EXPECT_TRUE(Shows("First words")) << DescribeScreen();
  Tap("This year");
  EXPECT_TRUE(Sees("These missions end in"));
  EXPECT_TRUE(Shows("Season ticket"));
}

TEST_F(MissionScreensTest, AchievementsOpenOneByOne) {
  StartSignedIn();
  Navigator::Open(LayoutDefinitions::GetAchievementsScreen());
  EXPECT_TRUE(Sees("35 / 47"));
  Tap("Test Mission 2");
  Settle();
  EXPECT_TRUE(Shows("34 / 34"));
  // Opening one achievement closes the other, so the progress seen first is gone.
  EXPECT_FALSE(Shows("35 / 47"));
}
}  // namespace
}  // namespace Corvid
