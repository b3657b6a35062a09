// The top band and the profile page: one's own and another's, and what their buttons change.
#include "app/profile/ProfileManager.h"
#include "app/profile/TeamColorChanger.h"
#include "app/profile/TeamService.h"
#include "app/profile/header/ModularProfileHeaderView.h"
#include "app/profile/relations/SocialActions.h"
#include "app/profile/relations/SocialManager.h"
#include "app/social/timeline/CollectorTimelineService.h"
#include "app/ui/lists/widgets/PullRefreshPanel.h"
#include "app/ui/navigation/NavigationManager.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Picture.h"
#include "engine/ui/controls/Button.h"
#include "tests/app/AppTest.h"
#include "tests/app/RequestLog.h"

namespace Corvid {
namespace {
// Walks through the profile page and the header above it against a server whose answers can be
// refused, delayed or lost. Tests sign in as Marlow, go to a page by OpenPage or by tapping, and
// compare the figures and buttons on screen with what ProfileManager and the services hold. A
// refused change has to disappear from the screen again, while one whose answer was merely lost
// has to stay. Several tests leave a page while a request is under way or come back to it later,
// to see that header and page still belong to the same profile.
class ProfilePageTest : public AppTest {
 protected:
  // Marlow follows the first, who has titles; the second has none.
  static constexpr const char *JUNO = "profile-2", *AMBER = "profile-3";

