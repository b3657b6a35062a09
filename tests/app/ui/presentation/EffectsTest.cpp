// Effects and audio triggers, as content wires them up.
#include "app/core/device/SoundManager.h"
#include "app/shelf/effects/Effect.h"
#include "app/shelf/effects/PressedEffectTrigger.h"
#include "engine/draw/space/Particles.h"
#include "engine/motion/Animator.h"
#include "engine/motion/TimelinePlayer.h"
#include "tests/app/ui/presentation/PresentationTest.h"

namespace Corvid {
namespace {
// Builds effects from content text, plays them in frames of an eighth of a second, and judges them
// by what the recording loudspeaker heard and by what still runs. Combine puts the given
// components on the root of a new stage, beside two children that can each sound for a second. The
// loudspeaker's list is shared by the cases of a test, so Combine empties it before each. Effects
// are advanced by Run, so a test has to let time pass before it looks at an ending or a fade.
class EffectsTest : public PresentationTest {
 protected:
  // Makes an effect that combines two others, the sounds A and B.
  Ref<Effect> Combine(const std::string& root) {
    const std::string sound = R"({ "SoundSource": {}, "SoundEffect": { "clip": "sounds/Tap.wav" } })";
    // The old stage goes first and gets a frame to end what it was playing. Only then is the list
    // cleared, so nothing of the last case is counted in the next.
    stage.Destroy();
    Run(0.125);
    speaker->All.clear();
    Author("{" + root + R"(, "children": { "A": )" + sound + R"(, "B": )" + sound + " } }");
    // The path "." is the root itself. The reference is empty if the root holds no effect, as with
    // an AudioTrigger.
    return At<Effect>(".");
  }
};

// Durations follow from the one-second clip: a delay of 2 makes 3, and a negative delay adds
// nothing. The loop has no duration; with its pause of 0.5 it sounds at 0 and 1.5, hence twice in
// 2.5 seconds. An interrupter whose value is not set plays nothing.
TEST_F(EffectsTest, EachKindPlaysItsChildrenInItsWayAndStopsThem) {
  const struct {
    const char* Root;
    IEffect::Seconds Duration;
    size_t Sounds;  // within two and a half seconds
  } cases[] = {
      {R"("CompositeEffect": { "effects": ["A", "B"] })", 1, 2},
      {R"("DelayedEffect": { "effect": "A", "delay": 2, "prevPlayChange": "Continue" })", 3, 1},
      {R"("DelayedEffect": { "effect": "A", "delay": -1 })", 1, 1},
      {R"("LoopedEffect": { "effect": "A", "loopDelay": 0.5 })", {}, 2},
      {R"("RandomEffect": { "effects": ["A", "B"], "nonrepeatable": true })", 1, 1},
      {R"("EffectInterrupter": { "effect": "A", "secondaryKey": "Cheer", "defaultValue": true })", 1, 1},
      {R"("EffectInterrupter": { "effect": "A", "secondaryKey": "Cheer" })", {}, 0},
      {R"("InstantiateEffect": { "objectToInstantiate": "A", "parent": "B" })", 1, 1},
  };
  for (const auto& [root, duration, sounds] : cases) {
    const Ref<Effect> effect = Combine(root);
    EXPECT_EQ(effect->GetDuration(), duration) << root;
    effect->Play();
    Run(2.5);
    EXPECT_EQ(speaker->All.size(), sounds) << root;
    // Brings the time to 3.5 seconds, past the longest duration of 3, so whatever has a duration
    // must be over and copies made under B must be gone.
    Run(1);
    if (duration) EXPECT_FALSE(effect->IsPlaying()) << root;
    EXPECT_EQ(stage->Child("B")->CountChildren(), 0) << root;

    effect->Play();
    Run(0.25);
    effect->Stop();
    EXPECT_FALSE(effect->IsPlaying() || At<Effect>("A")->IsPlaying() || At<Effect>("B")->IsPlaying()) << root;
  }
}

TEST_F(EffectsTest, WhatAnEffectStartsRunsOnlyFromItsPlayToItsStop) {
  Write("test/Moves", R"({ "Go": { "seconds": 2 } })");
  const struct {
    const char* Root;
    double Duration;
    std::function<bool()> IsRunning;
  } cases[] = {
      {R"("AnimationEffect": { "animationToPlay": "." }, "Animator": { "animation": "test/Moves" })", 2,
       [&] {
         // Progress is compared across a frame, since an animator that stands still may well have
         // some.
         const double before = At<Animator>(".")->GetProgress();
         Run(0.125);
         return At<Animator>(".")->GetProgress() > before;
       }},
      {R"("ParticleEffect": { "emitter": "." }, "Particles": { "playAtStart": false, "length": 3 })", 3,
       [&] { return At<Particles>(".")->IsPlaying(); }},
      {R"("PlayableDirectorEffect": { "playableDirector": "." }, "TimelinePlayer": { "playAtStart": true,
            "timeline": { "tracks": [{ "kind": "VibrationTrack", "clips": [{ "length": 4 }] }] } })",
       4, [&] { return At<TimelinePlayer>(".")->IsPlaying(); }},
      {R"("InstantiateObjectEffect": { "objectToInstantiate": "A", "parent": "B", "lifeTime": 5 })", 5,
       [&] { return stage->Child("B")->CountChildren() > 0; }},
      {R"("RandomSoundEffect": { "randomClips": ["sounds/Tap.wav", "sounds/Rare.wav"] }, "SoundSource": {})",
       1, [&] { return !speaker->All.empty() && !speaker->All.back().IsStopped; }},
  };
  for (const auto& [root, duration, isRunning] : cases) {
    const Ref<Effect> effect = Combine(root);
    EXPECT_EQ(effect->GetDuration(), duration) << root;
    // Each round first checks the state left by the round before and then changes it, so isRunning
    // must differ from what is about to be done. The first check comes before any play: the
    // timeline must not run yet, although its content says playAtStart.
    for (const bool plays : {true, false, true}) {
      Run(0.25);
      EXPECT_NE(isRunning(), plays) << root;
      plays ? effect->Play() : effect->Stop();
    }
  }
}

