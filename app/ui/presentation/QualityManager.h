// QualityManager: which shadows are drawn. Each QualityAdjustor asks for a preset while it is active, and the
// latest has its way; without any they are as the manager found them.
#pragma once
#include <boost/describe/enum.hpp>
#include <map>

#include "app/Corvid.h"
#include "engine/draw/space/Quality.h"
#include "engine/scene/Component.h"

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(QualityPresetOptions, Default, HardShadows, SoftShadows)

class IQualityAdjustor {
 public:
  virtual QualityPresetOptions GetPreset() const = 0;

 protected:
  ~IQualityAdjustor() = default;
};

struct ShadowQSettingsValues {
  ShadowMode quality = ShadowMode::None;
  int cascades = 1;
  double distance = 0;
};

struct QualityPreset {
  ShadowQSettingsValues shadowSettingsValues;

  void ApplySettings() const;
  // Takes the settings that the engine has now.
  void SetDefault();
};

class QualityManager final : public SceneSingleton<QualityManager> {
 public:
  // An adjustor that has asked before moves to the top.
  void AddSetting(const Ref<IQualityAdjustor>& adjustor);
  void RemoveSetting(const Ref<IQualityAdjustor>& adjustor);

  void OnCreated() override;

 private:
  bool HasPresetFor(const IQualityAdjustor& adjustor);
  void ApplyTop();

  QualityPreset HardShadowsPreset, SoftShadowsPreset;

  std::map<QualityPresetOptions, QualityPreset> qualityPresetsDictionary;
  std::vector<Ref<IQualityAdjustor>> qualityAdjustorStack;
};

class QualityAdjustor final : public Component, public IQualityAdjustor {
 public:
  QualityPresetOptions GetPreset() const override { return preset; }

  void OnEnabled() override { QualityManager::Instance().Try(&QualityManager::AddSetting, this); }
  void OnDisabled() override { QualityManager::Instance().Try(&QualityManager::RemoveSetting, this); }

 private:
  QualityPresetOptions preset = QualityPresetOptions::Default;
};
}  // namespace Corvid
