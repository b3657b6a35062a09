// The celebration of rewards, as a user goes through it.
#include "app/account/AuthorizationManager.h"
#include "app/collectibles/cards/CollectibleController.h"
#include "app/collectibles/cards/views/CollectibleRenderTextureController.h"
#include "app/collectibles/cards/views/ISceneDisplay.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/sets/SetDetailController.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/launch/Sight.h"
#include "app/rewards/RedemptionEvents.h"
#include "app/rewards/celebration/ContainerRedemptionSequenceData.h"
#include "app/rewards/celebration/RedemptionCelebrationView.h"
#include "app/rewards/celebration/RedemptionThemeModel.h"
#include "app/rewards/celebration/SetProgressNavigateButton.h"
#include "app/rewards/packs/PacksService.h"
#include "app/samples/CelebrationSamples.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/layers/LayeredScene.h"
#include "app/ui/loading/LoadingManager.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/sequences/ProgressValue.h"
#include "engine/scene/Scenes.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
// Plays celebrations of rewards and goes through them by tap, back key or skip. Fetch turns sample
// rewards into the data that Play hands to the manager, and the task it returns ends when the
// celebration does, which lets a test act while it runs. Taps go to fixed places on the layout,
// turned into pixels, because what lies there changes from step to step. Some tests cut off the
// server, and they do so after Fetch, which needs its answers. The counted analytics events show
// what was reported on the way.
struct TrackedEvents : IAnalyticsProvider {
  void TrackEvent(const std::string& name, const AnalyticsValues&) override { ++Counts[name]; }
  std::map<std::string, int> Counts;
};

class CelebrationTest : public AppTest {
 protected:
  void SetUp() override {
    StartSignedIn();
    AnalyticsManager::Instance()->RegisterAnalyticsProvider(tracked);
  }

  static RedemptionCelebrationData Fetch(const SampleRewards& rewards) {
    return Await(SampleRewards::Fetch(rewards));
  }
  // The result tells how it ended: true when it was gone through, skipped or left by the back key,
  // false when the user went on to a set, changed accounts or logged out. Calls may follow each
  // other without waiting, as the manager plays them one after another.
  static Task<bool> Play(RedemptionCelebrationData rewards) {
    return RedemptionCelebrationManager::Instance()->PlayAsync(std::move(rewards));
  }

  // A celebration must be on screen, because the view is used without a check.
  static Ref<SceneObject> FindPart(const char* name) {
    return Scenes::Find<RedemptionCelebrationView>()->GetObject()->Named(name);
  }
  // Taps once what plays has come to its end.
  static void GoOn() {
    Pass(1.5);
    Tap(NEXT_BUTTON * Screen::GetPixelsPerUnit());
  }
  static bool IsBusy() {
    return NavigationManager::Instance()->IsNavigationLocked() ||
           LoadingManager::Instance()->IsFullScreenLoadingScreenDisplayed();
  }

  // In units of the layout, so it has to be multiplied by the pixels per unit before a tap.
  static constexpr Vector2 NEXT_BUTTON{270, 84};
  // Shared with the analytics manager, which counts into the same object that the tests read.
  const std::shared_ptr<TrackedEvents> tracked = std::make_shared<TrackedEvents>();
};

// The middle of a cell when the strip is full, which holds six.
Vector2 CellAt(int index) {
  // Cells lie 84 units apart from 60 on: cell 1 is at 144, cell 4 at 396 and the last, cell 5, at
  // 480.
  return Vector2{60. + 84 * index, 234} * Screen::GetPixelsPerUnit();
}

// Tells whether the large card has turned its back.
bool ShowsBack() {
  // The last of a display's render controllers is the one that draws the back, so its being active
  // means that the card is turned.
  for (const auto& card : Scenes::Find<LayeredScene>()->GetObject()->GetAllBelow<CollectibleController>())
    if (card->GetSceneDisplay()->GetRT_Controllers().back()->IsActive()) return true;
  return false;
}

// The numbers are the cards owned before and after, out of 8: 7 and 8 complete a variant, 1 and 2
// let it grow, and 8 and 8 change nothing.
SampleVariant Grown(const char* name, int before, int now) {
  return {{.SetId = "set-1",
           .SetName = "Opening Night",
           .VariantName = name,
           .MaxCardCount = 8,
           .OwnedCount = now},
          before};
}
}  // namespace

