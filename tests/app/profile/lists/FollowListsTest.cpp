// The seven lists of collectors, as a user meets them.
#include <gmock/gmock.h>

#include "app/core/settings/AppSettings.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/collectors/FriendBlockItem.h"
#include "app/profile/collectors/ProfileFollowController.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/shelf/profiles/FilterFriendsController.h"
#include "app/trade/TradeManager.h"
#include "app/ui/lists/scroll/AutoScrollView.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/controls/TextInput.h"
#include "tests/app/AppTest.h"
#include "tests/app/RequestLog.h"

namespace Corvid {
namespace {
// Opens one screen with different ListType values and checks the rows, filters, searches and empty
// messages each gives. OpenList sets the controller that the row helpers start from, so it has to
// run before them and again after going back. Several tests log the requests to see how often the
// server is asked, not just what is shown. Others make it fail, to tell a list that didn't load
// from an empty one.
class FollowListsTest : public AppTest {
 protected:
  void OpenList(const ProfileFollowInitializationData& data) {
    Open(LayoutDefinitions::GetFollowUsersScreen(data, DisplayMode::Full));
    list = Scenes::Find<ProfileFollowController>();
  }
  static void GoBack() {
    PressBack();
    Settle();
  }
  Ref<AutoScrollView> GetRows() const { return list->GetObject()->GetBelow<AutoScrollView>(); }
  int CountRows() const { return GetRows()->GetItemCount(); }
  // Scrolls to the last row again and again until no more rows come. If pages held 75, a list of
  // 151 would count 75, 150, 151 and once more 151, which ends the loop. Starting from -1 makes it
  // run at least once, and the list is left at its end.
  int CountAllRows() const {
    for (int before = -1; before != CountRows(); Settle()) {
      before = CountRows();
      GetRows()->ScrollEndToIndex(before - 1);
    }
    return CountRows();
  }
  // Finds only rows that have a cell at present; for one scrolled out of reach it gives null, so
  // scroll there first.
  Ref<FriendBlockItem> GetRow(int index) const {
    for (const auto& cell : list->GetObject()->GetAllBelow<AutoScrollCell>())
      if (cell->GetIndex() == index) return cell->Find<FriendBlockItem>();
    return {};
  }
  // The same three taps switch the filter on or off, depending on how it was.
  static void ToggleFollowingOnly() {
    for (const char* step : {"@Find/Filter", "Collectors I follow", "Apply"}) Tap(step);
    Settle();
  }
  static bool Follows(const std::string& id) {
    return ProfileManager::GetCurrent()->GetFollowing().contains(id);
  }

