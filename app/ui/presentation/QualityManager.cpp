/*
 * Keeps the adjustors in a stack and writes the preset of the top one into the engine's global
 * shadow settings. If A asks for hard shadows and then B for soft ones, soft ones are drawn; when
 * B leaves, A's come back, and when A leaves, the Default does.
 */
#include "app/ui/presentation/QualityManager.h"

#include "app/core/log/AppLog.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

RECORD(ShadowQSettingsValues, FIELD(quality), FIELD(cascades), FIELD(distance))
RECORD(QualityPreset, FIELD(shadowSettingsValues))
COMPONENT(QualityManager, FIELD(HardShadowsPreset), FIELD(SoftShadowsPreset))
COMPONENT(QualityAdjustor, FIELD(preset))

void QualityPreset::ApplySettings() const {
  Quality::Shadows = shadowSettingsValues.quality;
  Quality::ShadowCascades = shadowSettingsValues.cascades;
  Quality::ShadowDistance = shadowSettingsValues.distance;
}

void QualityPreset::SetDefault() {
  shadowSettingsValues = {Quality::Shadows, Quality::ShadowCascades, Quality::ShadowDistance};
}

void QualityManager::OnCreated() {
  // Must be read before any preset is applied, or the engine's own settings would be lost.
  qualityPresetsDictionary[QualityPresetOptions::Default].SetDefault();
  qualityPresetsDictionary[QualityPresetOptions::HardShadows] = HardShadowsPreset;
  qualityPresetsDictionary[QualityPresetOptions::SoftShadows] = SoftShadowsPreset;
}

void QualityManager::AddSetting(const Ref<IQualityAdjustor>& adjustor) {
  if (!HasPresetFor(*adjustor)) return;
  // An adjustor is in the stack once at most, so one RemoveSetting is enough however often it
  // asked.
  std::erase(qualityAdjustorStack, adjustor);
  qualityAdjustorStack.push_back(adjustor);
  ApplyTop();
}

void QualityManager::RemoveSetting(const Ref<IQualityAdjustor>& adjustor) {
  if (!HasPresetFor(*adjustor)) return;
  std::erase(qualityAdjustorStack, adjustor);
  ApplyTop();
}

bool QualityManager::HasPresetFor(const IQualityAdjustor& adjustor) {
  // An adjustor may be enabled before the manager is created, and the dictionary would still be
  // empty.
  EnsureCreated();
  const bool exists = qualityPresetsDictionary.contains(adjustor.GetPreset());
  if (!exists) AppLog::LogError("Preset doesnt exist");
  return exists;
}

void QualityManager::ApplyTop() {
  const QualityPresetOptions option =
      qualityAdjustorStack.empty() ? QualityPresetOptions::Default : qualityAdjustorStack.back()->GetPreset();
  // at() throws for an unknown preset, which is why HasPresetFor comes before the stack is
  // touched.
  qualityPresetsDictionary.at(option).ApplySettings();
}
}  // namespace Corvid
