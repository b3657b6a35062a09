// The loudspeakers of this machine. Where there are none, sounds are mixed for nobody.
#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>
#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/device/Sound.h"

namespace Engine::Sound {
namespace {
class Output {
 public:
  Output() {
    if (Open()) return;
    Log(LogLevel::Info, fmt::format("Nothing can be heard here: {}", SDL_GetError()));
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
    Open();
    SDL_ResetHint(SDL_HINT_AUDIODRIVER);
  }
  ~Output() {
    if (!isOpen) return;
    Mix_CloseAudio();
    Mix_Quit();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
  }
  Output(const Output&) = delete;

  size_t SizeOfFrame() const { return size_t(channels) * SDL_AUDIO_BITSIZE(format) / 8; }
  int GetRate() const { return rate; }

 private:
  bool Open() {
    static constexpr int RATE = 44100, STEREO = 2, DELAY = 1024;  // frames mixed at a time
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
    isOpen = Mix_OpenAudio(RATE, MIX_DEFAULT_FORMAT, STEREO, DELAY) == 0;
    if (isOpen)
      Mix_QuerySpec(&rate, &format, &channels);
    else
      SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return isOpen;
  }

  bool isOpen = false;
  int rate = 1, channels = 1;
  Uint16 format = MIX_DEFAULT_FORMAT;
};

// Whoever frees samples stops what plays them.
struct Freeing {
  void operator()(Mix_Chunk* chunk) const { Mix_FreeChunk(chunk); }
};
using Chunk = std::unique_ptr<Mix_Chunk, Freeing>;

struct Wave final : Samples {
  std::shared_ptr<Output> Out;  // closed when the last of them is gone
  Chunk Whole;
};

class Mixer final : public Device {
 public:
  std::shared_ptr<const Samples> Read(const std::string& name, const std::string& bytes) override {
    if (!output) output = std::make_shared<Output>();
    auto wave = std::make_shared<Wave>();
    wave->Name = name;
    wave->Out = output;
    if (SDL_RWops* stream = SDL_RWFromConstMem(bytes.data(), int(bytes.size()))) {
      wave->Whole.reset(Mix_LoadWAV_RW(stream, 0));  // told to close it, it forgets to after a mistake
      SDL_RWclose(stream);
    }
    if (wave->Whole)
      wave->Length = double(wave->Whole->alen / output->SizeOfFrame()) / output->GetRate();
    else
      Log(LogLevel::Error, fmt::format("The sound {} can't be read: {}", name, Mix_GetError()));
    return wave;
  }

  int Play(std::shared_ptr<const Samples> samples, double from, double volume, bool loops) override {
    auto wave = std::static_pointer_cast<const Wave>(std::move(samples));
    const int channel = wave->Whole ? FindChannel() : -1;
    if (channel < 0) return 0;
    Voice& voice = voices[size_t(channel)];
    voice = Voice{.number = ++lastNumber, .wave = std::move(wave)};
    voice.Cut(from, loops);
    Mix_Volume(channel, VolumeOf(volume));
    Mix_PlayChannel(channel, voice.part.get(), loops ? -1 : 0);
    return voice.number;
  }

  void SetVolume(int playing, double volume) override {
    if (const int channel = ChannelOf(playing); channel >= 0) Mix_Volume(channel, VolumeOf(volume));
  }
  void Stop(int playing) override {
    if (const int channel = ChannelOf(playing); channel >= 0) Mix_HaltChannel(channel);
  }

 private:
  // What one channel plays.
  struct Voice {
    int number = 0;
    std::shared_ptr<const Wave> wave;
    std::vector<Uint8> turned;
    Chunk part;

    // A loop that begins in its midst ends with what lies before.
    void Cut(double from, bool loops) {
      const Mix_Chunk& whole = *wave->Whole;
      const size_t frame = wave->Out->SizeOfFrame();
      const size_t start = std::min<size_t>(size_t(from * wave->Out->GetRate()) * frame, whole.alen);
      Uint8* samples = whole.abuf + start;
      Uint32 size = whole.alen - Uint32(start);
      if (loops && start > 0) {
        turned.assign(samples, samples + size);
        turned.insert(turned.end(), whole.abuf, samples);
        samples = turned.data();
        size = whole.alen;
      }
      part.reset(Mix_QuickLoad_RAW(samples, size));
    }
  };

  static int VolumeOf(double volume) { return int(std::lround(volume * MIX_MAX_VOLUME)); }

  int FindChannel() {
    static constexpr size_t MOST = 64;  // more make noise
    for (size_t i = 0; i < voices.size(); ++i)
      if (!Mix_Playing(int(i))) return int(i);
    if (voices.size() == MOST) return -1;
    voices.emplace_back();
    Mix_AllocateChannels(int(voices.size()));
    return int(voices.size()) - 1;
  }
  int ChannelOf(int playing) const {
    const auto found = std::ranges::find(voices, playing, &Voice::number);
    return playing == 0 || found == voices.end() ? -1 : int(found - voices.begin());
  }

  std::shared_ptr<Output> output;
  std::vector<Voice> voices;
  int lastNumber = 0;
};
}  // namespace

std::shared_ptr<Device> MakeMixer() {
  return std::make_shared<Mixer>();
}
}  // namespace Engine::Sound
