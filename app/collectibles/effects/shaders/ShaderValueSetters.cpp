/*
 * Writes numbers, colours and vectors into the targets through one shared Apply, which checks the
 * data and then calls the Write of the concrete setter for each target. Values come from the
 * effect's model where the setter is told so, and otherwise from its own field. SetterUpdate isn't
 * overridden, so a value is written once per Apply and doesn't follow later changes.
 */
#include "app/collectibles/effects/shaders/ShaderValueSetters.h"

#include "app/collectibles/effects/data/VfxDataModel.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(ShaderValueSetter, FIELD(property))
COMPONENT(ShaderFloatSetter, FIELD(swizzleOption), FIELD(value), FIELD(floatOption), FIELD(attributeKey),
          BASE(ShaderValueSetter))
COMPONENT(ShaderColorSetter, FIELD(value), FIELD(UseDataColor), FIELD(dataKey), BASE(ShaderValueSetter))
COMPONENT(ShaderVectorSetter, FIELD(value), BASE(ShaderValueSetter))

Task<TaskResult> ShaderValueSetter::Apply(SetterData setterData, VfxGroupData groupData) {
  const auto fail = [this](const char* reason) {
    return TaskResult{false, Format("Failed to apply {0}: {1}", GetKind(), reason)};
  };
  // The two particular checks come first, since GetTargets would be empty in those cases too and
  // the message would name the wrong reason.
  if (setterData->LacksMaterials()) co_return fail("No Materials found in setterData");
  if (setterData->LacksBlock()) co_return fail("No Property Block found in setterData");
  const auto targets = setterData->GetTargets();
  // Reached with no targets only when neither Material nor Block was asked for.
  if (targets.empty()) co_return fail("No Material or Block Setter Update Types found.");
  for (const std::shared_ptr<ValueBlock>& target : targets) Write(*target, *groupData->VfxDataModel);
  co_return TaskResult();
}

float ShaderFloatSetter::GetFloat(const VfxDataModel& data) const {
  if (floatOption == FloatOptions::DataIntensity) return data.GetIntensity();
  if (floatOption != FloatOptions::DataFloatAttribute) return value;
  // A missing attribute falls back to the own value, as it does for server definitions, which
  // carry none.
  return data.TryGetAttributeValue<float>(attributeKey).value_or(value);
}

void ShaderFloatSetter::Write(ValueBlock& target, const VfxDataModel& data) const {
  static constexpr UseSwizzle PARTS[] = {UseSwizzle::X, UseSwizzle::Y, UseSwizzle::Z, UseSwizzle::W};
  const float number = GetFloat(data);
  // The vector is read again for each entry, so parts add up: with (1, 2, 3, 4), the number 0.5
  // and the entries X and W, the result is (0.5, 2, 3, 0.5). An empty list writes nothing.
  for (const UseSwizzle swizzle : swizzleOption) {
    Numbers vector = target.GetVector(property);
    for (size_t i = 0; i < vector.size(); ++i)
      if (swizzle == PARTS[i]) vector[i] = number;
    // None matches no part and replaces the whole value instead of keeping the other parts.
    target.SetVector(property, swizzle == UseSwizzle::None ? Numbers{number} : vector);
  }
}

void ShaderColorSetter::Write(ValueBlock& target, const VfxDataModel& data) const {
  // The own colour also serves when the definition has none under the key.
  target.SetColor(property, UseDataColor ? data.TryGetColor(dataKey).value_or(value) : value);
}
}  // namespace Corvid
