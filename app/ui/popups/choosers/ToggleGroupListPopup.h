// ToggleGroupListPopup: titled groups of options, and a switch for all of them. In a group of several, one
// always stays on.
#pragma once
#include "app/ui/popups/Popup.h"
#include "app/ui/popups/choosers/ChoiceData.h"

namespace Corvid {
class ComplexToggle;
class ToggleBlock;

class ToggleGroupListPopup : public CancellablePopup {
 public:
  using Accepted = std::function<void(const ToggleGroupListPopupData& edited, bool unchanged)>;
  void Initialize(ToggleGroupListPopupData data, Accepted acceptCallback, PopupCallback cancelCallback);

  void OnCreated() override;

 private:
  void AddGroup(size_t group);
  void OnFilterChanged(int index, bool active, size_t group);
  void OnMasterToggle(bool isOn);
  void ShowMasterState();
  void OnAccept() { Answer(acceptedEvent, modifiedData, originalData.EqualActiveStates(modifiedData)); }

  Ref<ToggleBlock> filterBlockTemplate, choiceBlockTemplate;  // of groups where any may be on, and only one
  Ref<SceneObject> filterBlockParent, header;
  Ref<Button> acceptButton;
  Ref<ComplexToggle> masterAllToggle;
  ToggleGroupListPopupData originalData, modifiedData;
  std::vector<Ref<ToggleBlock>> toggleBlocks;
  Accepted acceptedEvent;
};
}  // namespace Corvid
