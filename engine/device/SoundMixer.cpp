// The loudspeakers of this machine. Where there are none, sounds are mixed for nobody. An open device mixes
// silence all the time, which takes about as much as an app at rest: after some seconds without a sound it is
// closed, and opened again with the next touch.
#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>
#include <fmt/format.h>
#include <future>

#include "engine/base/Log.h"
#include "engine/base/Queue.h"
#include "engine/base/Time.h"
#include "engine/device/Sound.h"
#include "engine/scene/Loop.h"

namespace Engine::Sound {
namespace {
// Held while a worker opens or closes the sound device, when the mixer may be told nothing.
std::mutex changing;

class Output : public std::enable_shared_from_this<Output> {
 public:
  Output() {
    Open(SDL_AUDIO_ALLOW_FREQUENCY_CHANGE | SDL_AUDIO_ALLOW_CHANNELS_CHANGE);
    Mix_QuerySpec(&rate, &format, &channels);
  }
  ~Output() {
    if (!isOpen) return;
    Close();
    Mix_Quit();
  }
  Output(const Output&) = delete;

  size_t SizeOfFrame() const { return size_t(channels) * SDL_AUDIO_BITSIZE(format) / 8; }
  int GetRate() const { return rate; }

  bool IsAwake() {
    if (state == State::Waking && waking.wait_for(std::chrono::seconds(0)) == std::future_status::ready)
      state = State::Awake;
    return state == State::Awake && isOpen;
  }
  // Falling asleep and waking return at once, for a worker closes and opens the device. Only a silent device
  // may fall asleep, since that cuts off all sounds.
  void FallAsleep() {
    if (!IsAwake()) return;
    state = State::Asleep;
    RunOnPool(LANE, Guarded([this] {
                isOpen = false;
                Close();
              }),
              [self = shared_from_this()] {});
  }
  void Wake() {
    if (state != State::Asleep) return;
    state = State::Waking;
    const auto opened = std::make_shared<std::promise<void>>();
    waking = opened->get_future();
    RunOnPool(LANE, Guarded([this, opened] {
                Open(0);  // clips are in its format
                opened->set_value();
              }),
              [self = shared_from_this()] {});
  }
  void AwaitWaking() {
    Wake();
    if (!IsAwake() && waking.valid()) waking.wait();
  }

 private:
  enum class State { Asleep, Waking, Awake };
  static constexpr int DELAY = 1024;  // frames mixed at a time
  static constexpr char LANE[] = "sound";

  static std::function<void()> Guarded(std::function<void()> change) {
    return [change = std::move(change)] {
      const std::lock_guard lock(changing);
      change();
    };
  }

  void Open(int allowedChanges) {
    const auto open = [&] {
      return SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 &&
             Mix_OpenAudioDevice(rate, format, channels, DELAY, nullptr, allowedChanges) == 0;
    };
    isOpen = open();
    if (isOpen) return;
    Log(LogLevel::Info, fmt::format("Nothing can be heard here: {}", SDL_GetError()));
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
    isOpen = open();
    SDL_ResetHint(SDL_HINT_AUDIODRIVER);
  }
  static void Close() {
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
  }

  std::atomic<bool> isOpen = false;
  State state = State::Awake;
  std::future<void> waking;
  int rate = 44100, channels = 2;
  Uint16 format = MIX_DEFAULT_FORMAT;
};

// Freeing samples stops the channels that play them, so the device must not open or close meanwhile.
struct Freeing {
  void operator()(Mix_Chunk* chunk) const {
    const std::lock_guard lock(changing);
    Mix_FreeChunk(chunk);
  }
};
using Chunk = std::unique_ptr<Mix_Chunk, Freeing>;

struct Wave final : Samples {
  std::shared_ptr<Output> Out;  // closed when the last of them is gone
  Chunk Whole;
};

class Mixer final : public Device {
 public:
  Mixer() { present = this; }
  ~Mixer() override { present = nullptr; }

  std::shared_ptr<const Samples> Read(const std::string& name, const std::string& bytes) override {
    if (!output) output = std::make_shared<Output>();
    output->AwaitWaking();
    silentSince = RealTime();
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
    if (!wave->Whole) return 0;
    output->Wake();
    Wanted wanted{++lastNumber, std::move(wave), from, volume, loops};
    if (output->IsAwake()) return Begin(std::move(wanted)) ? lastNumber : 0;
    waiting.push_back(std::move(wanted));
    return lastNumber;
  }

  void SetVolume(int playing, double volume) override {
    for (Wanted& wanted : waiting)
      if (wanted.Number == playing) wanted.Volume = volume;
    if (const int channel = ChannelOf(playing); channel >= 0) Mix_Volume(channel, VolumeOf(volume));
  }
  void Stop(int playing) override {
    std::erase_if(waiting, [playing](const Wanted& wanted) { return wanted.Number == playing; });
    if (const int channel = ChannelOf(playing); channel >= 0) Mix_HaltChannel(channel);
  }

  // A finger that touches the screen wakes the device: it is ready when the finger leaves and the tap sounds.
  static void Step() {
    if (present && present->output) present->Tend();
  }

 private:
  struct Wanted {
    int Number;
    std::shared_ptr<const Wave> What;
    double From, Volume;
    bool Loops;
  };
  // The sound that one channel plays.
  struct Voice {
    int number = 0;
    std::shared_ptr<const Wave> wave;
    std::vector<Uint8> turned;
    Chunk part;

    // A loop that begins in the midst of a sound goes on with the part before.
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

  void Tend() {
    static constexpr double SILENCE = 5;  // seconds
    if (SDL_GetMouseState(nullptr, nullptr) != 0) {
      output->Wake();
      silentSince = RealTime();
    }
    if (!output->IsAwake()) return;
    for (Wanted& wanted : std::exchange(waiting, {})) Begin(std::move(wanted));
    if (Mix_Playing(-1) > 0) silentSince = RealTime();
    if (RealTime() - silentSince < SILENCE) return;
    voices.clear();
    output->FallAsleep();
  }

  bool Begin(Wanted wanted) {
    const int channel = FindChannel();
    if (channel < 0) return false;
    Voice& voice = voices[size_t(channel)];
    voice = Voice{.number = wanted.Number, .wave = std::move(wanted.What)};
    voice.Cut(wanted.From, wanted.Loops);
    Mix_Volume(channel, VolumeOf(wanted.Volume));
    Mix_PlayChannel(channel, voice.part.get(), wanted.Loops ? -1 : 0);
    silentSince = RealTime();
    return true;
  }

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

  static inline Mixer* present = nullptr;

  std::shared_ptr<Output> output;
  std::vector<Voice> voices;
  std::vector<Wanted> waiting;  // until the device is awake
  double silentSince = RealTime();
  int lastNumber = 0;
};
const bool mixerJoined = Loop::Join(Loop::Stage::Input, &Mixer::Step);
}  // namespace

std::shared_ptr<Device> MakeMixer() {
  return std::make_shared<Mixer>();
}
}  // namespace Engine::Sound
