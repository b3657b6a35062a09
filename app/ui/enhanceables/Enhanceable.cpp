/*
 * Holds a level and spreads each change of it: Sync shows the level through RefreshLevel, leads
 * the followers to it, answers a waiting callback and raises OnEnhance last. A new component first
 * takes over the level of the one it follows, then syncs at once and again at the end of the
 * frame.
 */
#include "app/ui/enhanceables/Enhanceable.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {

RECORD(EnhanceableValue, FIELD(minValue), FIELD(maxValue))
COMPONENT(Enhanceable, STATE(level, SetLevel), FIELD(synchronizer), FIELD(active), METHOD(Enhance),
          METHOD(Reset))

void Enhanceable::OnCreated() {
  if (synchronizer) {
    level = synchronizer->level;
    synchronizer->AddSynchrony(this);
  }
  Sync();
  Forget(SyncAtFrameEnd());
}

// The rectangles that the two ends are measured by may get their size only in the course of the frame.
Task<> Enhanceable::SyncAtFrameEnd() {
  co_await FrameEnd();
  Sync();
}

void Enhanceable::SetLevel(double value) {
  level = value;
  Sync();
}

void Enhanceable::EnhanceTo(double target, Handler<void()> onComplete) {
  // Target and callback must be in place before Enhance, which by default sets the level at once
  // and so checks them in the same call.
  targetLevel = target;
  onEnhanceTargetComplete = std::move(onComplete);
  Enhance(target);
}

void Enhanceable::Sync() {
  static constexpr double TINY = 1e-6;
  // While inactive, the callback and OnEnhance are held back too.
  if (!active) return;
  RefreshLevel();
  std::erase_if(synchronies, [](const Ref<Enhanceable>& follower) { return !follower; });
  // Runs over a copy, since a follower's Enhance may lead to code that adds or removes followers.
  for (const Ref<Enhanceable>& follower : std::vector(synchronies))
    follower.Try(&Enhanceable::Enhance, level);
  // For target 1 a level of 0.9999995 is near enough; for target 0 the tolerance is 0, so the
  // level must be exactly 0. The callback is taken out before it runs, so it can set a new one.
  if (std::abs(level - targetLevel) <= TINY * std::abs(targetLevel))
    std::exchange(onEnhanceTargetComplete, {})();
  OnEnhance.Raise(level);
}

void Enhanceable::SetActive(bool isActive) {
  active = isActive;
  for (const Ref<Enhanceable>& follower : synchronies) follower.Try(&Enhanceable::SetActive, isActive);
}

void Enhanceable::AddSynchrony(const Ref<Enhanceable>& follower) {
  if (std::ranges::find(synchronies, follower) == synchronies.end()) return synchronies.push_back(follower);
  Log(LogLevel::Warning, "Attempting to add synchrony that already synchronizing!", this);
}

void Enhanceable::RemoveSynchrony(const Ref<Enhanceable>& follower) {
  if (std::erase(synchronies, follower) == 0)
    Log(LogLevel::Warning, "Attempting to remove synchrony that isn't synchronizing!", this);
}
}  // namespace Corvid
