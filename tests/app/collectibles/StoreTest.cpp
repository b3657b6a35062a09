// The store of cards against the sandbox: its fetches and what they cost, its caches, the user's flags.
#include <gmock/gmock.h>

#include "app/account/UserChanged.h"
#include "app/collectibles/binder/CollectibleCache.h"
#include "app/collectibles/binder/CollectibleEvents.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/detail/CollectibleFlag.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/models/ScoreModel.h"
#include "app/collectibles/sets/SetCollectionService.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/crafting/CraftingDefinitionModel.h"
#include "app/crafting/CraftingEvents.h"
#include "tests/app/AppTest.h"
#include "tests/app/RequestLog.h"

namespace Corvid {
namespace {
using testing::ElementsAre;
using Ids = std::vector<std::string>;

// These tests ask the store of cards for cards and check two things together: the ids that come
// back and the requests that the sandbox received for them. Answers are kept in caches that are
// told apart by a tag, such as "T", so a fetch may cost no request, a part of one or a whole one.
// Faults on the binder's address show when a request is sent again or split up. The later tests
// cover flags and queries, with a restart to prove that flags are stored.
constexpr char ME[] = "profile-1", FIND[] = "collectibles://collectible_binder/find";

class CollectibleStoreTest : public AppTest {
 protected:
  void SetUp() override {
    StartSignedIn();
    // Started after the sign-in, so that its requests don't count in a test.
    requests.emplace(GetSandbox());
  }

  static Ref<CollectibleManager> Store() { return CollectibleManager::Instance(); }
  // Both ends are included: Cards(11, 15) gives five ids.
  static Ids Cards(int first, int last) {
    Ids ids;
    for (int card = first; card <= last; ++card) ids.push_back("card-" + std::to_string(card));
    return ids;
  }
  // Keeps the order in which the map yields its cards, since several tests check that order. A
  // missing answer throws here and so fails the test.
  static Ids IdsOf(const std::optional<CollectiblesById>& cards) {
    Ids ids;
    for (const auto& [id, card] : cards.value()) ids.push_back(id);
    return ids;
  }
  // Fetches through the cache "T", so what one call brings in can spare the next one a request.
  static Ids Fetch(Ids ids, const char* owner, CollectibleIdQuery query = {}) {
    return IdsOf(Await(Store()->GetCollectiblesByIdAsync(std::move(ids), owner, "T", {}, std::move(query)))
                     .value()
                     .Collectibles);
  }
  // The ids of each request since this was last asked.
  std::vector<Ids> Asked() {
    // Taking the requests removes them from the log. Tests also call this for that effect alone,
    // to forget what their preparation has sent.
    std::vector<Ids> asked;
    for (const Json& body : requests->Take("collectible_binder/find"))
      asked.push_back(boost::json::value_to<Ids>(body.at("filter_fields").at("id")));
    return asked;
  }

