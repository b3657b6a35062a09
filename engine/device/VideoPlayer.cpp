/*
 * Runs a film through background tasks. Prepare starts Open, which fetches or reads the film and
 * decodes its first picture and its sound; after that OnFrame moves the time on and starts
 * ShowPresentFrame when the picture lags behind. `working` holds the one task under way, and after
 * their wait both tasks check that their run is still current, because Release may have dropped it
 * meanwhile.
 */
#include "engine/device/VideoPlayer.h"

#include "engine/base/Queue.h"
#include "engine/base/Time.h"
#include "engine/device/Files.h"
#include "engine/device/Film.h"
#include "engine/device/Http.h"
#include "engine/device/SoundSource.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/scene/ComponentTable.h"

namespace Engine {
COMPONENT(VideoPlayer, FIELD(address), FIELD(clip), FIELD(Loop, "loop"), FIELD(Sound, "sound"), METHOD(Play),
          METHOD(Pause))

namespace {
constexpr double TIMEOUT = 120;  // seconds: films are large

// What a worker has decoded, or the error that kept it from that.
struct Decoded {
  std::shared_ptr<Film> Of;
  std::optional<Film::Frame> Frame;
  std::string Sound, Error;
};

// Turns a runtime_error of the work into Error, so the waiting coroutine has just one result to
// look at.
template <class Work>
Task<Decoded> Decode(Work work) {
  return Background([work = std::move(work)]() mutable -> Decoded {
    try {
      return work();
    } catch (const std::runtime_error& error) {
      return {.Error = error.what()};
    }
  });
}

Task<Decoded> OpenFilm(std::string address, std::string clip, std::stop_token token) {
  Http::Answer answer;
  if (clip.empty()) answer = co_await Http::Send({.Address = address, .Timeout = TIMEOUT}, token);
  // For a clip nothing is sent, so this relies on a fresh Answer counting as Success.
  if (answer.Kind != Http::Result::Success) co_return Decoded{.Error = answer.Error};
  const Files::Path file = clip.empty() ? Files::Path() : Files::GetContentFolder() / clip;
  co_return co_await Decode([file, bytes = std::move(answer.Bytes)]() mutable {
    const auto film =
        std::make_shared<Film>(file.empty() ? std::move(bytes) : Files::Read(file).value_or(""));
    return Decoded{film, film->ReadFrame(0), film->ReadSound()};
  });
}
}  // namespace

void VideoPlayer::SetAddress(std::string value) {
  Release();
  address = std::move(value);
  clip.clear();
}

void VideoPlayer::SetClip(std::string value) {
  Release();
  clip = std::move(value);
  address.clear();
}

void VideoPlayer::Release() {
  work.Forget();
  working = {};
  film = nullptr;
  texture = nullptr;
  time = shownTime = frame = 0;
  isPlaying = false;
  Sound.Try(&SoundSource::SetClip, nullptr);
}

void VideoPlayer::Prepare() {
  if (!film && working.IsDone()) working = Open(work.Begin());
}

Task<> VideoPlayer::Open(Latest::Run run) {
  Decoded opened = co_await OpenFilm(address, clip, run.Token());
  if (!run.IsCurrent() || IsGone()) co_return;
  if (!opened.Of) {
    isPlaying = false;
    // This task is still running here, so `working` is emptied first: otherwise Prepare, called by
    // a handler of Failed, would do nothing.
    working = {};
    co_return Failed.Raise(opened.Error);
  }
  film = std::move(opened.Of);
  texture = Texture::Make(std::move(opened.Frame->Pixels));
  if (!opened.Sound.empty())
    Sound.Try(&SoundSource::SetClip, SoundClip::Make(address + clip, std::move(opened.Sound)));
  // Play may have come before the film did; the sound starts now.
  Sync();
  Ready.Raise({double(texture->GetWidth()), double(texture->GetHeight())});
}

void VideoPlayer::Play() {
  if (IsPlaying()) return;
  isPlaying = true;
  if (film && time >= GetLength()) time = 0;
  Prepare();
  Sync();
}

void VideoPlayer::Pause() {
  isPlaying = false;
  Sync();
}

double VideoPlayer::GetLength() const {
  return film ? film->GetLength() : 0;
}

void VideoPlayer::SetTime(double value) {
  // Without a film the length is 0, and so is the time.
  time = std::clamp(value, 0., GetLength());
  Sync();
}

// The sound runs by itself, and only follows when the film's time jumps.
void VideoPlayer::Sync() {
  if (!Sound) return;
  Sound->Pause();
  Sound->SetTime(time);
  if (IsPlaying() && IsActive() && Sound->IsActive()) Sound->Play();
}

void VideoPlayer::OnFrame() {
  if (!film) return;
  if (isPlaying) time += FrameTime();
  const bool isAtEnd = isPlaying && time >= GetLength();
  if (isAtEnd) {
    isPlaying = Loop;
    // At 10.02 of 10 seconds a loop goes on at 0.02; otherwise SetTime clamps to 10.
    SetTime(Loop ? std::fmod(time, GetLength()) : time);
  }
  // While a picture is being decoded the time runs on, and the next decoding takes the time
  // reached by then.
  if (time != shownTime && working.IsDone()) working = ShowPresentFrame(work.Begin());
  if (isAtEnd) Ended.Raise();
}

Task<> VideoPlayer::ShowPresentFrame(Latest::Run run) {
  shownTime = time;
  // The worker has its own hold on the film, which Release may drop meanwhile.
  Decoded decoded =
      co_await Decode([film = film, time = time] { return Decoded{.Frame = film->ReadFrame(time)}; });
  if (!run.IsCurrent() || IsGone()) co_return;
  if (!decoded.Error.empty()) {
    Pause();
    // Keeps OnFrame from trying the same time again.
    shownTime = time;
    co_return Failed.Raise(decoded.Error);
  }
  if (!decoded.Frame) co_return;
  frame = decoded.Frame->Number;
  texture->Replace(std::move(decoded.Frame->Pixels));
}
}  // namespace Engine