  // Comes back also when the profile couldn't be fetched; the caller then has an error to dismiss.
  static void OpenPage(const std::string& profileId) {
    Await(SocialActions::OpenProfile(profileId));
    Settle();
  }
  // The figure on a tile of the page, such as "Followers".
  static std::string Figure(const std::string& name) {
    // Climbs two levels from the label to the tile and down to its value. The label must be on
    // screen, since the result of the search is used without a check.
    return FindText(name)->GetObject()->GetParent()->GetParent()->Child("Value")->Get<Text>()->GetText();
  }
  static void DismissError() {
    Tap("OK");
    Settle();
  }
  // Read from the signed-in user's own profile, so profileId names the other side of the relation.
  static Relation StoredRelation(const std::string& profileId) {
    return Await(ProfileManager::Instance()->FetchProfile(ProfileManager::GetCurrentId(), true))
        ->GetRelation(profileId);
  }
};

TEST_F(ProfilePageTest, OnesOwnPageWaitsForItsFiguresAndLeadsOn) {
  StartSignedIn();
  EXPECT_TRUE(FindText("Patient Collector"));
  // The delay leaves time to look at the page before its figures are there: after one second the
  // tile shows a dash, not a zero that could pass for a real count.
  Fault("users://profiles/find_one_with_options", "late 3");
  Tap("Marlow");
  ASSERT_TRUE(Sees("Followers"));
  Pass(1);
  EXPECT_EQ(Figure("Followers"), "-");
  ASSERT_TRUE(Sees("18,420.00"));
  Settle();
  EXPECT_EQ(Figure("Followers"), "151");
  EXPECT_EQ(Figure("Trophies"), "9");
  EXPECT_FALSE(FindText("24.8K")) << "the status stands in place of the purse";
  EXPECT_EQ(
      Scenes::Find<TeamColorChanger>()->GetObject()->Get<Picture>()->GetColor(),
      Await(TeamService::Instance()->GetTeamColor(ProfileManager::GetCurrent()->GetFavoriteAffiliationId())));

  // Each pair is a button and the scene it leads to. Going back has to end on the profile page
  // each time, or the next button wouldn't be found.
  for (const auto& [button, scene] : {std::pair{"Cards", "UserCollection"},
                                      {"@Slots/Slot", "CollectibleDetail"},
                                      {"Timeline", "CollectorTimelinePosts"},
                                      {"@Actions/Customize", "ProfileCustomization"}}) {
    Choose({button});
    EXPECT_EQ(CurrentScene(), scene);
    PressBack();
    Settle();
    EXPECT_EQ(CurrentScene(), "ProfileDetail");
  }
  PressBack();
  EXPECT_TRUE(Sees("24.8K"));
}

TEST_F(ProfilePageTest, ARefusedStatusIsTakenBack) {
  StartSignedIn();
  AllowErrors("Setting the online status");
  // The status now on display is what opens the choice, so the first argument must match the
  // screen: "Online" at first, "Away" once that was saved.
  const auto choose = [](const char* shown, const char* entry) {
    Tap(shown);
    Tap(entry);
    Tap("Save");
    Settle();
  };
  Tap("Marlow");
  Settle();
  choose("Online", "Appear away");
  Fault("users://profiles/set_online_status", "status 500");
  choose("Away", "Invisible");
  DismissError();
  EXPECT_TRUE(FindText("Away"));
  // The stored profile is checked as well as the label, since either could keep the refused value
  // by itself.
  EXPECT_EQ(Await(ProfileManager::Instance()->FetchProfile("profile-1", false))->GetStatusPreference(),
            "away_always");

  AllowErrors("Profile find_one");
  // Unlike a refusal, a lost answer means that the server did make the change. With three answers
  // lost, and one to a look at the profile too, the page can't know this at first and shows an
  // error; "Away" has to give way later.
  Fault("users://profiles/set_online_status", "answer lost", 3);
  Fault("users://profiles/find_one", "answer lost");
  choose("Away", "Invisible");
  DismissError();
  EXPECT_TRUE(Reach([] { return !FindText("Away"); })) << "the server has heard of it";
}

TEST_F(ProfilePageTest, FollowingAndBlockingShowInHeaderAndPageAndAreTakenBack) {
  StartSignedIn();
  AllowErrors("Problem (un)");
  OpenPage(JUNO);
  ASSERT_TRUE(Sees("Lucky Trader"));
  // Taken as the base for what follows: blocking ends the follow and makes it one less, and
  // following again brings it back to this number.
  const int followers = std::stoi(Figure("Followers"));

  Fault("users://social/ignore", "status 500");
  Tap("Block");
  DismissError();
  // "Follow" being absent shows that the user still follows Juno, as before the refused block.
  EXPECT_TRUE(FindText("Block") && FindText("Mute") && !FindText("Follow"));
  EXPECT_EQ(ProfileManager::GetCurrent()->GetFollowingCount(), 100);

  Tap("@Other/More");
  Settle();
  Tap("Block");
  ASSERT_TRUE(Sees("You have blocked juno.west."));
  Pass(2);
  EXPECT_TRUE(FindText("Unblock") && !FindText("Mute"));
  EXPECT_EQ(std::stoi(Figure("Followers")), followers - 1);
  EXPECT_TRUE(StoredRelation(JUNO).Ignored);

  // Following someone blocked would also lift the block, so a refusal must leave the block in
  // place.
  Fault("users://social/follow", "status 500");
  Tap("@Other/Follow");
  DismissError();
  EXPECT_TRUE(FindText("Unblock"));

  // The answer is lost but the follow was made, so this counts as a success: no error to dismiss,
  // and the block is gone from screen and server alike.
  Fault("users://social/follow", "answer lost");
  Tap("@Add");
  ASSERT_TRUE(Sees("You now follow juno.west."));
  EXPECT_TRUE(FindText("Block") && !FindText("Follow"));
  EXPECT_EQ(std::stoi(Figure("Followers")), followers);
  EXPECT_TRUE(StoredRelation(JUNO).Following);
}

TEST_F(ProfilePageTest, AListThatIsGoneBackToShowsWhomOneFollowsByNow) {
  StartSignedIn();
  OpenPage(JUNO);
  EXPECT_TRUE(FindText("Lucky Trader")) << "titles come with the profile";
  Tap("Followers");
  Settle();
  // Unfollowed from the header while the list is open. Another profile then takes over the header,
  // so going back must bring Juno with the relation as it is now, not as it was when the list was
  // opened.
  Tap("@Other/Follow");
  ASSERT_TRUE(Sees("You no longer follow juno.west."));
  Pass(3);
  AllowErrors();
  Fault("collectibles://collectible_binder/*", "status 500", 100);
  OpenPage(AMBER);
  EXPECT_TRUE(Sees("The favourites didn't load."));
  PressBack();
  Settle();
  EXPECT_FALSE(Scenes::Find<ModularProfileHeaderView>()->GetProfileData()->Following);
}

TEST_F(ProfilePageTest, APageThatWasLeftAndTheNextOneStayWhoseTheyAre) {
  StartSignedIn();
  Fault("users://profiles/find_one_with_options", "late 2");
  Tap("Marlow");
  // Leaves at once, while the answer about Marlow is still two seconds away. When it comes, a
  // different profile is on display and must not be overwritten.
  Tap("Followers");
  Tap("birch.77");
  Settle();
  EXPECT_TRUE(FindText("birch.77's favourites") && !FindText("Marlow"))
      << "an answer about oneself came late";

  // Goes up from the label to its canvas and down to the panel inside it, so that the refresh is
  // raised on the page that shows this label.
  FindText("birch.77's favourites")
      ->GetObject()
      ->GetAbove<Canvas>()
      ->GetObject()
      ->GetBelow<PullRefreshPanel>()
      ->OnRefresh.Raise();
  Settle();
  PressBack();
  Settle();
  PressBack();
  Settle();
  EXPECT_TRUE(FindText("Marlow") && FindText("18,420.00"));
}

TEST_F(ProfilePageTest, MutingAsksFirstAndLasts) {
  StartSignedIn();
  OpenPage(JUNO);
  Fault("social://collector_timelines/mute", "status 500");
  Tap("Mute");
  Tap("Yes");
  DismissError();
  // After the refusal the button still says "Mute" and the question is asked anew, so both taps
  // are repeated.
  Tap("Mute");
  Tap("Yes");
  ASSERT_TRUE(Sees("Unmute"));
  const Ref<CollectorTimelineService> timeline = CollectorTimelineService::Instance();
  EXPECT_EQ(Await(timeline->GetMutedUsers({})).Value, std::vector<std::string>{JUNO});
  // Muting someone twice is reported with a code of its own, which also proves that the first mute
  // reached the server.
  EXPECT_EQ(Await(timeline->MuteUsers({JUNO}, true)).Code, MuteUsersResultCode::ALREADY_MUTED);

  OpenPage("profile-5");
  EXPECT_TRUE(FindText("Mute"));
  PressBack();
  EXPECT_TRUE(Sees("Unmute") && FindText("juno.west's favourites"));
}

TEST_F(ProfilePageTest, AProfileThatDoesntComeOpensNothingAndTakesNothingAway) {
  StartSignedIn();
  AllowErrors("Server returned null on Profile");
  // Here nothing has been shown yet, so the failure leaves the user in the home menu. Further down
  // the page has been seen already, and a failure on the way back to it keeps the earlier figures.
  Fault("users://profiles/find_one_with_options", "status 500");
  OpenPage(JUNO);
  DismissError();
  EXPECT_EQ(CurrentScene(), "HomeMenu");

  OpenPage(JUNO);
  const std::string cards = Figure("Cards");
  Tap("Showcases");
  Settle();
  Fault("users://profiles/find_one_with_options", "status 500");
  PressBack();
  DismissError();
  EXPECT_EQ(Figure("Cards"), cards);
  EXPECT_TRUE(FindText("juno.west"));
}

TEST_F(ProfilePageTest, TheHeaderCountsUpAndKeepsNothingOfAFormerProfile) {
  StartSignedIn();
  const Ref<ProfileManager> profiles = ProfileManager::Instance();
  ProfileData richer = ProfileManager::GetCurrent()->GetData();
  richer.Gems += 500;
  // The gain is shown as "+500" while the balance counts up, so after 0.3 seconds the final "1.7K"
  // must not be there yet. A drop to 40 ends on the plain number.
  profiles->UpdateCurrentUserProfile(richer, true, false);
  Pass(0.3);
  EXPECT_TRUE(FindText("+500") && !FindText("1.7K"));
  richer.Gems = 40;
  profiles->UpdateCurrentUserProfile(richer, true, false);
  Pass(1.5);
  EXPECT_TRUE(FindText("40"));

  profiles->SetProfileHeader(ProfileViewModel(Await(profiles->FetchProfile(AMBER, false))));
  EXPECT_TRUE(FindText("amber.west") && !FindText("Patient Collector") && !FindText("40"));
  profiles->UpdateCurrentUserProfile(richer, true, false);
  EXPECT_TRUE(FindText("amber.west")) << "whose balance has changed isn't who is looked at";

  Fault("users://profiles/find_one_with_options", "late 1");
  // The answer about Juno takes a second, and meanwhile an empty view model asks for the user's
  // own header. The late answer has to be dropped.
  profiles->SetProfileHeader(JUNO);
  profiles->SetProfileHeader(ProfileViewModel());
  Pass(2);
  Settle();
  EXPECT_TRUE(FindText("Marlow")) << "the later wish holds";
}

TEST_F(ProfilePageTest, AGuestIsStoppedAndIsNoOtherGuest) {
  StartSignedIn("guest");
  Tap("Reject all");
  Tap("Not now");  // to signing up
  Settle();
  RequestLog requests(GetSandbox());
  OpenPage("profile-299");
  EXPECT_FALSE(FindText("Coins"));
  for (const char* button : {"@Other/Follow", "@Add", "Followers"}) {
    Tap(button);
    EXPECT_TRUE(Sees("This needs an account")) << button;
    Settle();
    PressBack();
    Settle();
  }
  // The guest is stopped before anything is sent, not by a refusal from the server.
  EXPECT_TRUE(requests.Take("social/follow").empty());
}

TEST_F(ProfilePageTest, ThePlainPageGoesByTheFeatures) {
  Restart({"summit"});
  // "Off" takes the button away, while "TempOff" leaves it in view but not to be pressed.
  SetSetting(ConfigSection::FeatureStates, "Settings", "Off");
  SetSetting(ConfigSection::FeatureStates, "TradeList", "TempOff");
  StartSignedIn();
  Tap("Marlow");
  ASSERT_TRUE(Sees("151"));
  EXPECT_TRUE(FindText("Edit profile") && !FindText("Settings") && !FindText("Timeline"));

  OpenPage("summit-profile-2");
  EXPECT_TRUE(FindText("Block") && !FindText("Mute") && !FindText("Edit profile"));
  EXPECT_FALSE(FindText("Trade list")->GetObject()->GetAbove<Button>()->IsInteractable());
  Choose({"Trophies"});
  EXPECT_EQ(CurrentScene(), "Trophies");
}

TEST_F(ProfilePageTest, AListThatFailedIsNoEmptyOne) {
  StartSignedIn();
  AllowErrors("Problem finding Profile");
  const Ref<SocialManager> social = ProfileManager::GetSocial();
  const SocialProfRequest followers("profile-1", false, true, false, false);
  const CountedProfiles page = Await(social->GetUserSocialListWithCount(followers)).value();
  // Items holds a single page and Total the whole number, so 75 of 151 is no loss.
  EXPECT_EQ(page.Items.size(), 75u);
  EXPECT_EQ(page.Total, 151);
  EXPECT_EQ(Await(social->GetFilteredUserList({"profile-1", SocialManager::FOLLOWING, "juno", true}))->Total,
            1);
  Fault("users://social/get_social", "status 500");
  // A failure gives an empty optional, which a caller can tell from a list without entries.
  EXPECT_FALSE(Await(social->GetUserSocialList(followers)));

  ProfilesSocialFollowingRequest two;
  two.ProfileIdList = {"profile-1", "profile-300"};
  const ProfileList found = Await(ProfileManager::Instance()->FetchProfilesWithSocial(two)).value();
  ASSERT_EQ(found.size(), 2u);
  EXPECT_EQ(found[0]->GetFollowingCount(), 100);
  EXPECT_EQ(found[1]->GetUsername(), "UNKNOWN*1B");
}
}  // namespace
}  // namespace Corvid
