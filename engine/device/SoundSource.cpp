/*
 * Plays one clip and works out its position from the clock, without asking the device. Changes of
 * clip, time, looping or playing go through Put, which stops the current sound, notes the new time
 * and the clock, and starts the device again if the clip is to play.
 */
#include "engine/device/SoundSource.h"

#include "engine/scene/ComponentTable.h"

namespace Engine {
COMPONENT(SoundSource, PROPERTY(Clip), PROPERTY(Volume), FLAG(Loop), FLAG(Mute), METHOD(Play), METHOD(Pause),
          METHOD(Stop))

bool SoundSource::IsPlaying() const {
  // The flag stays set when a clip runs out, so the end is found by comparing times.
  return isPlaying && (loops || time + RealTime() - begunAt < GetLength());
}

double SoundSource::GetTime() const {
  if (!isPlaying) return time;
  const double now = time + RealTime() - begunAt;
  // With a clip of 2 seconds, 5 seconds after a start from 0 give 1. Without looping they give 0,
  // so the next Play begins at the start.
  if (loops) return std::fmod(now, GetLength());
  return now < GetLength() ? now : 0;
}

// A sound that plays can't jump to another time: it stops, and begins anew from there.
void SoundSource::Put(double toTime, bool plays) {
  if (heard) Sound::GetDevice().Stop(std::exchange(heard, 0));
  time = toTime;
  begunAt = RealTime();
  // Without a clip the length is 0, so the next line doesn't reach a null clip.
  isPlaying = plays && GetLength() > 0;
  if (isPlaying) heard = Sound::GetDevice().Play(clip->GetSamples(), time, GetLoudness(), loops);
}

void SoundSource::SetClip(std::shared_ptr<SoundClip> value) {
  if (clip == value) return;
  Stop();
  clip = std::move(value);
}

void SoundSource::SetVolume(double value) {
  volume = std::clamp(value, 0.0, 1.0);
  if (heard) Sound::GetDevice().SetVolume(heard, GetLoudness());
}

void SoundSource::SetMute(bool value) {
  isMute = value;
  SetVolume(volume);
}

void SoundSource::SetLoop(bool value) {
  if (loops == value) return;
  // Time and playing are read before loops changes, because both depend on it.
  const double now = GetTime();
  const bool plays = IsPlaying();
  loops = value;
  Put(now, plays);
}

void SoundSource::SetTime(double value) {
  Put(std::clamp(value, 0.0, GetLength()), IsPlaying());
}

void SoundSource::Play() {
  if (IsActive())
    Put(IsPlaying() ? 0 : GetTime(), true);
  else
    Log(LogLevel::Warning, "A sound source plays nothing while it is inactive", this);
}

void SoundSource::Pause() {
  Put(GetTime(), false);
}

void SoundSource::Stop() {
  Put(0, false);
}
}  // namespace Engine
