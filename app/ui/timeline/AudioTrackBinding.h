// AudioTrackBinding: what an AudioTrack is bound to: a source of sound, and how loud it is at most.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Engine {
class SoundClip;
class SoundSource;
}  // namespace Engine

namespace Corvid {
class AudioTrackBinding final : public Component {
 public:
  std::shared_ptr<SoundClip> GetAudioClip() const;
  bool IsPlaying() const;
  // From 0 to 1.
  void SetLevel(double level);
  // Plays the clip from this time on, if the user wants to hear sounds.
  void Play(double time);
  void Stop();

 private:
  double volume = 1;
  Ref<SoundSource> audioSource;
};
}  // namespace Corvid