TEST_F(CelebrationTest, TheUsersPacksAreOpenedAndTappedThroughToTheirSets) {
  // The hint shows even though two views are on record, and going through the packs by tapping
  // sets the count back to 0, which is checked below.
  VenzoPlayerPrefs::RedemptionContainerTapHintViews.SetValue(2);
  const Task<bool> played = CelebrationSample::OpenOwnPacks();
  ASSERT_TRUE(Sees("Tap anywhere to go on"));
  EXPECT_TRUE(IsBusy());
  // How many steps the packs take depends on what they hold, so it taps on until the summary
  // appears.
  ASSERT_TRUE(Reach([] {
    Tap(NEXT_BUTTON * Screen::GetPixelsPerUnit());
    return bool(FindText("Your sets grew"));
  }));
  EXPECT_EQ(VenzoPlayerPrefs::RedemptionContainerTapHintViews.GetValue(), 0);
  GoOn();
  GoOn();
  EXPECT_TRUE(Await(played));
  EXPECT_FALSE(IsBusy());
  // Opened packs must not be left waiting, or they would be offered again.
  EXPECT_EQ(Await(PacksService::Instance()->FindLimboPackCountOnly()), 0);
}

TEST_F(CelebrationTest, CardsComeInOrderAndTheirCellsFlipThemOrBringThemBack) {
  RedemptionCelebrationData rewards =
      Fetch({{{{"card-1", "card-2", "card-3", "card-4", "card-5", "card-6"}}}});
  // A reference into the container, which Play's copy of the rewards shares, so cards replaced
  // here are the ones that play, and their names can be compared later.
  auto& cards = rewards.CollectibleContainers[0]->Collectibles;
  auto twice = std::make_shared<UnopenableCollectibleDefinitionDTO>(cards[0]->GetDto());
  // Two copies are owned and both lie in this pack, at places 0 and 2. So the first is new to the
  // user and the second is not.
  twice->OwnedCount = 2;
  cards[0] = cards[2] = std::make_shared<CollectibleModel>(twice, "");
  auto known = std::make_shared<UnopenableCollectibleDefinitionDTO>(cards[1]->GetDto());
  // With 5 owned and one in the pack, the user had this card before, so it is not marked as new.
  known->OwnedCount = 5;
  cards[1] = std::make_shared<CollectibleModel>(known, "");

  const Task<bool> played = Play(rewards);
  ASSERT_TRUE(Sees("Next card"));
  const Ref<SceneObject> line = FindPart("Caption")->Child("Line");
  const auto expectShown = [&](int card, bool isNew, const char* left) {
    Settle();
    EXPECT_EQ(line->Child("Name")->Get<Text>()->GetText(), cards[card]->GetFullName());
    EXPECT_EQ(line->Child("New")->IsActive(), isNew);
    EXPECT_EQ(line->Child("../../Left/Count")->Get<Text>()->GetText(), left);
  };
  expectShown(0, true, "5");
  Tap(CellAt(4));  // goes on, but no further than a tap
  expectShown(1, false, "4");
  // The cell of the card on show turns it over, and a second tap turns it back. The 0.6 seconds
  // let the turn finish.
  Tap(CellAt(1));
  Pass(0.6);
  EXPECT_TRUE(ShowsBack());
  Tap(CellAt(1));
  Pass(0.6);
  EXPECT_FALSE(ShowsBack());
  // An earlier cell brings its card back, no longer as new, and the number of cards left stays at
  // 4, since none was given back to the pack.
  Tap(CellAt(0));
  expectShown(0, false, "4");
  Tap("Next card");
  // From the card brought back it goes on to the first unseen one, card 2, and not to card 1
  // again.
  expectShown(2, false, "3");

  // Skipped in the middle of the pack, with cards still to come, it must nevertheless put away
  // what it made.
  Tap("Skip");
  EXPECT_TRUE(Await(played));
  EXPECT_EQ(CountLogged("Destroyed before running Cleanup"), 0);
}

TEST_F(CelebrationTest, EachKindHasItsStepAndTheLastLeadsToASet) {
  const Task<bool> played =
      Play(Fetch({.Coins = 1250,
                  .Gems = 40,
                  .Avatars = {"avatar-9"},
                  .Trophies = {"trophy-1"},
                  .Variants = {Grown("Core", 8, 8), Grown("Jade", 1, 2), Grown("Gold", 7, 8)}}));
  // One text for each step, in the order of play: coins, gems, avatar, trophy. The sets come last.
  for (const char* shown : {"1,250", "40", "Lagoon", "New trophy"}) {
    ASSERT_TRUE(Sees(shown));
    GoOn();
  }
  ASSERT_TRUE(Sees("Complete"));
  EXPECT_TRUE(FindText("Jade"));
  EXPECT_FALSE(FindText("Core"));
  // Gold went from 7 to 8 and counts. Core was at 8 before, so it is neither listed nor reported.
  EXPECT_EQ(tracked->Counts["store.purchase.completed_set"], 1);

  Tap("@Open");
  // Leaving for a set ends the celebration with false, which tells the caller that the user is now
  // elsewhere.
  EXPECT_FALSE(Await(played));
  EXPECT_TRUE(Reach([] { return bool(Scenes::Find<SetDetailController>()); }));
  EXPECT_EQ(tracked->Counts["store.purchase.clicked_view_set_progress"], 1);
}

