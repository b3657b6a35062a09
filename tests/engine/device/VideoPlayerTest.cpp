// VideoPlayer: the sandbox's own films played, repeated and heard, and files that are none.
#include <gtest/gtest.h>
#include <thread>

#include "engine/device/Http.h"
#include "engine/device/SoundSource.h"
#include "engine/device/VideoPlayer.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/scene/Loop.h"
#include "engine/scene/SceneObject.h"
#include "sandbox/assets/CardClip.h"

namespace Engine {
namespace {
// Serves a generated clip from a routed host name and waits for the player by stepping the main
// loop. Open() starts the film and returns once it is prepared, has failed or the wait runs out;
// the tests then seek, let it end, or swap the served status and bytes. The route reads both
// members at each request, so they must be set before Open().
class VideoPlayerTest : public testing::Test {
 protected:
  VideoPlayerTest() {
    Http::Route("films.example", [this](const Http::Request&) { return Http::Answer::Of(status, file); });
    player->Sound = player->GetObject()->Add<SoundSource>();
    player->Ended.Add(player, [this] { ++ends; });
    player->Failed.Add(player, [this](std::string why) { failure = why; });
  }
  ~VideoPlayerTest() override { Loop::End(); }

  // No time passes for the film.
  static bool Reach(const std::function<bool()>& condition) {
    // The sleep leaves other threads time to work. After 20,000 rounds, at least 20 seconds, the
    // wait gives up.
    for (int i = 0; i < 20'000 && !condition(); ++i) {
      Loop::Step(0);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return condition();
  }
  bool Open() {
    // A reason left from an earlier try would end the wait at once.
    failure.clear();
    player->SetAddress("https://films.example/one.mp4");
    player->Play();
    Reach([&] { return player->IsPrepared() || !failure.empty(); });
    return player->IsPrepared();
  }

  const Ref<VideoPlayer> player = SceneObject::Make("Film")->Add<VideoPlayer>();
  std::string file = Sandbox::DrawCardClip({.Id = "voss-20", .Surname = "Voss"}, 46, 64), failure;
  int status = 200, ends = 0;
};

TEST_F(VideoPlayerTest, ShowsTheFrameOfItsTimeWithItsSoundAndEndsOrRepeats) {
  ASSERT_TRUE(Open()) << failure;
  EXPECT_EQ(player->GetTexture()->GetWidth(), 46);
  EXPECT_DOUBLE_EQ(player->GetLength(), 3);
  EXPECT_NEAR(player->Sound->GetLength(), 3, 0.01);
  EXPECT_TRUE(player->Sound->IsPlaying());

  // The clip has 20 frames a second: 2.5 s is frame 50, 1 s is frame 20, and the last one of 3 s
  // is 59.
  player->SetTime(2.5);
  EXPECT_TRUE(Reach([&] { return player->GetFrame() == 50; }));
  player->SetTime(1);
  EXPECT_TRUE(Reach([&] { return player->GetFrame() == 20; }));

  for (const bool repeats : {true, false}) {
    player->Loop = repeats;
    // A hundredth of a second before the end, so that one step crosses it. Ended is raised whether
    // the film repeats or not, hence two in the end.
    player->SetTime(2.99);
    Loop::Step();
    EXPECT_EQ(player->IsPlaying(), repeats);
    EXPECT_TRUE(Reach([&] { return player->GetFrame() == (repeats ? 0 : 59); }));
  }
  EXPECT_EQ(ends, 2);
  EXPECT_FALSE(player->Sound->IsPlaying());
}

TEST_F(VideoPlayerTest, WhatIsNoFilmFailsWithAReason) {
  // A copy, since the loop overwrites file.
  const std::string whole = file;
  for (const auto& [answer, bytes] :
       {std::pair{404, whole}, {200, ""}, {200, "<html>"}, {200, whole.substr(0, whole.size() / 2)}}) {
    status = answer;
    file = bytes;
    EXPECT_FALSE(Open());
    EXPECT_NE(failure, "");
    EXPECT_FALSE(player->IsPlaying());
  }
}
}  // namespace
}  // namespace Engine
