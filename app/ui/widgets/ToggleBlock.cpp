/*
 * Builds options by cloning a template, and passes the changes of each on to its callback together
 * with its index. That index is the option's place in the list, which the default option is
 * remembered by as well. After the callback, KeepOneOn turns an option on if none is left on and
 * the block does not allow that.
 */
#include "app/ui/widgets/ToggleBlock.h"

#include "app/ui/widgets/ComplexToggle.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {

COMPONENT(ToggleBlock, FIELD(toggleGroup), FIELD(toggleTemplate), FIELD(toggleBlockTitle))

void ToggleBlock::SetBlockTitle(const std::string& text) {
  toggleBlockTitle->SetText(text);
  toggleBlockTitle.Show(!text.empty());
}

void ToggleBlock::AddOption(const std::string& name, bool active, const OptionHandler& callback,
                            bool isDefault) {
  const int index = GetToggleCount();
  const Ref<ComplexToggle> toggle = toggles.emplace_back(Clone(toggleTemplate));
  toggle->GetObject()->SetName("ToggleTemplate" + std::to_string(index));
  toggle->SetTitle(name);
  toggle->SetQuietly(active);
  toggle.Show();
  if (toggleGroup) {
    toggle->SetGroup(toggleGroup);
    // Worked out anew with each option, so the group stops allowing none as soon as one option is
    // on.
    toggleGroup->AllowNone = GetActiveToggleIndex() < 0;  // a tap on the chosen option leaves it chosen
  }
  if (!callback) return;
  if (isDefault) defaultOnIndex = index;
  toggle->Changed.Add(this, [this, callback, index](bool isOn) {
    callback(index, isOn);
    KeepOneOn(index);
  });
}

void ToggleBlock::KeepOneOn(int changed) {
  // The callback has just run and may have destroyed this block or emptied its list, so both are
  // checked before a toggle is touched.
  if (WasDestroyed() || AllowSwitchOff || GetToggleCount() < 2 || GetActiveToggleIndex() >= 0) return;
  // Clear leaves defaultOnIndex as it is, so the index can lie past the end of a shorter new list.
  const bool hasDefault = defaultOnIndex >= 0 && defaultOnIndex < GetToggleCount();
  // Without a usable default the search wraps round: of 3 options, index 2 going off turns on (2 +
  // 1) % 3 = 0.
  GetToggle(hasDefault ? defaultOnIndex : (changed + 1) % GetToggleCount())->SetOn(true);
}

void ToggleBlock::Clear() {
  for (; !toggles.empty(); toggles.pop_back()) toggles.back().Destroy();
}

int ToggleBlock::GetActiveToggleIndex() const {
  const auto found =
      std::ranges::find_if(toggles, [](const Ref<ComplexToggle>& toggle) { return toggle->IsOn(); });
  return found == toggles.end() ? -1 : int(found - toggles.begin());
}
}  // namespace Corvid
