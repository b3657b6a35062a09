/*
 * An animator's entry into a state passes through OnStateEntered, which checks the name and
 * whether the component is enabled, and then reaches the Act of the subclass. One sets a random
 * number, the other fires a trigger. The randomizer keeps its draw between entries, so repeats and
 * rounds stretch over several of them.
 */
#include "app/shelf/motion/StateBehaviours.h"

#include "engine/base/Random.h"
#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

RECORD(TriggerRandomizer::TriggerData, FIELD(Key), FIELD(LoopCount))
COMPONENT(StateBehaviour, FIELD(animator), FIELD(state))
COMPONENT(RandomInteger, FIELD(ParameterName), FIELD(Range), BASE(StateBehaviour))
COMPONENT(TriggerRandomizer, FIELD(randomizationMode), FIELD(triggers), BASE(StateBehaviour))

void StateBehaviour::OnCreated() {
  if (!animator) animator = GetObject()->GetAbove<Animator>();
  if (Check(animator, "animator")) Listen(animator->StateEntered, &StateBehaviour::OnStateEntered);
}

void StateBehaviour::OnStateEntered(std::string entered) {
  if (IsEnabled() && (state.empty() || state == entered)) Act(*animator);
}

void RandomInteger::Act(Animator& on) {
  on.Set(ParameterName, double(Random::Index(std::max(Range, 0))));
}

void TriggerRandomizer::Act(Animator& on) {
  if (triggers.empty()) return;
  // A LoopCount of 3 fires on the entry that draws it and on the next two. A count of 0 or less
  // still fires once, because the trigger follows the draw in any case.
  if (loopsRemaining < 1) {
    index = DrawIndex();
    loopsRemaining = triggers[*index].LoopCount;
  }
  --loopsRemaining;
  on.Trigger(triggers[*index].Key);
}

size_t TriggerRandomizer::DrawIndex() {
  // Outside PlayAll each draw starts from a full group. PlayAll lets it shrink until it is empty,
  // so the last trigger of one round may also open the next.
  if (randomizationMode != Mode::PlayAll) randomizationGroup.clear();
  if (randomizationGroup.empty()) {
    // A single trigger has to repeat, or the group would stay empty with nothing to draw from.
    const bool skipsLast = randomizationMode == Mode::DoNotRepeatLast && triggers.size() > 1;
    for (size_t i = 0; i < triggers.size(); ++i)
      if (!skipsLast || i != index) randomizationGroup.push_back(i);
  }
  const size_t drawn = randomizationGroup[Random::Index(randomizationGroup.size())];
  std::erase(randomizationGroup, drawn);
  return drawn;
}
}  // namespace Corvid
