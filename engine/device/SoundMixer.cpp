// The loudspeakers of this machine. The device mixes the clips on a thread of its own, and another one opens
// and closes it, so no frame waits for it.
//
// An open device takes silence all the time, which costs about as much as an app at rest: after some seconds
// without a sound it is closed, and opened again with the next touch.
#include <SDL2/SDL.h>
#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/device/Sound.h"
#include "engine/scene/Loop.h"

namespace Engine::Sound {
namespace {
// All clips are kept as they are mixed. SDL makes of it what the device takes.
constexpr int RATE = 44100;
constexpr Uint8 CHANNELS = 2;
constexpr SDL_AudioFormat FORMAT = AUDIO_S16SYS;
constexpr size_t FRAME = CHANNELS * SDL_AUDIO_BITSIZE(FORMAT) / 8;  // bytes

size_t ToBytes(double seconds) {
  return size_t(std::max(0.0, seconds) * RATE) * FRAME;
}

struct Wave final : Samples {
  std::vector<Uint8> Bytes;
};

std::vector<Uint8> Decode(const std::string& bytes) {
  SDL_AudioSpec kind;
  Uint8* read = nullptr;
  Uint32 size = 0;
  if (!SDL_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1, &kind, &read, &size)) return {};
  std::vector<Uint8> decoded(read, read + size);
  SDL_FreeWAV(read);
  SDL_AudioCVT change;
  if (SDL_BuildAudioCVT(&change, kind.format, kind.channels, kind.freq, FORMAT, CHANNELS, RATE) < 0)
    return {};
  decoded.resize(size * size_t(change.len_mult));
  change.buf = decoded.data();
  change.len = int(size);
  if (SDL_ConvertAudio(&change) != 0) return {};
  decoded.resize(size_t(change.len_cvt));
  return decoded;
}

// A clip that sounds.
struct Voice {
  int Number;
  std::shared_ptr<const Wave> What;
  size_t At;  // the byte that comes next
  int Volume;
  bool Loops;
  double Since = RealTime();

  bool IsOver() const { return At >= What->Bytes.size(); }

  // Goes on by so many bytes. `hear` gets them part by part, with what has gone by before each.
  template <class Function>
  void Advance(size_t bytes, Function hear) {
    for (size_t done = 0; done < bytes && !IsOver();) {
      const size_t part = std::min(bytes - done, What->Bytes.size() - At);
      hear(done, What->Bytes.data() + At, part);
      done += part;
      At += part;
      if (Loops && IsOver()) At = 0;
    }
  }
};

class Mixer final : public Device {
 public:
  std::shared_ptr<const Samples> Read(const std::string& name, const std::string& bytes) override {
    auto wave = std::make_shared<Wave>();
    wave->Name = name;
    wave->Bytes = Decode(bytes);
    wave->Length = double(wave->Bytes.size() / FRAME) / RATE;
    if (wave->Bytes.empty())
      Log(LogLevel::Error, fmt::format("The sound {} can't be read: {}", name, SDL_GetError()));
    return wave;
  }

  int Play(std::shared_ptr<const Samples> samples, double from, double volume, bool loops) override {
    static constexpr size_t MOST = 64;  // more make noise
    auto wave = std::static_pointer_cast<const Wave>(std::move(samples));
    const std::lock_guard lock(mutex);
    if (wave->Bytes.empty() || voices.size() >= MOST) return 0;
    const size_t at = loops ? ToBytes(from) % wave->Bytes.size() : ToBytes(from);
    voices.push_back({++lastNumber, std::move(wave), at, ToVolume(volume), loops});
    isWanted = true;  // the next frame may be a while off
    wantedChanged.notify_one();
    return lastNumber;
  }

  void SetVolume(int playing, double volume) override {
    const std::lock_guard lock(mutex);
    for (Voice& voice : voices)
      if (voice.Number == playing) voice.Volume = ToVolume(volume);
  }
  void Stop(int playing) override {
    const std::lock_guard lock(mutex);
    std::erase_if(voices, [playing](const Voice& voice) { return voice.Number == playing; });
  }

