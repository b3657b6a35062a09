// The server has done what it was asked for, and its answer gets lost: the app shows what the server holds.
#include <gmock/gmock.h>

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/detail/CollectibleFlag.h"
#include "app/collectibles/fields/ScoreWindow.h"
#include "app/contests/HeatIndexManager.h"
#include "app/contests/RubricManager.h"
#include "app/launch/ScreenCatalogue.h"
#include "app/missions/items/BaseMissionItemView.h"
#include "app/profile/relations/SocialManager.h"
#include "app/social/curated/CuratedCollectionsService.h"
#include "app/social/timeline/CollectorTimelineService.h"
#include "app/social/timeline/TimelinePostInfo.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/scene/Scenes.h"
#include "tests/app/BooksAudit.h"
#include "tests/app/RequestLog.h"
#include "tests/app/store/StoreTest.h"

namespace Corvid {
namespace {
// Lets the app talk to a sandbox server whose answers are lost, late or replaced by errors, and
// checks that the app still ends up with what the server holds. The tests mostly walk through
// tables of cases: reach the right place, plant a fault for a call, act as the user would, then
// compare the screen or the managers with the expected state. Faults have to be planted before the
// request they are meant for, and those that last are cleared before the app is expected to
// recover. Going back home lets the next case start from the same place.
class LostAnswersTest : public StoreTest {
 protected:
  static bool HasFailed() {
    return Shows("That didn't work") || Shows("No connection") || Shows("No answer");
  }
  // Counts by the server's books what Marlow was given.
  std::int64_t CountGifts() const {
    std::int64_t count = 0;
    // The key starts with the receiver's id. The space after "profile-1" keeps out ids that merely
    // begin alike, such as "profile-10". Adding up the times makes a gift that was given twice
    // count as 2.
    for (const auto& [gift, times] : BooksAudit::CountGifts(GetSandbox()))
      if (gift.starts_with("profile-1 ")) count += times;
    return count;
  }
  // Reads the balance from the server's own profile record, past the app, so that it can be held
  // against Coins(). The callback writes into the local variable, which is returned once Do is
  // through.
  std::int64_t CountCoins() const {
    std::int64_t coins = 0;
    GetSandbox().Do({"profile-1", "tide"}, [&](Sandbox::Call& call) {
      coins = call.Get(Sandbox::PROFILES, "profile-1").at("coins").as_int64();
    });
    return coins;
  }
};

// The user reads that a deed may have gone through, and finds it done. Only what can be bought again is still
// offered.
TEST_F(LostAnswersTest, WhatAddsHappensOnceAndIsNotOfferedAgain) {
  AllowErrors();
  Enter("home");
  const auto claim = [] { Choose({"Claim"}); };
  // Way is a further choice needed to reach the deed, or null where the screen offers it straight
  // away. Offer is the text that has to be gone afterwards, or null where the deed may stay on
  // offer.
  const struct {
    const char *Call, *Screen, *Way, *Offer;
    std::function<void()> Take;
  } DEEDS[] = {
      {"quests://quest_instances/claim", "Missions", nullptr, "First deal",
       [] {
         AimAt("First deal", Settle);  // which brings it into view
         // Goes from the mission's title up to its item and down again to that item's button, so
         // that the Claim of another mission can't be hit.
         Tap(FindText("First deal")
                 ->GetObject()
                 ->GetAbove<BaseMissionItemView>()
                 ->GetObject()
                 ->Named("Claim"));
       }},
      {"mail://mail_instances/claim", "Mail", nullptr, "A pack on the house",
       [] { Choose({"A pack on the house", "@Main"}); }},
      {"articles://claimable_widget_instances/claim", "Articles", "The new season is here", "Claim", claim},
      {"campaigns://journeys/claim_tier", "CampaignHub", "Pack rally", "Claim", claim},
      {"campaigns://journeys/tier_purchase", "CampaignHub", "Road to the final", nullptr,
       [] { Choose({"600", "600"}); }}};

  // Made before the first deed, so that the search for mistakes at the end covers the whole row of
  // them.
  const BooksAudit audit(GetSandbox());
  for (const auto& deed : DEEDS) {
    SCOPED_TRACE(deed.Call);
    Open(*ScreenCatalogue::Find(deed.Screen));
    if (deed.Way) Choose({deed.Way});
    const std::int64_t before = CountGifts();
    // Planted only after the screen is open and the gifts are counted, right before the user acts.
    Fault(deed.Call, "answer lost");
    deed.Take();
    Settle();
    EXPECT_TRUE(Shows("No answer") || Shows("No answer from the store")) << DescribeScreen();
    Choose({"OK"});
    // The same count would mean that the deed never happened, and two more that it was repeated
    // after the lost answer.
    EXPECT_EQ(CountGifts(), before + 1);
    if (deed.Offer) EXPECT_FALSE(Shows(deed.Offer)) << DescribeScreen();
    // The answer that would have told the new balance is lost, so the app must have learned it in
    // another way.
    EXPECT_EQ(Coins(), CountCoins());
    Follow("home");
  }
  EXPECT_THAT(audit.FindMistakes(GetSandbox()), testing::IsEmpty());
}

// What is fetched after a deed may fail. That says nothing of the deed, nor covers its celebration.
TEST_F(LostAnswersTest, NothingThatWasDoneReadsAsFailed) {
  AllowErrors();
  Enter("home");
  // Way is walked while the server still answers, End with the faults in place. An empty Way means
  // that the deed is on offer as soon as the screen is open.
  const struct {
    const char *Call, *Screen;
    std::initializer_list<std::string> Way, End;
  } DEEDS[] = {{"trading://trades/accept", "Trade", {"juno.west", "Accept"}, {"@Box/Main"}},
               {"trading://trades/decline", "Trade", {"ember.west", "Decline"}, {"@Box/Main"}},
               {"crafting://v2/crafting_hub_instance/start", "Crafting", {"Craft"}, {"Confirm"}},
               {"collections://set_award_instance/claim", "SetAwardProgress", {}, {"Claim", "Continue"}},
               {"quests://quest_instances/claim", "Missions", {}, {"Claim", "Skip"}},
               {"articles://claimable_widget_instances/claim",
                "Articles",
                {"The new season is here"},
                {"Claim", "Skip"}},
               {"packs://pack_instances/open", "Mail", {}, {"3 packs wait to be opened", "Skip"}}};
  // High enough that the faults don't run out during a case. ClearFaults ends them.
  constexpr int ALWAYS = 999;
  for (const auto& deed : DEEDS) {
    SCOPED_TRACE(deed.Call);
    Open(*ScreenCatalogue::Find(deed.Screen));
    Choose(deed.Way);
    // A delay of 0 lets the deed and the opening of packs succeed, while "*" has other requests
    // fail with status 500. Without these two exceptions the deed itself would fail, and a message
    // about it would be right.
    for (const char* call : {deed.Call, "packs://pack_instances/open"}) Fault(call, "late 0", ALWAYS);
    Fault("*", "status 500", ALWAYS);
    Choose(deed.End);
    EXPECT_FALSE(HasFailed()) << DescribeScreen();
    // The faults go first, as the way home may ask the server for something again.
    ClearFaults();
    PopupManager::Instance()->ClearAllPopups();
    Follow("home");
  }
}

TEST_F(LostAnswersTest, WhatWasGivenUnheardIsToldWhenItIsClaimedAgain) {
  AllowErrors();
  Enter("home");
  const struct {
    const char *Claim, *Look, *Screen, *Way;
    void (*Take)();
  } CASES[] = {
      {"mail://mail_instances/claim", "mail://mail_instances/find_available", "Mail", nullptr,
       [] { Choose({"A pack on the house", "@Main"}); }},
      {"campaigns://journeys/claim_tier", "campaigns://journeys/current_tier", "CampaignHub", "Pack rally",
       [] { Choose({"Claim"}); }},
      {"crafting://v2/crafting_hub_instance/claim", "crafting://v2/crafting_hub_instance/find_my_hub",
       "Crafting", nullptr, [] { Choose({"Claim"}); }}};
  for (const auto& [claim, look, screen, way, take] : CASES) {
    SCOPED_TRACE(claim);
    Open(*ScreenCatalogue::Find(screen));
    if (way) Choose({way});
    Fault(claim, "answer lost");
    // With this second answer lost too, the app can't find out that the reward was given, so it
    // goes on offering it. If the look succeeded, there might be nothing left to claim again.
    Fault(look, "answer lost");
    take();
    Choose({"OK"});
    // Both faults were good for one request, so this claim gets its answer: the server refuses it,
    // and the user must read why.
    take();
    EXPECT_TRUE(Shows("You've already claimed this reward.")) << DescribeScreen();
    Choose({"OK"});
    Follow("home");
  }
}

TEST_F(LostAnswersTest, WhatSetsIsShownAsTheServerHoldsIt) {
  AllowErrors();
  Enter("home");
  // These are functions, not values, because IsSet is asked before the deed, after it and after
  // the refresh, and has to read anew what the managers hold.
  const auto card = [] {
    return Await(CollectibleManager::Instance()->GetCollectiblesByIdAndProfileAsync({"card-1"}, "profile-1"))
        .value()
        .at(0);
  };
  const auto me = [] { return ProfileManager::GetCurrent(); };
  const auto shelf = [] {
    return Await(CuratedCollectionsService::Instance()->GetCollectionsDetailedInfo({"collection-1"}))
        .Value.at(0);
  };
  constexpr int EACH_TIME = 3;
  const struct {
    const char* Call;
    // How many answers in a row are lost. With 3, a request that is sent again loses its answer as
    // well.
    int Lost;
    std::function<void()> Do;
    std::function<bool()> IsSet;
  } DEEDS[] = {
      {"users://social/follow", EACH_TIME,
       [] { Await(ProfileManager::GetSocial()->Follow("profile-30", true)); },
       [me] { return me()->GetRelation("profile-30").Following; }},
      {"users://profiles/set_online_status", EACH_TIME,
       [] { Await(ProfileManager::Instance()->SetStatusPreference(ProfileManager::STATUS_AWAY_ALWAYS)); },
       [me] { return me()->GetStatusPreference() == ProfileManager::STATUS_AWAY_ALWAYS; }},
      {"collections://curated_collections/update_curated_collection", EACH_TIME,
       [shelf] {
         const std::string card = shelf()->GetCollectibleIdList().at(0);
         Await(CuratedCollectionsService::Instance()->UpdateCollection("collection-1", {}, {}, {}, {card}));
       },
       [shelf, all = shelf()->GetCollectibleIdList().size()] {
         return shelf()->GetCollectibleIdList().size() < all;
       }},
      {"collectibles://collectible_binder/lock", 1,
       [card] { Await(ChangeFlag(card(), CollectibleFlag::Lock, !HasFlag(*card(), CollectibleFlag::Lock))); },
       [card] { return HasFlag(*card(), CollectibleFlag::Lock); }}};
  for (const auto& deed : DEEDS) {
    SCOPED_TRACE(deed.Call);
    // The lock is flipped from whatever it was, so the checks ask for a change and not for true.
    const bool before = deed.IsSet();
    Fault(deed.Call, "answer lost", deed.Lost);
    deed.Do();
    // First what the app makes of it without an answer, then the same after a refresh. A mere
    // guess by the app could pass here and fail there.
    EXPECT_NE(deed.IsSet(), before);
    Await(ProfileManager::Instance()->RefreshCurrentProfile(false, true, false));
    EXPECT_NE(deed.IsSet(), before) << "the server holds something else";
    EXPECT_FALSE(HasFailed());
  }
}

// A list is being refreshed while the user does something, and what the server tells of it afterwards gets
// lost.
TEST_F(LostAnswersTest, AnOldAnswerTakesNothingBack) {
  AllowErrors();
  Enter("home");
  // Call is the request that fetches the list, not the one that carries out the deed.
  const struct {
    const char *Call, *Screen;
    std::function<void()> Do;
    std::function<bool()> IsDone;
  } DEEDS[] = {{"social://collector_timelines/find", "CollectorTimelinePosts", [] { Tap("@Like/Like"); },
                [] { return Shows("You and 8 others like this"); }},
               {"feed://feed_posts/find_feed", "Feed",
                [] {
                  // Deleting takes two more taps on OK after the first.
                  for (const char* button : {"@Actions/Delete", "OK", "OK"}) Tap(button);
                },
                [] { return !Shows("Petra Adare in Core to trade. Looking for wings."); }}};
  for (const auto& deed : DEEDS) {
    SCOPED_TRACE(deed.Call);
    Open(*ScreenCatalogue::Find(deed.Screen));
    EXPECT_FALSE(deed.IsDone());
    // Two faults on one call are used up in order: the refresh gets its answer 5 late, and the
    // next look at the list gets none.
    Fault(deed.Call, "late 5");
    Fault(deed.Call, "answer lost");
    // This drag sets off the refresh. The pause after it lets the request leave before the deed,
    // so that its answer knows nothing of the deed.
    Pointer::Drag({270, 770}, {270, 270}, 0.3, 0);
    Pass(1);
    deed.Do();
    // Together with the pause of 1 before the deed, this outlasts the delay of 5. The old answer
    // has come in by the time of the check.
    Pass(5);
    EXPECT_TRUE(deed.IsDone()) << DescribeScreen();
    Follow("home");
  }
}

TEST_F(LostAnswersTest, WhatOnlyTheStartFetchesComesLater) {
  AllowErrors();
  // Planted before Enter, since these two are fetched at the start, and often enough that repeated
  // attempts fail as well.
  Fault("contests://scoring_rubrics/find", "answer lost", 99);
  Fault("contests://contest_heat_index_tiers/find_active", "answer lost", 99);
  Enter("home");
  const auto hasRubric = [] { return RubricManager::Instance()->GetDefaultRubric("player") != nullptr; };
  const auto hasTiers = [] { return !HeatIndexManager::Instance()->GetAllHeatTier().empty(); };
  // The app has to get to its home screen without them. This also proves that the faults did their
  // work, without which the last check would say nothing.
  EXPECT_FALSE(hasRubric() || hasTiers());
  ClearFaults();
  // Nothing is tapped or opened meanwhile, so the app itself must ask again.
  Pass(30);
  EXPECT_TRUE(hasRubric() && hasTiers());
}

TEST_F(LostAnswersTest, WhatComesLateIsShownOnTheScreenThatIsOpen) {
  AllowErrors();
  const struct {
    const char* Call;
    std::function<void()> Open;
    std::function<bool()> IsShown;
  } CASES[] = {{"contests://scoring_rubrics/find", [] { Open(*ScreenCatalogue::Find("CollectibleDetail")); },
                [] { return Scenes::Find<ScoreWindow>()->GetObject()->IsActive(); }},
               {"users://customization_definitions/find_available", [] { Follow("product:product-9"); },
                [] {
                  const auto seen = LookAtScreen();
                  // Two avatars have to be in sight. With the definitions missing the number must
                  // differ, which is checked before the faults are cleared.
                  return std::ranges::count(seen, "@Faces/Avatar", &Sighting::What) == 2;
                }}};
  for (const auto& [call, open, isShown] : CASES) {
    SCOPED_TRACE(call);
    // The case before has already fetched its data in the end. Only a fresh start, with the fault
    // planted before Enter, makes the app lack it again.
    Restart();
    Fault(call, "answer lost", 99);
    Enter("home");
    PopupManager::Instance()->ClearAllPopups();
    open();
    EXPECT_FALSE(isShown());
    ClearFaults();
    // The screen isn't opened a second time: what arrives late has to find its way onto the one
    // already there.
    Pass(35);
    EXPECT_TRUE(isShown()) << DescribeScreen();
  }
}

// The server reads the profile before the user's choice arrives, and the answer comes while that isn't
// settled.
TEST_F(LostAnswersTest, AnOldAnswerTakesNothingBackFromTheProfile) {
  Enter("home");
  const Ref<ProfileManager> profiles = ProfileManager::Instance();
  const std::string own = ProfileManager::GetCurrentId();
  // The two cases choose different statuses, so the choice left over from the first can't make the
  // second pass.
  const struct {
    const char *Call, *Choice;
    std::function<AnyTask()> Fetch;
  } CASES[] = {{"users://profiles/find_one", ProfileManager::STATUS_AWAY_ALWAYS,
                [=] { return profiles->RefreshCurrentProfile(true, false, false); }},
               {"users://profiles/find_one_with_options", ProfileManager::STATUS_OFFLINE_ALWAYS,
                [=] { return profiles->FetchProfileWithStatus(own, true); }}};
  for (const auto& [call, choice, fetch] : CASES) {
    SCOPED_TRACE(call);
    const auto isShown = [&] { return ProfileManager::GetCurrent()->GetStatusPreference() == choice; };
    Fault(call, "late 1");
    // The read starts at 0 and is answered at about 1. The choice is made at 0.5 and answered at
    // about 6.5. In between, the old profile is in while the choice is still open.
    Fault("users://profiles/set_online_status", "late 6");
    // A copy from before the choice, still with the old status. It's handed back to the app
    // further down.
    const ProfileData before = ProfileManager::GetCurrent()->GetData();
    const AnyTask fetching = fetch();
    Pass(0.5);
    const Task<bool> change = profiles->SetStatusPreference(choice);
    // The order counts: first wait for the read to end, then see that the choice is still under
    // way. Otherwise the case would not test what it is for.
    EXPECT_TRUE(Reach([&] { return fetching.IsDone(); }) && !change.IsDone());
    profiles->UpdateCurrentUserProfile(before, true, false);  // as a purchase may bring it
    EXPECT_TRUE(isShown());
    EXPECT_TRUE(Await(change));
    // Checked once more after the change is settled, in case something late still brings the old
    // status back.
    Pass(10);
    EXPECT_TRUE(isShown());
  }
}

TEST_F(LostAnswersTest, NoRefreshMakesUpForOneThatAskedForMore) {
  AllowErrors("find_one_with_social");
  Enter("home");
  // Made after Enter, so that the requests of the start aren't counted.
  RequestLog log(GetSandbox());
  Fault("users://profiles/find_one_with_social", "answer lost");
  const Ref<ProfileManager> profiles = ProfileManager::Instance();
  EXPECT_FALSE(Await(profiles->RefreshCurrentProfile(false, true, false)));
  // This refresh asks for less and succeeds. It must not count as a repeat of the one that failed
  // before it.
  EXPECT_TRUE(Await(profiles->RefreshCurrentProfile(true, false, false)));
  // Take hands out what came in since it was last called. So far that is the lost request alone:
  // the second refresh didn't use this call.
  EXPECT_EQ(log.Take("find_one_with_social").size(), 1u);
  Pass(5);
  // The app has asked again by itself for what was lost. That attempt succeeds, so the minute
  // after it brings no further one.
  EXPECT_EQ(log.Take("find_one_with_social").size(), 1u);
  Pass(60);
  EXPECT_EQ(log.Take("find_one_with_social").size(), 0u);
}

// This holds too where the caller knows no more than that something failed.
TEST_F(LostAnswersTest, ALostConnectionIsNotCalledOurFault) {
  AllowErrors();
  Enter("contests:scoring:contest-1");
  // Planted after the screen is entered, so that it's the opening of the rules that runs into it.
  Fault("contests://contest_heat_index_tiers/find_active", "answer lost");
  Choose({"Scoring rules"});
  EXPECT_TRUE(Shows("No connection")) << DescribeScreen();
  Choose({"OK"});

  Fault("social://collector_timelines", "answer lost");
  // Adding the post loses its answer, and the look for whether it arrived fails with a status of
  // its own. The two failures differ, so the popup has to pick the right one.
  Fault("social://collector_timelines/find", "status 500");
  const auto post = std::make_shared<TimelinePostInfo>(TimelinePostData{.Text = "Hello"});
  EXPECT_FALSE(Await(CollectorTimelineService::Instance()->AddPost(post)).Value);
  // Called without a word on what went wrong, as a caller would that only got false back.
  PopupManager::Instance()->DisplayServerErrorPopup();
  EXPECT_TRUE(Shows("No answer")) << "though it was the look for the post that failed last";
}
}  // namespace
}  // namespace Corvid
