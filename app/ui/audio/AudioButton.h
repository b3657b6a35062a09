// AudioButton: the sound of the button on its object.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Engine {
class SoundClip;
}

namespace Corvid {
class AudioButton final : public Component {
 public:
  void PlaySound();

 private:
  void OnEnabled() override;

  std::shared_ptr<SoundClip> audioClip;
};
}  // namespace Corvid
