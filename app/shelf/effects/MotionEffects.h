// Effects that start what moves by itself: an animation, sparks, a timeline. Ready for feedback that moves.
#pragma once
#include "app/shelf/effects/Effect.h"

namespace Engine {
class Particles;
class TimelinePlayer;
}  // namespace Engine

namespace Corvid {
// Plays the first state of an animator, which stands still at all other times.
class AnimationEffect final : public Effect {
 public:
  Seconds GetDuration() override;
  void Stop() override;

 private:
  void Prepare() override;
  Seconds PlayEffect() override;

  Ref<Animator> animationToPlay;
};

class ParticleEffect final : public Effect {
 public:
  Seconds GetDuration() override;
  void Stop() override;

 private:
  void Prepare() override;
  Seconds PlayEffect() override;

  Ref<Particles> emitter;
};

class PlayableDirectorEffect final : public Effect {
 public:
  Seconds GetDuration() override;
  void Stop() override;

 private:
  void Prepare() override;
  Seconds PlayEffect() override;

  Ref<TimelinePlayer> playableDirector;
};
}  // namespace Corvid
