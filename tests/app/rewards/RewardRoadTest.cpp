// The road of a grant: what is opened, celebrated and announced, and what is left of that when something
// fails.
#include <gmock/gmock.h>

#include "app/account/AuthorizationManager.h"
#include "app/collectibles/binder/CollectibleEvents.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/sets/VariantProgressModel.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/settings/AppSettings.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/customization/CustomizationManager.h"
#include "app/rewards/Claim.h"
#include "app/rewards/RedemptionAcquisitionHelper.h"
#include "app/rewards/RedemptionEvents.h"
#include "app/rewards/SetProgressTracker.h"
#include "app/rewards/celebration/ContainerRedemptionSequenceData.h"
#include "app/rewards/celebration/RedemptionCelebrationData.h"
#include "app/rewards/celebration/RedemptionThemeModel.h"
#include "app/rewards/packs/PacksService.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/loading/LoadingManager.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupPanel.h"
#include "engine/base/records/Record.h"
#include "engine/scene/Scenes.h"
#include "sandbox/Call.h"
#include "sandbox/Server.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
using testing::ElementsAre;

// Follows grants from the server's answer to the end: opening packs, celebrating, and announcing
// what was acquired. The fixture makes a real grant in the sandbox, passes the response to the
// app, and plays a user who closes error popups and leaves the celebration. What the app announced
// on the way is caught from global events and compared with the grant. Later tests break one part
// of the road, such as a request, the theme, the signed-in user or the claiming screen, and check
// what still happens. This provider keeps the metadata of earned currencies and passes over other
// events.
struct CurrencyReports : IAnalyticsProvider {
  void TrackEvent(const std::string& name, const AnalyticsValues& values) override {
    if (name == "earn_virtual_currency") All.push_back(values.at("metadata"));
  }
  std::vector<std::string> All;
};

// Grant clears `celebrated` and `acquired`, so after it they speak only of the latest grant.
// `changed` and `errorPopups` are not cleared: the first holds the last notice, the second grows
// over the whole test.
class RewardRoadTest : public AppTest {
 protected:
  void SetUp() override {
    StartSignedIn();
    const Ref<SceneObject> ear = SceneObject::Make("Ear");
    GlobalEventDispatcher::Of<RedemptionCelebrationStartedEvent>().Add(
        ear, [this](const RedemptionCelebrationStartedEvent& event) { celebrated = event.Data; });
    GlobalEventDispatcher::Of<RedemptionAcquiredEvent>().Add(
        ear, [this](const RedemptionAcquiredEvent& event) { acquired = event; });
    GlobalEventDispatcher::Of<HoldingsChanged>().Add(
        ear, [this](const HoldingsChanged& event) { changed = event.CardIds; });
  }

  RedemptionResponseData Grant(const char* bundle) {
    celebrated = nullptr;
    acquired.reset();
    Json grant;
    // The grant is booked on the sandbox's side, so the app can later open the packs and find the
    // cards in it. The call must have run before Do returns, as `grant` is read right after.
    GetSandbox().Do({"profile-1", "tide", {}},
                    [&](Sandbox::Call& call) { grant = call.Give(ParseJson(bundle)->as_object(), "test"); });
    return ReadJson<RedemptionResponseData>(grant).value();
  }
  // Acts as a user who closes error popups, and leaves the celebration at once.
  bool Finish(const Task<bool>& road) {
    Reach([&] {
      // Counts before closing, so each popup is counted in the round that finds it and is gone in
      // the next.
      if (Scenes::Find<PopupPanel>()) ++errorPopups;
      PopupManager::Instance()->ClearAllPopups();
      // Back is pressed only once a celebration has started and while the road is still open;
      // otherwise it would act on whatever screen lies beneath.
      if (celebrated && !road.IsDone()) PressBack();
      return road.IsDone();
    });
    // However the road ended, it must not leave the loading screen over the app.
    EXPECT_FALSE(LoadingManager::Instance()->IsFullScreenLoadingScreenDisplayed());
    return Await(road);
  }
  bool Acquire(const char* bundle, bool showOnlySummary = false) {
    return Finish(RedemptionAcquisitionHelper::AcquireAsync(Grant(bundle), showOnlySummary));
  }
  std::vector<std::string> Containers() const {
    std::vector<std::string> all;
    for (const auto& container : celebrated->CollectibleContainers)
      all.push_back(Format("{0} {1} {2} {3}", container->Key, container->TextureKey, container->MaterialKey,
                           int(container->Collectibles.size())));
    return all;
  }
  std::vector<std::string> Progress() const {
    std::vector<std::string> all;
    // The progress is worked out by a task of its own, which has to end before its data can be
    // read.
    for (const SetProgressDataStore& set : Await(celebrated->SetTracker->GetExecuteTask()))
      for (const auto& variant : set.VariantData)
        all.push_back(Format("{0} +{1}", variant->GetVariantName(), variant->GetProgressChange()));
    return all;
  }

