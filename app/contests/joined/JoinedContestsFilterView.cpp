/*
 * Translates between a JoinedContestsChoice and the keyed entries of the sort and filter popup.
 * Show stores the choice and names its filter on the button's label; a click builds the popup's
 * entries from that stored choice. When the popup is accepted with changes, its keys are turned
 * back into a choice, which goes out through Changed if it differs from the stored one. The stored
 * choice is not updated at that point, so the owner has to call Show for the new one to take hold.
 */
#include "app/contests/joined/JoinedContestsFilterView.h"

#include "app/core/text/TermLookup.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/sorting/SortFilterData.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
using FilterType = JoinedContestsInfoFilterType;
using SortType = JoinedContestsInfoSortType;

RECORD(FilterNaming, FIELD(Type, "type"), FIELD(Name, "name"))
RECORD(SortNaming, FIELD(Type, "type"), FIELD(Name, "name"))
COMPONENT(JoinedContestsFilterView, FIELD(filterButton), FIELD(filterNameText),
          FIELD(seasonsFilterTemplateTerm), FIELD(filtersNames), FIELD(sortsNames))

static constexpr int SEASON_KEYS = 100;  // so that the keys of seasons don't meet those of the other filters

// Of several names for one value the last counts. A value without a name goes by that of the code.
template <class E>
static std::string GetName(const std::vector<Naming<E>>& names, E type) {
  // Searching from the back makes the last of several entries win, so an entry appended later
  // overrides an earlier one.
  const auto naming =
      std::find_if(names.rbegin(), names.rend(), [type](const Naming<E>& one) { return one.Type == type; });
  const std::string name = naming == names.rend() ? "" : TermLookup::Get(naming->Name);
  return name.empty() ? EnumName(type) : name;
}

void JoinedContestsFilterView::OnCreated() {
  Check(filterNameText, "filterNameText");
  if (Check(filterButton, "filterButton"))
    Listen(filterButton->Clicked, &JoinedContestsFilterView::OnFilterButtonClicked);
}

// A choice without a filter type is labelled like ALL, yet the popup then opens with neither type
// ticked, since it compares the stored value itself.
void JoinedContestsFilterView::Show(const JoinedContestsChoice& choice) {
  Component::Show(true);
  shown = choice;
  filterNameText.Try(&Text::SetText, GetName(filtersNames, choice.FilterType.value_or(FilterType::ALL)));
}

void JoinedContestsFilterView::OnFilterButtonClicked() {
  SortFilterData data;
  // ALL gets no entry of its own: it is shown as both boxes ticked, and OnAcceptSortFilter folds
  // two ticks back into it.
  for (const FilterType type : {FilterType::IN_PROGRESS, FilterType::COMPLETED})
    data.AddFilter(int(type), 0, GetName(filtersNames, type),
                   shown.FilterType == FilterType::ALL || shown.FilterType == type);
  const std::string seasonName = TermLookup::Get(seasonsFilterTemplateTerm);
  // Season 3 gets key 103, for example, and reading the answer adds the same offset. Without a
  // template term the bare number serves as the name.
  for (const auto& [season, isShown] : shown.Seasons)
    data.AddFilter(season + SEASON_KEYS, 0,
                   seasonName.empty() ? std::to_string(season) : Format(seasonName, season), isShown);
  for (const SortType type : EnumValues<SortType>())
    data.AddSort(int(type), GetName(sortsNames, type), type == shown.SortType);
  // The popup answers later, so the callback holds a Ref to the view and calls through Try instead
  // of using a bare this.
  const auto accept = [self = Ref(this)](const SortFilterData& chosen, bool unchanged) {
    if (!unchanged) self.Try(&JoinedContestsFilterView::OnAcceptSortFilter, chosen);
  };
  PopupManager::Instance()->InstantiateSortFilterPopup(data, accept, {});
}

void JoinedContestsFilterView::OnAcceptSortFilter(const SortFilterData& data) {
  const std::vector<int> keys = data.GetFilterKeys();
  const auto isChosen = [&keys](int key) { return std::ranges::count(keys, key) > 0; };
  // Seasons start as a copy of the shown ones because the loop below only overwrites the flags of
  // seasons already in the map; it adds none.
  JoinedContestsChoice choice{.SortType = SortType(data.GetSortKey()), .Seasons = shown.Seasons};
  const bool isOpen = isChosen(int(FilterType::IN_PROGRESS)), isDone = isChosen(int(FilterType::COMPLETED));
  // With neither box ticked no branch runs, and the filter type keeps the default of the struct.
  if (isOpen && isDone)
    choice.FilterType = FilterType::ALL;
  else if (isOpen || isDone)
    choice.FilterType = isOpen ? FilterType::IN_PROGRESS : FilterType::COMPLETED;
  for (auto season = choice.Seasons.begin(); season != choice.Seasons.end(); ++season)
    season.value() = isChosen(season.key() + SEASON_KEYS);
  if (choice != shown) Changed.Raise(choice);
}
}  // namespace Corvid
