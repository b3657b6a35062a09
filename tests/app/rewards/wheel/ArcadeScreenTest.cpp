// The prize wheel and the card ships, as a user plays them, and leaves them in the middle.
#include <climits>
#include <gmock/gmock.h>

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/text/TermLookup.h"
#include "app/home/ActivityManager.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/RedemptionEvents.h"
#include "app/rewards/wheel/ArcadeManager.h"
#include "app/rewards/wheel/PrizeModel.h"
#include "app/rewards/wheel/ships/ArcadeCardShip.h"
#include "app/rewards/wheel/ships/ArcadeView.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/loading/LoadingManager.h"
#include "app/ui/navigation/BackButtonManager.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/InputBlock.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/records/Record.h"
#include "engine/motion/Animator.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Group.h"
#include "sandbox/Call.h"
#include "sandbox/Times.h"
#include "sandbox/world/Arcade.h"
#include "sandbox/world/Collectors.h"
#include "tests/app/AppTest.h"
#include "tests/app/RequestLog.h"

namespace Corvid {
namespace {
using testing::ElementsAre;

// Plays the prize wheel, or the ships that take its place in another edition, against a sandbox
// whose records the tests change. Begin signs in, sets the tickets, starts listening for
// celebrations and opens the screen, in that order. A play is over when the manager no longer
// plays and no celebration runs, and FinishPlay waits for both. PlayEmpty uses up the whole wheel,
// leaving it at a different moment in each round. Other tests move the clock to bring new prizes
// or tickets, or make requests fail.
class ArcadeScreenTest : public AppTest {
 protected:
  void Begin(const char* edition = "tide", int tickets = 100) {
    StartSignedIn();
    profile = ProfileManager::GetCurrentId();
    // The tickets are written before the screen opens, so that its first load already sees them.
    GetSandbox().Do({profile, edition, {}}, [tickets](Sandbox::Call& call) {
      auto owner = call.Get(Sandbox::PROFILES, call.Profile());
      owner["tickets"] = tickets;
      call.Put(Sandbox::PROFILES, owner);
    });
    ear = SceneObject::Make("Ear");
    // The count is at least 1 after it is raised, so the same value also sets the flag to true.
    GlobalEventDispatcher::Of<RedemptionCelebrationStartedEvent>().Add(
        ear, [this](const RedemptionCelebrationStartedEvent&) { isCelebrating = ++celebrations; });
    GlobalEventDispatcher::Of<RedemptionCelebrationCompletedEvent>().Add(
        ear, [this](const RedemptionCelebrationCompletedEvent&) { isCelebrating = false; });
    OpenArcade();
  }
  static void OpenArcade() { Open(LayoutDefinitions::GetArcadeScreen()); }
  static bool IsArcadeOpen() {
    return NavigationManager::Instance()->GetMostRecentlyViewedSceneName().ends_with("PrizeWheel");
  }
  // Presses back for as long as a celebration runs. Both conditions are needed: a play can end
  // before its celebration does.
  void FinishPlay() {
    EXPECT_TRUE(Reach([this] {
      if (isCelebrating) PressBack();
      return !ArcadeManager::Instance()->isPlaying && !isCelebrating;
    }));
    Settle();
  }
  static int CountWon() {
    return int(std::ranges::count(ArcadeManager::Instance()->GetPrizes(), true, &PrizeData::Claimed));
  }
  // A grant of tickets alone gets no celebration, so PlayEmpty has to tell it from the others to
  // know how many to expect.
  static bool WasLastTicketsAlone() {
    const auto grant = ArcadeManager::Instance()->RedeemableResponse;
    return grant && grant->Tickets > 0 && grant->Coins + grant->Gems == 0 &&
           grant->CollectibleInstances.empty();
  }

