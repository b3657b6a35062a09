// Trophies: looked up together and through the cache, listed, and shown from pools.
#include <gmock/gmock.h>

#include "app/rewards/trophies/TrophyFactory.h"
#include "app/rewards/trophies/TrophyManager.h"
#include "engine/scene/SceneObject.h"
#include "tests/app/AppTest.h"
#include "tests/app/RequestLog.h"

namespace Corvid {
namespace {
// Looks up trophies by id, lists those earned and shows them from a pool. Lookups started without
// a pause between them are gathered into one request, and what it brings stays in the cache for
// later ones. The request log shows how many requests that took, and Take empties it, so each
// count starts anew. The second test follows one pooled controller from its first trophy to the
// next.
class TrophyTest : public AppTest {
 protected:
  void SetUp() override {
    StartSignedIn();
    trophies = TrophyManager::Instance();
  }
  // The names, or else the error.
  static std::string Names(const Task<TrophyManager::Lookup>& lookup) {
    // A lookup that failed has no value; the empty map standing in for it leaves the error alone
    // in the result.
    const TrophyManager::Lookup found = Await(lookup);
    std::string names = found.Error;
    for (const auto& [id, trophy] : found.Value.value_or(TrophiesById())) names += trophy->GetName() + ";";
    return names;
  }

  Ref<TrophyManager> trophies;
};

TEST_F(TrophyTest, LookupsOfAFrameShareARequestAndAreRetriedAloneWhenItFails) {
  RequestLog requests(GetSandbox());
  std::stop_source cancel;
  // Nothing is awaited until all three are started, or they would go out as separate requests.
  const auto first = trophies->GetGroupedTrophyDefinitionsAsync({"trophy-1", "trophy-2"});
  const auto second = trophies->GetGroupedTrophyDefinitionsAsync({"trophy-2", "unknown"});
  const auto cancelled = trophies->GetGroupedTrophyDefinitionsAsync({"trophy-3"}, cancel.get_token());
  cancel.request_stop();
  EXPECT_EQ(Names(first), "First Pack;Fair Trader;");
  // An unknown id is left out and is no error for the others.
  EXPECT_EQ(Names(second), "Fair Trader;");
  EXPECT_EQ(Names(cancelled), "Cancelled");
  // Its caller gave up, but trophy-3 had gone along in the shared request, so it now comes from
  // the cache at once.
  EXPECT_TRUE(trophies->GetGroupedTrophyDefinitionsAsync({"trophy-3"}).IsDone());
  EXPECT_EQ(Names(trophies->GetGroupedTrophyDefinitionsAsync({})), "Invalid request data");
  EXPECT_EQ(requests.Take("trophy_definitions/find").size(), 1);

  AllowErrors("Trophy request returned an error!");
  // Strikes once and so hits the shared request; the retries get through.
  Fault("dispensary://*", "status 500");
  const auto one = trophies->GetGroupedTrophyDefinitionsAsync({"trophy-4"});
  const auto other = trophies->GetGroupedTrophyDefinitionsAsync({"trophy-5"});
  EXPECT_EQ(Names(one) + Names(other), "Early Bird;Sharp Eye;");
  // The shared request that failed and one retry for each of the two lookups. One bad id can thus
  // not spoil the answer for the others.
  EXPECT_EQ(requests.Take("trophy_definitions/find").size(), 3);
}

TEST_F(TrophyTest, EarnedOnesAreCountedSearchedAndShown) {
  EXPECT_EQ(Await(trophies->GetTrophyCountAsync("profile-2")), 3);
  // Of the two ids asked for, the profile has earned one.
  EXPECT_EQ(Await(TrophyService::Instance()->GetTrophyCountByIDs("profile-1", {"trophy-1", "trophy-12"})), 1);
  // The search also matches inside words: "ir" finds Early Bird.
  const TrophyModels found =
      Await(trophies->GetEarnedTrophyInstancesAsync({"profile-1", false, "ir"})).value();
  ASSERT_EQ(found.size(), 3);
  EXPECT_EQ(found[0]->GetName(), "Early Bird");

  const Ref<TrophyFactory> factory = TrophyFactory::Instance();
  const Ref<SceneObject> place = SceneObject::Make("Place");
  const Ref<TrophyController> first = factory->CreateTrophy(found[0], place);
  // Asked before the trophy is given back, to see what becomes of a wait whose controller moves on
  // to another trophy.
  const Task<bool> givenBack = first->TrophyImageLoaded();
  factory->DestroyTrophy(first);
  const Ref<TrophyController> second = factory->CreateTrophy(found[1], place, {TrophySizes::FullSize, false});
  // The pool hands out the same controller again, so nothing of the first trophy may cling to it:
  // the old wait ends with false, and the new one hears of its own picture.
  EXPECT_EQ(second, first);
  EXPECT_FALSE(Await(givenBack));
  EXPECT_TRUE(Await(second->TrophyImageLoaded()));
  EXPECT_TRUE(second->IsLoadingComplete() && !second->IsInteractable());

  const auto pictureless = factory->CreateTrophy(std::make_shared<TrophyModel>(TrophyDefinition()), place);
  // Without a picture there is nothing to wait for: the wait ends with false, yet loading counts
  // as complete, so that nobody waits on.
  EXPECT_FALSE(Await(pictureless->TrophyImageLoaded()));
  EXPECT_TRUE(pictureless->IsLoadingComplete());
}
}  // namespace
}  // namespace Corvid
