// Sounds: their times by the frames, what reaches the loudspeakers, and clips as they are stored.
#include <fstream>
#include <gmock/gmock.h>

#include "engine/base/records/FieldTable.h"
#include "engine/device/Files.h"
#include "engine/device/Recording.h"
#include "engine/device/SoundSource.h"
#include "engine/scene/Loop.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
namespace {
class SoundTest : public testing::Test {
 protected:
  SoundTest() {
    std::filesystem::create_directories(folder);
    Files::SetContentFolder(folder);
    WriteWave("Tap.wav", 0.5);
    source = SceneObject::Make("Box")->Add<SoundSource>();
  }
  ~SoundTest() override {
    Loop::End();
    Files::SetContentFolder("content");
    std::filesystem::remove_all(folder);
  }
  // One level all the time, from -128 to 127, with 8000 samples of a byte each second.
  void WriteWave(const std::string& name, double seconds, int level = 0) {
    const auto size = std::uint32_t(8000 * seconds);
    const auto number = [](std::uint32_t value, int bytes) {
      return std::string(reinterpret_cast<const char*>(&value), size_t(bytes));
    };
    std::ofstream(folder / name) << "RIFF" << number(36 + size, 4) << "WAVEfmt " << number(16, 4)
                                 << number(1, 2) << number(1, 2) << number(8000, 4) << number(8000, 4)
                                 << number(1, 2) << number(8, 2) << "data" << number(size, 4)
                                 << std::string(size, char(128 + level));
  }

  Ref<SoundSource> source;
  const std::filesystem::path folder =
      std::filesystem::path(testing::TempDir()) / ("sound" + std::to_string(getpid()));
};

TEST_F(SoundTest, ASourceKeepsItsTime) {
  const auto speaker = std::make_shared<RecordingLoudspeaker>();
  Sound::Use(speaker);
  source->Play();
  EXPECT_FALSE(source->IsPlaying()) << "it has no clip";
  source->SetClip(SoundClip::Load("Tap.wav"));
  source->SetVolume(0.5);
  source->Play();
  Loop::Step(0.25);
  EXPECT_EQ(source->GetTime(), 0.25);
  source->SetMute(true);
  EXPECT_EQ(speaker->All.back().Volume, 0);
  source->SetMute(false);
  source->Pause();
  EXPECT_TRUE(speaker->All.back().IsStopped);
  Loop::Step(2);
  EXPECT_EQ(source->GetTime(), 0.25);
  source->Play();
  EXPECT_EQ(speaker->All.back().From, 0.25);
  EXPECT_EQ(speaker->All.back().Volume, 0.5);
  Loop::Step(0.75);
  EXPECT_FALSE(source->IsPlaying());
  EXPECT_EQ(source->GetTime(), 0);

  source->SetLoop(true);
  source->SetTime(0.5);
  source->Play();
  Loop::Step(0.75);
  EXPECT_EQ(source->GetTime(), 0.25);
  EXPECT_TRUE(speaker->All.back().Loops);
  Sound::PlayOnce(source->GetClip(), 0.25);
  EXPECT_EQ(speaker->All.size(), 4u);
  EXPECT_FALSE(speaker->All[2].IsStopped) << "one sounds over the other";
  source.Show(false);
  EXPECT_TRUE(speaker->All[2].IsStopped);
  EXPECT_FALSE(source->IsPlaying());
}

TEST_F(SoundTest, ThisMachinePlaysWhatContentNames) {
  std::ofstream(folder / "Noise.ogg") << "no sound";
  EXPECT_EQ(SoundClip::Load("None.wav"), nullptr);
  EXPECT_EQ(SoundClip::Load("Noise.ogg")->GetLength(), 0);
  const auto tap = SoundClip::Load("Tap.wav");
  EXPECT_EQ(SoundClip::Load("Tap.wav"), tap);
  EXPECT_NEAR(tap->GetLength(), 0.5, 0.001);
  for (int i = 0; i < 99; ++i) Sound::PlayOnce(tap);
  source->SetClip(tap);
  source->SetLoop(true);
  source->SetTime(0.3);
  source->Play();
  EXPECT_TRUE(source->IsPlaying());
  Loop::Step(0.3);
  EXPECT_NEAR(source->GetTime(), 0.1, 0.001);
}

// Opened by the next sound, until the test ends.
class Driver {
 public:
  explicit Driver(const char* name) { setenv("SDL_AUDIODRIVER", name, 1); }
  ~Driver() { setenv("SDL_AUDIODRIVER", usual.c_str(), 1); }

 private:
  const std::string usual = getenv("SDL_AUDIODRIVER");
};

TEST_F(SoundTest, TheLoudspeakersGetAllThatSoundsAtOnce) {
  const Driver driver("disk");
  setenv("SDL_DISKAUDIOFILE", (folder / "heard").c_str(), 1);
  WriteWave("Long.wav", 60, 64);
  WriteWave("Short.wav", 0.01, 32);
  Sound::PlayOnce(SoundClip::Load("Long.wav"), 0.5);
  source->SetClip(SoundClip::Load("Short.wav"));
  source->SetLoop(true);
  source->SetTime(source->GetLength());  // it goes on from its beginning
  source->Play();
  const auto hears = [this](int level) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
    std::int16_t last = 0;
    while (std::chrono::steady_clock::now() < end) {
      Loop::Step(0.001);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      std::ifstream heard(folder / "heard", std::ios::binary);
      heard.seekg(-int(sizeof(last)), std::ios::end);
      heard.read(reinterpret_cast<char*>(&last), sizeof(last));
      if (std::abs(last - level * 256) <= 100) return;
    }
    ADD_FAILURE() << "the loudspeakers got " << last / 256 << " at last, not " << level;
  };
  hears(32 + 32);
  source->SetVolume(0.25);
  hears(32 + 8);
  source->Stop();
  hears(32);
}

TEST_F(SoundTest, SoundsPassWhereNoDeviceOpens) {
  const Driver driver("none");
  auto tap = SoundClip::Load("Tap.wav");
  const std::weak_ptr<const Sound::Samples> samples = tap->GetSamples();
  Sound::PlayOnce(std::exchange(tap, nullptr));
  Loop::Step(0.3);
  EXPECT_FALSE(samples.expired());
  Loop::Step(0.3);
  EXPECT_TRUE(samples.expired());
}
}  // namespace
}  // namespace Engine