TEST_F(CelebrationTest, WhoeverTapsOnAndOnPassesTheLastPageByItsListButSeesItsButtonsFirst) {
  // The last button lies where the strip of cards was.
  const RedemptionCelebrationData rewards =
      Fetch({.Containers = {{{"card-1"}}}, .Variants = std::vector(6, Grown("Jade", 1, 2))});
  // Taps the same place every 0.4 seconds, as an impatient user does, and stops as soon as the
  // summary shows, so the next tap is the first one the summary gets.
  const auto tapToTheLastPage = [&](Vector2 place) {
    const Task<bool> played = Play(rewards);
    EXPECT_TRUE(Reach([&] {
      Tap(place);
      Pass(0.4);
      return Shows("Your sets grew");
    }));
    return played;
  };
  // This round only serves to measure where the last button comes to lie; its result is of no
  // interest.
  Forget(tapToTheLastPage(NEXT_BUTTON * Screen::GetPixelsPerUnit()));
  Settle();
  const Ref<SceneObject> last =
      FindPart("Sheet")->GetAllBelow<SetProgressNavigateButton>().back()->GetObject();
  // The second place is at the same height but beside the button, on the list.
  const Vector2 onButton = last->Get<Rectangle>()->GetOnScreen().Center(), onList{200, onButton.Y};
  Tap("Skip");

  const Task<bool> stays = tapToTheLastPage(onButton);
  // This tap comes in the rhythm of those before it and lands on the button. It must neither open
  // a set nor end the celebration, as the user has hardly seen the page.
  Tap(onButton);
  Pass(0.4);
  EXPECT_FALSE(stays.IsDone());
  Tap("Skip");

  const Task<bool> goesOn = tapToTheLastPage(onList);
  // On the list, three more taps are enough to end it.
  for (int taps = 0; taps < 3; ++taps) Tap(onList), Pass(0.4);
  EXPECT_TRUE(goesOn.IsDone());
}

TEST_F(CelebrationTest, ASecondWaitsForTheFirstAndTheBackKeyEndsEachEvenWhileItLoads) {
  // A start is noted as the coins, an end as the same number negative. Each celebration has its
  // own number of coins, so 1, -1, 2, -2 proves that the second began after the first had ended.
  std::vector<int> heard;
  const auto manager = RedemptionCelebrationManager::Instance();
  GlobalEventDispatcher::Of<RedemptionCelebrationStartedEvent>().Add(
      manager, [&](const auto& event) { heard.push_back(event.Data->Coins); });
  GlobalEventDispatcher::Of<RedemptionCelebrationCompletedEvent>().Add(
      manager, [&](const auto& event) { heard.push_back(-event.Data->Coins); });
  const RedemptionCelebrationData pack = Fetch({{{{"card-40"}, "pack", "pack-1"}}, 3});
  // Set after Fetch, which would otherwise wait without end. From here on nothing the celebrations
  // ask for arrives.
  Fault("*", "never", Sandbox::Faults::ALWAYS);

  // All three are started at once. The second and third also have things to load, an avatar and a
  // pack.
  const Task<bool> played[] = {Play({.Coins = 1}),
                               Play({.Coins = 2, .CustomizationUnlocks = {{"avatar", {"new"}}}}), Play(pack)};
  for (const Task<bool>& celebration : played) {
    Pass(0.5);
    // Not done before its own back key, so the key pressed for the one before has not ended this
    // one too.
    EXPECT_FALSE(celebration.IsDone());
    PressBack();
    Pass(0.1);
    ASSERT_TRUE(celebration.IsDone());
    // The back key counts as having gone through it, hence true.
    EXPECT_TRUE(Await(celebration));
  }
  EXPECT_EQ(heard, (std::vector{1, -1, 2, -2, 3, -3}));
  EXPECT_FALSE(IsBusy());
  EXPECT_EQ(tracked->Counts["end_of_redemption_celebration"], 3);
}

