// VideoPlayer: plays a film into a texture. Its time goes by the frames; pictures are decoded on the worker
// pool, and skipped where that can't keep up.
#pragma once
#include "engine/base/Latest.h"
#include "engine/base/math/Vector.h"
#include "engine/scene/Component.h"

namespace Engine {
class Film;
class SoundSource;
class Texture;

class VideoPlayer final : public Component {
 public:
  // A player has one of the two: an https address, or a file under content/.
  // Setting either drops what was prepared.
  const std::string& GetAddress() const { return address; }
  void SetAddress(std::string value);
  const std::string& GetClip() const { return clip; }
  void SetClip(std::string value);

  // Fetches and opens the film, unless that is done or under way. Ends in `Ready` or `Failed`.
  void Prepare();
  bool IsPrepared() const { return bool(film); }
  // Gives back the film and its picture.
  void Release();

  // Prepares the film if need be. Its time stands still while the player is inactive.
  void Play();
  void Pause();
  bool IsPlaying() const { return isPlaying && film; }
  bool Loop = false;
  Ref<SoundSource> Sound;  // through which the film is heard; to mute the film, mute this

  // All times are in seconds.
  double GetLength() const;
  double GetTime() const { return time; }
  void SetTime(double value);
  // The number of the picture in the texture. Once the film is ready, the texture has the first one.
  int GetFrame() const { return frame; }
  const std::shared_ptr<Texture>& GetTexture() const { return texture; }

  Event<Vector2> Ready;  // with its size in pixels
  Event<> Ended;         // also before each repetition
  Event<std::string> Failed;

  void OnEnabled() override { Sync(); }
  void OnFrame() override;

 private:
  Task<> Open(Latest::Run run);
  Task<> ShowPresentFrame(Latest::Run run);
  void Sync();

  std::string address, clip;
  std::shared_ptr<Film> film;
  std::shared_ptr<Texture> texture;
  Latest work;
  AnyTask working;  // opening or decoding
  double time = 0, shownTime = 0;
  int frame = 0;
  bool isPlaying = false;
};
}  // namespace Engine
