// The effects with which a card is revealed: which it gets, how they play, and what they leave behind.
#include "app/collectibles/cards/CollectibleFactory.h"
#include "app/collectibles/celebration/CelebrationFxFactory.h"
#include "app/collectibles/celebration/CelebrationFxView.h"
#include "app/collectibles/effects/CollectibleVfx.h"
#include "app/collectibles/models/ParallelModel.h"
#include "app/ui/layers/LayeredScene.h"
#include "engine/draw/space/Particles.h"
#include "engine/motion/TimelinePlayer.h"
#include "tests/app/collectibles/CardStage.h"

namespace Corvid {
namespace {
// These tests deal a card with its celebration, play or interrupt the reveal and count the sparks
// of its named sources. A played reveal runs first and the effect of the card's parallel goes on
// after it. The task of a reveal ends in true if it ran through and in false if something cut it
// short. Effects go back to a pool with their card, so a reused one must look like new. The last
// tests check the choice of templates and the clean-up without dealing a card.
class CelebrationFxTest : public CardStage {
 protected:
  // This body runs before the members and the base go, so the card is returned while the space
  // that holds it still exists.
  ~CelebrationFxTest() override { GiveBack(); }

  // Deals a card of a rare parallel, with the effects that are named.
  void Deal(std::vector<std::string> named, CollectibleCreationData data) {
    // The previous card goes back first, so that the new one can get its effects from the pool.
    GiveBack();
    data.GenerateCelebrationFx = true;
    const auto model = Card("card-27", [&](Record& record) { record.CelebrationEffects = named; });
    card = CollectibleFactory::Instance()->Create(model, data, nullptr, data.Type == SOLID ? space : screen);
    EXPECT_EQ(Await(card->GetLoadingTask()), CardLoadResult());
  }
  // Clears the field before the card is destroyed, so a second call doesn't hand the same card
  // back twice. On the first deal the factory is given null.
  void GiveBack() { CollectibleFactory::Instance()->Destroy(std::exchange(card, nullptr)); }
  Task<bool> Play(bool show) const {
    CollectibleActionParams parameters;
    parameters.SetParam(CollectibleActionParams::SHOW, show);
    return card->ExecuteAction(CollectibleAction::CELEBRATION_FX_PLAY, parameters);
  }
  Ref<Particles> Source(std::string_view name) const {
    return card->GetObject()->Named("Celebration")->Named(name)->Get<Particles>();
  }
  std::vector<Ref<CelebrationFx>> Effects() const { return card->GetObject()->GetAllBelow<CelebrationFx>(); }