  // Plays one round for each moment at which a user may leave the wheel.
  void PlayEmpty(const std::string& button) {
    // The action is captured by value, because the parameter refers to a temporary that is gone by
    // the time the moment is played.
    const auto leave = [](double after, const std::function<void()>& how) {
      return [after, how] {
        Pass(after);
        how();
      };
    };
    const auto goHome = [] { NavigationManager::Instance()->NavigateHome(); };
    const auto openStore = [] { Navigator::Open(LayoutDefinitions::GetStoreScreen()); };
    // Eight moments for the eight prizes, so the wheel is empty after the last: staying, leaving
    // at once, in mid-play or near its end, leaving before a late answer, and going away and
    // coming back.
    const std::function<void()> moments[] = {
        [] {},
        leave(0, goHome),
        leave(2, openStore),
        leave(2, goHome),
        leave(5.4, openStore),
        [&] {
          Fault("arcade://arcade_instances/play", "late 1");
          Pass(0.5);
          goHome();
        },
        [&] {  // there and back while it spins
          Pass(1);
          openStore();
          Pass(1);
          PressBack();
        },
        leave(5.4, goHome),
    };
    int won = 0, celebrated = 0;
    for (const auto& happen : moments) {
      // The round before may have ended on another screen.
      if (!IsArcadeOpen()) OpenArcade();
      Tap(button);
      if (won == 0) PressBack();  // dead while it spins
      EXPECT_TRUE(IsArcadeOpen());
      happen();
      FinishPlay();
      // Raises the count and names the round in the messages of the checks below.
      SCOPED_TRACE(++won);
      if (!WasLastTicketsAlone()) ++celebrated;
      EXPECT_EQ(CountWon(), won);
      EXPECT_EQ(celebrations, celebrated);
      // However the round ended, nothing may be left locked: back key, taps, loading screen or
      // navigation.
      EXPECT_TRUE(BackButtonManager::Instance()->IsListening());
      EXPECT_FALSE(InputBlock::IsBlocking());
      EXPECT_FALSE(LoadingManager::Instance()->IsFullScreenLoadingScreenDisplayed());
      EXPECT_FALSE(NavigationManager::Instance()->IsNavigationLocked());
    }
    // One of the eight prizes holds tickets alone.
    EXPECT_EQ(celebrated, 7);
    if (!IsArcadeOpen()) OpenArcade();
    EXPECT_TRUE(FindText(TermLookup::Get("Claim/ALL_PRIZES_WON")));
    Tap(button);
    EXPECT_TRUE(Sees(TermLookup::Get("Claim/WHEEL_IS_EMPTY_TITLE")));
  }

