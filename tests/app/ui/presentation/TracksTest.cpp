// The app's kinds of timeline track: each moves, sounds or buzzes.
#include "app/core/device/SoundManager.h"
#include "engine/draw/space/Camera.h"
#include "engine/draw/space/Light.h"
#include "engine/draw/space/Mesh.h"
#include "engine/draw/space/Particles.h"
#include "engine/motion/Animator.h"
#include "engine/motion/TimelinePlayer.h"
#include "engine/ui/Picture.h"
#include "tests/app/ui/presentation/PresentationTest.h"

namespace Corvid {
namespace {
// Plays timelines written as JSON on a single object and reads what they did to it. Play stores
// the timeline, authors a player whose child "It" carries the given components, and starts it; a
// test then lets time run and looks at the components, the speaker or the phone. PlayAgain
// restarts the same player from a chosen time, so it can be used only after Play has set the
// player.
class TracksTest : public PresentationTest {
 protected:
  // All tracks named "It" are bound to the object with these components.
  void Play(const std::string& components, const std::string& tracks) {
    // The timeline is written first because the player authored next refers to it by name.
    Write("test/Timeline", R"({ "Timeline": { "tracks": [)" + tracks + "] } }");
    Author(R"({ "TimelinePlayer": { "timeline": "test/Timeline", "bindings": { "It": "It" } },
                "children": { "It": { )" +
           components + " } } }");
    player = At<TimelinePlayer>(".");
    player->Play();
  }
  void PlayAgain(double from) const {
    player->Stop();
    // The time is set between Stop and Play so that the new run begins at the given second and not
    // where the last one ended.
    player->SetTime(from);
    player->Play();
  }

  Ref<TimelinePlayer> player;
};

// Each track overrides a value that the object already has. While a clip fades in, the result lies
// between the found value and the clip's own.
TEST_F(TracksTest, PropertiesAreBlendedWithWhatWasFoundAndPutBack) {
  const std::string material = R"({ "values": { "_Glow": 1 } })";
  Play(R"("rect": "fill", "Camera": { "fieldOfView": 20, "order": 3 }, "Light": { "intensity": 1 },
          "Picture": { "color": "#000000", "material": )" +
           material + R"( }, "Mesh": { "materials": [)" + material + "] }",
       R"({ "kind": "CameraControlTrack", "name": "It",
            "clips": [{ "length": 2, "fadeIn": 2, "updateFieldOfView": true, "fieldOfView": 60 }] },
          { "kind": "LightControlTrack", "name": "It", "clips": [{ "length": 2, "fadeIn": 2, "intensity": 3 }] },
          { "kind": "ImageControlTrack", "name": "It", "clips": [{ "length": 2, "fadeIn": 2 }] },
          { "kind": "ImageMaterialControlTrack", "name": "It", "propertyName": "_Glow",
            "clips": [{ "length": 2, "floatValue": 4 }] },
          { "kind": "RendererMaterialControlTrack", "name": "It", "propertyName": "_Glow",
            "clips": [{ "length": 2, "fadeIn": 2, "floatValue": 5 }] })");
  // Read in the same order as the two expected lists below: field of view, order, light, colour,
  // picture material, mesh material.
  const auto shown = [&] {
    return std::vector<double>{At<Camera>("It")->GetFieldOfView(),
                               At<Camera>("It")->GetOrder(),
                               At<Light>("It")->GetIntensity(),
                               At<Picture>("It")->GetColor().R,
                               At<Picture>("It")->GetMaterial()->GetNumber("_Glow"),
                               At<Mesh>("It")->OwnMaterial()->GetNumber("_Glow")};
  };
  Run(1);
  // One second into a fade of two seconds the weight is a half: the field of view goes from 20
  // towards 60 and stands at 40, the light from 1 towards 3 at 2, the mesh's glow from 1 towards 5
  // at 3. The picture's glow has no fade and is 4 at once. The camera's order stays 3 because the
  // clip updates only the field of view.
  EXPECT_THAT(shown(), testing::ElementsAre(40, 3, 2, 0.25, 4, 3));
  // The player is removed in the middle of its clips, so the found values must come back without
  // the timeline reaching its end.
  stage->Remove(player);
  Run(0.125);
  EXPECT_THAT(shown(), testing::ElementsAre(20, 3, 1, 0, 1, 1));
}

TEST_F(TracksTest, ClipsSteerAnAnimatorInEveryPlay) {
  Write("test/Moves", R"({ "parameters": { "Progress": 0.0, "go": "trigger", "level": 0 },
                           "Rest": { "leave": { "Go": "go" } }, "Go": { "follow": "Progress" } })");
  Play(R"("Animator": { "animation": "test/Moves" })",
       R"({ "kind": "AnimatorTrack", "name": "It", "clips": [{ "length": 1, "trigger": "go" }] },
          { "kind": "StateMachineControlTrack", "name": "It", "clips": [{ "start": 1, "length": 1, "paramName": "Rest" }] })");
  std::vector<std::string> entered;
  // The listener is added before the first frame runs, so the animator's first entry into "Rest"
  // is recorded too.
  At<Animator>("It")->StateEntered.Add(&*stage, [&](const std::string& state) { entered.push_back(state); });
  for (int plays = 0; plays < 2; ++plays) {
    Run(0.5);
    // "Go" follows the Progress parameter, which the clip drives: 0.5 seconds of a one-second clip
    // give 0.5.
    EXPECT_EQ(At<Animator>("It")->GetProgress(), 0.5);
    // This passes the second clip, which starts at 1 and leads back to "Rest", and the end of the
    // timeline.
    Run(2);
    PlayAgain(0);
  }
  // The first "Rest" is the start; each of the two plays then adds "Go" and "Rest". The restart
  // after the second play adds nothing because no frame follows it.
  EXPECT_THAT(entered, testing::ElementsAre("Rest", "Go", "Rest", "Go", "Rest"));
}

// No clip here has a start, so within each track they run side by side and one half second tests
// them together.
TEST_F(TracksTest, ClipsSetAnAnimatorsParametersAndFadeASound) {
  Write("test/Moves", R"({ "parameters": { "f": 0.0, "b": false, "i": 0, "r": 0, "t": "trigger" },
                           "Rest": {}, "Go": {} })");
  Play(R"("Animator": { "animation": "test/Moves" },
          "SoundSource": { "clip": "sounds/Rare.wav" }, "AudioTrackBinding": { "audioSource": "." })",
       R"({ "kind": "StateMachineControlTrack", "name": "It", "clips": [
            { "length": 1, "animatorOption": "SetFloat", "paramName": "f", "floatValue": 0.5 },
            { "length": 1, "animatorOption": "SetBool", "paramName": "b", "boolValue": true },
            { "length": 1, "animatorOption": "SetInt", "paramName": "i", "intValue": 3 },
            { "length": 1, "animatorOption": "SetRandomInt", "paramName": "r", "randomintMin": 4, "randomintMax": 5 },
            { "length": 1, "animatorOption": "SetTrigger", "paramName": "t" },
            { "length": 1, "animatorOption": "PlayRandomClip", "randomClipName": "Go" }] },
          { "kind": "AudioTrack", "name": "It", "clips": [{ "length": 1 }, { "length": 1, "state": "Stop" }] })");
  Run(0.5);
  std::vector<double> values;
  for (const AnimationParameter& parameter : At<Animator>("It")->GetParameters())
    values.push_back(parameter.Value);
  // The values come in the order in which the parameters are declared. True reads as 1, the random
  // number from 4 to 5 is 4 because the upper bound is not drawn, and the trigger stays set at 1
  // because no state leaves by it.
  EXPECT_THAT(values, testing::ElementsAre(0.5, 1, 3, 4, 1));
  EXPECT_EQ(At<Animator>("It")->GetState(), "Go");
  // Half of the one-second Stop clip has passed, so the sound has faded to half its volume.
  EXPECT_EQ(speaker->All.at(0).Volume, 0.5);
}

