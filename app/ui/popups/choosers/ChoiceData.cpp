/*
 * Answers two questions about chooser data: which dropdown option is current, if any, and how many
 * toggles the groups hold together.
 */
#include "app/ui/popups/choosers/ChoiceData.h"

namespace Corvid {

std::optional<std::string> DropdownPopupData::GetCurrentOption() const {
  // With three options, 0 to 2 are valid; -1 and 3 give nullopt.
  if (CurrentIndex < 0 || CurrentIndex >= std::ssize(Options)) return std::nullopt;
  return Options[size_t(CurrentIndex)];
}

int ToggleGroupListPopupData::TotalElementCount() const {
  int count = 0;
  for (const std::vector<bool>& group : ActiveStates) count += int(group.size());
  return count;
}
}  // namespace Corvid