  static constexpr auto SOLID = TemplateType::MeshTemplate;
  const Ref<SceneObject> space = SceneObject::Make("Space");
  Ref<CollectibleController> card;
};

TEST_F(CelebrationFxTest, TheRevealThenTheParallelsEffectPlayAndPlayAgainFromThePool) {
  std::vector<Ref<CelebrationFx>> former;
  // One flat card and two solid ones. The second solid card can already use what the first gave
  // back, and has to pass the same checks.
  for (const CollectibleCreationData& data : {CollectibleCreationData(), {.Type = SOLID}, {.Type = SOLID}}) {
    Deal({}, data);
    former = Effects();
    EXPECT_EQ(Source("Light")->CountSparks() + Source("Drift")->CountSparks(), 0);
    EXPECT_EQ(Source("Light")->GetStartColor().Hex(), card->GetModel()->GetParallel()->GetColor().Hex());

    const Task<bool> shown = Play(true);
    // At 0.3 the burst has begun and the pop has not, so both checks catch the reveal midway.
    Pass(0.3);
    EXPECT_GT(Source("Burst")->CountSparks(), 0);
    EXPECT_EQ(Source("Pop")->CountSparks(), 0);
    EXPECT_EQ(card->GetObject()->Named("Shine")->GetAllBelow<CollectibleVfx>().size(), 1);
    EXPECT_TRUE(Await(shown));
    Pass(2);
    EXPECT_TRUE(Source("Light")->IsPlaying() && Source("Drift")->IsPlaying());
    // Checked in each round, because a scale left over from one play would show up in the next.
    EXPECT_EQ(Source("Light")->GetObject()->GetPlacement().GetScale().X, 1);

    EXPECT_TRUE(Await(Play(false)));
    EXPECT_EQ(Source("Light")->CountSparks() + Source("Drift")->CountSparks(), 0);
  }
  Deal({}, {.Type = SOLID});
  // Compares the objects themselves: the effects come from the pool and in the same order.
  EXPECT_EQ(Effects(), former);
}

TEST_F(CelebrationFxTest, WhatComesBetweenEndsTheReveal) {
  Deal({}, {.Type = SOLID});
  const Task<bool> hidden = Play(true);
  EXPECT_TRUE(Await(Play(false)));
  // Hiding the card ends the reveal with false, and the pop that was still to come doesn't happen.
  EXPECT_FALSE(Await(hidden));
  EXPECT_EQ(Source("Pop")->CountSparks(), 0);

  const Task<bool> stopped = Play(true);
  EXPECT_TRUE(Await(card->ExecuteAction(CollectibleAction::CELEBRATION_FX_STOP)));
  EXPECT_FALSE(Await(stopped));
  // Stopping differs from hiding: the reveal ends, but the parallel's light stays with its one
  // spark.
  EXPECT_EQ(Source("Light")->CountSparks(), 1);

  const Task<bool> abandoned = Play(true);
  GiveBack();
  // The task must still end when its card is gone, or whoever waits for it would hang.
  EXPECT_FALSE(Await(abandoned));
}

TEST_F(CelebrationFxTest, ACardGetsTheRevealThatItNamesElseTheDefaultOneElseNone) {
  const Ref<SceneObject> stage = Author(R"({ "LayeredScene": { "mainCamera": "." }, "Camera": {} })");
  const Ref<LayeredScene> scene = stage->Get<LayeredScene>();
  Deal({"starfall", "comet"}, {.Type = SOLID, .CelebrationScene = scene});
  // The sky comes with "starfall" and is put on the stage. It has to be gone once the next card
  // takes the default reveal instead.
  EXPECT_TRUE(stage->Child("Sky"));
  Deal({"starfall"}, {.Type = SOLID, .UseDefaultCelebration = true, .CelebrationScene = scene});
  EXPECT_FALSE(stage->Child("Sky"));
  EXPECT_EQ(Effects().size(), 1);
  Deal({"comet"}, {.Type = SOLID});
  // An unknown name is logged and replaced by the default, which then plays to its end.
  EXPECT_EQ(CountLogged("Could not find reveal FX [comet], loading default!"), 1);
  EXPECT_TRUE(Await(Play(true)));

  GiveBack();
  // With a factory that has no templates there isn't even a default, so playing gives false
  // instead of failing.
  Author(R"({ "CelebrationFxFactory": {} })");
  Deal({}, {});
  EXPECT_FALSE(Await(Play(true)));
}

TEST_F(CelebrationFxTest, TheEditionsOwnTemplatesComeFirstEvenWithoutTheVariant) {
  using enum CelebrationFxTemplateType;
  const Ref<CelebrationFxFactory> factory = CelebrationFxFactory::Instance();
  // Another template stands in as the edition's own, which makes it easy to tell from the usual
  // default.
  const Ref<CelebrationFx> own = factory->GetTemplate(Reveal, "starfall", "");
  const auto group = std::make_shared<CelebrationFxTemplateGroup>();
  group->RevealFxTemplates = {{"default", own}};
  factory->ConfigAddAppTemplate(GameConfig::GetApp(), group);
  // Adding the group has no effect until the factories are set up again. After that it wins even
  // though it was registered without the variant "flat".
  EXPECT_NE(factory->GetTemplate(Reveal, "default", "flat"), own);
  GameConfig::ReinitializeFactories();
  EXPECT_EQ(factory->GetTemplate(Reveal, "default", "flat"), own);
}

TEST_F(CelebrationFxTest, PartsOfTheCardMoveWithAnEffectUntilItsCleanUp) {
  const Ref<SceneObject> stage = Author(R"({
    "CelebrationFx": { "directorSets": "Show" }, "children": { "Part": {}, "Show": {
      "DirectorSet": { "director": "." },
      "TimelinePlayer": { "timeline": { "tracks": [{ "kind": "PlacementTrack", "name": "Face",
        "clips": [{ "length": 1, "from": { "scale": [3, 3, 3] } }] }] } } } } })");
  const Ref<CelebrationFx> effect = stage->Get<CelebrationFx>();
  const auto scale = [&] { return stage->Child("Part")->GetPlacement().GetLocalScale().X; };
  // The timeline's track "Face" names no object itself; this binds it to the part of the card.
  effect->SetTracks({{"Face", stage->Child("Part")}});
  // Applied at its start, the clip gives the scale of 3 that it begins from. The clean-up must
  // bring back the former 1.
  stage->Child("Show")->Get<TimelinePlayer>()->Apply();
  EXPECT_EQ(scale(), 3);
  effect->Cleanup();
  EXPECT_EQ(scale(), 1);
}
}  // namespace
}  // namespace Corvid
