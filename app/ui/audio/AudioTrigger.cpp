/*
 * Plays a clip at the chosen moment, either directly through the sound manager or on a temporary
 * object that can fade. The trigger and that object are linked by TriggerDisabled alone: hiding
 * the trigger raises it, and the object answers by fading. Whichever ends first, clip or fade,
 * destroys the temporary object.
 */
#include "app/ui/audio/AudioTrigger.h"

#include "app/core/device/SoundManager.h"
#include "engine/device/SoundSource.h"
#include "engine/motion/Animate.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(AudioTrigger, FIELD(audioClip), FIELD(autoPlay), FIELD(FadeOutOnDisable, "fadeOutOnDisable"),
          FIELD(FadeDuration, "fadeDuration"), FIELD(easing), METHOD(Play), METHOD(PlayWithSource))
COMPONENT(AudioTriggerTempAudioSource)

void AudioTrigger::Play() {
  SoundManager::Play(audioClip);
}

void AudioTrigger::PlayWithSource() {
  audioClip ? AudioTriggerTempAudioSource::CreateTempAudioSource(*this) : Play();
}

void AudioTrigger::PlayAt(AutoPlay moment) {
  if (moment == autoPlay) FadeOutOnDisable ? PlayWithSource() : Play();
}

void AudioTrigger::OnDisabled() {
  if (FadeOutOnDisable) TriggerDisabled.Raise();
}

// ---- AudioTriggerTempAudioSource

void AudioTriggerTempAudioSource::CreateTempAudioSource(AudioTrigger& trigger) {
  // With sound off no object is made, so nothing has to be cleaned up.
  if (!SoundManager::IsSoundOn()) return;
  const Ref<SceneObject> object = SceneObject::Make("TempAudio_" + trigger.GetObject()->GetName());
  object->Add<AudioTriggerTempAudioSource>()->Init(trigger);
}

void AudioTriggerTempAudioSource::Init(AudioTrigger& trigger) {
  // Copied now, since the fade may run when the trigger can no longer be asked.
  fadeDuration = trigger.GetDuration();
  easing = trigger.GetEasing();
  Listen(trigger.TriggerDisabled, &AudioTriggerTempAudioSource::Fade);
  source = GetObject()->Add<SoundSource>();
  source->SetClip(trigger.GetClip());
  Run(&AudioTriggerTempAudioSource::Play);
}

Task<> AudioTriggerTempAudioSource::Play() {
  source->Play();
  co_await Delay(source->GetLength());
  Destroy();
}

void AudioTriggerTempAudioSource::Fade() {
  // A trigger hidden, shown and hidden again raises its event twice; the second must not restart a
  // fade under way.
  if (IsActive() && !fadeRoutine.IsRunning()) fadeRoutine.Start(&AudioTriggerTempAudioSource::FadeAudio);
}

Task<> AudioTriggerTempAudioSource::FadeAudio() {
  co_await Animate(fadeDuration, easing, [source = source, startVolume = source->GetVolume()](double share) {
    // Falls from the volume at the start of the fade: 0.8 is 0.6 at share 0.25. The clamp keeps an
    // overshooting easing from giving a negative volume.
    source.Try(&SoundSource::SetVolume, startVolume * (1 - std::clamp(share, 0., 1.)));
  });
  Destroy();
}
}  // namespace Corvid