  std::optional<RequestLog> requests;
};

TEST_F(CollectibleStoreTest, EveryCopyOfACardFollowsItsFlags) {
  const auto copyIn = [](const char* tag) {
    return Await(Store()->GetCollectiblesByIdAsync({"card-4"}, ME, tag, {}, {}))->Collectibles.at("card-4");
  };
  // Two tags give two objects for the same card, which is what makes the test meaningful: a change
  // made through one must reach the other.
  const auto shown = copyIn("T"), changed = copyIn("U");
  ASSERT_NE(shown, changed);
  // The opposite of the present flag, so there is a change to see whatever the sandbox starts
  // with.
  const bool wish = !changed->IsWishListed();
  Await(ChangeFlag(changed, CollectibleFlag::WishList, wish));
  EXPECT_EQ(changed->IsWishListed(), wish);
  EXPECT_EQ(shown->IsWishListed(), wish);
}

TEST_F(CollectibleStoreTest, AllThatOneFrameAsksForCostsOneRequest) {
  // Puts card-4 into the cache, which is why it is missing from the common request below.
  Fetch({"card-4"}, ME);
  Asked();
  std::stop_source givenUp;
  const auto first = Store()->GetGroupedCollectiblesByIdAsync({"card-4", "card-2", "", "no-such-card"}, "T");
  const auto second = Store()->GetGroupedCollectiblesByIdAsync({"card-9", "card-2", "card-9"}, std::nullopt);
  const auto third = Store()->GetGroupedCollectiblesByIdAsync({"card-1"}, "U", givenUp.get_token());
  // Giving up ends the wait of the third caller, but its card-1 stays in the request that the
  // three share.
  givenUp.request_stop();
  EXPECT_THAT(IdsOf(Await(first)), ElementsAre("card-4", "card-2"));
  EXPECT_THAT(IdsOf(Await(second)), ElementsAre("card-9", "card-2"));
  EXPECT_FALSE(Await(third));
  // One request for three callers: the empty id is dropped, card-2 and card-9 appear once, and the
  // unknown id is asked for although no card comes back.
  EXPECT_THAT(Asked(), ElementsAre(Ids{"card-2", "no-such-card", "card-9", "card-1"}));
  // Both cards are in the cache by now, so the task is done at once, without waiting for a frame.
  EXPECT_TRUE(Store()->GetGroupedCollectiblesByIdAsync({"card-2", "card-4"}, "T").IsDone());
}

TEST_F(CollectibleStoreTest, AGroupThatFailsIsFetchedOneByOne) {
  Fault(FIND, "status 500");
  const auto first = Store()->GetGroupedCollectiblesByIdAsync({"card-1"}, "T");
  const auto second = Store()->GetGroupedCollectiblesByIdAsync({"card-2"}, "T");
  EXPECT_THAT(IdsOf(Await(first)), ElementsAre("card-1"));
  EXPECT_THAT(IdsOf(Await(second)), ElementsAre("card-2"));
  // One request for the group, which failed, and then one for each of its two cards.
  EXPECT_EQ(Asked().size(), 3u);

  AllowErrors("failed to retrieve binder collectibles");
  Fault(FIND, "status 500");
  EXPECT_FALSE(Await(Store()->GetGroupedCollectiblesByIdAsync({"card-3"}, "T")));
  // A group of one has nothing to split, so its failure is final after a single request.
  EXPECT_EQ(Asked().size(), 1u);
}

TEST_F(CollectibleStoreTest, TheCacheServesPagesInTheOrderOfTheIds) {
  const Ids ids = Cards(1, 25);
  Fetch(Cards(11, 15), ME);
  Asked();
  // Page 2 at 10 a page is cards 11 to 20. Cards 11 to 15 are cached, so just 16 to 20 are asked
  // for, and the same call again costs nothing.
  EXPECT_EQ(Fetch(ids, ME, {.Page = 2, .PageCount = 10, .KeepOrder = true}), Cards(11, 20));
  EXPECT_EQ(Fetch(ids, ME, {.Page = 2, .PageCount = 10, .KeepOrder = true}), Cards(11, 20));
  // Ten ids fill one page, so the second is empty and needs no request.
  EXPECT_EQ(Fetch(Cards(11, 20), ME, {.Page = 2, .PageCount = 10, .KeepOrder = true}), Ids());
  EXPECT_THAT(Asked(), ElementsAre(Cards(16, 20)));

  // A search goes to the binder with the full list of ids, cached or not.
  EXPECT_THAT(Fetch(ids, ME, {.Search = "Ilo Marrin"}), ElementsAre("card-7"));
  // The cached card-11 belongs to another owner's view, so it is fetched again, and the copy in
  // the cache must stay as it was.
  EXPECT_EQ(Fetch({"card-11"}, "profile-2"), Ids{"card-11"});
  EXPECT_THAT(Asked(), ElementsAre(ids, Ids{"card-11"}));
  EXPECT_EQ(Store()->GetCache("T")->Get("card-11")->GetOwnerProfileID(), ME);
}

TEST_F(CollectibleStoreTest, AFullCacheLosesNoCardOfAnAnswer) {
  Fetch(Cards(1, 150), ME);
  // Half of these cards are cached and half are new. Storing the new ones must not cost the answer
  // any of the old.
  EXPECT_EQ(Fetch(Cards(1, 300), ME), Cards(1, 300));
  Fetch(Cards(301, 650), ME);
  // Cards 301 to 650 are 350 cards, and the cache's maximum equals that afterwards.
  EXPECT_EQ(Store()->GetCache("T")->GetMaxCount(), 350u);
}

TEST_F(CollectibleStoreTest, CachedCardsGoWithTimeWithTheirHoldingsAndWithTheUser) {
  // Gives the ids that had to be fetched again, or none if the cache had both cards.
  const auto refetched = [&] {
    Fetch(Cards(1, 2), ME);
    const auto asked = Asked();
    return asked.empty() ? Ids() : asked.front();
  };
  refetched();
  // The cards are still cached after 530 and gone after 15 more. Reading them in between doesn't
  // renew their time, or the second check would find them.
  Loop::Step(530);
  EXPECT_EQ(refetched(), Ids());
  Loop::Step(15);
  EXPECT_EQ(refetched(), Cards(1, 2));

  GlobalEventDispatcher::Dispatch(HoldingsChanged{{"card-2"}});
  EXPECT_EQ(refetched(), Ids{"card-2"});

  CraftingDefinitionData recipe;
  // The recipe uses up three of card-1, so its cached holdings are out of date once crafting
  // starts.
  recipe.Recipe.Requirements.Definition = {{{"card-1", 3}}};
  const auto craft = std::make_shared<CraftingDefinitionModel>(recipe, 0, CraftingProgressData());
  // An event without a model has to be harmless, and the next one drops card-1 alone.
  GlobalEventDispatcher::Dispatch(CraftingStartedEvent{});
  GlobalEventDispatcher::Dispatch(CraftingStartedEvent{.craftModelData = craft});
  EXPECT_EQ(refetched(), Ids{"card-1"});

  // This request is still open when the user changes. Its late answer must not fill the cache that
  // was just emptied.
  const auto underWay = Store()->GetCollectiblesByIdAsync({"card-3"}, ME, "T");
  GlobalEventDispatcher::Dispatch(UserChanged{ME});
  Await(underWay);
  EXPECT_EQ(Store()->GetCache("T")->GetCount(), 0);
}

TEST_F(CollectibleStoreTest, OnlyBadRequestsAndLostAnswersAreResentAndOnlyUntilOneSucceeds) {
  AllowErrors("failed to retrieve binder collectibles");
  // Columns are the trouble, the resends allowed, how often the trouble occurs, and the requests
  // expected. With one resend and two failures, two requests go out and the query fails; with
  // three resends and one failure, the second succeeds and no more follow.
  const struct {
    const char *Trouble, *Resends;
    int Times;
    size_t Sent;
    bool Succeeds;
  } cases[] = {
      {"status 400", "1", 1, 2, true}, {"status 400", "1", 2, 2, false}, {"status 400", "0", 1, 1, false},
      {"status 400", "3", 1, 2, true}, {"answer lost", "1", 1, 2, true}, {"status 500", "1", 1, 1, false},
  };
  for (const auto& [trouble, resends, times, sent, succeeds] : cases) {
    SCOPED_TRACE(testing::Message() << trouble << " " << times << " times, " << resends << " resends");
    SetSetting(ConfigSection::Config, "RetryFetchCollectiblesOnBadRequestCount", resends);
    // Each case uses up its own faults, so none is left over for the next.
    Fault(FIND, trouble, times);
    EXPECT_EQ(Await(Store()->GetCollectiblesByIdAndProfileAsync({"card-1"}, ME)).has_value(), succeeds);
    EXPECT_EQ(Asked().size(), sent);
  }
}

TEST_F(CollectibleStoreTest, AQueryThatIsGivenUpSaysNothing) {
  std::stop_source givenUp;
  CollectibleFindRequest request;
  request.CancellationToken = givenUp.get_token();
  Fault(FIND, "status 400");
  const auto query = Store()->GetCollectiblesWithCount(request);
  ASSERT_TRUE(Reach([] { return Http::CountOpen() == 0; }));  // it waits to resend
  givenUp.request_stop();
  EXPECT_FALSE(Await(query));
  // The one request is the first attempt; giving up during the wait keeps the resend from going
  // out.
  EXPECT_EQ(requests->Take("collectible_binder/find").size(), 1u);
}

TEST_F(CollectibleStoreTest, QueriesAnswerTheUsersCards) {
  const auto recent = Await(Store()->GetRecentlyCollectedAsync()).value();
  EXPECT_EQ(recent.front()->GetFullName(), "Nadia Voss");
  EXPECT_TRUE(recent.front()->IsMyVersionOfCollectible());
  EXPECT_EQ(Await(Store()->GetRandomFavoriteCollectibles(ME, 1))->size(), 1u);
  // Asking for more favourites than the user has gives the 5 there are.
  EXPECT_EQ(Await(Store()->GetRandomFavoriteCollectibles(ME, 9))->size(), 5u);
  EXPECT_THAT(Await(Store()->GetIndices({}, "parallel", "favorites", ME, {}, "")).value(),
              ElementsAre("", "parallel-1", "parallel-2", "parallel-4", "parallel-7", "parallel-8"));

  EXPECT_EQ(Await(Store()->GetCollectiblesAsync({}, {}, "favorites", "", ME, 1, 10))->size(), 5u);
  // A query without a sort sends an empty list, while the query by ids below sends null. The two
  // are different requests and have to stay so.
  EXPECT_EQ(requests->Take("collectible_binder/find").back().at("sorts"), Json(boost::json::array()));
  EXPECT_EQ(Await(Store()->GetCollectiblesByIdAndProfileAsync(Cards(1, 3), ME))->size(), 3u);
  EXPECT_TRUE(requests->Take("collectible_binder/find").back().at("sorts").is_null());

  const auto summary =
      Await(SetCollectionService::Instance()->GetVariantsSummary({recent.front()->GetSet()->VariantId}));
  EXPECT_EQ(summary->at(0).VariantName, "Gold");
  EXPECT_EQ(summary->at(0).MaxCardCount, 8);

  const GameModel game = *recent.front()->GetScores()->GetGameModels().at(0);
  float points = 0;
  // Kept in a variable so that it outlives the loop over its stats.
  const EvaluatedStats evaluated = game.GetDefaultEvaluatedStats().value();
  for (const Stat& stat : evaluated.GetStats()) points += stat.GetEvaluatedScore();
  // The stats' points are added up as floats, hence the small tolerance.
  EXPECT_NEAR(points, game.GetCalculatedPoints(), 0.01);
}

TEST_F(CollectibleStoreTest, FlagsOutlastARestart) {
  using Setter = CollectibleManager::Preferences (CollectibleManager::*)(CollectiblePreferenceRequestData);
  // Pairs the call that sets a flag with the one that reads it. The loops below use the number of
  // ids to index this table, so a new flag needs another card.
  const std::pair<Setter, bool (CollectibleModel::*)() const> flags[] = {
      {&CollectibleManager::SetFavoritePreferences, &CollectibleModel::IsFavorited},
      {&CollectibleManager::SetLockedPreferences, &CollectibleModel::IsLocked},
      {&CollectibleManager::SetWishListPreferences, &CollectibleModel::IsWishListed},
      {&CollectibleManager::SetTradeListPreferences, &CollectibleModel::IsTradeListed},
      {&CollectibleManager::SetFlaggedPreferences, &CollectibleModel::IsFlagged},
  };
  const Ids ids = Cards(1001, 1005);
  for (size_t i = 0; i < ids.size(); ++i)
    EXPECT_EQ(Await(std::invoke(flags[i].first, *Store(), CollectiblePreferenceRequestData{{{ids[i], true}}}))
                  ->CountChanged,
              1);

  Restart();
  Start();
  const auto cards = Await(Store()->GetGroupedCollectiblesByIdAsync(ids, "T")).value();
  // Card n was given flag n alone, so the flag must be set where both indexes are equal and unset
  // elsewhere. That also catches two flags being mixed up.
  for (size_t card = 0; card < ids.size(); ++card)
    for (size_t flag = 0; flag < ids.size(); ++flag)
      EXPECT_EQ(std::invoke(flags[flag].second, *cards.at(ids[card])), card == flag) << card << " " << flag;
}

TEST_F(CollectibleStoreTest, AFailedFlagIsNoReachedLimit) {
  AllowErrors("CollectibleService failed to retrieve preferences");
  Fault("collectibles://collectible_binder/lock", "status 500");
  // A failure gives no result at all, rather than one that says nothing changed. It is logged once
  // and the user gets a message to confirm.
  EXPECT_FALSE(Await(Store()->SetLockedPreferences({{{"card-1", true}}})));
  EXPECT_EQ(CountLogged("CollectibleService failed to retrieve preferences"), 1);
  EXPECT_TRUE(Sees("OK"));
}
}  // namespace
}  // namespace Corvid
