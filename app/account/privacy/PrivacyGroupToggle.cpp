/*
 * Builds the toggles of one consent group and keeps the main one in step with those below it.
 * Initialize clones and fills them; after that a tap reaches OnMainToggle or OnSubToggle, which
 * tells the provider and then lets Follow move the related toggles. Taps don't update the stored
 * PrivacyGroup copies, so the current state is in the toggles and the provider.
 */
#include "app/account/privacy/PrivacyGroupToggle.h"

#include "app/ui/widgets/ComplexToggle.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(PrivacyGroupToggle, FIELD(toggleTemplate), FIELD(mainToggleAttach), FIELD(subToggleAttach))

void PrivacyGroupToggle::OnCreated() {
  toggleTemplate.Show(false);
}

void PrivacyGroupToggle::Initialize(const Ref<IPrivacyProvider>& privacyProvider, PrivacyGroup group) {
  if (!privacyProvider) return;
  provider = privacyProvider;
  // Must read the group before the next line moves it away.
  mainToggle.Toggle = GenerateToggle(group, mainToggleAttach);
  mainToggle.Group = std::move(group);
  Listen(mainToggle.Toggle->Changed, &PrivacyGroupToggle::OnMainToggle);

  if (mainToggle.Group.IsParent)
    for (const PrivacyGroup& subGroup : mainToggle.Group.SubGroups) {
      const Ref<ComplexToggle> toggle = GenerateToggle(subGroup, subToggleAttach);
      // Captures a copy of the group, because the handler outlives the loop variable.
      toggle->Changed.Add(this, [this, subGroup](bool isOn) { OnSubToggle(subGroup, isOn); });
      subToggles.push_back({subGroup, toggle});
    }
  subToggleAttach.Show(!subToggles.empty());
}

Ref<ComplexToggle> PrivacyGroupToggle::GenerateToggle(const PrivacyGroup& group,
                                                      const Ref<SceneObject>& container) const {
  const Ref<ComplexToggle> toggle = Clone(toggleTemplate, container);
  toggle->SetInteractable(!group.IsAlwaysActive);
  // A group that can't be refused starts switched on even if its consent flag is false.
  toggle->SetQuietly(group.IsConsentActive || group.IsAlwaysActive);
  toggle->SetTitle(group.Name);
  toggle->SetBody(group.Description);
  toggle->SetCheckboxVisibility(group.ShouldShowToggle);
  toggle.Show();
  return toggle;
}

void PrivacyGroupToggle::OnMainToggle(bool isOn) {
  provider->OnTogglePreference(isOn, mainToggle.Group);
  for (const Entry& sub : subToggles) Follow(sub, isOn);
}

void PrivacyGroupToggle::OnSubToggle(const PrivacyGroup& subGroup, bool isOn) {
  provider->OnTogglePreference(isOn, subGroup);
  // One sub-toggle going off is enough to take the main one off, but all must be on to bring it
  // back. With A on and B off, switching B on turns the main toggle on; switching A off then turns
  // it off and leaves B on.
  if (!isOn || std::ranges::all_of(subToggles, [](const Entry& sub) { return sub.Toggle->IsOn(); }))
    Follow(mainToggle, isOn);
}

// A group that can't be refused stays on, whatever its neighbours do.
void PrivacyGroupToggle::Follow(const Entry& entry, bool isOn) const {
  if (entry.Toggle->IsOn() == isOn || entry.Group.IsAlwaysActive) return;
  // Has to be quiet: if the main toggle raised Changed after A went off, OnMainToggle would run
  // and switch B off too. The provider is therefore told directly.
  entry.Toggle->SetQuietly(isOn);
  provider->OnTogglePreference(isOn, entry.Group);
}
}  // namespace Corvid
