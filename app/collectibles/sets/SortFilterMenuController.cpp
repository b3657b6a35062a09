/*
 * Loads the sorts and filters offered for a mode, lays the user's stored choice over them and
 * turns the result into a request for the list. Populate starts this, FetchSortsFilters stores the
 * offer and applies the choice, and OnAcceptSortFilter does the last part again after the menu
 * closes with a change. The offer and the choice belong together, since the choice refers to the
 * offer by position. The finished request goes out through UpdateSortFilter, or SortFilterCameLate
 * when the offer arrives afterwards.
 */
#include "app/collectibles/sets/SortFilterMenuController.h"

#include "app/collectibles/binder/CollectionMode.h"
#include "app/collectibles/sets/SetsList.h"
#include "app/core/config/GameConfig.h"
#include "app/core/text/StringAndParams.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/sorting/SortFilterSettings.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {
namespace {
// The menu sorts its entries by their numbers; equal ones keep the server's order.
template <class T>
std::vector<T> InMenuOrder(std::vector<T> offered) {
  std::vector<T> ordered;
  // The upper bound lies behind entries with an equal number, so numbers 2, 1, 2 become 1, 2, 2
  // with the first 2 still ahead of the second.
  for (T& entry : offered)
    ordered.insert(std::ranges::upper_bound(ordered, entry.Sort, {}, &T::Sort), std::move(entry));
  return ordered;
}

// A field with one value holds it alone, several values make a list.
void AddValue(JsonMap& filters, const std::string& field, const Json& value) {
  // try_emplace leaves an existing value alone. A field that holds "a" and now gets "b" is first
  // wrapped as ["a"] and then grows to ["a", "b"].
  if (filters.try_emplace(field, value).second) return;
  Json& values = filters[field];
  if (!values.is_array()) values = boost::json::array(1, values);
  values.get_array().push_back(value);
}
}  // namespace

COMPONENT(SortFilterMenuController, FIELD(listView), FIELD(filterNameText))

void SortFilterMenuController::OnCreated() {
  // The name text is demanded just for bundles with curated collections; UpdateFilterName does
  // without it elsewhere.
  if (GameConfig::HasCuratedCollectionsFor(GameConfig::GetBundle())) Check(filterNameText, "filterNameText");
  Listen(listView->SortFilterEvent, &SortFilterMenuController::OnSortFilter);
}

Task<> SortFilterMenuController::Populate(std::string mode, std::string search) {
  // The mode has to be set before LoadChoice, which looks up the stored choice by it.
  currentMode = std::move(mode);
  currentSearch = std::move(search);
  sortFilterData = LoadChoice();  // the former mode's choice is over, however long the server takes
  co_await offer.Fetch([this](Latest::Run run) { return FetchSortsFilters(run); });
}

Task<bool> SortFilterMenuController::FetchSortsFilters(Latest::Run run) {
  // A late run follows a list already shown without the offer. The flag decides which event is
  // raised below, and lets a late run that fails end without one.
  const bool isLate = Owed::IsSilent();
  auto metadata = co_await SetCollectionService::Instance()->GetSortsFilters(run.Token());
  // After the wait a newer run may have taken over or the component may be gone. A first run that
  // fails does go on, so that the list gets its request without sorts and filters.
  if (!run.IsCurrent() || IsGone() || (!metadata && isLate)) co_return false;
  // The order matters: LoadChoice builds on the stored offer, and the request reads both the offer
  // and the choice that Apply has set.
  if (metadata) GetSortsFilters(std::move(*metadata));
  Apply(LoadChoice());
  (isLate ? SortFilterCameLate : UpdateSortFilter)
      .Raise(CreateSetCollectionRequest(currentMode, currentSearch));
  co_return metadata.has_value();
}

void SortFilterMenuController::GetSortsFilters(LegacySetCardMetadataData metadata) {
  // Filters without options go before the lists are stored, because the keys of the choice are
  // places in the stored lists.
  std::erase_if(metadata.Filters,
                [](const LegacyFilterData& filter) { return filter.FilterOptions.empty(); });
  // From here until Apply runs, the keys in sortFilterData still refer to the former lists. The
  // caller therefore applies a new choice at once, with no wait between.
  sortFilterContainerData = {InMenuOrder(std::move(metadata.Sorts)),
                             InMenuOrder(std::move(metadata.Filters))};
}

