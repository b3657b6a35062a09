// Effects that play others: all at once, later, again and again, one of many, or only if a setting allows it.
// Ready for feedback that is put together in content.
#pragma once
#include "app/core/config/ConfigSection.h"
#include "app/shelf/effects/Effect.h"
#include "app/shelf/effects/RandomDraw.h"

namespace Corvid {
class CompositeEffect final : public Effect {
 public:
  Seconds GetDuration() override;  // that of the longest effect
  void Stop() override;

 private:
  void Prepare() override;
  Seconds PlayEffect() override;

  std::vector<Ref<Effect>> effects;
};

class DelayedEffect final : public Effect {
 public:
  Seconds GetDuration() override;
  void Stop() override;

 private:
  void Prepare() override { Check(effect, "effect"); }
  Seconds PlayEffect() override;
  Task<> PlayLater();

  double delay = 0;
  Ref<Effect> effect;

  Routine delayRun{this};
};

// Plays its effect again and again, until it is stopped.
class LoopedEffect final : public Effect {
 public:
  Seconds GetDuration() override { return std::nullopt; }
  void Stop() override;

 private:
  void Prepare() override;
  Task<> BeginPlay() override;

  Ref<Effect> effect;
  double loopDelay = 0;  // between its plays
};

class RandomEffect final : public Effect {
 public:
  Seconds GetDuration() override { return DurationOf(GetNextEffect()); }
  void Stop() override;
  Ref<Effect> GetNextEffect() { return draw.Peek(effects, nonrepeatable); }

 private:
  void Prepare() override;
  Seconds PlayEffect() override;

  std::vector<Ref<Effect>> effects;
  bool nonrepeatable = false;

  RandomDraw draw;
  std::vector<Ref<Effect>> begun;  // since it was last stopped
};

// Plays its effect while a setting is on.
class EffectInterrupter final : public Effect {
 public:
  Seconds GetDuration() override { return IsInterrupted() ? std::nullopt : DurationOf(effect); }
  void Stop() override;

 private:
  void Prepare() override;
  Seconds PlayEffect() override;
  bool IsInterrupted() const;

  Ref<Effect> effect;
  ConfigSection primaryKey = ConfigSection::None;
  std::string secondaryKey;
  bool defaultValue = false;
};
}  // namespace Corvid
