/*
 * Runs the plays of an effect as coroutines and counts those still running. Play applies the mode,
 * then starts CountPlay, which counts the play for as long as BeginPlay takes. BeginPlay calls the
 * subclass's PlayEffect and waits for the seconds it answers. Stop ends the runs that Play has
 * kept.
 */
#include "app/shelf/effects/Effect.h"

#include <fmt/format.h>

#include "app/ui/utilities/Check.h"
#include "engine/base/OnExit.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(Effect, FIELD(prevPlayChange), FIELD(playOnAwake), METHOD(Play), METHOD(Stop))

void Effect::OnCreated() {
  Prepare();
  if (playOnAwake) Play();
}

void Effect::Play() {
  if (!IsActive()) return;
  EnsureCreated();  // the parent may play this effect before its own turn has come
  if (prevPlayChange == PrevPlayChange::Continue && IsPlaying()) return;
  // Stop is virtual, so this also halts what a subclass has started.
  if (prevPlayChange != PrevPlayChange::Repeat) Stop();
  const AnyTask run = Run(&Effect::CountPlay);
  std::erase_if(playRuns, [](const AnyTask& former) { return former.IsDone(); });
  playRuns.push_back(run);
}

void Effect::Stop() {
  // The list is emptied before the runs are stopped, so a nested Stop finds none of them.
  for (AnyTask& run : std::exchange(playRuns, {})) run.Stop();
}

Task<> Effect::CountPlay() {
  ++playCount;
  const OnExit over([this] { --playCount; });
  co_await BeginPlay();
}

Task<> Effect::BeginPlay() {
  // A play of 1.5 counts as playing for 1.5 seconds. With none or 0 it is over at once, so
  // Continue would have no running play to give way to.
  const double seconds = PlayEffect().value_or(0);
  if (seconds > 0) {
    co_await Delay(seconds);
  } else if (prevPlayChange == PrevPlayChange::Continue) {
    prevPlayChange = PrevPlayChange::Interrupt;
    Log(LogLevel::Warning,
        fmt::format(
            "'{0}' Effect may not be 'Continue' due to unknown effect duration, switched to 'Interrupt'",
            GetObject()->GetName()),
        this);
  }
}

bool Effect::CheckThat(bool isValid, std::string_view field) const {
  return BehaviourExtension::Check(*this, isValid, field);
}

void Effect::Forbid(PrevPlayChange mode, std::string_view kind) {
  if (prevPlayChange != mode) return;
  prevPlayChange = PrevPlayChange::Interrupt;
  Log(LogLevel::Warning,
      fmt::format("'{0}' {1} may not be '{2}', switched to 'Interrupt'", GetObject()->GetName(), kind,
                  EnumName(mode)),
      this);
}

IEffect::Seconds Effect::DurationOf(const Ref<Effect>& effect) {
  return effect ? effect->GetDuration() : std::nullopt;
}
}  // namespace Corvid
