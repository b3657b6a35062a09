/*
 * Builds effects out of other effects: several at once, one after a delay, one in a loop, one
 * drawn from a list, or one that a setting can silence. Each passes Play and Stop on to its
 * children and derives its duration from theirs, so they can be nested.
 */
#include "app/shelf/effects/CombinedEffects.h"

#include <fmt/format.h>

#include "app/core/config/ConfigManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(CompositeEffect, FIELD(effects), BASE(Effect))
COMPONENT(DelayedEffect, FIELD(delay), FIELD(effect), BASE(Effect))
COMPONENT(LoopedEffect, FIELD(effect), FIELD(loopDelay), BASE(Effect))
COMPONENT(RandomEffect, FIELD(effects), FIELD(nonrepeatable), BASE(Effect))
COMPONENT(EffectInterrupter, FIELD(effect), FIELD(primaryKey), FIELD(secondaryKey), FIELD(defaultValue),
          BASE(Effect))

static bool AreAllSet(const std::vector<Ref<Effect>>& effects) {
  // The check for emptiness is needed because all_of is true for an empty list.
  return !effects.empty() && std::ranges::all_of(effects, &Ref<Effect>::WasSet);
}

// ---- CompositeEffect

void CompositeEffect::Prepare() {
  CheckThat(AreAllSet(effects), "effects");
}

IEffect::Seconds CompositeEffect::GetDuration() {
  double longest = 0;
  // A child without a duration counts as 0, so 1.5, none and 2 give 2.
  for (const Ref<Effect>& effect : effects) longest = std::max(longest, DurationOf(effect).value_or(0));
  return IfPositive(longest);
}

IEffect::Seconds CompositeEffect::PlayEffect() {
  // The duration is asked for first: a random effect that plays already would tell of its next play.
  const Seconds duration = GetDuration();
  for (const Ref<Effect>& effect : effects) effect.Try(&Effect::Play);
  return duration;
}

void CompositeEffect::Stop() {
  for (const Ref<Effect>& effect : effects) effect.Try(&Effect::Stop);
  Effect::Stop();
}

// ---- DelayedEffect

IEffect::Seconds DelayedEffect::GetDuration() {
  const Seconds duration = DurationOf(effect);
  // The delay counts only if the child has a duration: 2 with a delay of 0.5 gives 2.5, none stays
  // none.
  return duration ? Seconds(*duration + std::max(0., delay)) : std::nullopt;
}

IEffect::Seconds DelayedEffect::PlayEffect() {
  // A child still playing from the last time would otherwise sound on through the delay.
  effect.Try(&Effect::Stop);
  delayRun.Start(&DelayedEffect::PlayLater);
  return GetDuration();
}

Task<> DelayedEffect::PlayLater() {
  co_await Delay(delay);
  effect.Try(&Effect::Play);
}

void DelayedEffect::Stop() {
  // The pending start goes first, or the child could begin after it was stopped.
  delayRun.Stop();
  effect.Try(&Effect::Stop);
  Effect::Stop();
}

// ---- LoopedEffect

void LoopedEffect::Prepare() {
  Check(effect, "effect");
  // A negative delay would cut into the child's duration and make the plays overlap.
  if (!CheckThat(loopDelay >= 0, "loopDelay")) loopDelay = 0;
}

Task<> LoopedEffect::BeginPlay() {
  while (effect) {
    const double period = effect->GetDuration().value_or(0) + loopDelay;
    effect->Play();
    // Without a period there is nothing to wait for and the loop would never yield, so the effect
    // plays once and the loop ends. A duration of 1.2 with a delay of 0.3 repeats every 1.5
    // seconds.
    if (period <= 0)
      co_return Log(LogLevel::Warning,
                    fmt::format("'{0}' LoopedEffect failed to loop '{1}' effect, switched to 'Interrupt'",
                                GetObject()->GetName(), effect->GetObject()->GetName()),
                    this);
    co_await Delay(period);
  }
}

void LoopedEffect::Stop() {
  Effect::Stop();
  effect.Try(&Effect::Stop);
}

// ---- RandomEffect

void RandomEffect::Prepare() {
  CheckThat(AreAllSet(effects), "effects");
}

IEffect::Seconds RandomEffect::PlayEffect() {
  const Ref<Effect> next = GetNextEffect();
  const Seconds duration = DurationOf(next);
  draw.UseUp();
  // Earlier draws may still be playing, so each is remembered once for Stop to reach.
  if (!std::ranges::count(begun, next)) begun.push_back(next);
  next.Try(&Effect::Play);
  return duration;
}

void RandomEffect::Stop() {
  for (const Ref<Effect>& effect : std::exchange(begun, {})) effect.Try(&Effect::Stop);
  Effect::Stop();
}

// ---- EffectInterrupter

void EffectInterrupter::Prepare() {
  Check(effect, "effect");
  CheckThat(!secondaryKey.empty(), "secondaryKey");
}

bool EffectInterrupter::IsInterrupted() const {
  // The setting says whether the effect may play, hence the negation.
  return !ConfigManager::Get(primaryKey, secondaryKey, defaultValue);
}

IEffect::Seconds EffectInterrupter::PlayEffect() {
  const Seconds duration = GetDuration();
  if (!IsInterrupted()) effect.Try(&Effect::Play);
  // The duration is returned even when the child is silenced, so the caller's timing stays the
  // same.
  return duration;
}

void EffectInterrupter::Stop() {
  // The setting may have changed since the start, so a playing effect is stopped whatever it says
  // now. When idle and interrupted, the child is left alone.
  if (IsPlaying() || !IsInterrupted()) effect.Try(&Effect::Stop);
  Effect::Stop();
}
}  // namespace Corvid
