/*
 * Starts an animator, a particle emitter or a timeline and answers its length, which the base
 * class waits for while the effect counts as playing. Each Stop halts the component first and then
 * ends the waiting run through Effect::Stop. A missing component gives no duration, so such a play
 * is over at once.
 */
#include "app/shelf/effects/MotionEffects.h"

#include "engine/draw/space/Particles.h"
#include "engine/motion/Animator.h"
#include "engine/motion/TimelinePlayer.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(AnimationEffect, FIELD(animationToPlay), BASE(Effect))
COMPONENT(ParticleEffect, FIELD(emitter), BASE(Effect))
COMPONENT(PlayableDirectorEffect, FIELD(playableDirector), BASE(Effect))

// ---- AnimationEffect

static const Animation::State* FirstStateOf(const Ref<Animator>& animator) {
  // The pointer leads into the animation's own list, so use it at once and don't keep it.
  if (!animator || !animator->GetAnimation() || animator->GetAnimation()->GetStates().empty()) return nullptr;
  return &animator->GetAnimation()->GetStates().front();
}

void AnimationEffect::Prepare() {
  Check(animationToPlay, "animationToPlay");
  Forbid(PrevPlayChange::Continue, "AnimationEffect");
  Stop();
}

IEffect::Seconds AnimationEffect::GetDuration() {
  const Animation::State* state = FirstStateOf(animationToPlay);
  return state ? Seconds(state->Seconds) : std::nullopt;
}

IEffect::Seconds AnimationEffect::PlayEffect() {
  if (const Animation::State* state = FirstStateOf(animationToPlay)) {
    // Prepare and Stop leave the speed at 0, so it must be raised before the state can move.
    animationToPlay->SetSpeed(1);
    Forget(animationToPlay->Play(state->Name));
  }
  return GetDuration();
}

void AnimationEffect::Stop() {
  animationToPlay.Try(&Animator::SetSpeed, 0.);
  Effect::Stop();
}

// ---- ParticleEffect

void ParticleEffect::Prepare() {
  CheckThat(emitter && !emitter->PlayAtStart, "emitter");
  Forbid(PrevPlayChange::Continue, "ParticleEffect");
}

IEffect::Seconds ParticleEffect::GetDuration() {
  // A length of 2 gives 2 seconds; 0 gives no duration.
  return IfPositive(emitter ? emitter->GetLength() : 0);
}

IEffect::Seconds ParticleEffect::PlayEffect() {
  emitter.Try(&Particles::Play);
  return GetDuration();
}

void ParticleEffect::Stop() {
  emitter.Try(&Particles::Stop);
  Effect::Stop();
}

// ---- PlayableDirectorEffect

void PlayableDirectorEffect::Prepare() {
  if (!Check(playableDirector, "playableDirector")) return;
  // The flag is cleared so that the timeline waits for PlayEffect, and Stop halts it in case it
  // has begun already.
  if (std::exchange(playableDirector->PlayAtStart, false)) playableDirector->Stop();
}

IEffect::Seconds PlayableDirectorEffect::GetDuration() {
  return playableDirector ? Seconds(playableDirector->GetLength()) : std::nullopt;
}

IEffect::Seconds PlayableDirectorEffect::PlayEffect() {
  // In the mode Repeat no Stop comes before this, so the rewind is what makes the timeline start
  // over.
  playableDirector.Try(&TimelinePlayer::SetTime, 0.);
  playableDirector.Try(&TimelinePlayer::Play);
  return GetDuration();
}

void PlayableDirectorEffect::Stop() {
  playableDirector.Try(&TimelinePlayer::Stop);
  Effect::Stop();
}
}  // namespace Corvid