  Ref<ProfileFollowController> list;
};

TEST_F(FollowListsTest, RelationsComePageByPageAndOnlyThoseOnlineIfAsked) {
  StartSignedIn();
  RequestLog requests(GetSandbox());
  OpenList({ListType::Followers});
  EXPECT_EQ(requests.Take("social/get_social").size(), 1);
  const int followers = ProfileManager::GetCurrent()->GetFollowerCount();
  EXPECT_EQ(CountAllRows(), followers);
  // The last row has a cell because CountAllRows has just scrolled to it.
  EXPECT_FALSE(GetRow(followers - 1)->GetProfileViewModel().IsLocalUser());
  // Requests for what others wear are gathered for a while before they go out, so a stray one
  // needs time to show up in the log.
  Pass(2);
  EXPECT_THAT(requests.Take("customization_instances/find"), testing::IsEmpty())
      << "rows bring their avatars";

  Tap("Online only");
  Settle();
  EXPECT_NE(GetRow(0)->GetProfileViewModel().Status, "offline");
  EXPECT_LT(CountAllRows(), followers);
  GoBack();

  OpenList({ListType::Ignored});
  EXPECT_EQ(CountRows(), ProfileManager::GetCurrent()->GetIgnoredUsers().size());
  EXPECT_TRUE(FindText("Blocked collectors") && !FindText("Online only"));
  EXPECT_FALSE(list->GetObject()->Child("Find/Search")->IsActiveInTree());
}

TEST_F(FollowListsTest, ASearchWaitsForAPauseAndTheNewestWins) {
  StartSignedIn();
  RequestLog requests(GetSandbox());
  OpenList({ListType::FindNewUsers});
  EXPECT_TRUE(FindText("Type 3 more characters"));
  Tap("A collector's name");
  Type("j");
  EXPECT_TRUE(Sees("Type 2 more characters"));
  Type("u");
  EXPECT_TRUE(Sees("Type one more character"));
  Type("n");
  // "jun" is long enough to search for, but the next letter comes after half a second and starts
  // the wait anew. Half a second later still nothing has been sent, and in the end only "juno" is.
  Pass(0.5);
  Type("o");
  Pass(0.5);
  EXPECT_FALSE(FindText("Type one more character"));
  EXPECT_THAT(requests.Take("search_by_username"), testing::IsEmpty());
  EXPECT_TRUE(Sees("juno.west"));
  EXPECT_EQ(requests.Take("search_by_username").size(), 1);

  // Typed back to the same search, its rows return.
  Type("x");
  EXPECT_FALSE(FindText("juno.west"));
  list->GetObject()->GetBelow<TextInput>()->SetText("juno");
  EXPECT_TRUE(Sees("juno.west"));

  Fault("users://profiles/search*", "late 2");
  Type("w");
  Pass(1);
  // The search for "junow" is still unanswered when the longer one replaces it. Its late answer
  // must not bring rows back.
  Type("zzz\n");
  Pass(3);
  EXPECT_TRUE(FindText("Nobody found") && !FindText("juno.west"));
  // These two are "junow" and "junowzzz". The "x" was replaced before it could be sent, and going
  // back to "juno" used the rows already there.
  EXPECT_EQ(requests.Take("search_by_username").size(), 2);
}

TEST_F(FollowListsTest, FollowingFromAnothersListChangesMyCountAndARefusalIsTakenBack) {
  StartSignedIn();
  const ProfileViewModel juno = Await(ProfileManager::Instance()->GetProfileWithId("profile-2"));
  OpenList({ListType::Following, juno});
  int index = 0;
  // Passes over those already followed, where a tap would end the follow, and over the user's own
  // row. One that fits must be among the rows on display.
  while (Follows(GetRow(index)->GetProfileViewModel().Id) ||
         GetRow(index)->GetProfileViewModel().IsLocalUser())
    ++index;
  const Ref<FriendBlockItem> row = GetRow(index);
  const int mine = ProfileManager::GetCurrent()->GetFollowingCount();

  AllowErrors();
  Fault("users://social/follow", "status 500");
  Tap(row->GetObject()->Named("Follow"));
  Tap("OK");
  Settle();
  EXPECT_TRUE(row->GetObject()->Named("NotFollowing")->IsActive());
  EXPECT_EQ(ProfileManager::GetCurrent()->GetFollowingCount(), mine);

  Tap(row->GetObject()->Named("Follow"));
  EXPECT_TRUE(Sees("You now follow " + row->GetProfileViewModel().GetUsername() + "."));
  EXPECT_FALSE(row->GetObject()->Named("NotFollowing")->IsActive());
  EXPECT_EQ(ProfileManager::GetCurrent()->GetFollowingCount(), mine + 1);
  // The list is Juno's, so the user's new follow changes the user's own count but not the number
  // of rows.
  EXPECT_EQ(CountRows(), juno.FollowingCount);
}

TEST_F(FollowListsTest, WhatFailedSaysSoAndARowOpensItsProfile) {
  StartSignedIn();
  AllowErrors();
  Fault("users://social/get_social", "status 500", 100);
  OpenList({ListType::Following});
  EXPECT_TRUE(FindText("The list didn't load") && !FindText("Not following anybody yet"));
  ClearFaults();
  Tap("Try again");
  Settle();

  // Brings row 22 into view, since GetRow finds nothing for rows without a cell.
  GetRows()->ScrollToIndex(20);
  Settle();
  const std::string name = GetRow(22)->GetProfileViewModel().GetUsername();
  Fault("users://profiles/find_one*", "status 500");
  Tap(name);
  Tap("OK");
  Settle();
  // "Mute" belongs to a profile page, so its absence shows that the failed tap opened none. The
  // same row works on the second try.
  EXPECT_FALSE(FindText("Mute"));
  Tap(name);
  EXPECT_TRUE(Sees("Mute"));
  Settle();

  // Begun only now, so that it counts just the requests made by going back. One is enough, and row
  // 22 is still the same collector in the same place.
  RequestLog requests(GetSandbox());
  GoBack();
  EXPECT_EQ(requests.Take("social/get_social").size(), 1);
  EXPECT_EQ(GetRow(22)->GetProfileViewModel().GetUsername(), name);
}

TEST_F(FollowListsTest, LikersKeepTheirFilterForNextTime) {
  StartSignedIn();
  // An id without a profile: 81 ids are handed over and 80 rows come.
  std::vector<std::string> likers{"gone"};
  for (int number = 1; number <= 80; ++number) likers.push_back("profile-" + std::to_string(number));
  OpenList({ListType::Likers, {}, likers});
  EXPECT_EQ(CountAllRows(), 80);
  ToggleFollowingOnly();
  const auto followed = std::ranges::count_if(likers, Follows);
  EXPECT_EQ(CountRows(), followed);
  EXPECT_TRUE(AppSettings::ProfileFollowSettingsDictionary.at(ListType::Likers).Exists());
  GoBack();

  OpenList({ListType::Likers, {}, likers});
  EXPECT_EQ(CountRows(), followed);
  // Switches the stored filter off again, so that the last list says there are no likes instead of
  // blaming the filter.
  ToggleFollowingOnly();
  GoBack();
  OpenList({ListType::Likers});
  EXPECT_TRUE(FindText("No likes yet"));
}

TEST_F(FollowListsTest, ATradePartnerIsHandedOverOrElseTheChoiceIsCancelledOnce) {
  StartSignedIn();
  std::vector<std::string> heard;
  ProfileFollowInitializationData data{
      .DisplayListType = ListType::TradePartners,
      .OnSelected = [&](const auto& profile) { heard.push_back(profile->GetId()); },
      .OnCancel = [&] { heard.emplace_back("cancelled"); }};
  OpenList(data);
  EXPECT_GT(CountAllRows(), 150);
  GoBack();
  // Takes the list out and leaves it empty, so the second half hears only its own calls.
  EXPECT_THAT(std::exchange(heard, {}), testing::ElementsAre("cancelled"));

  data.TradeCollectibleId = "card-1";
  OpenList(data);
  const TradePartnerData first =
      Await(TradeManager::Instance()->GetPartnerListingsAsync("card-1", false))->Partners.at(0);
  EXPECT_TRUE(FindText("x" + std::to_string(first.CollectibleWithCount.at("card-1"))));
  // Two quick taps must hand the partner over once, and going back afterwards must not cancel a
  // choice already made.
  for (int tap = 0; tap < 2; ++tap) Tap(GetRow(0)->GetObject());
  Settle();
  GoBack();
  EXPECT_THAT(heard, testing::ElementsAre(first.Profile.Id));

  // Nobody owns this card, with the filter or without. While it is on, the message names it as a
  // possible reason; after "OK" the plain one shows.
  OpenList({.DisplayListType = ListType::TradePartners, .TradeCollectibleId = "no such card"});
  ToggleFollowingOnly();
  EXPECT_TRUE(
      FindText("None of the collectors you follow owns this card. Switch the filter off to see all who do."));
  Tap("OK");
  Settle();
  EXPECT_TRUE(FindText("Nobody to trade with"));
  GoBack();

  // Each list has a filter of its own.
  OpenList({ListType::Traders});
  // The filter was used for trade partners just before, and the dot would show if traders shared
  // it.
  EXPECT_FALSE(list->GetObject()->Named("Filter")->Child("Dot")->IsActive());
  Tap("Search by name");
  Type("juno\n");
  EXPECT_TRUE(Sees("juno.west"));
}

TEST_F(FollowListsTest, AGuestIsAskedToSignUpAndGetsNoSearch) {
  StartSignedIn("guest");
  OpenList({ListType::Following});
  EXPECT_TRUE(FindText("This needs an account") && FindText("Not following anybody yet"));
  EXPECT_FALSE(list->GetObject()->Child("Find/Search")->IsActive());
}

TEST_F(FollowListsTest, TheUserIsNoFriendOfTheirOwn) {
  StartSignedIn();
  const auto other = Await(ProfileManager::Instance()->FetchProfile("profile-2", false));
  ProfileList found{ProfileManager::GetCurrent(), other};
  const auto friends = SceneObject::Make("Friends")->Add<FilterFriendsController>();
  // Two profiles go in and one comes out, since the user's own is left out and the other moves up
  // to index 0.
  EXPECT_EQ(friends->BuildFriendsList(&found), 1);
  EXPECT_EQ(friends->GetFanDataForIndex(0), other);
  // Null isn't an empty list: the friends built before are kept, so the count is still one.
  EXPECT_EQ(friends->BuildFriendsList(nullptr), 1);
}
}  // namespace
}  // namespace Corvid