TEST_F(TracksTest, SoundSparksAndBuzzBeginOnceAClipAndFollowASkip) {
  Play(
      R"("SoundSource": { "clip": "sounds/Rare.wav" }, "AudioTrackBinding": { "audioSource": ".", "volume": 0.5 },
          "Particles": { "playAtStart": false, "sparks": { "burst": 7, "life": [9, 9] }, "length": 5 })",
      R"({ "kind": "AudioTrack", "name": "It", "clips": [{ "start": 1, "length": 2 }] },
          { "kind": "ParticleTrack", "name": "It", "clips": [{ "start": 1, "length": 2 }] },
          { "kind": "VibrationTrack",
            "clips": [{ "start": 1, "length": 1 }, { "start": 2, "length": 1, "intensity": 0 }] })");
  // The clips began at 1 and many frames have fallen within them, yet each effect has started
  // once. The sparks live for 9 seconds, so all 7 of the burst can still be counted, and the
  // vibration clip with intensity 0 gives no buzz.
  Run(2.5);
  ASSERT_EQ(speaker->All.size(), 1);
  EXPECT_EQ(speaker->All[0].Volume, 0.5);
  EXPECT_EQ(At<Particles>("It")->CountSparks(), 7);
  EXPECT_EQ(phone->Buzzes, 1);

  // The skip lands inside clips that began at 1. After one more step the timeline is at 1.625, so
  // the sound must start 0.625 seconds in; the particles may differ by about one step.
  PlayAgain(1.5);
  Run(0.125);
  ASSERT_EQ(speaker->All.size(), 2);
  EXPECT_EQ(speaker->All[1].From, 0.625);
  EXPECT_NEAR(At<Particles>("It")->GetTime(), 0.625, 0.13);

  SoundManager::SetSoundOn(false);
  PlayAgain(0);
  Run(3);
  EXPECT_EQ(speaker->All.size(), 2);
  // The skip to 1.5 fell inside the first vibration clip and gave the second buzz; this full play
  // gives the third. Turning sound off silences the audio track only.
  EXPECT_EQ(phone->Buzzes, 3);
}
}  // namespace
}  // namespace Corvid
