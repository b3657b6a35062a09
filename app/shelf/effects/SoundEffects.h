// Effects that sound, through the source on their object. With sounds switched off they last as long,
// unheard. Ready for feedback that sounds.
#pragma once
#include "app/shelf/effects/Effect.h"
#include "app/shelf/effects/RandomDraw.h"

namespace Engine {
class SoundClip;
class SoundSource;
}  // namespace Engine

namespace Corvid {
class SoundEffectBase : public Effect {
 protected:
  using Clip = std::shared_ptr<SoundClip>;

  // Gives the object a sound source if it has none.
  void Prepare() override;
  static Seconds LengthOf(const Clip& clip);
  // Plays the clip from its start. In the mode Repeat it sounds over what plays already, at `repeatVolume`.
  void PlayClip(const Clip& clip, double repeatVolume);
  void StopClip();

  Ref<SoundSource> audio;
};

class SoundEffect final : public SoundEffectBase {
 public:
  Seconds GetDuration() override { return LengthOf(clip); }
  void Stop() override { StopClip(); }

 private:
  void Prepare() override;
  Seconds PlayEffect() override;

  Clip clip;
};

class RandomSoundEffect final : public SoundEffectBase {
 public:
  Seconds GetDuration() override { return LengthOf(GetNextClip()); }
  void Stop() override { StopClip(); }
  Clip GetNextClip() { return draw.Peek(randomClips, nonrepeatable); }

 private:
  void Prepare() override;
  Seconds PlayEffect() override;

  std::vector<Clip> randomClips;
  bool nonrepeatable = false;

  RandomDraw draw;
};

// Playing lets its clip swell, stopping lets it die away; inverted, the other way round.
class SoundFadeEffect final : public SoundEffectBase {
 public:
  Seconds GetDuration() override { return LengthOf(clip); }
  void Stop() override;

  void FadeIn();   // into silence
  void FadeOut();  // out of silence

 private:
  void Prepare() override;
  void OnEnabled() override;
  Seconds PlayEffect() override;
  Task<> Ramp(double from, double to, double seconds);

  Clip clip;
  double fadeOutDuration = 0.5, fadeInDuration = 0.5;
  bool inverted = false;
  bool fadeFromInitialVolume = false;  // otherwise the clip dies away from its present volume

  double defaultVolume = 1;
  bool playOnEnable = false;
  Routine fadeRun{this};
};
}  // namespace Corvid
