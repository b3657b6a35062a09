// A card's own screen: paging, the ways to look at a card, and its buttons.
#include "app/collectibles/binder/CollectibleEvents.h"
#include "app/collectibles/detail/MaskedPhysicsRaycaster.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/social/curated/CollectionNames.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/popups/Popup.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/base/records/Record.h"
#include "engine/draw/space/Camera.h"
#include "tests/app/RequestLog.h"
#include "tests/app/collectibles/detail/DetailScreen.h"

namespace Corvid {
namespace {
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Pair;

// Opens a card's screen on a list or a query, works it by taps, swipes and the back button, and
// compares the screen, the stage in space, the stored cards, the requests and the events. Faults
// are set just before the action they are to hit, and Reach or Pass then gives late answers time
// to arrive. Hear must be called before the change it is to notice. Stage and CardsInSpace need an
// open screen, because they start from an object in its scene. The last test asks the modes
// directly, without a screen.
class CardDetailTest : public DetailScreen {
 protected:
  // Notes what the app hears of one flag of the cards: whose, and its new value.
  template <class TEvent>
  void Hear() {
    // The listener belongs to the test and not to the screen, so events arrive even after the
    // screen has closed. Events of several types share one list, in order of arrival.
    GlobalEventDispatcher::Of<TEvent>().Add(&*listener, [this](const TEvent& event) {
      heard.emplace_back(event.model.collectible->GetId(), event.model.newValue);
    });
  }
  static Ref<SceneObject> Stage() {
    // The raycaster serves as a landmark: the stage is the object two levels above it.
    return Scenes::Find<MaskedPhysicsRaycaster>()->GetObject()->Child("../..");
  }
  static std::vector<std::string> CardsInSpace() {
    std::vector<std::string> ids;
    for (const auto& card : Stage()->GetAllBelow<CollectibleController>())
      ids.push_back(card->GetModel()->GetId());
    return ids;
  }

