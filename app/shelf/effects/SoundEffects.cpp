/*
 * Plays clips through the sound source that Prepare finds or adds on the object, and answers their
 * length so that the effect counts as playing meanwhile. PlayClip serves the single and the random
 * clip; the fading effect drives the source itself, with one Ramp at a time moving the volume. Its
 * Stop doesn't cut the sound but starts the opposite fade.
 */
#include "app/shelf/effects/SoundEffects.h"

#include "app/core/device/SoundManager.h"
#include "engine/device/SoundSource.h"
#include "engine/motion/Animate.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(SoundEffect, FIELD(clip), BASE(Effect))
COMPONENT(RandomSoundEffect, FIELD(randomClips), FIELD(nonrepeatable), BASE(Effect))
COMPONENT(SoundFadeEffect, FIELD(clip), FIELD(fadeOutDuration), FIELD(fadeInDuration), FIELD(inverted),
          FIELD(fadeFromInitialVolume), METHOD(FadeIn), METHOD(FadeOut), BASE(Effect))

void SoundEffectBase::Prepare() {
  Check(GetObject()->Get<SoundSource>(), "Audio");
  audio = GetObject()->GetOrAdd<SoundSource>();
  audio->SetLoop(false);
}

IEffect::Seconds SoundEffectBase::LengthOf(const Clip& clip) {
  return clip ? Seconds(clip->GetLength()) : std::nullopt;
}

void SoundEffectBase::PlayClip(const Clip& clip, double repeatVolume) {
  if (!clip || !audio || !SoundManager::IsSoundOn()) return;
  // Goes past the source, so the clip already playing there isn't cut off.
  if (prevPlayChange == PrevPlayChange::Repeat) return Sound::PlayOnce(clip, repeatVolume);
  audio->Stop();
  audio->SetClip(clip);
  if (audio->IsActive()) audio->Play();
}

void SoundEffectBase::StopClip() {
  audio.Try(&SoundSource::Stop);
  Effect::Stop();
}

// ---- SoundEffect

void SoundEffect::Prepare() {
  CheckThat(bool(clip), "clip");
  SoundEffectBase::Prepare();
}

IEffect::Seconds SoundEffect::PlayEffect() {
  if (audio) PlayClip(clip, audio->GetVolume());
  return GetDuration();
}

// ---- RandomSoundEffect

void RandomSoundEffect::Prepare() {
  CheckThat(!randomClips.empty() && !std::ranges::count(randomClips, Clip()), "randomClips");
  SoundEffectBase::Prepare();
}

IEffect::Seconds RandomSoundEffect::PlayEffect() {
  const Clip next = GetNextClip();
  // The peeked clip is the one GetDuration tells of; using it up lets the next be drawn. The
  // length is taken from the clip below, as GetDuration would already draw the next one.
  draw.UseUp();
  PlayClip(next, 1);
  return LengthOf(next);
}

// ---- SoundFadeEffect

void SoundFadeEffect::Prepare() {
  CheckThat(bool(clip), "clip");
  SoundEffectBase::Prepare();
  // Read before a fade has changed the volume, as FadeOut rises to this value.
  defaultVolume = audio->GetVolume();
}

void SoundFadeEffect::OnEnabled() {
  if (std::exchange(playOnEnable, false)) Play();
}

IEffect::Seconds SoundFadeEffect::PlayEffect() {
  inverted ? FadeIn() : FadeOut();
  return GetDuration();
}

void SoundFadeEffect::Stop() {
  Effect::Stop();
  inverted ? FadeOut() : FadeIn();
}

void SoundFadeEffect::FadeIn() {
  fadeRun.Stop();
  playOnEnable = false;
  if (!IsActive() || !audio || !audio->IsPlaying()) return;
  const double from = fadeFromInitialVolume ? defaultVolume : audio->GetVolume();
  // The minimum keeps the fade from beginning louder than now: a default of 1 and a present 0.4
  // start at 0.4.
  fadeRun.Start(&SoundFadeEffect::Ramp, std::min(from, audio->GetVolume()), 0., fadeInDuration);
}

void SoundFadeEffect::FadeOut() {
  if (!audio || !clip) return;
  // A hidden object can't play, so the wish is kept until OnEnabled; FadeIn drops it.
  playOnEnable = !IsActive();
  if (playOnEnable) return;
  fadeRun.Stop();
  // Starts the clip over from silence. In the other modes a clip still playing at 0.3 rises from
  // 0.3 instead.
  if (!audio->IsPlaying() || prevPlayChange == PrevPlayChange::Interrupt) {
    audio->Stop();
    audio->SetVolume(0);
    audio->SetClip(clip);
    if (audio->IsActive()) SoundManager::Play(audio);
  }
  fadeRun.Start(&SoundFadeEffect::Ramp, audio->GetVolume(), defaultVolume, fadeOutDuration);
}

Task<> SoundFadeEffect::Ramp(double from, double to, double seconds) {
  co_await Animate(seconds, Ease::Type::Linear, [source = audio, from, to](double share) {
    source.Try(&SoundSource::SetVolume, from + (to - from) * share);
  });
  // A source faded to silence is stopped, so the next FadeOut begins the clip anew.
  if (to <= 0) audio.Try(&SoundSource::Stop);
}
}  // namespace Corvid
