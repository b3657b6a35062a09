/*
 * Lets a list of setters write shader values once, then repeats chosen ones while the attribute
 * stays evaluated. EvaluateAttributeAsync sorts the setters by update type into
 * setterListDictionary, starts the updates and waits for the first writing. After that, OnFrame
 * and the texture event go through SetterUpdate, which calls FinishUpdate if something was
 * written. All of them share setterData, which lives from an evaluation to the next reset.
 */
#include "app/collectibles/effects/attributes/VfxAttributeShaderControl.h"

#include "app/collectibles/cards/views/CollectibleRenderTextureController.h"
#include "app/ui/input/GyroscopeManager.h"
#include "app/ui/utilities/CanBeSeen.h"
#include "engine/draw/space/Mesh.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(VfxAttributeShaderControl, FIELD(updateOwnershipTrigger), FIELD(setters),
          BASE(CollectibleVfxAttribute))
COMPONENT(VfxAttributeMaterialShaderControl, FIELD(selectedMaterials), BASE(VfxAttributeShaderControl))
COMPONENT(VfxAttributeRendererShaderControl, FIELD(selectedRenderers), FIELD(materialPropertyBlockReference),
          BASE(VfxAttributeShaderControl))

Task<TaskResult> VfxAttributeShaderControl::EvaluateAttributeAsync(VfxGroupData groups,
                                                                   std::stop_token token) {
  // The loops below, and the lists made from them, use the setters without a test for null.
  std::erase(setters, nullptr);
  if (setters.empty()) co_return TaskResult{false, "No Setters assigned"};
  groupData = groups;
  // A new record for each evaluation starts with no update types taken, so the first setter of
  // each type is chosen afresh.
  setterData = std::make_shared<ShaderSetterData>();
  const SetterUpdateTypes target = InitializeSetters(*setterData, *groups);
  for (const Ref<BaseShaderSetter>& setter : setters) {
    CheckSetterType(setter, target);
    CheckSetterType(setter, SetterUpdateTypes::Gyro);
    // A flat card has no controller, so the type is never entered for it. StartUpdates relies on
    // this when it uses the controller.
    if (groups->View->GetRenderTextureController()) CheckSetterType(setter, SetterUpdateTypes::Texture);
  }
  if (OnwershipDisplayCheck(updateOwnershipTrigger, *groups))
    StartUpdates();
  else
    setterListDictionary.clear();

  std::vector<Task<TaskResult>> loadingTasks;
  for (const Ref<BaseShaderSetter>& setter : setters)
    loadingTasks.push_back(setter->Apply(setterData, groups));
  const TaskResult result = co_await TaskUtility::WhenAll(std::move(loadingTasks), token);
  // This test must come before setterData is used, since a reset during the wait has set it to
  // null. A result that failed without a stop still gets FinishUpdate, for the setters that did
  // write.
  if (token.stop_requested()) co_return TaskResult{false, "Cancelled"};
  FinishUpdate(*setterData);
  co_return result;
}

// Of the other types one setter is enough, but a new texture concerns all that may hold the old one.
void VfxAttributeShaderControl::CheckSetterType(const Ref<BaseShaderSetter>& setter, SetterUpdateTypes type) {
  if (!setter->GetUpdateTypes().contains(type)) return;
  // UpdateOptions also serves as the record of types already taken. If three setters name Gyro,
  // only the first insert succeeds and one setter is listed; if three name Texture, all three are
  // listed.
  const bool isFirst = setterData->UpdateOptions.insert(type).second;
  if (isFirst || type == SetterUpdateTypes::Texture) setterListDictionary[type].push_back(setter);
}

void VfxAttributeShaderControl::StartUpdates() {
  if (setterData->HasUpdate(SetterUpdateTypes::Gyro)) {
    // The clean-up keeps a copy of this listener, so that what is deregistered equals what was
    // registered.
    const GyroscopeManager::GyroListener listener(this, &VfxAttributeShaderControl::SetterGyroUpdate);
    GyroscopeManager::Instance().Try(&GyroscopeManager::Register, listener);
    updates.Add({[listener] { GyroscopeManager::Instance().Try(&GyroscopeManager::Deregister, listener); }});
  }
  if (setterData->HasUpdate(SetterUpdateTypes::Texture))
    updates.Listen(groupData->View->GetRenderTextureController()->OnTextureUpdated, this,
                   &VfxAttributeShaderControl::SetterTextureUpdate);
}

void VfxAttributeShaderControl::OnReset() {
  // The sources of updates go first, so that none calls in once the data are gone.
  updates.Clear();
  setterListDictionary.clear();
  setterData = nullptr;
  groupData = nullptr;
  for (const Ref<BaseShaderSetter>& setter : setters) setter.Try(&BaseShaderSetter::Reset);
}

void VfxAttributeShaderControl::OnFrame() {
  // The test for empty lists also guards groupData, which is null before an evaluation and after a
  // reset; lists are filled only while it is set.
  if (setterListDictionary.empty() || !groupData->View || !CanBeSeen(*groupData->View->GetObject())) return;
  for (const SetterUpdateTypes type : EnumValues<SetterUpdateTypes>()) SetterUpdate(type);
}

// The next frame hands the sample on, and only if the card can be seen: one that can't writes nothing, and
// asks for no drawing.
void VfxAttributeShaderControl::SetterGyroUpdate(const GyroscopeData& sample) {
  if (setterData) setterData->gyroData = sample;
}

void VfxAttributeShaderControl::SetterUpdate(SetterUpdateTypes type) {
  const auto entry = setterListDictionary.find(type);
  if (entry == setterListDictionary.end()) return;
  bool hasWritten = false;
  for (const Ref<BaseShaderSetter>& setter : entry->second)
    hasWritten |= setter->SetterUpdate(*setterData, *groupData);
  if (hasWritten) FinishUpdate(*setterData);
}

SetterUpdateTypes VfxAttributeMaterialShaderControl::InitializeSetters(ShaderSetterData& data,
                                                                       const CollectibleVfxData& groups) {
  // The setters write into the effect's materials themselves, so this class needs no FinishUpdate.
  for (const VfxMaterialOptions option : selectedMaterials)
    data.materials.push_back(groups.MaterialLookup.Require(option));
  return SetterUpdateTypes::Material;
}

SetterUpdateTypes VfxAttributeRendererShaderControl::InitializeSetters(ShaderSetterData& data,
                                                                       const CollectibleVfxData& groups) {
  data.block = groups.MaterialPropertyBlocksLookup.Require(materialPropertyBlockReference);
  for (const Ref<Mesh>& renderer : groups.RendererLookup.Select(selectedRenderers))
    renderers.try_emplace(renderer, renderer->GetValues());
  return SetterUpdateTypes::Block;
}

void VfxAttributeRendererShaderControl::FinishUpdate(const ShaderSetterData& data) {
  // All renderers get the same block, after the first writing and again after each update that
  // wrote something.
  for (const auto& [renderer, former] : renderers) renderer.Try(&Mesh::SetValues, data.block);
}

void VfxAttributeRendererShaderControl::OnCleanup() {
  // Emptying the map lets the next evaluation note the values afresh. A mere reset leaves both the
  // map and the block in place.
  for (const auto& [renderer, former] : std::exchange(renderers, {})) renderer.Try(&Mesh::SetValues, former);
}
}  // namespace Corvid