  std::shared_ptr<const RedemptionCelebrationData> celebrated;
  std::optional<RedemptionAcquiredEvent> acquired;
  std::vector<std::string> changed;
  int errorPopups = 0;
};

TEST_F(RewardRoadTest, PacksComeFirstAndAllIsAnnouncedAfterTheCelebration) {
  const auto reports = std::make_shared<CurrencyReports>();
  AnalyticsManager::Instance()->RegisterAnalyticsProvider(reports);
  EXPECT_TRUE(
      Acquire(R"({"coins": 50, "gems": 5, "packs": {"pack-1": 1, "pack-2": 1}, "collectibles": {"card-7": 2},
                          "trophies": ["trophy-12"], "customization_unlocks": {"avatar": ["avatar-12"]}})"));
  ASSERT_TRUE(celebrated && acquired);
  // Packs come first, each with its key, texture, material and number of cards. The loose cards
  // follow under "none", whose empty texture and material leave the three spaces.
  EXPECT_THAT(Containers(), ElementsAre("pack pack-1 paper 6", "premium pack-2 foil 5", "none   2"));
  // 6 cards from the first pack, 5 from the second and 2 loose copies make 13.
  EXPECT_EQ(acquired->Collectibles.size(), 13);
  EXPECT_EQ(acquired->TrophyModels.size(), 1);
  // Named once, although two copies of the card came.
  EXPECT_THAT(changed, testing::Contains("card-7").Times(1));
  EXPECT_THAT(reports->All, ElementsAre("{'virtual_currency_name':'coins','value':'50'}",
                                        "{'virtual_currency_name':'gems','value':'5'}"));
  EXPECT_TRUE(Await(CustomizationManager::Instance()->FetchCustomizationAsync("profile-1"))
                  ->IsAvatarUnlocked("avatar-12"));

  // XP and tickets alone give nothing to celebrate: the result is false and neither event is sent.
  AllowErrors("No packs or currency came from this redemption!");
  EXPECT_FALSE(Acquire(R"({"xp": 5, "tickets": 1})"));
  EXPECT_FALSE(celebrated || acquired);
}

TEST_F(RewardRoadTest, OnlyFirstCopiesAdvanceAVariantUnlessTheSummaryIsOff) {
  // With only the summary asked for, there are no containers to open, but the cards are still
  // counted and announced.
  Acquire(R"({"collectibles": {"card-61": 2, "card-10": 1}})", true);
  ASSERT_TRUE(celebrated);
  EXPECT_THAT(Containers(), testing::IsEmpty());
  // Two copies of one card move its variant by 1, not by 2. A variant that gained no first copy is
  // still listed, with +0.
  EXPECT_THAT(Progress(), testing::UnorderedElementsAre(testing::EndsWith(" +1"), "Gold +0"));
  EXPECT_EQ(acquired->Collectibles.size(), 3);

  AppSettings::SetValueForSetting(AppSettings::PROGRESS_SUMMARY_ENABLED, false);
  Acquire(R"({"collectibles": {"card-10": 1}})");
  EXPECT_FALSE(celebrated->SetTracker->HasOutputData());
}

TEST_F(RewardRoadTest, WhatFailsIsToldAndTheRestGoesOn) {
  AllowErrors();
  Fault("packs://pack_instances/open", "status 500");
  // The count of 5 keeps the fault in force over several requests. Lost progress is not worth a
  // popup: the one counted below is for the pack.
  Fault("collections://*", "status 500", 5);
  EXPECT_TRUE(Acquire(R"({"packs": {"pack-1": 1}, "collectibles": {"card-7": 1}})"));
  EXPECT_EQ(errorPopups, 1);
  // The pack that failed to open has no container, while the loose card is celebrated as usual.
  EXPECT_THAT(Containers(), ElementsAre("none   1"));
  EXPECT_THAT(Progress(), testing::IsEmpty());
  EXPECT_EQ(Await(PacksService::Instance()->FindPacksAsync("profile", "profile-1"))->size(), 4);

  // Drops what may be left of the five faults, so that only the card request fails from here on.
  ClearFaults();
  Fault("collectibles://collectible_binder/find", "status 500");
  EXPECT_TRUE(Acquire(R"({"collectibles": {"card-10": 1}})"));
  // The count runs on from the first half, so this is one more popup.
  EXPECT_EQ(errorPopups, 2);
  // Without the cards' records there is no celebration, yet the grant itself stands: the road
  // succeeds, and the card is announced as acquired and changed.
  EXPECT_FALSE(celebrated);
  EXPECT_EQ(acquired->Collectibles.size(), 1);
  EXPECT_THAT(changed, ElementsAre("card-10"));
}

