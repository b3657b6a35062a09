/*
 * Routes one level to the enhanceable that belongs to the current state. The switch hands its
 * state to its junctions; each junction turns its outputs off, picks one by index, then turns that
 * one on and leads it to the junction's own level.
 */
#include "app/ui/enhanceables/EnhanceableSwitch.h"

#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(EnhanceableJunction, FIELD(stateEnhanceables), FIELD(modeEnhanceable), METHOD(SetState),
          BASE(Enhanceable))
COMPONENT(EnhanceableSwitch, FIELD(state), FIELD(junctions), METHOD(SetState))

void EnhanceableJunction::OnCreated() {
  if (!modeEnhanceable) DeactivateAll();
  Enhanceable::OnCreated();
}

void EnhanceableJunction::DeactivateAll() {
  for (const Ref<Enhanceable>& enhanceable : stateEnhanceables)
    enhanceable.Try(&Enhanceable::SetActive, false);
}

void EnhanceableJunction::SetState(int state) {
  // With three outputs the states 0 to 2 are known; -1 or 3 logs a warning and leaves every output
  // off.
  const bool isKnown = state >= 0 && state < int(stateEnhanceables.size());
  if (!isKnown) Log(LogLevel::Warning, Format("Could not find junction @ {0}", state), this);
  DeactivateAll();
  modeEnhanceable = isKnown ? stateEnhanceables[state] : nullptr;
  RefreshLevel();
}

void EnhanceableJunction::RefreshLevel() {
  if (!modeEnhanceable) return;
  // Must come before Enhance, as an inactive enhanceable would store the level without showing it.
  modeEnhanceable->SetActive(true);
  modeEnhanceable->Enhance(GetLevel());
}

void EnhanceableSwitch::SetState(int value) {
  state = value;
  for (const Ref<EnhanceableJunction>& junction : junctions)
    junction.Try(&EnhanceableJunction::SetState, state);
}
}  // namespace Corvid
