/*
 * Works out which targets a setter writes to, and runs a list of setters as if it were one. The
 * group reports the union of its children's update types, applies them in list order and passes
 * updates and resets on to them. Empty places in the list are skipped throughout.
 */
#include "app/collectibles/effects/shaders/BaseShaderSetter.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(ShaderGroupSetter, FIELD(setters))

std::vector<std::shared_ptr<ValueBlock>> ShaderSetterData::GetTargets() const {
  std::vector<std::shared_ptr<ValueBlock>> targets;
  // Gyro and Texture add no target; with neither Material nor Block named, the result is empty.
  if (HasUpdate(SetterUpdateTypes::Material)) targets.assign(materials.begin(), materials.end());
  if (HasUpdate(SetterUpdateTypes::Block) && block) targets.push_back(block);
  return targets;
}

std::set<SetterUpdateTypes> ShaderGroupSetter::GetUpdateTypes() const {
  std::set<SetterUpdateTypes> childUpdateTypes;
  for (const Ref<BaseShaderSetter>& setter : setters)
    if (setter) childUpdateTypes.merge(setter->GetUpdateTypes());
  return childUpdateTypes;
}

Task<TaskResult> ShaderGroupSetter::Apply(SetterData setterData, VfxGroupData groupData) {
  // A newer Apply or a Reset outdates this run, and the check before each setter then stops the
  // rest of the list.
  const Latest::Run run = applying.Begin();
  for (const Ref<BaseShaderSetter>& setter : setters)
    if (setter && run.IsCurrent()) co_await setter->Apply(setterData, groupData);
  co_return TaskResult();
}

bool ShaderGroupSetter::SetterUpdate(const ShaderSetterData& setterData,
                                     const CollectibleVfxData& groupData) {
  bool hasWritten = false;
  // The |= doesn't short-circuit, so the setters after one that has written are still updated; ||
  // would skip them.
  for (const Ref<BaseShaderSetter>& setter : setters)
    hasWritten |= setter && setter->SetterUpdate(setterData, groupData);
  return hasWritten;
}

void ShaderGroupSetter::Reset() {
  // Forgetting first keeps an Apply that still waits for one child from starting the next after
  // the reset.
  applying.Forget();
  for (const Ref<BaseShaderSetter>& setter : setters) setter.Try(&BaseShaderSetter::Reset);
}
}  // namespace Corvid
