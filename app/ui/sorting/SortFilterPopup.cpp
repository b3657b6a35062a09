/*
 * Edits a cloned model while the user toggles options, and keeps the model as it came for
 * comparison. Initialize fills the blocks, toggles write to the clone, and accepting hands the
 * clone over, together with whether its keys still equal the original ones. Options are added in
 * the order of the model's lists, so an option's index in its block is also its index in the list.
 */
#include "app/ui/sorting/SortFilterPopup.h"

#include "app/core/text/StringAndParams.h"
#include "app/ui/widgets/ToggleBlock.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(SortFilterPopup, FIELD(categoryBlock), FIELD(sortBlock), FIELD(filterBlock), FIELD(acceptButton),
          BASE(CancellablePopup))

static std::string LabelOf(const SortFilterCategoryData& category) {
  return TranslatedTerm(category.Name).GetFinalText();
}

// Categories have no label field; for them the plain overload above is chosen.
template <class Entry>
static std::string LabelOf(const Entry& entry) {
  return entry.Label.empty() ? entry.Name : entry.Label;
}

// A block is shown only when it holds something to choose.
template <class Entry>
static void Fill(const Ref<ToggleBlock>& block, const std::vector<Entry>& entries, size_t fewest,
                 const ToggleBlock::OptionHandler& changed) {
  block->Clear();
  for (const Entry& entry : entries) block->AddOption(LabelOf(entry), entry.Active, changed);
  block.Show(entries.size() >= fewest);
}

void SortFilterPopup::OnCreated() {
  CancellablePopup::OnCreated();
  Wire(acceptButton, &SortFilterPopup::OnAccept);
}

void SortFilterPopup::Initialize(const SortFilterData& data, Accepted acceptCallback,
                                 PopupCallback cancelCallback) {
  originalData = data;
  modifiedData = data.Clone();
  // The screen goes on with the popup's copy of the data, so the copy must keep the rule for filters.
  filterBlock->AllowSwitchOff = modifiedData.AllowFiltersSwitchOff = data.AllowFiltersSwitchOff;
  acceptedEvent = std::move(acceptCallback);
  cancelEvent = std::move(cancelCallback);
  Fill(categoryBlock, modifiedData.GetCategories(), 2, {this, &SortFilterPopup::OnCategoryChanged});
  ShowSortsAndFilters();
}

void SortFilterPopup::ShowSortsAndFilters() {
  // This is a copy, so marking the first sort changes only what is shown, not the model.
  SortFilterCategoryData category = modifiedData.GetActiveCategory();
  category.SetSortIndex(category.GetSortIndex());  // where no sort is active, the first counts
  // A lone sort leaves nothing to choose, while a lone filter can still be switched on.
  Fill(sortBlock, category.Sorts, 2, {this, &SortFilterPopup::OnSortChanged});
  Fill(filterBlock, category.Filters, 1, {this, &SortFilterPopup::OnFilterChanged});
}

void SortFilterPopup::OnCategoryChanged(int index, bool isOn) {
  if (!isOn) return;
  modifiedData.SetCategoryIndex(index);
  // Choices made earlier in this category are dropped, and the blocks are then refilled so that
  // their indexes fit the new lists.
  modifiedData.EditActiveCategory().Reset();
  ShowSortsAndFilters();
}

void SortFilterPopup::OnSortChanged(int index, bool isOn) {
  if (isOn) modifiedData.SetSortIndex(index);
}

void SortFilterPopup::OnFilterChanged(int index, bool isOn) {
  modifiedData.EditActiveCategory().Filters[size_t(index)].Active = isOn;
}
}  // namespace Corvid
