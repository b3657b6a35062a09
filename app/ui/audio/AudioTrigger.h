// AudioTrigger: plays a clip when its object is created or shown, or when content says so.
// AudioTriggerTempAudioSource: plays it for one that is to fade out when it is hidden, and so outlives it.
//
//   "AudioTrigger": { "audioClip": "sounds/Rare.wav", "autoPlay": "OnActivation", "fadeOutOnDisable": true }
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Component.h"

namespace Engine {
class SoundClip;
class SoundSource;
}  // namespace Engine

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(AutoPlay, None, OnCreation, OnActivation)

class AudioTrigger final : public Component {
 public:
  // Plays the clip once, to its end, even if the trigger's object is hidden meanwhile.
  void Play();
  // Plays the clip on a source of its own, which can fade.
  void PlayWithSource();

  const std::shared_ptr<SoundClip>& GetClip() const { return audioClip; }
  double GetDuration() const { return FadeDuration; }
  Ease::Type GetEasing() const { return easing; }

  bool FadeOutOnDisable = false;
  double FadeDuration = 0.5;
  Engine::Event<> TriggerDisabled;  // only raised with FadeOutOnDisable

 private:
  void OnCreated() override { PlayAt(AutoPlay::OnCreation); }
  void OnEnabled() override { PlayAt(AutoPlay::OnActivation); }
  void OnDisabled() override;
  void PlayAt(AutoPlay moment);

  std::shared_ptr<SoundClip> audioClip;
  AutoPlay autoPlay = AutoPlay::None;
  Ease::Type easing = Ease::Type::Linear;
};

class AudioTriggerTempAudioSource final : public Component {
 public:
  // The source destroys itself when the clip is over or has faded.
  static void CreateTempAudioSource(AudioTrigger& trigger);

 private:
  void Init(AudioTrigger& trigger);
  Task<> Play();
  void Fade();
  Task<> FadeAudio();

  Ref<SoundSource> source;
  double fadeDuration = 0;  // the trigger may be gone by then
  Ease::Type easing = Ease::Type::Linear;
  Routine fadeRoutine{this};
};
}  // namespace Corvid
