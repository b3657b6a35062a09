/*
 * Shows groups of toggles and keeps their data twice: as it came, and as the user has changed it.
 * A toggle's change reaches OnFilterChanged, which writes the second copy, brings the master
 * toggle up to date and, where only one may be on, turns off the rest of the group. Accepting
 * hands over the second copy and whether it equals the first.
 */
#include "app/ui/popups/choosers/ToggleGroupListPopup.h"

#include "app/core/log/AppLog.h"
#include "app/ui/widgets/ComplexToggle.h"
#include "app/ui/widgets/ToggleBlock.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(ToggleGroupListPopup, FIELD(filterBlockTemplate), FIELD(choiceBlockTemplate),
          FIELD(filterBlockParent), FIELD(header), FIELD(acceptButton), FIELD(masterAllToggle),
          BASE(CancellablePopup))

void ToggleGroupListPopup::OnCreated() {
  CancellablePopup::OnCreated();
  Wire(acceptButton, &ToggleGroupListPopup::OnAccept);
  // The master toggle is optional; ShowMasterState allows for that as well.
  if (masterAllToggle) Listen(masterAllToggle->Changed, &ToggleGroupListPopup::OnMasterToggle);
}

void ToggleGroupListPopup::Initialize(ToggleGroupListPopupData data, Accepted acceptCallback,
                                      PopupCallback cancelCallback) {
  const size_t groups = data.ToggleGroupElements.size();
  // A mismatch ends here, before any data or callback is stored or any group is built.
  if (data.ToggleGroupTitles.size() != groups)
    return AppLog::LogError("You must have a title for each piece of data in the toggle group!");
  // An option without a state is off.
  data.ActiveStates.resize(groups);
  // Surplus states are cut off too. From here on states and options have the same length, so a
  // toggle's index is valid in both.
  for (size_t i = 0; i < groups; ++i) data.ActiveStates[i].resize(data.ToggleGroupElements[i].size());

  modifiedData = originalData = std::move(data);
  acceptedEvent = std::move(acceptCallback);
  cancelEvent = std::move(cancelCallback);
  header.Show(!originalData.OnlyOneActive);
  for (size_t i = 0; i < groups; ++i) AddGroup(i);
  ShowMasterState();
}

void ToggleGroupListPopup::AddGroup(size_t group) {
  const Ref<ToggleBlock> block =
      Clone(originalData.OnlyOneActive ? choiceBlockTemplate : filterBlockTemplate, filterBlockParent);
  block->SetBlockTitle(originalData.ToggleGroupTitles[group]);
  block->AllowSwitchOff = false;
  const ToggleBlock::OptionHandler changed(
      this, [this, group](int index, bool active) { OnFilterChanged(index, active, group); });
  for (size_t i = 0; i < originalData.ActiveStates[group].size(); ++i)
    block->AddOption(originalData.ToggleGroupElements[group][i], originalData.ActiveStates[group][i], changed,
                     i == 0);
  block.Show();
  // Groups are added in order, so the position here is the group number that the handlers hold.
  toggleBlocks.push_back(block);
}

void ToggleGroupListPopup::OnFilterChanged(int index, bool active, size_t group) {
  modifiedData.ActiveStates[group][size_t(index)] = active;
  ShowMasterState();
  // If option 0 is on and the user turns on 2, the loop below turns off 0. That change comes back
  // here as inactive and stops at this line, having cleared its state.
  if (!active || !originalData.OnlyOneActive) return;
  const Ref<ToggleBlock> block = toggleBlocks[group];
  for (int other = 0; other < block->GetToggleCount(); ++other)
    if (other != index) block->GetToggle(other)->SetOn(false);
}

void ToggleGroupListPopup::OnMasterToggle(bool isOn) {
  // Only OnFilterChanged writes modifiedData, so this relies on SetOn to run the handler of each
  // toggle it changes.
  for (const Ref<ToggleBlock>& block : toggleBlocks)
    for (int i = 0; i < block->GetToggleCount(); ++i) block->GetToggle(i)->SetOn(isOn);
}

void ToggleGroupListPopup::ShowMasterState() {
  const auto isAllOn = [](const std::vector<bool>& group) { return std::ranges::count(group, false) == 0; };
  // Set quietly, because OnMasterToggle would otherwise pass the new state on: turning off one
  // option would turn off all. A group without options counts as all on.
  masterAllToggle.Try(&Toggle::SetQuietly, std::ranges::all_of(modifiedData.ActiveStates, isAllOn));
}
}  // namespace Corvid
