/*
 * Plays a clip or a sound source if it exists and the user's setting for sound effects is on. Both
 * forms of Play pass through MayPlay, and the setting itself is kept by AppSettings.
 */
#include "app/core/device/SoundManager.h"

#include "app/core/settings/AppSettings.h"
#include "engine/device/SoundSource.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(SoundManager)

static bool MayPlay(bool isThere) {
  // Checked before the setting, so a missing sound is reported even while sound is off.
  if (!isThere) Log(LogLevel::Warning, "Audio clip is null, and cannot be played.");
  return isThere && SoundManager::IsSoundOn();
}

void SoundManager::OnCreated() {
  audioSource = GetObject()->GetOrAdd<SoundSource>();
}

bool SoundManager::IsSoundOn() {
  return AppSettings::GetValueForSetting(AppSettings::SOUND_EFFECT_ENABLED);
}

void SoundManager::SetSoundOn(bool on) {
  AppSettings::SetValueForSetting(AppSettings::SOUND_EFFECT_ENABLED, on);
}

void SoundManager::Play(const std::shared_ptr<SoundClip>& clip) {
  // Without an instance there is no source to take the volume from, and the clip plays at 1.
  if (MayPlay(bool(clip))) Sound::PlayOnce(clip, Instance() ? Instance()->audioSource->GetVolume() : 1);
}

void SoundManager::Play(const Ref<SoundSource>& source) {
  if (MayPlay(bool(source))) source->Play();
}
}  // namespace Corvid
