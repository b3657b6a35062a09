// Sound: clips from files of content, and what makes them heard. For more than one tap see SoundSource.
#pragma once
#include <memory>
#include <string>

#include "engine/base/records/Json.h"

namespace Engine {
class Reading;

namespace Sound {
// A clip as the device plays it.
struct Samples {
  std::string Name;
  double Length = 0;  // in seconds; 0 when it can't be read

  virtual ~Samples() = default;
};
}  // namespace Sound

// A file is a single clip, however many name it: "sounds/Tap.wav".
class SoundClip {
 public:
  // Null when there is no such file under content/.
  static std::shared_ptr<SoundClip> Load(const std::string& path);
  // Makes a clip from the bytes of a sound file.
  static std::shared_ptr<SoundClip> Make(std::string name, std::string bytes);

  const std::string& GetName() const { return name; }
  double GetLength() const { return GetSamples()->Length; }
  // The samples are read when they are first wanted.
  const std::shared_ptr<const Sound::Samples>& GetSamples() const;

 private:
  std::string name, bytes;  // without bytes they are read from the file
  mutable std::shared_ptr<const Sound::Samples> samples;
  mutable int device = 0;  // the device that has read the samples
};
void ReadValue(std::shared_ptr<SoundClip>& value, const Json& json, Reading& reading);
void WriteValue(const std::shared_ptr<SoundClip>& value, Json& json);

namespace Sound {
// Plays the clip over whatever sounds already. Volumes go from 0 to 1.
void PlayOnce(const std::shared_ptr<SoundClip>& clip, double volume = 1);

class Device {
 public:
  virtual ~Device() = default;
  virtual std::shared_ptr<const Samples> Read(const std::string& name, const std::string& bytes) = 0;
  // Answers a number for what sounds now, which is never used again. 0 when the sound can't be heard.
  virtual int Play(std::shared_ptr<const Samples> samples, double from, double volume, bool loops) = 0;
  virtual void SetVolume(int playing, double volume) = 0;
  virtual void Stop(int playing) = 0;
};
Device& GetDevice();
// Puts another device in place of this machine's loudspeakers, until the app ends.
void Use(std::shared_ptr<Device> device);
// This machine's loudspeakers, which are opened by the first clip that is wanted.
std::shared_ptr<Device> MakeMixer();
}  // namespace Sound
}  // namespace Engine
