/*
 * Decides whether a setter may act, then leaves the writing to the derived class. Apply asks the
 * condition first, then checks the kind of update and the presence of materials, and finally calls
 * Write once for each material. The derived setters either switch listed keywords or set a blend
 * mode's keyword and factors together.
 */
#include "app/shelf/cards/ShaderKeywordSetters.h"

#include "app/collectibles/effects/data/VfxDataModel.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(ShaderKeywordSetter, FIELD(value), FIELD(boolOption), FIELD(attributeKey))
COMPONENT(ShaderDefineSetter, FIELD(EnableKeywords), FIELD(DisableKeywords), BASE(ShaderKeywordSetter))
COMPONENT(ShaderBlendModeSetter, FIELD(blendMode), BASE(ShaderKeywordSetter))

Task<TaskResult> ShaderKeywordSetter::Apply(SetterData setterData, VfxGroupData groupData) {
  // A false condition counts as success, even when there are no materials. Nothing is undone:
  // keywords set by an earlier run stay as they are.
  if (!GetBool(*groupData->VfxDataModel)) co_return TaskResult();
  if (!setterData->HasUpdate(SetterUpdateTypes::Material))
    co_return TaskResult{false, "Failed to apply shader defines: only works on Material Setter Update Type"};
  if (setterData->LacksMaterials())
    co_return TaskResult{false, "Failed to apply shader defines: No Materials found in setterData"};
  for (const std::shared_ptr<Material>& material : setterData->materials) Write(*material);
  co_return TaskResult();
}

bool ShaderKeywordSetter::GetBool(const VfxDataModel& data) const {
  if (boolOption != BoolOptions::DataBoolAttribute) return value;
  // An attribute that is found wins over `value`, even when it says false and `value` says true.
  // `value` serves only as the fallback.
  return data.TryGetAttributeValue<bool>(attributeKey).value_or(value);
}

void ShaderDefineSetter::Write(Material& material) const {
  // Disabling comes first, so the order of these loops settles a conflict. Keywords in neither
  // list keep their state.
  for (const std::string& keyword : DisableKeywords) material.SetKeyword(keyword, false);
  for (const std::string& keyword : EnableKeywords) material.SetKeyword(keyword, true);
}

void ShaderBlendModeSetter::Write(Material& material) const {
  // Material.h tells what the factors mean.
  static constexpr struct {
    BlendMode Mode;
    const char* Keyword;
    int Source, Target;
  } BLENDS[] = {{BlendMode::Transparency, "_FADEBLEND_NONE", 5, 10},
                {BlendMode::Add, "_FADEBLEND_ADD", 1, 1},
                {BlendMode::Multiply, "_FADEBLEND_MULTIPLY", 2, 0},
                {BlendMode::Multiply2X, "_FADEBLEND_2XMULTIPLY", 2, 3}};
  // Ignore has no entry in the table, so with it the loop writes nothing and the material keeps
  // its blending.
  for (const auto& chosen : BLENDS) {
    if (chosen.Mode != blendMode) continue;
    // Goes through the whole table to switch the other modes' keywords off. For Add, only
    // "_FADEBLEND_ADD" ends up on, and both factors become 1.
    for (const auto& blend : BLENDS) material.SetKeyword(blend.Keyword, blend.Mode == blendMode);
    material.SetNumber("_SrcBlend", chosen.Source);
    material.SetNumber("_DstBlend", chosen.Target);
  }
}
}  // namespace Corvid
