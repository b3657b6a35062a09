/*
 * Plays a clip through the sound manager at each click of the button on the same object, while
 * enabled.
 */
#include "app/ui/audio/AudioButton.h"

#include "app/core/device/SoundManager.h"
#include "engine/device/Sound.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(AudioButton, FIELD(audioClip), METHOD(PlaySound))

void AudioButton::OnEnabled() {
  const Ref<Button> button = GetObject()->Get<Button>();
  // Without a button nothing is connected, but content can still call PlaySound.
  if (Check(button, "button")) ListenWhileEnabled(button->Clicked, &AudioButton::PlaySound);
}

void AudioButton::PlaySound() {
  SoundManager::Play(audioClip);
}
}  // namespace Corvid