  const Ref<SceneObject> listener = SceneObject::Make("Listener");
  std::vector<std::pair<std::string, bool>> heard;
};

class GuestCardDetailTest : public DetailScreen {
  // Replaces the inherited SetUp, so the session is a guest's from the beginning.
  void SetUp() override { SignIn("guest"); }
};

TEST_F(CardDetailTest, SwipesCrossPagesAndWrapAndTheOpenerHearsOnceWhereTheyEnded) {
  CollectibleFindRequest query = Query("all");
  query.AddFilter(
      "id", std::vector<std::string>{"card-1", "card-2", "card-3", "card-4", "card-5", "card-6", "card-7"});
  const CollectibleModels cards = Find(query);
  // The cards were found before this line, so they give the whole order to compare with, while the
  // screen loads two at a time. With all seven found it starts at index 5; the swipes lead to 6,
  // round to 0, then to 1 and 2, crossing from page to page on the way.
  query.PageCount = 2;
  const int last = int(cards.size()) - 1;
  std::vector<std::pair<int, int>> closed;
  Open({.OnClose = {&*listener, [&](int start, int end) { closed.emplace_back(start, end); }},
        .Filter = query,
        .startIndex = last - 1});
  EXPECT_TRUE(Shows(cards[last - 1]->GetFullName()));

  for (const int index : {last, 0, 1, 2}) {
    Swipe(1);
    Settle();
    ASSERT_EQ(screen->GetActiveCard()->GetId(), cards[index]->GetId());
  }
  // Ending on index 2 leaves that card and its two neighbours in space; those passed earlier must
  // be gone.
  EXPECT_THAT(CardsInSpace(),
              testing::UnorderedElementsAre(cards[1]->GetId(), cards[2]->GetId(), cards[3]->GetId()));

  PressBack();
  EXPECT_TRUE(Reach([&] { return !screen; }));
  // One entry proves that the opener was called once, with the first and the last index and none
  // of the steps between.
  EXPECT_THAT(closed, ElementsAre(Pair(last - 1, 2)));
  EXPECT_EQ(CountLogged("Destroyed before running Cleanup"), 0);
}

TEST_F(CardDetailTest, TheatreViewLeavesTouchesToTheCardAndEndsHoweverSoonItIsLeft) {
  Open({.CollectibleList = PlainCards(1)});
  const Ref<Camera> eye = Stage()->Child("Eye")->Get<Camera>();
  // The camera's place before theatre view, to which it must return at the end.
  const Vector3 within = eye->GetObject()->GetPlacement().GetPosition();
  Tap(Part("Theater"));
  Pass(0.5);
  EXPECT_EQ(eye->GetOrder(), 70);
  EXPECT_GT(eye->GetObject()->GetPlacement().GetPosition().Z, within.Z);
  // Tapped by its point on the screen and not as a button, so the touch goes to whatever lies on
  // top there. The scene checked below shows that the trade button didn't take it.
  Tap(Part("Trade")->Get<Rectangle>()->GetOnScreen().Center());
  Tap(Screen::GetPixels() * 0.5);
  Pass(0.5);
  EXPECT_TRUE(reports->Last.contains("card.flipped_to_back"));
  EXPECT_EQ(CurrentScene(), "CollectibleDetail");
  PressBack();
  Pass(0.5);

  // Left again at once, without the half second given above, so leaving begins while entering is
  // still under way. Order, position and blocker must end up as if the view had run its full
  // course.
  Tap(Part("Theater"));
  PressBack();
  Pass(0.5);
  EXPECT_EQ(eye->GetOrder(), 9);
  EXPECT_NEAR((eye->GetObject()->GetPlacement().GetPosition() - within).Length(), 0, 1e-3);
  EXPECT_FALSE(Part("Blocker")->IsActive());
}

TEST_F(CardDetailTest, TheInfoPageFollowsTheSwipeAndLeadsToTheSetAndBack) {
  const CollectibleModels cards = PlainCards(2);
  Open({.CollectibleList = cards});
  Choose({"Info"});
  EXPECT_FALSE(Stage()->IsActive());
  Swipe(1);
  Choose({"View the set"});
  Settle();
  EXPECT_EQ(CurrentScene(), "SetDetail");
  // The quotes around the id keep a longer id that begins alike from matching.
  EXPECT_THAT(reports->Last["collectible.clicked_set_link"], HasSubstr("'" + cards[1]->GetId() + "'"));

  PressBack();
  Settle();
  // Coming back from the set leads to the info page, so the card has to be chosen before the stage
  // is active again.
  Choose({"Card"});
  EXPECT_TRUE(Stage()->IsActive());
  Choose({"Find a trade"});
  Settle();
  EXPECT_EQ(CurrentScene(), "BlindTrade");
  EXPECT_FALSE(Stage()->IsActive());
}

TEST_F(CardDetailTest, ALateAnswerStaysWithItsCardAlsoWhenTheScreenIsGone) {
  const CollectibleModels cards = PlainCards(2);
  Hear<CollectiblePropertyFavoriteUpdatedEvent>();
  Open({.CollectibleList = cards});
  RequestLog requests(GetSandbox());
  // Holds back two answers, one for each of the cards marked below.
  Fault("*/favorite", "late 3", 2);
  // The second tap comes while the first request is still waiting and must not send another. Three
  // taps in this test make two requests.
  Choose({"Favourite", "Favourite"});
  EXPECT_TRUE(Part("Favorite")->Get<LoadingScreenController>()->IsLoading());
  Swipe(1);
  // The button follows the card in view, so it stops loading although the first card's answer is
  // still to come.
  EXPECT_FALSE(Part("Favorite")->Get<LoadingScreenController>()->IsLoading());
  EXPECT_TRUE(Reach([&] { return heard.size() == 1; }));
  // The answer has arrived by now, but it belongs to the card before and must not mark this one.
  EXPECT_FALSE(IsMarked("Favorite"));

  Choose({"Favourite"});
  // The screen closes with a request still waiting; its event must be heard all the same.
  PressBack();
  EXPECT_TRUE(Reach([&] { return heard.size() == 2; }));
  EXPECT_FALSE(screen);
  EXPECT_THAT(heard, ElementsAre(Pair(cards[0]->GetId(), true), Pair(cards[1]->GetId(), true)));
  EXPECT_EQ(requests.Take("favorite").size(), 2u);
}

TEST_F(CardDetailTest, LockingTakesACardOffTheTradeListAndKeepsItOutOfTrades) {
  const Card card = PlainCards(1)[0];
  Open({.CollectibleList = {card}});
  Choose({"Lists", "Trade list", "Apply"});
  Settle();
  EXPECT_TRUE(IsMarked("Lists") && Stored(card)->IsTradeListed());

  Tap("Lock");
  EXPECT_TRUE(Sees("Card locked"));
  Pass(3);
  EXPECT_TRUE(IsMarked("Lock") && Stored(card)->IsLocked());
  // Locking alone took the card off the trade list, on the screen and in what is stored; nobody
  // unticked it.
  EXPECT_FALSE(IsMarked("Lists") || Stored(card)->IsTradeListed());

  Choose({"Find a trade"});
  EXPECT_TRUE(Shows("Card locked"));
  Pass(2);
  // The popup still offers the wish list, but for a locked card no longer the trade list.
  Choose({"Lists"});
  EXPECT_TRUE(Shows("Wish list"));
  EXPECT_FALSE(Shows("Trade list"));
}

TEST_F(CardDetailTest, AFailureIsNoLimitAndNeitherChangesTheCard) {
  AllowErrors();
  const Card card = PlainCards(1)[0];
  Hear<CollectiblePropertyFlaggedUpdatedEvent>();
  Hear<CollectiblePropertyFavoriteUpdatedEvent>();
  Open({.CollectibleList = {card}});
  Fault("*/flag", "status 500");
  Choose({"Lists", "Flagged", "Apply", "OK"});
  // Neither the button nor the model may keep the new value once the request has failed.
  EXPECT_FALSE(IsMarked("Lists") || card->IsFlagged());
  Fault("*/favorite", "status 500");
  Choose({"Favourite", "OK"});
  // A plain failure must not be reported as a full list; that message is for the case below.
  EXPECT_FALSE(Shows("Your favourites are full"));

  CollectiblePreferenceRequestData others;
  // Makes favourites of up to 150 other cards to reach the limit. The open card is left out, or
  // the tap below would take a mark off instead of asking for one too many.
  for (const Card& other : Find(Query("mine", 150)))
    if (!other->Equals(card.get())) others.CollectibleIdsAndStatus[other->GetId()] = true;
  Await(CollectibleManager::Instance()->SetFavoritePreferences(others));
  Tap("Favourite");
  EXPECT_TRUE(Sees("Your favourites are full"));
  EXPECT_FALSE(IsMarked("Favorite"));
  // Neither the failed taps nor the bulk change through the manager may raise one of the events
  // listened for.
  EXPECT_TRUE(heard.empty());
}

TEST_F(CardDetailTest, AFlagThatWasSetUnheardIsShownAndCanBeTakenOff) {
  AllowErrors();
  const Card card = PlainCards(1)[0];
  Open({.CollectibleList = {card}});
  // The lock is set but its answer doesn't arrive. The button must come to show it anyway, or the
  // next tap would ask to lock again instead of unlocking.
  Fault("*/lock", "answer lost");
  Tap("Lock");
  EXPECT_TRUE(Reach([&] { return IsMarked("Lock"); }));
  Pass(3);
  Tap("Lock");
  EXPECT_TRUE(Reach([&] { return !IsMarked("Lock") && !Stored(card)->IsLocked(); }));

  Pass(3);
  Choose({"Lists", "Trade list", "Apply"});
  constexpr int EACH_TIME = 3;
  // Enough lost answers in a row that the tap ends in a message to be closed, unlike the single
  // loss above. Even then the button must show the lock, and the card must leave the trade list.
  Fault("*/lock", "answer lost", EACH_TIME);
  Choose({"Lock", "OK"});
  EXPECT_TRUE(Reach([&] { return IsMarked("Lock") && !Stored(card)->IsTradeListed(); }));
}

TEST_F(CardDetailTest, ThePopupOfListsComesBackAsItWasLeftForAShowcase) {
  const Card card = PlainCards(1)[0];
  Open({.CollectibleList = {card}});
  // The wish list is ticked but not yet applied when the popup gives way to the showcases. Apply
  // alone, after the way back, then has to set it.
  Choose({"Lists", "Wish list", "One of my showcases"});
  Settle();
  EXPECT_EQ(CurrentScene(), "CuratedCollections");
  PressBack();
  Settle();
  Choose({"Apply"});
  EXPECT_TRUE(Reach([&] { return card->IsWishListed(); }));
}

TEST_F(CardDetailTest, ItGoesIntoANewShowcaseOrOnceIntoOneThatIsThere) {
  const Card card = PlainCards(1)[0];
  // The popup has to be in sight along with the message, because the next step goes on from it
  // without opening the lists again.
  const auto isIn = [&](const std::string& showcase) {
    return Sees(card->GetFullName() + " is now in " + TrimCollectionName(showcase) + ".") && Sees("Add to");
  };
  Open({.CollectibleList = {card}});
  Choose({"Lists", "A new showcase"});
  Type("Gems");
  Choose({"Create"});
  EXPECT_TRUE(isIn("Gems"));

  Choose({"One of my showcases"});
  Settle();
  Choose({"For the weekend", "Add"});
  EXPECT_TRUE(isIn("For the weekend"));
  Choose({"One of my showcases"});
  Settle();
  // Gems was created with this card in it, so adding it a second time is answered with a message.
  Choose({"Gems", "Add"});
  EXPECT_TRUE(Sees("It is there already"));
}

TEST_F(CardDetailTest, AnotherCollectorsCardIsAskedForOnceTheirProfileHasCome) {
  AllowErrors();
  SetSetting(ConfigSection::FeatureStates, "Store", "Off");
  CollectibleModels cards = Find(Query("mine", 20, "profile-2"));
  // Locked and untradable cards are dropped, so that the first one left can be asked for in a
  // trade.
  std::erase_if(cards, [](const Card& card) {
    return card->IsLocked() || !CollectibleDetailModeData::IsTradable(card);
  });
  Open({.Mode = CollectibleDetailModeData::SomeoneElsesCard,
        .CollectibleList = cards,
        .OwnerProfileId = "profile-2"});
  EXPECT_TRUE(Shows("They have") && IsUsable("Lists"));
  EXPECT_FALSE(IsUsable("Favorite") || IsUsable("Lock") || Shows("Find a trade"));
  EXPECT_FALSE(Part("Ways")->Child("Store")->IsActive());

  // The trade needs the owner's profile. When fetching it fails, the user stays on the card, and a
  // second tap fetches it and goes on.
  Fault("users://*", "status 500");
  Choose({"Ask in a trade", "OK"});
  EXPECT_EQ(CurrentScene(), "CollectibleDetail");
  Choose({"Ask in a trade"});
  Settle();
  EXPECT_EQ(CurrentScene(), "TradeDetail");
}

TEST_F(GuestCardDetailTest, TradingIsClosedAndNoCardCanBeMarkedButForTheWishList) {
  // Two prompts come up before a guest can use the app and have to be answered first.
  Choose({"Allow all", "Not now"});
  Open({.Filter = Query("all")});
  EXPECT_THAT(DescribeScreen(), HasSubstr("You have"));
  EXPECT_TRUE(IsUsable("Lists"));
  EXPECT_FALSE(IsUsable("Favorite") || IsUsable("Lock"));
  Choose({"Find a trade"});
  // The tap leads to a popup and isn't reported as opening the trade menu.
  EXPECT_FALSE(reports->Last.contains("card.clicked_trade_menu"));
  EXPECT_TRUE(PopupManager::Instance()->GetObject()->GetBelow<Popup>());
}

TEST_F(CardDetailTest, WhatFailsCanBeTriedAgainAndNoButtonActsMeanwhile) {
  AllowErrors();
  // Found before any fault is set, as the reference for the card at index 45.
  const CollectibleModels cards = Find(Query("mine", 50));
  Fault("*collectible_binder/find", "status 500");
  Open({.Filter = Query("mine"), .startIndex = 45});
  Settle();
  EXPECT_FALSE(IsUsable("Favorite") || IsUsable("Trade"));

  // The first page comes, that of the card doesn't.
  ClearFaults();
  // Faults are used up in the order they are set. The first lets one request through without delay
  // and the second fails all that follow, so the order of these two lines matters.
  Fault("*collectible_binder/find", "late 0");
  Fault("*collectible_binder/find", "status 500", Sandbox::Faults::ALWAYS);
  Choose({"Try again"});
  Settle();
  EXPECT_FALSE(screen->GetActiveCard() || IsUsable("Favorite"));

  ClearFaults();
  Choose({"Try again"});
  Settle();
  // The retry still leads to the card first asked for, at index 45, and not to the start of the
  // list.
  EXPECT_EQ(screen->GetActiveCard()->GetId(), cards[45]->GetId());
  EXPECT_EQ(CardsInSpace().size(), 3u);
}

TEST_F(CardDetailTest, AListWithoutCardsSaysSo) {
  CollectibleFindRequest query = Query("mine");
  // The request succeeds but finds nothing, which must look different from a failure: a message,
  // and no buttons for a card.
  query.Search = "no such name";
  Open({.Filter = query});
  EXPECT_TRUE(Shows("No card to show"));
  EXPECT_FALSE(Shows("Favourite"));
}

TEST_F(CardDetailTest, WhatAModeAllowsGoesByTheCard) {
  // One record below names an effect "x" that has no definition, which logs this error.
  AllowErrors("Failed to find vfx definition");
  using Mode = CollectibleDetailModeData;
  struct Case {
    const Mode& Opened;
    const char* Record;
    const char* Allowed;
  };
  // Each row gives a mode, a card's record and the names of what is allowed, in the order of the
  // checks below, each followed by a space. A locked card, for example, loses "tradelist" and
  // keeps the rest; with an empty record, so no copy owned, just "for" remains.
  for (
      const Case& each : std::initializer_list<Case>{
          {Mode::Default, R"({"my_owned_count": 1})", "favorite lock share tradelist flag for away "},
          {Mode::Default, "{}", "for "},
          {Mode::Default, R"({"my_owned_count": 1, "locked": true})", "favorite lock share flag for away "},
          {Mode::Default, R"({"my_owned_count": 1, "availability": "coming_soon"})",
           "favorite lock share tradelist flag "},
          {Mode::Fusion, R"({"my_owned_count": 1, "calculated_untradability": true})",
           "favorite tradelist flag "},
          {Mode::Contests,
           R"({"my_owned_count": 1, "options": {"vfx_channels": [{"channel": 0, "vfx_data": [{"id": "x"}]}]}})",
           "favorite lock tradelist "},
          {Mode::IgnoredPersonsCard, R"({"my_owned_count": 1})", ""}}) {
    const auto card = std::make_shared<CollectibleModel>(
        std::make_shared<UnopenableCollectibleDefinitionDTO>(
            ReadJson<UnopenableCollectibleDefinitionDTO>(each.Record).value()),
        "");
    const Mode& mode = each.Opened;
    std::string allowed;
    // The first entry spells out std::pair because the type of the list is deduced from it. A new
    // check has to be placed where its name stands in the table's strings.
    for (const auto& [is, name] : {std::pair{mode.CanFavorite(card), "favorite "},
                                   {mode.CanLock(card), "lock "},
                                   {mode.CanShare(card), "share "},
                                   {mode.CanAddToTradeList(card), "tradelist "},
                                   {mode.CanAddToFlaggedList(card), "flag "},
                                   {mode.CanTradeFor(card), "for "},
                                   {mode.CanTradeAway(card), "away "}})
      if (is) allowed += name;
    EXPECT_EQ(allowed, each.Allowed) << each.Record;
  }

  EXPECT_TRUE(Mode::Default.CanAddToCuratedCollection());
  // The same mode object answers differently after the change, so the setting is read at each call
  // and not once at the start.
  SetSetting(ConfigSection::FeatureStates, "CuratedCollections", "TempOff");
  EXPECT_FALSE(Mode::Default.CanAddToCuratedCollection());
}
}  // namespace
}  // namespace Corvid
