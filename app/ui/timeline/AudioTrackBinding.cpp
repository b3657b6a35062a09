/*
 * Steers one sound source on behalf of a timeline track, and copes with a source that isn't set.
 */
#include "app/ui/timeline/AudioTrackBinding.h"

#include "app/core/device/SoundManager.h"
#include "engine/device/SoundSource.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(AudioTrackBinding, FIELD(volume), FIELD(audioSource))

std::shared_ptr<SoundClip> AudioTrackBinding::GetAudioClip() const {
  return audioSource ? audioSource->GetClip() : nullptr;
}

bool AudioTrackBinding::IsPlaying() const {
  return audioSource && audioSource->IsPlaying();
}

void AudioTrackBinding::SetLevel(double level) {
  // The level is a share of the component's own volume: 0.5 of a volume of 0.8 gives 0.4.
  audioSource.Try(&SoundSource::SetVolume, volume * level);
}

void AudioTrackBinding::Play(double time) {
  // This also returns when there is no source, so the lines below can use it unchecked.
  if (!GetAudioClip()) return;
  audioSource->Stop();
  audioSource->SetTime(std::clamp(time, 0., audioSource->GetLength()));
  SoundManager::Play(audioSource);
}

void AudioTrackBinding::Stop() {
  audioSource.Try(&SoundSource::Stop);
}
}  // namespace Corvid