TEST_F(RewardRoadTest, PacksThatWereOpenedUnheardAreTold) {
  AllowErrors();
  for (const bool canLook : {true, false}) {
    // The request reaches the server but its answer doesn't come back, so the app can't tell this
    // from a request that never arrived. It looks the packs up to find out; when that answer is
    // lost too, it can only say that the outcome is uncertain.
    Fault("packs://pack_instances/open", "answer lost");
    if (!canLook) Fault("packs://pack_instances/find", "answer lost");
    const Task<bool> road = RedemptionAcquisitionHelper::AcquireAsync(Grant(R"({"packs": {"pack-1": 1}})"));
    // Has to come before Finish, which closes all popups.
    EXPECT_TRUE(Sees(TermLookup::Get(canLook ? "Claim/PACKS_OPENED_UNSEEN" : "Claim/PACKS_UNCERTAIN")));
    EXPECT_FALSE(Finish(road));
  }
}

TEST_F(RewardRoadTest, ACelebrationThatFailsLeavesNothingLockedAndIsAnnounced) {
  struct BrokenTheme : RedemptionThemeModel {
    std::string GetKey() const override { throw std::runtime_error("This theme is broken."); }
  };
  AllowErrors("This theme is broken.");
  // Awaited directly, since no celebration appears that a user would have to leave. The failure is
  // logged, but the result stays true because the coins were granted.
  EXPECT_TRUE(Await(RedemptionAcquisitionHelper::AcquireAsync(Grant(R"({"coins": 5})"), false,
                                                              std::make_shared<BrokenTheme>())));
  EXPECT_TRUE(acquired);
  EXPECT_FALSE(NavigationManager::Instance()->IsNavigationLocked());
  // A second grant runs through to its celebration, which it couldn't do if the broken one had
  // left something locked.
  EXPECT_TRUE(Acquire(R"({"gems": 5})"));
  EXPECT_TRUE(celebrated);
}

TEST_F(RewardRoadTest, WhoeverSignsInMeanwhileHearsNothingOfIt) {
  AllowErrors("Failed to open redemption response!");
  // The late answer leaves the opening under way while another user signs in.
  Fault("packs://pack_instances/open", "late 3");
  const Task<bool> road =
      RedemptionAcquisitionHelper::AcquireAsync(Grant(R"({"coins": 5, "packs": {"pack-1": 1}})"));
  ASSERT_TRUE(Await(AuthorizationManager::Instance()->RegisterGuest()));
  EXPECT_FALSE(Finish(road));
  // The failure belongs to the user who left, so it is only logged. The new one sees no popup, no
  // celebration and no event.
  EXPECT_EQ(errorPopups, 0);
  EXPECT_FALSE(celebrated || acquired);
}

TEST_F(RewardRoadTest, AClaimIsFinishedWithoutItsScreen) {
  const Ref<SceneObject> screen = SceneObject::Make("Screen");
  // Both completions are held by the test: `call` stands for the claim request, `spin` for what
  // the screen plays before the celebration.
  Completion<std::optional<ClaimedReward>> call(nullptr);
  Completion<> spin(&*screen);
  const Task<bool> claim =
      Claim(call.Answer(), {&*screen, std::function([&](RedemptionResponseData) { return spin.Answer(); })});
  // Stands in for a screen that awaits the claim and can be stopped by itself. The task is a
  // parameter and not a capture, because the coroutine outlives the temporary lambda and would
  // lose its captures.
  Task<> onScreen = [](Task<bool> awaited) -> Task<> { co_await awaited; }(claim);
  Step();
  EXPECT_TRUE(LoadingManager::Instance()->IsFullScreenLoadingScreenDisplayed());

  call.Complete(ClaimedReward{Grant(R"({"coins": 150})")});
  // The reward has come, but `spin` hasn't ended, so the celebration must still wait.
  Pass(0.5);
  EXPECT_FALSE(celebrated);
  // The screen goes away with `spin` never completed. The claim must take this as the end of the
  // wait and finish by itself, or the granted coins would go unannounced.
  onScreen.Stop();
  screen.Destroy();
  EXPECT_TRUE(Finish(claim));
  EXPECT_TRUE(celebrated && acquired);
  // The profile held by the app must have taken in the grant, not only the one in the sandbox.
  EXPECT_EQ(ProfileManager::GetCurrent()->GetCoins(), 25000);

  // An empty answer means there is no reward, so the claim ends with false and starts no
  // acquisition.
  const auto refused = []() -> Task<std::optional<ClaimedReward>> { co_return std::nullopt; };
  EXPECT_FALSE(Finish(Claim(refused())));
}
}  // namespace
}  // namespace Corvid
