// Recording: stand-ins for the device that note what they were asked, for tests.
//
//   const auto browser = std::make_shared<RecordingBrowser>();
//   Browser::Use(browser);
#pragma once
#include <vector>

#include "engine/device/Browser.h"
#include "engine/device/Http.h"
#include "engine/device/Phone.h"
#include "engine/device/Preferences.h"
#include "engine/device/Share.h"
#include "engine/device/Sound.h"
#include "engine/device/Tilt.h"
#include "engine/scene/Delivery.h"

namespace Engine {
struct RecordingBrowser : Browser::Device {
  std::vector<std::string> Opened;
  // Answers true, so the caller goes on as if the page had opened.
  bool Show(const std::string& address) override {
    Opened.push_back(address);
    return true;
  }
};

// Gives every request the same answer. Http::Route leads hosts to a function instead.
struct RecordingCarrier : Http::Carrier {
  std::vector<Http::Request> Sent;
  Http::Answer Reply = Http::Answer::Of(200, "");
  bool Online = true;

  // This is no coroutine itself: the request is in Sent as soon as Send is called, before anybody
  // awaits the answer. The stop token is ignored, so a stopped request is answered too.
  Task<Http::Answer> Send(Http::Request request, std::stop_token) override {
    Sent.push_back(std::move(request));
    // The reply is a parameter, not a capture, because the coroutine outlives this lambda and
    // keeps its own copy of parameters. Changing Reply afterwards affects later requests alone.
    const auto later = [](Http::Answer reply) -> Task<Http::Answer> {
      co_await NextFrame();
      co_return reply;
    };
    return later(Reply);
  }
  bool IsOnline() override { return Online; }
};

// Has something to load for every label, until that was loaded without an error.
struct RecordingDelivery : Delivery {
  std::int64_t Pending = 1 << 20;
  std::string Error;
  std::vector<std::string> Downloaded;

  Task<std::int64_t> PendingSize(std::string label) override {
    // A label counts as loaded once it is in Downloaded. Until then the size stays Pending,
    // 1,048,576 unless a test sets another.
    co_return std::ranges::count(Downloaded, label) ? 0 : Pending;
  }
  Task<Result> Download(std::string label, Progress progress) override {
    if (progress) progress(0.5);
    co_await NextFrame();
    // Error is read after the frame has passed, so a test can still set it while the download is
    // under way. A failed label isn't added to Downloaded and remains pending.
    if (!Error.empty()) co_return Result{.Error = Error};
    Downloaded.push_back(label);
    if (progress) progress(1);
    co_return Result{.IsComplete = true};
  }
};

// Type isn't overridden, so this phone is a "Handheld" as in the base class.
struct RecordingPhone : Phone::Device {
  int MemoryNow = 4000, KeyboardHeightNow = 0, Buzzes = 0;
  int Memory() override { return MemoryNow; }
  std::string Model() override { return "Model"; }
  std::string System() override { return "System"; }
  std::string SystemVersion() override { return "System 1"; }
  void Buzz() override { ++Buzzes; }
  int KeyboardHeight() override { return KeyboardHeightNow; }
};

// What was stored last is what Load gives next, so a second ValueStore with the same keeper sees
// the values of the first. Stored counts the writes: two changes before one StoreChanges raise it
// by one.
struct RecordingKeeper : ValueKeeper {
  KeptValues Values;
  int Stored = 0;
  KeptValues Load() override { return Values; }
  void Store(const KeptValues& values) override {
    Values = values;
    ++Stored;
  }
};

struct RecordingLoudspeaker : Sound::Device {
  struct Played {
    std::string Name;
    double From, Volume;
    bool Loops, IsStopped = false;
  };
  std::vector<Played> All;
  // Set it before a clip is first read, since the clip keeps its samples for as long as the device
  // stays.
  double Length = 1;  // of every clip

  std::shared_ptr<const Sound::Samples> Read(const std::string& name, const std::string&) override {
    auto samples = std::make_shared<Sound::Samples>();
    samples->Name = name;
    samples->Length = Length;
    return samples;
  }
  int Play(std::shared_ptr<const Sound::Samples> samples, double from, double volume, bool loops) override {
    All.push_back({samples->Name, from, volume, loops});
    // The number is the place in All plus one: the first sound gets 1, and 0 keeps its meaning of
    // not heard. Stopped sounds stay in All, so numbers aren't used twice. SetVolume and Stop
    // subtract the one again, and at() throws for a number that was not given out.
    return int(All.size());
  }
  void SetVolume(int playing, double volume) override { All.at(size_t(playing) - 1).Volume = volume; }
  void Stop(int playing) override { All.at(size_t(playing) - 1).IsStopped = true; }
};

struct RecordingShareSheet : Share::Device {
  std::vector<Share::Request> Shown;
  Share::Result Answer;

  Task<Share::Result> Show(Share::Request request) override {
    Shown.push_back(std::move(request));
    // The answer is passed as a parameter so that the coroutine holds its own copy, whatever
    // happens to Answer later.
    return [](Share::Result answer) -> Task<Share::Result> { co_return answer; }(Answer);
  }
};

struct RecordingSensor : Tilt::Sensor {
  Tilt::Sample Now;
  bool On = false;
  void SetOn(bool on) override { On = on; }
  // Gives Now even while On is false; it is Tilt::Read that checks for that.
  Tilt::Sample Read() override { return Now; }
};
}  // namespace Engine
