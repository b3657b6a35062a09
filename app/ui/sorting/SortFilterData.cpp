/*
 * Keeps the choice of category, sort and filters as Active flags in nested lists and answers
 * questions about it by searching those flags. Reads go through GetActiveCategory, which falls
 * back to an empty category, while edits of sorts and filters go through EditActiveCategory, which
 * creates a default one first. A choice is saved by names and loaded by finding those names again,
 * so it does not depend on the keys.
 */
#include "app/ui/sorting/SortFilterData.h"

#include "app/core/log/AppLog.h"
#include "engine/base/text/Format.h"

namespace Corvid {
namespace {
template <class T>
int FindActive(const std::vector<T>& entries) {
  const auto found = std::ranges::find(entries, true, &T::Active);
  return found == entries.end() ? 0 : int(found - entries.begin());
}

// An index outside the list switches all entries off, after which FindActive answers 0 and the
// first one counts.
template <class T>
void ActivateOnly(std::vector<T>& entries, int index) {
  for (int i = 0; T & entry : entries) entry.Active = i++ == index;
}

// An absent name matches no entry, not even one with an empty name. The result points into the
// list, so it holds only until entries are added or removed.
template <class T>
const T* FindNamed(const std::vector<T>& entries, const std::optional<std::string>& name) {
  const auto found = std::ranges::find_if(entries, [&name](const T& entry) { return entry.Name == name; });
  return found == entries.end() ? nullptr : &*found;
}

template <class T>
std::vector<T> OfActive(const std::vector<FilterData>& filters, T FilterData::* member) {
  std::vector<T> values;
  for (const FilterData& filter : filters)
    if (filter.Active) values.push_back(filter.*member);
  return values;
}
}  // namespace

int SortFilterCategoryData::GetSortIndex() const {
  return FindActive(Sorts);
}
void SortFilterCategoryData::SetSortIndex(int index) {
  ActivateOnly(Sorts, index);
}

void SortFilterCategoryData::AddSort(int key, std::string name, bool active) {
  Sorts.push_back({key, std::move(name), active});
}
void SortFilterCategoryData::AddFilter(int key, int subkey, std::string name, bool active) {
  Filters.push_back({key, subkey, std::move(name), active});
}

void SortFilterCategoryData::Reset() {
  SetSortIndex(0);
  for (FilterData& filter : Filters) filter.Active = false;
}

void SortFilterData::AddCategory(int key, std::string name, bool active, std::vector<SortData> sorts,
                                 std::vector<FilterData> filters) {
  categories.push_back({key, std::move(name), active, std::move(sorts), std::move(filters)});
}

void SortFilterData::GenerateDefaultCategory() {
  AddCategory(0, "Default", true, {}, {});
  SetCategoryIndex(0);
}

void SortFilterData::AddSort(int key, std::string name, bool active) {
  EditActiveCategory().AddSort(key, std::move(name), active);
}
void SortFilterData::AddFilter(int key, int subkey, std::string name, bool active) {
  EditActiveCategory().AddFilter(key, subkey, std::move(name), active);
}

int SortFilterData::GetCategoryIndex() const {
  return FindActive(categories);
}
void SortFilterData::SetCategoryIndex(int index) {
  ActivateOnly(categories, index);
}

const SortFilterCategoryData& SortFilterData::GetActiveCategory() const {
  static const SortFilterCategoryData EMPTY;
  // FindActive gives 0 for an empty list too, so emptiness is checked before indexing.
  return categories.empty() ? EMPTY : categories[size_t(GetCategoryIndex())];
}

// The reference points into the list, so adding a category afterwards can leave it dangling.
SortFilterCategoryData& SortFilterData::EditActiveCategory() {
  if (categories.empty()) GenerateDefaultCategory();
  return categories[size_t(GetCategoryIndex())];
}

// Parts are recognised by address, so a category, sort or filter taken from a copy, however equal,
// would match nothing here.
void SortFilterData::SetActiveCategory(const SortFilterCategoryData& category, const SortData* sort,
                                       const std::vector<const FilterData*>& filters) {
  for (SortFilterCategoryData& each : categories) {
    each.Reset();
    each.Active = &each == &category;
    if (!each.Active) continue;
    // Without a sort the first one stays active, as Reset has left it.
    if (sort)
      for (SortData& own : each.Sorts) own.Active = &own == sort;
    for (FilterData& own : each.Filters) own.Active = std::ranges::count(filters, &own) > 0;
  }
}

int SortFilterData::GetSortKey() const {
  if (!GetSorts().empty()) return GetSorts()[size_t(GetSortIndex())].Key;
  AppLog::LogWarning("No active sort found");
  return -1;
}

// Active filters (0, 1) and (2, 0) give the keys 0, 2 here and the sub-keys 1, 0 below, so equal
// positions belong together.
std::vector<int> SortFilterData::GetFilterKeys() const {
  return OfActive(GetFilters(), &FilterData::Key);
}
std::vector<int> SortFilterData::GetFilterSubKeys() const {
  return OfActive(GetFilters(), &FilterData::SubKey);
}

// Setting the index again leaves one active flag where several or none were set. Only the
// categories are copied; AllowFiltersSwitchOff starts at its default.
SortFilterData SortFilterData::Clone() const {
  SortFilterData copy;
  copy.categories = categories;
  copy.SetCategoryIndex(GetCategoryIndex());
  return copy;
}

// Keys are compared in list order, so the same filters listed in another order count as different.
// Two models without sorts agree on -1.
bool SortFilterData::CompareKeys(const SortFilterData& other) const {
  return GetFilterKeys() == other.GetFilterKeys() && GetFilterSubKeys() == other.GetFilterSubKeys() &&
         GetCategoryKey() == other.GetCategoryKey() && GetSortKey() == other.GetSortKey();
}

CategoricalSortFilterDataPreference SortFilterData::GenerateFilterDataPreferences() const {
  CategoricalSortFilterDataPreference preference;
  preference.categoryFilterKey = GetActiveCategory().Name;
  if (!GetSorts().empty()) preference.sortName = GetSorts()[size_t(GetSortIndex())].Name;
  // An empty list is stored too: loading takes it as no filters, but refuses a choice whose list
  // is absent.
  preference.filterNames = OfActive(GetFilters(), &FilterData::Name);
  return preference;
}

void SortFilterData::LoadSortFilterDataPreferences(const CategoricalSortFilterDataPreference& preference) {
  const SortFilterCategoryData* category = FindNamed(categories, preference.categoryFilterKey);
  if (!category) return;
  if (!preference.filterNames) {
    AppLog::LogError("Unable to load saved sort filter settings!");
    return AppLog::LogError(Format("The choice for '{0}' has no list of filters", category->Name));
  }
  std::vector<const FilterData*> filters;
  for (const std::string& name : *preference.filterNames) {
    filters.push_back(FindNamed(category->Filters, name));
    if (!filters.back()) return;
  }
  // A sort that is gone, or was never stored, comes as null and leaves the first one active.
  SetActiveCategory(*category, FindNamed(category->Sorts, preference.sortName), filters);
}

void SortFilterData::Print() const {
  std::string filters;
  for (const FilterData& filter : GetFilters())
    if (filter.Active)
      filters += (filters.empty() ? "" : ", ") + Format("{0}-{1}", filter.Key, filter.SubKey);
  AppLog::LogWarning(Format("Category: {0}\nSort: {1}\nFilters: ", GetCategoryKey(), GetSortKey()) + filters);
}
}  // namespace Corvid
