/*
 * Checks how pooled scene objects are handed out, taken back and destroyed, first in the plain
 * pool and then in the factory that pools by template. Objects in use stand under the stage, while
 * free ones wait inactive under the root. AddTo enters new objects as already in use, so a test
 * has to release them before the pool can hand them out.
 */
#include "app/ui/pools/PooledFactory.h"
#include "engine/scene/Content.h"
#include "engine/ui/controls/Button.h"
#include "tests/app/AppTest.h"

using namespace Corvid;

namespace {
class PoolTest : public AppTest {
 protected:
  std::vector<Ref<SceneObject>> AddTo(SceneObjectPool& pool, std::vector<PoolTag> tags) const {
    std::vector<Ref<SceneObject>> objects;
    for (const PoolTag tag : tags) {
      objects.push_back(SceneObject::Make("Thing", stage));
      EXPECT_TRUE(pool.AddAndAcquireObject(objects.back(), tag));
    }
    return objects;
  }

  const Ref<SceneObject> root = SceneObject::Make("Root"), stage = SceneObject::Make("Stage");
};
}  // namespace

TEST_F(PoolTest, FreeOnesComeBackOldestFirstByTheirTagAndAsTheyCame) {
  SceneObjectPool pool(root);
  const auto things = AddTo(pool, {5, 5});
  EXPECT_FALSE(pool.AddAndAcquireObject(things[0], 6));
  things[1]->GetPlacement().SetLocalScale({2, 2, 2});
  // The second release of things[1] is accepted but does not enter it twice or change its place,
  // so the count is 2 and it is still the first to come back.
  for (const auto& thing : {things[1], things[0], things[1]}) EXPECT_TRUE(pool.ReleaseObject(thing));
  EXPECT_EQ(pool.GetCount(), 2);
  EXPECT_FALSE(things[1]->IsActive());
  EXPECT_EQ(things[1]->GetParent(), root);

  EXPECT_FALSE(pool.TryAcquireObject(stage, 6));
  EXPECT_EQ(pool.TryAcquireObject(stage, 5), things[1]);
  EXPECT_TRUE(things[1]->IsActive());
  EXPECT_EQ(things[1]->GetParent(), stage);
  EXPECT_EQ(things[1]->GetPlacement().GetLocalScale().X, 1);
}

TEST_F(PoolTest, TheBoundCountsFreeOnesAndALowerOneTakesFromEachTagInTurn) {
  SceneObjectPool pool(root, 2);
  const auto things = AddTo(pool, {1, 1, 2, 2});
  for (const size_t i : {0, 1, 2}) EXPECT_TRUE(pool.ReleaseObject(things[i]));
  EXPECT_FALSE(pool.ReleaseObject(things[3]));
  EXPECT_FALSE(pool.AddAndAcquireObject(SceneObject::Make("More")));
  // Lowering the bound destroys free objects: the older one of tag 1, then the one of tag 2.
  // things[1] remains as the single free one, and things[3] is still in use and untouched.
  pool.SetMaxCount(1);
  EXPECT_TRUE(!things[0] && things[1] && !things[2] && things[3]);
}

TEST_F(PoolTest, WhatIsDyingIsNeverHandedOut) {
  SceneObjectPool pool(root);
  const auto things = AddTo(pool, {0, 0, 0, 0});
  // Objects die in three ways: before their release, while free, and through the pool. Only
  // things[3] is left to be handed out.
  things[0].Destroy();
  for (const auto& thing : things) pool.ReleaseObject(thing);
  things[1].Destroy();
  pool.DeleteObject(things[2]);
  EXPECT_EQ(pool.TryAcquireObject(stage), things[3]);
  EXPECT_FALSE(pool.TryAcquireObject(stage));
}

TEST_F(PoolTest, AFactoryKeepsItsTemplatesApartAndDestroysStrangers) {
  PooledFactory<Button> buttons(root);
  const auto main = Content::Template("kit/MainButton")->Get<Button>();
  const auto round = Content::Template("kit/RoundButton")->Get<Button>();
  // The stranger is a copy of the same template that the factory did not make, so releasing it
  // destroys it.
  const Ref<Button> first = buttons.Acquire(main, stage), stranger = Clone(main, stage);
  buttons.Release(first);
  buttons.Release(stranger);
  EXPECT_FALSE(stranger);
  // The free main button must not be given out for the round template, though both are buttons.
  EXPECT_NE(buttons.Acquire(round, stage), first);
  EXPECT_EQ(buttons.Acquire(main, stage), first);
  EXPECT_FALSE(buttons.Acquire({}, stage));
}
