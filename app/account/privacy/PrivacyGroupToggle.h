// PrivacyGroupToggle: one group of the privacy popup. Its toggle switches all below it, and is on only while
// they all are.
#pragma once
#include "app/account/privacy/IPrivacyProvider.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ComplexToggle;

class PrivacyGroupToggle final : public Component {
 public:
  void Initialize(const Ref<IPrivacyProvider>& privacyProvider, PrivacyGroup group);

  void OnCreated() override;

 private:
  struct Entry {
    PrivacyGroup Group;
    Ref<ComplexToggle> Toggle;
  };

  Ref<ComplexToggle> GenerateToggle(const PrivacyGroup& group, const Ref<SceneObject>& container) const;
  void OnMainToggle(bool isOn);
  void OnSubToggle(const PrivacyGroup& subGroup, bool isOn);
  void Follow(const Entry& entry, bool isOn) const;

  Ref<ComplexToggle> toggleTemplate;
  Ref<SceneObject> mainToggleAttach, subToggleAttach;
  Ref<IPrivacyProvider> provider;
  Entry mainToggle;
  std::vector<Entry> subToggles;
};
}  // namespace Corvid
