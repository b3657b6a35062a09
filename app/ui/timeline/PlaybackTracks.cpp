// The kinds of track that start and stop what plays by itself: a sound, sparks, the device's buzz. Content
// names them, code needn't. A time that is only shown starts no sound and no burst: a skip is quiet.
#include "app/core/device/SoundManager.h"
#include "app/core/device/VibrationManager.h"
#include "app/ui/timeline/AudioTrackBinding.h"
#include "engine/device/Sound.h"
#include "engine/draw/space/Particles.h"
#include "engine/motion/TrackKind.h"

namespace Corvid {

// This mixer picks one clip a frame, and tells when its playback has to begin anew.
class PlaybackMixer : public Mixer {
 public:
  void Started() override { playIndex = -1; }

  void Mix(const Ref<Object>&, const TimelineFrame& frame) final {
    static constexpr double TINY = 1e-6;  // sums of frame times may lack this much
    const int picked = Pick(frame);
    const bool hasJumped = previousTime + frame.Step + TINY < frame.Time;
    Drive(frame, picked < 0 ? nullptr : &frame.Inputs[picked], picked != playIndex || hasJumped);
    if (picked >= 0 && frame.Step <= 0) return;
    playIndex = picked;
    previousTime = frame.Time;
  }

 protected:
  virtual bool Plays(const TimelineFrame::Input& /*input*/) const { return true; }
  virtual void Drive(const TimelineFrame& frame, const TimelineFrame::Input* picked, bool isNew) = 0;

 private:
  int Pick(const TimelineFrame& frame) const {
    int picked = -1;
    for (int i = 0; frame.Playing && i < std::ssize(frame.Inputs); ++i) {
      if (frame.Inputs[i].Weight <= 0 || !Plays(frame.Inputs[i])) continue;
      if (picked >= 0) Log(LogLevel::Warning, "Multiple play clips found!");
      picked = i;
    }
    return picked;
  }

  int playIndex = -1;
  double previousTime = 0;
};

// ---- AudioTrack: bound to an AudioTrackBinding. A clip that says "Stop" fades out the one it overlaps.

BOOST_DEFINE_ENUM_CLASS(AudioState, Stop, Play)

struct AudioClipBehaviour : TimelineClip {
  AudioState State = AudioState::Play;
};

class AudioMixerBehaviour final : public PlaybackMixer {
 public:
  AudioMixerBehaviour(const Ref<AudioTrackBinding>& binding, bool stopOnComplete)
      : audioBinding(binding), stopOnComplete(stopOnComplete) {}

  void Paused() override { audioBinding.Try(&AudioTrackBinding::Stop); }
  void Ended() override { Paused(); }

 private:
  bool Plays(const TimelineFrame::Input& input) const override {
    return input.As<AudioClipBehaviour>().State == AudioState::Play;
  }

  void Drive(const TimelineFrame& frame, const TimelineFrame::Input* picked, bool isNew) override {
    if (!audioBinding || !audioBinding->GetAudioClip()) return;
    audioBinding->SetLevel(GetLevel(frame));
    if (!picked || !SoundManager::IsSoundOn()) return audioBinding->Stop();
    const double elapsed = frame.Time - picked->Clip->Start;
    const bool isOver = elapsed >= audioBinding->GetAudioClip()->GetLength();
    if (stopOnComplete && (isOver || frame.Time == frame.Length)) return audioBinding->Stop();
    if (frame.Step <= 0 || !audioBinding->IsActive()) return;
    if (isNew || (!isOver && !audioBinding->IsPlaying())) audioBinding->Play(elapsed);
  }

  double GetLevel(const TimelineFrame& frame) const {
    double level = 0, fade = 1;
    for (const TimelineFrame::Input& input : frame.Inputs)
      if (Plays(input))
        level += input.Weight;
      else if (input.Weight > 0)
        fade *= 1 - input.Clip->ShareAt(frame.Time);
    return std::min(1., level) * fade;
  }

  Ref<AudioTrackBinding> audioBinding;
  bool stopOnComplete;
};

class AudioTrack final : public TrackOf<AudioClipBehaviour> {
 public:
  bool stopOnComplete = true;

  std::unique_ptr<Mixer> MakeMixer(TimelinePlayer&, const Ref<Object>& bound) const override {
    return std::make_unique<AudioMixerBehaviour>(ComponentOfBinding<AudioTrackBinding>(bound),
                                                 stopOnComplete);
  }
};

RECORD(AudioClipBehaviour, FIELD(State, "state"), BASE(TimelineClip))
TRACK_KIND(AudioTrack, FIELD(stopOnComplete))

// ---- ParticleTrack: sparks are born while a clip lasts. Without `stopOnComplete` a clip that reaches the
// timeline's end lets them go on, after a skip too.

class ParticleMixerBehaviour final : public PlaybackMixer {
 public:
  ParticleMixerBehaviour(const Ref<Particles>& binding, bool stopOnComplete)
      : particleBinding(binding), stopOnComplete(stopOnComplete) {}

  void Paused() override {
    if (stopOnComplete) Stop();
  }
  void Ended() override { Stop(); }

 private:
  void Drive(const TimelineFrame& frame, const TimelineFrame::Input* picked, bool isNew) override {
    if (!picked || (stopOnComplete && frame.Time == frame.Length)) return Stop();
    if (!particleBinding || !particleBinding->IsActive()) return;
    const bool wasSkipped = frame.Time == frame.Length && !particleBinding->IsPlaying();
    if (frame.Step > 0 ? isPlaying && !isNew : !wasSkipped) return;
    particleBinding->Simulate(frame.Time - picked->Clip->Start);
    particleBinding->Play();
    isPlaying = true;
  }

  void Stop() {
    if (std::exchange(isPlaying, false)) particleBinding.Try(&Particles::Stop);
  }

  Ref<Particles> particleBinding;
  bool stopOnComplete, isPlaying = false;
};

class ParticleTrack final : public TrackOf<TimelineClip> {
 public:
  bool stopOnComplete = true;

  std::unique_ptr<Mixer> MakeMixer(TimelinePlayer&, const Ref<Object>& bound) const override {
    return std::make_unique<ParticleMixerBehaviour>(ComponentOfBinding<Particles>(bound), stopOnComplete);
  }
};

TRACK_KIND(ParticleTrack, FIELD(stopOnComplete))

// ---- VibrationTrack: one buzz for each clip that is entered, unless its intensity is 0. It needs no
// binding.

struct VibrationClipBehaviour : TimelineClip {
  float intensity = 1;
};

class VibrationMixerBehaviour final : public PlaybackMixer {
  bool Plays(const TimelineFrame::Input& input) const override {
    return input.As<VibrationClipBehaviour>().intensity > 0;
  }
  void Drive(const TimelineFrame& frame, const TimelineFrame::Input* picked, bool isNew) override {
    if (picked && isNew && frame.Step > 0)
      VibrationManager::Vibrate(picked->As<VibrationClipBehaviour>().intensity);
  }
};

class VibrationTrack final : public TrackOf<VibrationClipBehaviour> {
  std::unique_ptr<Mixer> MakeMixer(TimelinePlayer&, const Ref<Object>&) const override {
    return std::make_unique<VibrationMixerBehaviour>();
  }
};

RECORD(VibrationClipBehaviour, FIELD(intensity), BASE(TimelineClip))
TRACK_KIND(VibrationTrack)
}  // namespace Corvid
