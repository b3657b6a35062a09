/*
 * Finds clips by path, has their samples read when first needed and passes them to the current
 * sound device. GetDevice makes the mixer if no device is set. Use raises a device number, by
 * which a clip notices that its samples belong to an earlier device and reads them again.
 */
#include "engine/device/Sound.h"

#include "engine/base/Census.h"
#include "engine/base/records/Codec.h"
#include "engine/device/Files.h"
#include "engine/scene/Loop.h"

namespace Engine {
namespace Sound {
static std::shared_ptr<Device> device;
// Starts at 1 while a clip starts at 0, so the first GetSamples of a clip reads.
static int deviceNumber = 1;
static const bool soundJoined = Loop::AfterManagers([] { Use(nullptr); });

Device& GetDevice() {
  if (!device) device = MakeMixer();
  return *device;
}

void Use(std::shared_ptr<Device> other) {
  device = std::move(other);
  ++deviceNumber;
}

void PlayOnce(const std::shared_ptr<SoundClip>& clip, double volume) {
  if (clip) GetDevice().Play(clip->GetSamples(), 0, std::clamp(volume, 0.0, 1.0), false);
}
}  // namespace Sound

std::shared_ptr<SoundClip> SoundClip::Load(const std::string& path) {
  // Weak references let a clip go with its last user; a later Load of that path makes it anew.
  static std::map<std::string, std::weak_ptr<SoundClip>> known;
  std::weak_ptr<SoundClip>& entry = known[path];
  if (auto clip = entry.lock()) return clip;
  if (path.empty() || !Files::Has(Files::GetContentFolder() / path)) return nullptr;
  const auto clip = Make(path, "");
  entry = clip;
  return clip;
}

std::shared_ptr<SoundClip> SoundClip::Make(std::string name, std::string bytes) {
  const auto clip = std::make_shared<SoundClip>();
  clip->name = std::move(name);
  clip->bytes = std::move(bytes);
  return clip;
}

const std::shared_ptr<const Sound::Samples>& SoundClip::GetSamples() const {
  // Compares the clip's old number and stores the current one in a single step.
  if (std::exchange(device, Sound::deviceNumber) == Sound::deviceNumber) return samples;
  // A file that can't be read any more arrives as empty bytes. The mixer logs that and gives
  // samples of length 0.
  samples = Sound::GetDevice().Read(
      name, bytes.empty() ? Files::Read(Files::GetContentFolder() / name).value_or("") : bytes);
  Census<const Sound::Samples>::Note(samples);
  return samples;
}

void ReadValue(std::shared_ptr<SoundClip>& value, const Json& json, Reading& reading) {
  std::string path;
  if (!ReadText(path, json, reading)) return;
  value = SoundClip::Load(path);
  if (!value) reading.Expected("a sound's file under content/", json);
}
void WriteValue(const std::shared_ptr<SoundClip>& value, Json& json) {
  json = value ? Json(value->GetName()) : Json(nullptr);
}
}  // namespace Engine