TEST_F(EffectsTest, ASecondPlayEndsTheFirstGivesWayOrJoinsIt) {
  for (const auto& [mode, sounds, playsOn] :
       {std::tuple("Interrupt", 2, true), {"Continue", 1, false}, {"Repeat", 2, true}}) {
    const Ref<Effect> effect = Combine(fmt::format(
        R"("SoundSource": {{}}, "SoundEffect": {{ "clip": "sounds/Tap.wav", "prevPlayChange": "{}" }})",
        mode));
    // The second play comes at 0.625, while the first sound lasts until 1, and the check at 1.25.
    // Under "Continue" the second play is ignored and all is over by then; otherwise the second
    // sound runs until 1.625.
    for (int plays = 0; plays < 2; ++plays) {
      effect->Play();
      Run(0.625);
    }
    EXPECT_EQ(speaker->All.size(), sounds) << mode;
    EXPECT_EQ(effect->IsPlaying(), playsOn) << mode;
  }
}

TEST_F(EffectsTest, SoundsFadeAndAreSilentWhenSwitchedOff) {
  for (
      const char* root :
      {R"("SoundSource": {}, "SoundFadeEffect": { "clip": "sounds/Rare.wav", "fadeOutDuration": 0, "playOnAwake": true })",
       R"("AudioTrigger": { "audioClip": "sounds/Rare.wav", "autoPlay": "OnActivation", "fadeOutOnDisable": true })"}) {
    SoundManager::SetSoundOn(false);
    Combine(root);
    EXPECT_THAT(speaker->All, testing::IsEmpty()) << root;

    // Has to come before Combine, because both kinds start by themselves as soon as the stage is
    // made.
    SoundManager::SetSoundOn(true);
    const Ref<Effect> effect = Combine(root);
    // The trigger is no effect, so its stage is destroyed instead, and the sound must fade out
    // even with its owner gone.
    effect ? effect->Stop() : stage.Destroy();
    Run(0.25);
    ASSERT_EQ(speaker->All.size(), 1) << root;
    // Half the volume after a quarter of a second fits an even fade over half a second. The
    // effect's fadeOutDuration of 0 therefore does not mean a sudden end.
    EXPECT_EQ(speaker->All[0].Volume, 0.5) << root;
    Run(0.375);
    EXPECT_TRUE(speaker->All[0].IsStopped) << root;
  }
}

TEST_F(EffectsTest, AButtonClicksAndAHeldFingerPlaysAnEffect) {
  Author(R"({ "Canvas": {}, "children": { "Go": { "template": "kit/MainButton", "rect": "fill",
    "PressedEffectTrigger": { "effect": ".", "holdTime": 0.5 },
    "SoundSource": {}, "SoundEffect": { "clip": "sounds/Coins.wav" } } } })");
  PointerEvent event;
  // Too short for the hold time of 0.5, so only the button's own click is heard.
  Tap(stage->Child("Go"));
  Run(1);
  ASSERT_EQ(speaker->All.size(), 1);
  EXPECT_EQ(speaker->All[0].Name, "sounds/Tap.wav");

  // Pressed without a release, and run for 0.625 seconds to get past the hold time.
  At<PressedEffectTrigger>("Go")->OnPress(event);
  Run(0.625);
  EXPECT_EQ(speaker->All.back().Name, "sounds/Coins.wav");
}
}  // namespace
}  // namespace Corvid
