// SoundSource: plays one clip, as often as it is told. Its time goes by the frames, heard or not.
#pragma once
#include "engine/device/Sound.h"
#include "engine/scene/Component.h"

namespace Engine {
class SoundSource final : public Component {
 public:
  const std::shared_ptr<SoundClip>& GetClip() const { return clip; }
  void SetClip(std::shared_ptr<SoundClip> value);  // stops
  double GetLength() const { return clip ? clip->GetLength() : 0; }
  double GetVolume() const { return volume; }
  void SetVolume(double value);
  bool IsLoop() const { return loops; }
  void SetLoop(bool value);
  bool IsMute() const { return isMute; }  // its time goes on
  void SetMute(bool value);
  double GetTime() const;
  void SetTime(double value);

  void Play();   // from its time on; when it plays already, from the start
  void Pause();  // keeps its time
  void Stop();   // so does hiding it
  bool IsPlaying() const;

 private:
  void OnDisabled() override { Stop(); }
  double GetLoudness() const { return isMute ? 0 : volume; }
  void Put(double toTime, bool plays);

  std::shared_ptr<SoundClip> clip;
  double volume = 1;
  bool loops = false, isMute = false;
  bool isPlaying = false;        // and has not come to its end since
  double time = 0, begunAt = 0;  // where it was, and when
  int heard = 0;                 // the device's number
};
}  // namespace Engine
