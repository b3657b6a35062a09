// Effects that sound, through the source on their object. With sounds switched off they last as long,
// unheard.
#pragma once
#include "app/ui/effects/Effect.h"
#include "app/ui/effects/RandomDraw.h"

namespace Engine {
class SoundClip;
class SoundSource;
}  // namespace Engine

namespace Corvid {
class SoundEffectBase : public Effect {
 protected:
  using Clip = std::shared_ptr<SoundClip>;

  // Gives its object a source if that has none.
  void Prepare() override;
  static Seconds LengthOf(const Clip& clip);
  // From its start; in the mode Repeat over what sounds already, at this volume.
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
  void FadeOut();  // out of it

 private:
  void Prepare() override;
  void OnEnabled() override;
  Seconds PlayEffect() override;
  Task<> Ramp(double from, double to, double seconds);

  Clip clip;
  double fadeOutDuration = 0.5, fadeInDuration = 0.5;
  bool inverted = false;
  bool fadeFromInitialVolume = false;  // else it dies away from where it is

  double defaultVolume = 1;
  bool playOnEnable = false;
  Routine fadeRun{this};
};
}  // namespace Corvid