  std::string profile;
  Ref<SceneObject> ear;
  int celebrations = 0;
  bool isCelebrating = false;
};

TEST_F(ArcadeScreenTest, HoweverThePlayerLeavesTheWheelEachPrizeIsGrantedAndCelebratedOnce) {
  Begin();
  PlayEmpty(TermLookup::Get("Claim/SPIN"));
}

TEST_F(ArcadeScreenTest, HoweverThePlayerLeavesTheShipsEachPrizeIsGrantedAndCelebratedOnce) {
  // The ships belong to this edition. The app is started anew with it, and Begin must name the
  // same one to the sandbox.
  Restart({"summit"});
  Begin("summit");
  PlayEmpty(TermLookup::Get("Claim/CALL_A_SHIP"));
}

TEST_F(ArcadeScreenTest, NewPrizesWaitForTheRunningPlay) {
  Begin();
  RequestLog requests(GetSandbox());
  const std::string before = Await(ArcadeManager::Instance()->FindAvailableAsync(profile))->Id;
  // Empties the log of the requests made so far, so that the count below has only those for the
  // new prizes.
  requests.Take("arcade_instances/find_available");
  Tap("Spin");
  Pass(1);
  // A day later the prizes are due to change, but the wheel is still spinning for one of the old.
  SetUtcNow(UtcNow() + TimeSpan::FromDays(1));
  Pass(1);
  FinishPlay();
  EXPECT_EQ(celebrations, 1);
  EXPECT_EQ(requests.Take("arcade_instances/find_available").size(), 1);
  // The new prizes are in place, so the one just won no longer shows.
  EXPECT_EQ(CountWon(), 0);
  EXPECT_NE(Await(ArcadeManager::Instance()->FindAvailableAsync(profile))->Id, before);
}

TEST_F(ArcadeScreenTest, AFailedPlaySaysSoAndLoadsAgainSinceThePrizeMayBeThere) {
  Begin();
  AllowErrors("failed to play");
  // The sandbox carries out the play but its answer gets lost, so the screen must load again to
  // learn the truth.
  Fault("arcade://arcade_instances/play", "answer lost");
  Tap("Spin");
  EXPECT_TRUE(Sees("OK"));
  EXPECT_TRUE(BackButtonManager::Instance()->IsListening());
  Tap("OK");
  Settle();
  // The prize is there and the ticket is spent, 100 to 99, although the user was shown an error.
  EXPECT_EQ(CountWon(), 1);
  EXPECT_TRUE(FindText("99/10"));

  Fault("arcade://arcade_instances/play", "code 13500");
  Tap("Spin");
  EXPECT_TRUE(Sees(TermLookup::Get("Error/ALREADY_COMPLETED_ACTION")));
}

TEST_F(ArcadeScreenTest, WithoutAnAnswerItOffersToTryAgainAndDoesSoItself) {
  // Set before Begin, so that even the first load fails, and often enough for repeated requests to
  // fail as well.
  Fault("arcade://*", "status 500", 100);
  AllowErrors();
  Begin();
  // The error's popup would lie over the button that is tapped below.
  PopupManager::Instance()->ClearAllPopups();
  EXPECT_FALSE(FindText("99"));
  ClearFaults();
  Tap(TermLookup::Get("Lists/TRY_AGAIN"));
  EXPECT_TRUE(Sees("Spin"));

  // Offline when the day changes, it can't fetch the new prizes and has to offer another try.
  SetOnline(false);
  SetUtcNow(UtcNow() + TimeSpan::FromDays(1));
  EXPECT_TRUE(Sees(TermLookup::Get("Lists/TRY_AGAIN")));
  SetOnline(true);
  EXPECT_TRUE(Sees("Spin")) << "new prizes come by themselves";
}

TEST_F(ArcadeScreenTest, WhatIsKnownOfItOutlastsALostAnswer) {
  Begin();
  // Set after a load that succeeded: reopening fails to load, yet the wheel and the 100 tickets
  // stay on show.
  Fault("arcade://*", "status 500", 100);
  AllowErrors();
  Open(LayoutDefinitions::GetStoreScreen());
  OpenArcade();
  PopupManager::Instance()->ClearAllPopups();
  EXPECT_TRUE(Sees("Spin") && FindText("100/10"));
}

TEST_F(ArcadeScreenTest, WhenTheNextTicketDoesNotComeItOffersToTryAgain) {
  Begin("tide", 5);
  Fault("arcade://tbr/get_wallet", "status 500");
  AllowErrors();
  // By then the next ticket is due, and the request for it is the one that fails.
  SetUtcNow(UtcNow() + TimeSpan::FromMinutes(20));
  Pass(2);
  PopupManager::Instance()->ClearAllPopups();
  Tap(TermLookup::Get("Lists/TRY_AGAIN"));
  Settle();
  EXPECT_TRUE(FindText("6/10"));
}

TEST_F(ArcadeScreenTest, TicketsThatAreWonCountOnceTheyAreSeen) {
  Begin("tide", 5);
  GetSandbox().Do({profile, "tide", {}}, [&](Sandbox::Call& call) {
    auto wheel = *call.First(Sandbox::ARCADE_INSTANCES, {.Filter = {{"profile_id", profile}}});
    // All prizes are made alike, so it doesn't matter which one the spin brings.
    for (auto& prize : wheel["prizes"].as_array())
      prize.as_object()["redeemable"] = boost::json::object{{"tickets", 3}};
    call.Put(Sandbox::ARCADE_INSTANCES, wheel);
  });
  // Opened again to load the changed wheel, as Begin has already shown the old one.
  OpenArcade();
  Tap("Spin");
  // 5 less the price of 1. The 3 that were won are granted by now but held back until the play is
  // over: 4, then 5 with the timed one, then 8.
  EXPECT_TRUE(Sees("4/10"));
  SetUtcNow(UtcNow() + TimeSpan::FromMinutes(20));  // one comes by itself meanwhile
  EXPECT_TRUE(Sees("5/10"));
  FinishPlay();
  EXPECT_TRUE(FindText("8/10"));
}

TEST_F(ArcadeScreenTest, AVideoPaysForASpinAndTheBadgeCountsThem) {
  Begin();
  EXPECT_EQ(Await(ActivityManager::Instance()->GetRoosterCount(ActivityType::Spin)), 8);
  Tap(TermLookup::Get("Claim/WATCH_FOR_ENERGY"));
  ASSERT_TRUE(Sees(TermLookup::Get("Services/FILM_RUNNING")));
  // Steps whole seconds until the film says it was seen, and gives up after 60.
  for (int second = 0; second < 60 && !FindText(TermLookup::Get("Services/FILM_SEEN")); ++second)
    Loop::Step(1);
  // Lets the open requests finish before the back key closes the film.
  Reach([] { return Http::CountOpen() == 0; });
  PressBack();
  EXPECT_TRUE(Sees(TermLookup::Get("Claim/ENERGY_EARNED")));
  Settle();
  EXPECT_EQ(ArcadeManager::Instance()->GetEarnedTickets(), 1);
  EXPECT_TRUE(BackButtonManager::Instance()->IsListening());
  // A ticket from a video is no prize, so nothing is celebrated.
  EXPECT_EQ(celebrations, 0);
}

TEST_F(ArcadeScreenTest, ShipsBringThePrizeAndAreBackForTheNextPlay) {
  Restart({"summit"});
  Begin("summit");
  const Ref<ArcadeView> view = Scenes::Find<ArcadeView>();
  ASSERT_TRUE(view);
  // Measured afresh at each call, since the ships move. Those above 300 count as away.
  const auto heights = [&] {
    std::vector<double> all;
    for (const auto& ship : view->GetObject()->GetAllBelow<ArcadeCardShip>())
      all.push_back(ship->GetObject()->GetPlacement().GetLocalPosition().Y);
    return all;
  };
  const auto countAway = [&] { return std::ranges::count_if(heights(), [](double y) { return y > 300; }); };
  EXPECT_EQ(heights().size(), 8);
  for (int play = 1; play <= 2; ++play) {
    Tap(TermLookup::Get("Claim/CALL_A_SHIP"));
    // Also satisfied by a celebration, in case it begins before five ships are seen away.
    EXPECT_TRUE(Reach([&] { return isCelebrating || countAway() >= 5; }));
    FinishPlay();
    EXPECT_EQ(CountWon(), play);
    EXPECT_EQ(countAway(), 0);
  }
  Tap(TermLookup::Get("Claim/CALL_A_SHIP"));
  Pass(2);
  // Leaves while ships are on the move. After the return they must be in place, and a start
  // planned earlier must not still send one off.
  Navigator::Open(LayoutDefinitions::GetStoreScreen());
  FinishPlay();
  PressBack();
  Pass(6);
  EXPECT_EQ(countAway(), 0);  // none leaves late

  AllowErrors("out of range");
  // There is no such slot. The reveal logs an error but is done at once, so that whatever waits
  // for it can go on.
  EXPECT_TRUE(view->RevealArcadeReward(99).IsDone());  // the celebration follows

  std::vector<std::string> states;
  view->GetObject()->Named("Ships")->Get<Animator>()->StateEntered.Add(
      ear, [&](const std::string& state) { states.push_back(state); });
  SetUtcNow(UtcNow() + TimeSpan::FromDays(1));
  Pass(1);
  Settle();
  // One refresh for the new day, begun and ended once.
  EXPECT_THAT(states, ElementsAre("BeginRefresh", "EndRefresh"));
  EXPECT_EQ(CountWon(), 0);
}

// Each of these hides what the next one animates.
TEST_F(ArcadeScreenTest, NewPrizesThatFailOrMeetAVideosTicketLeaveTheShipsReady) {
  Restart({"summit"});
  Begin("summit");
  AllowErrors();
  // The first disturbance: the new prizes can't be fetched, and trying again has to bring the
  // ships back.
  Fault("arcade://arcade_instances/find_available", "status 500");
  SetUtcNow(UtcNow() + TimeSpan::FromDays(1));
  Pass(1);
  Tap(TermLookup::Get("Lists/TRY_AGAIN"));
  Settle();
  EXPECT_TRUE(BackButtonManager::Instance()->IsListening());

  Fault("arcade://arcade_instances/find_available", "late 3");
  SetUtcNow(UtcNow() + TimeSpan::FromDays(1));
  Pass(1);
  // The second: a video's ticket arrives while the late answer is still awaited, so two updates of
  // the screen meet.
  ArcadeManager::Instance()->arcadeEnergyAcquired.Raise();
  Pass(10);
  Settle();
  EXPECT_TRUE(BackButtonManager::Instance()->IsListening());
  // Hidden for the change of prizes, the ships must end up fully visible, whichever update
  // finishes last.
  EXPECT_EQ(Scenes::Find<ArcadeView>()->GetObject()->Named("Ships")->Get<Group>()->GetOpacity(), 1);
  Tap(TermLookup::Get("Claim/CALL_A_SHIP"));
  FinishPlay();
  EXPECT_EQ(CountWon(), 1);
}

TEST(PrizeModelTest, SortsPrizesByWhatTheyHold) {
  // More than one item makes a prize Multiple. An amount of coins or tickets is one item, so 500
  // coins count 1, but packs and cards count by number: 3 of the same pack are 3 items. An empty
  // prize falls back to Gems with 0.
  const struct {
    const char* Reward;
    PrizeType Type;
    int Count;
  } cases[] = {{R"({})", PrizeType::Gems, 0},
               {R"({"coins": 500})", PrizeType::Coins, 1},
               {R"({"tickets": 5})", PrizeType::Tickets, 1},
               {R"({"coins": 1, "gems": 1})", PrizeType::Multiple, 2},
               {R"({"packs": {"a": 1}})", PrizeType::Packs, 1},
               {R"({"packs": {"a": 3}})", PrizeType::Multiple, 3},
               {R"({"collectibles": {"a": 1}})", PrizeType::Cards, 1},
               {R"({"collectibles": {"a": 2}})", PrizeType::Multiple, 2},
               {R"({"collectibles": {"a": 1, "b": 1}})", PrizeType::Multiple, 2},
               {R"({"customization_unlocks": {"avatar": ["a"]}})", PrizeType::Customization, 1},
               {R"({"customization_unlocks": {"avatar": ["a", "b"]}})", PrizeType::Multiple, 2},
               {R"({"customization_unlocks": {"user_title1": ["a"]}})", PrizeType::Customization, 1}};
  for (const auto& [reward, type, count] : cases) {
    const PrizeModel prizes({{false, ReadJson<RedeemableData>(reward).value()}});
    EXPECT_EQ(prizes.GetPrizeTypeInSlot(0), type) << reward;
    EXPECT_EQ(prizes.CountItems(0), count) << reward;
  }
}

using ArcadeManagerTest = ArcadeScreenTest;

TEST_F(ArcadeManagerTest, KnowsWhenTheNextPlayCanBePaidFor) {
  StartSignedIn();
  const Ref<ArcadeManager> arcade = ArcadeManager::Instance();
  profile = ProfileManager::GetCurrentId();
  // Rewrites what the plays cost, the tickets owned and the time of the next ticket, 20 minutes
  // from now, then loads, because the manager knows only what it has loaded.
  const auto with = [&](std::initializer_list<int> prices, int tickets) {
    GetSandbox().Do({profile, "tide", {}}, [&](Sandbox::Call& call) {
      auto wheel = *call.First(Sandbox::ARCADE_INSTANCES, {.Filter = {{"profile_id", profile}}});
      boost::json::array costs;
      for (const int price : prices) costs.push_back({{"tickets", price}});
      wheel["arcade_definition"].as_object()["play_cost"] = costs;
      call.Put(Sandbox::ARCADE_INSTANCES, wheel);
      auto owner = call.Get(Sandbox::PROFILES, profile);
      owner["tickets"] = tickets;
      call.Put(Sandbox::PROFILES, owner);
      auto wallet = call.Get(Sandbox::TICKET_WALLETS, profile);
      wallet["next_update_ts"] = Sandbox::TimeText(call.Now() + TimeSpan::FromMinutes(20));
      call.Put(Sandbox::TICKET_WALLETS, wallet);
    });
    EXPECT_TRUE(Await(arcade->Load()));
  };
  // The first two plays cost 1 + 2 = 3, and the 2 tickets left don't pay the third, which costs 3.
  // Since a play can be paid for now, there is no time to wait for.
  with({1, 2, 3}, 5);
  EXPECT_EQ(arcade->CalculatePlays(), 2);
  EXPECT_FALSE(arcade->GetNextPlayTime());
  with({3}, 0);
  // The time to the next ticket is taken off, which leaves the two after it, at 20 minutes each.
  const auto wait = *arcade->GetNextPlayTime() - UtcNow() - arcade->GetTimeToTicket();
  EXPECT_NEAR(wait.TotalMinutes(), 40, 0.1);  // after the next ticket come two more
  with({1000}, 0);
  EXPECT_FALSE(arcade->GetNextPlayTime());  // the prizes change before
  with({}, 5);
  EXPECT_TRUE(arcade->IsWheelEmpty());
  // Adding up such prices would leave the range of int, so the sum must be guarded; the three
  // plays still count as payable.
  with({INT_MIN, INT_MIN, INT_MIN}, 5);
  EXPECT_EQ(arcade->CalculatePlays(), 3) << "a damaged answer";
}

}  // namespace
}  // namespace Corvid