  // Once a frame. A finger that touches the screen has the device opened: it is ready when the finger leaves
  // and the tap sounds.
  void Tend() {
    static constexpr double SILENCE = 5;  // seconds
    const double now = RealTime(), passed = now - std::exchange(tendedAt, now);
    const std::lock_guard lock(mutex);
    if (!isOpen) PassUnheard(passed);
    if (!voices.empty() || SDL_GetMouseState(nullptr, nullptr) != 0) busyAt = now;
    std::erase_if(voices, std::mem_fn(&Voice::IsOver));
    isWanted = now - busyAt < SILENCE;
    wantedChanged.notify_one();
  }

 private:
  static int ToVolume(double volume) { return int(std::lround(volume * SDL_MIX_MAXVOLUME)); }

  // Sounds go on by the frames while no device is open. Those that begin late have lost what is over by then.
  void PassUnheard(double seconds) {
    static constexpr double MOMENT = 0.1;  // seconds that a sound waits for the device
    for (Voice& voice : voices)
      if (tendedAt - voice.Since > MOMENT) voice.Advance(ToBytes(seconds), [](auto...) {});
  }

  // Opens and closes the device as it is wanted.
  void KeepDevice(const std::stop_token& token) {
    std::unique_lock lock(mutex);
    SDL_AudioDeviceID device = 0;
    bool isKept = false;
    const auto keep = [&](bool value) {
      isKept = value;
      isOpen = false;
      lock.unlock();
      if (value)
        device = Open();
      else
        Close(device);
      lock.lock();
      isOpen = value && device != 0;
    };
    while (wantedChanged.wait(lock, token, [&] { return isWanted != isKept; })) keep(isWanted);
    if (isKept) keep(false);
    SDL_TLSCleanup();  // its last error
  }

  // Answers 0 where there are no loudspeakers.
  SDL_AudioDeviceID Open() {
    static constexpr Uint16 DELAY = 1024;  // frames mixed at a time
    const auto mix = [](void* self, Uint8* to, int size) {
      static_cast<Mixer*>(self)->Mix(to, size_t(size));
    };
    const SDL_AudioSpec spec{.freq = RATE,
                             .format = FORMAT,
                             .channels = CHANNELS,
                             .samples = DELAY,
                             .callback = mix,
                             .userdata = this};
    SDL_AudioInit(nullptr);  // not SDL_InitSubSystem, whose counts are the main thread's
    const SDL_AudioDeviceID device = SDL_OpenAudioDevice(nullptr, 0, &spec, nullptr, 0);
    if (device == 0) Log(LogLevel::Info, fmt::format("Nothing can be heard here: {}", SDL_GetError()));
    SDL_PauseAudioDevice(device, 0);
    return device;
  }
  static void Close(SDL_AudioDeviceID device) {
    SDL_CloseAudioDevice(device);
    SDL_AudioQuit();
  }

  void Mix(Uint8* to, size_t bytes) {
    std::memset(to, 0, bytes);
    const std::lock_guard lock(mutex);
    for (Voice& voice : voices)
      voice.Advance(bytes, [&](size_t done, const Uint8* heard, size_t part) {
        SDL_MixAudioFormat(to + done, heard, FORMAT, Uint32(part), voice.Volume);
      });
  }

  std::mutex mutex;  // over the four below; nobody holds it for long
  std::condition_variable_any wantedChanged;
  std::vector<Voice> voices;
  bool isWanted = false, isOpen = false;

  double tendedAt = RealTime(), busyAt = RealTime();
  int lastNumber = 0;
  std::jthread keeper{[this](const std::stop_token& token) { KeepDevice(token); }};  // the first to go
};

std::weak_ptr<Mixer> present;
const bool mixerJoined = Loop::Join(Loop::Stage::Input, [] {
  if (const auto mixer = present.lock()) mixer->Tend();
});
}  // namespace

std::shared_ptr<Device> MakeMixer() {
  const auto mixer = std::make_shared<Mixer>();
  present = mixer;
  return mixer;
}
}  // namespace Engine::Sound