TEST_F(CelebrationTest, NeitherItNorOneThatWaitsOutlastsItsUserOrTheSession) {
  const Ref<AuthorizationManager> accounts = AuthorizationManager::Instance();
  // The guest comes first, because celebrations can still be played in that session; after the
  // logout there is none.
  const std::function<void()> leavings[] = {[&] { Await(accounts->RegisterGuest()); },
                                            [&] { Forget(accounts->LogOutCurrentUser()); }};
  for (const auto& leave : leavings) {
    // The second is still waiting its turn when the user leaves, and it must end with the first
    // instead of playing for somebody else.
    const Task<bool> played[] = {Play({.Coins = 1}), Play({.Gems = 1})};
    ASSERT_TRUE(Sees("Coins"));
    leave();
    Pass(0.5);
    for (const Task<bool>& celebration : played) {
      ASSERT_TRUE(celebration.IsDone());
      EXPECT_FALSE(Await(celebration));
    }
    EXPECT_FALSE(FindText("Skip"));
  }
}

TEST_F(CelebrationTest, WhileTheGuideWaitsTheSummaryLeadsNowhere) {
  // Set before the start, so that the summary is built under the lock. It is static and would
  // outlast this test, so it is set back once the summary shows.
  RedemptionCelebrationManager::LockSequenceFlow = true;
  Forget(Play(Fetch({.Variants = {Grown("Jade", 1, 2)}})));
  ASSERT_TRUE(Sees("Jade"));
  RedemptionCelebrationManager::LockSequenceFlow = false;
  for (const auto& button : FindPart("Sheet")->GetAllBelow<SetProgressNavigateButton>())
    EXPECT_FALSE(button->IsActive());
}

TEST_F(CelebrationTest, CardsAreShownWithoutTheirPicturesAndWithoutATemplateForTheirPack) {
  AllowErrors("Could not find template");
  // The second container names a kind that has no template of its own; its card must be shown all
  // the same.
  const RedemptionCelebrationData packs = Fetch({{{{"card-40"}, "pack", "pack-1"}, {{"card-90"}, "crate"}}});
  Fault("*", "never", Sandbox::Faults::ALWAYS);
  const Task<bool> played = Play(packs);
  for (const auto& pack : packs.CollectibleContainers) {
    // Long enough for the celebration to stop waiting for pictures that never come and to show the
    // card's name.
    Pass(7);
    EXPECT_TRUE(FindText(pack->Collectibles[0]->GetFullName()));
    GoOn();
  }
  Pass(1);
  EXPECT_TRUE(played.IsDone());
  // One error, for the crate; the other kind has its template.
  EXPECT_EQ(CountLogged("Could not find template [crate, ][ContainerRedemptionSequence]"), 1);
}

TEST_F(CelebrationTest, AThemeBringsItsFlow) {
  // Each theme comes with a text that its own flow shows before the reward's step. The campaign
  // has 2 of 5 tiers completed and shows the next one, 3.
  const std::pair<std::shared_ptr<IPropertyFieldWrapper>, const char*> themes[] = {
      {std::make_shared<ContestThemeModel>(), "Contest prize"},
      {std::make_shared<CraftingThemeModel>(), "Crafted"},
      {std::make_shared<MysteryBoxThemeModel>(), "Mystery box"},
      {std::make_shared<CampaignThemeModel>(SampleRewards::GetCampaignPicture(), 2, 5, 1), "3"}};
  for (const auto& [theme, shown] : themes) {
    const Task<bool> played = Play({.Gems = 1, .Theme = theme});
    EXPECT_TRUE(Sees(shown));
    EXPECT_TRUE(Sees("Gems"));
    // One tap ends it, as the gem is the only reward.
    GoOn();
    EXPECT_TRUE(Await(played));
  }
}

TEST(CampaignThemeTest, ItShowsOneMoreTierThanWereCompleted) {
  using enum CampaignThemeProperty;
  // With 2 of 5 tiers completed, the value shown is 3 and the campaign is not complete; with 5 of
  // 5 it is.
  const CampaignThemeModel midway("", 2, 5, 1), done("", 5, 5, 1);
  EXPECT_EQ(*midway.GetProperyFieldValue(Progress_OverTime).Get<ProgressValue>(), (ProgressValue{5, 3, 2}));
  EXPECT_FALSE(*midway.GetProperyFieldValue(Progress_Complete).Get<bool>());
  EXPECT_TRUE(*done.GetProperyFieldValue(Progress_Complete).Get<bool>());
}
}  // namespace Corvid