// Builds the choice as it is before the user's preferences: the first sort is active and no filter
// is. Keys are places in the offer, so the second option of the third filter gets key 2 and subkey
// 1. Without an offer the data stays empty.
SortFilterData SortFilterMenuController::PopulateData() const {
  SortFilterData data;
  if (!sortFilterContainerData) return data;
  const auto& [sorts, filters] = *sortFilterContainerData;
  data.GenerateDefaultCategory();
  for (size_t sort = 0; sort < sorts.size(); ++sort) {  // a label that is no term shows as it is
    const std::string& label = sorts[sort].Label;
    data.EditActiveCategory().Sorts.push_back(
        {int(sort), label, sort == 0, TranslatedTerm(label).GetFinalText()});
  }
  for (size_t filter = 0; filter < filters.size(); ++filter)
    for (int place = 0; const LegacyFilterOptionData& option : filters[filter].FilterOptions)
      data.AddFilter(int(filter), place++, option.OptionLabel.English, false);
  return data;
}

SortFilterData SortFilterMenuController::LoadChoice() const {
  SortFilterData choice = PopulateData();
  if (const auto stored =
          SortFilterSettings::Instance()->GetSortFilterData(ScreenTypes::SETS, currentMode, true))
    choice.LoadSortFilterDataPreferences(*stored);
  return choice;
}

Task<> SortFilterMenuController::OnSortFilter() {
  if (!sortFilterContainerData) {  // nothing to offer yet: the server is asked again
    // The lease lives until the end of this block and so spans the wait.
    const LoadingLease loading;
    co_await Populate(currentMode, currentSearch);
  }
  // The component may have gone during the wait, so this comes before its members are read again.
  if (IsGone()) co_return;
  if (!sortFilterContainerData) co_return PopupManager::Instance()->DisplayServerErrorPopup();
  PopupManager::Instance()->InstantiateSortFilterPopup(
      sortFilterData,
      Handler<void(const SortFilterData&, bool)>(this, &SortFilterMenuController::OnAcceptSortFilter), {});
}

void SortFilterMenuController::OnAcceptSortFilter(const SortFilterData& chosen, bool unchanged) {
  if (unchanged) return;
  // Saving comes first, because LoadChoice reads the choice back from the settings.
  SortFilterSettings::Instance()->SaveSortFilterData(ScreenTypes::SETS, currentMode, true,
                                                     chosen.GenerateFilterDataPreferences());
  Apply(LoadChoice());  // the server may offer something else by now
  UpdateSortFilter.Raise(CreateSetCollectionRequest(currentMode, currentSearch));
}

void SortFilterMenuController::Apply(SortFilterData chosen) {
  sortFilterData = std::move(chosen);
  const auto sort = std::ranges::find_if(sortFilterData.GetSorts(), &SortData::Active);
  // With no active sort the name is empty, and ShowChoice then hides its text.
  listView->ShowChoice(sort == sortFilterData.GetSorts().end() ? "" : sort->Label,
                       int(sortFilterData.GetFilterKeys().size()));
  UpdateFilterName();
}

void SortFilterMenuController::UpdateFilterName() {
  if (!filterNameText) return;
  std::string names;
  for (const FilterData& filter : sortFilterData.GetFilters())
    if (filter.Active) names += (names.empty() ? "" : ", ") + filter.Name;
  if (names.empty())
    filterNameText->SetTerm("Common/ALL");
  else
    filterNameText->SetText(names);
}

// Without an offer the request carries just mode, search and page count. Otherwise the active
// choices are looked up by their keys, and at() throws if a key is no place in the present offer.
SetCollectionRequest SortFilterMenuController::CreateSetCollectionRequest(std::string mode,
                                                                          std::string search) const {
  SetCollectionRequest request;
  request.mode = std::move(mode);
  request.search = std::move(search);
  request.PageCount = SET_COLLECTION_PAGE_COUNT;
  if (!sortFilterContainerData) return request;

  const auto& [sorts, filters] = *sortFilterContainerData;
  // A negative key means that no sort is chosen.
  if (const int sort = sortFilterData.GetSortKey(); sort >= 0)
    for (const auto& fields : sorts.at(size_t(sort)).sortDictionaries)
      request.Sorts.emplace_back(fields.begin(), fields.end());
  for (const FilterData& chosen : sortFilterData.GetFilters()) {
    if (!chosen.Active) continue;
    const LegacyFilterData& filter = filters.at(size_t(chosen.Key));
    // Two active options of one filter share its field, and AddValue joins them into a list.
    AddValue(request.FilterFields, filter.Filter, filter.FilterOptions.at(size_t(chosen.SubKey)).Option);
  }
  return request;
}
}  // namespace Corvid
