/*
 * Links a list's bar to its owner: clicks and searches go out as events, and the owner's calls
 * decide which marks, highlight and filter name are shown. OnCreated listens only to controls that
 * pass their check, then draws the unfiltered state with no name.
 */
#include "app/ui/sorting/SortFilterView.h"

#include <algorithm>

#include "app/ui/input/HighlightToggle.h"
#include "app/ui/utilities/Check.h"
#include "app/ui/widgets/Searchbar.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(SortFilterView, FIELD(searchbar), FIELD(sortFilterButton), FIELD(filterNameText),
          FIELD(noItemsMarks), FIELD(noResultsFoundMarks), FIELD(sortFilterHighlight))

static bool AreMarksSet(const std::vector<Ref<SceneObject>>& marks) {
  // The test for all is true of an empty list, so that case is ruled out first.
  return !marks.empty() && std::ranges::all_of(marks, &Ref<SceneObject>::WasSet);
}

void SortFilterView::OnCreated() {
  Check(filterNameText, "filterNameText");
  BehaviourExtension::Check(*this, AreMarksSet(noItemsMarks), "noItemsMarks");
  BehaviourExtension::Check(*this, AreMarksSet(noResultsFoundMarks), "noResultsFoundMarks");
  if (Check(sortFilterButton, "sortFilterButton"))
    Listen(sortFilterButton->Clicked, &SortFilterView::OnSortFilter);
  if (Check(searchbar, "searchbar")) Listen(searchbar->OnValueSet, &SortFilterView::OnSearch);
  SetIsFiltered(false, 0);
  SetFilterName({});
}

void SortFilterView::SetIsFiltered(bool filtered, int totalCount) {
  // Creation draws the default state, so it has to come before the owner's state, or it would
  // overwrite it.
  EnsureCreated();
  // Filtered with a total of 0, the list would be empty anyway, so the no-items marks are shown; a
  // total of 5 or UNKNOWN_TOTAL blames the filter.
  const bool isFilterToBlame = filtered && totalCount != 0;
  for (const Ref<SceneObject>& mark : noResultsFoundMarks) mark.Show(isFilterToBlame);
  for (const Ref<SceneObject>& mark : noItemsMarks) mark.Show(!isFilterToBlame);
  if (sortFilterHighlight) sortFilterHighlight->SetHighlightState(filtered);
}

void SortFilterView::SetFilterName(const std::string& filterName) {
  EnsureCreated();
  if (filterNameText) filterNameText->SetText(filterName);
}

void SortFilterView::ClearSearch() {
  searchbar.Try(&Searchbar::Clear, true);
}
}  // namespace Corvid
