// SoundManager: plays sound effects, while the user wants to hear them.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Engine {
class SoundClip;
class SoundSource;
}  // namespace Engine

namespace Corvid {
class SoundManager : public SceneSingleton<SoundManager> {
 public:
  void OnCreated() override;

  static bool IsSoundOn();
  static void SetSoundOn(bool on);
  // Plays the sound once, over whatever sounds already.
  static void Play(const std::shared_ptr<SoundClip>& clip);
  static void Play(const Ref<SoundSource>& source);

 private:
  Ref<SoundSource> audioSource;  // its volume is that of all effects
};
}  // namespace Corvid
