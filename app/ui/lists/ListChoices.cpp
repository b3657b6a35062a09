/*
 * Holds the user's sort and filters as keys into fixed tables, and turns them into popup data,
 * request parameters and a stored preference. The constructor loads the stored keys, Choose
 * replaces and saves them, and AddTo looks them up in the tables when a request is made.
 */
#include "app/ui/lists/ListChoices.h"

#include "app/core/log/AppLog.h"
#include "app/core/storage/PlayerPrefRecord.h"
#include "app/core/text/TermLookup.h"
#include "engine/base/records/Record.h"
#include "engine/base/text/Format.h"

namespace Corvid {
using Preference = SimpleSortFilterDataPreference<int>;

ListChoices::ListChoices(std::vector<ListSort> sorts, std::vector<ListFilter> filters,
                         std::string preferenceKey)
    : sorts(std::move(sorts)), filters(std::move(filters)), preferenceKey(std::move(preferenceKey)) {
  Load();
}

const ListSort* ListChoices::GetSort() const {
  if (sorts.empty()) return nullptr;
  const auto found = std::ranges::find(sorts, sortKey, &ListSort::Key);
  // A key that isn't in the table means the first sort: with the keys 3 and 5, a sortKey of 0
  // gives 3.
  return found == sorts.end() ? &sorts.front() : &*found;
}

bool ListChoices::IsChosen(const ListFilter& filter) const {
  return std::ranges::count(filterKeys, filter.Key) > 0;
}

SortFilterData ListChoices::MakeSortFilterData() const {
  SortFilterData data;
  // The comparison is by address, so the loop must go by reference; a copy would never equal what
  // GetSort returns.
  for (const ListSort& sort : sorts) data.AddSort(sort.Key, TermLookup::Get(sort.Term), &sort == GetSort());
  for (const ListFilter& filter : filters)
    data.AddFilter(filter.Key, 0, TermLookup::Get(filter.Term), IsChosen(filter));
  return data;
}

void ListChoices::Choose(const SortFilterData& chosen) {
  // A negative key from the popup becomes 0, the value that sortKey has before anything is chosen.
  sortKey = sorts.empty() ? 0 : std::max(chosen.GetSortKey(), 0);
  filterKeys = chosen.GetFilterKeys();
  Save();
}

void ListChoices::AddTo(Request& request) const {
  if (const ListSort* sort = GetSort()) request.AddSort(sort->Field, sort->Ascending);
  OrderedMap<std::string, boost::json::array> values;
  for (const ListFilter& filter : filters)
    if (IsChosen(filter)) values[filter.Field].push_back(filter.Value);
  // Two chosen filters of one field go out as one filter with an array, such as ["a", "b"]; a
  // single one goes out as the bare value "a".
  for (const auto& [field, any] : values) request.AddFilter(field, any.size() == 1 ? any.front() : Json(any));
}

void ListChoices::Load() {
  const std::string text =
      preferenceKey.empty() ? "" : PlayerPrefRecord<std::string>(preferenceKey).GetValue();
  if (text.empty()) return;
  const std::optional<Preference> stored = ReadJson<Preference>(text);
  if (!stored)
    return AppLog::LogWarning(Format("The sort and filters stored as {0} can't be read", preferenceKey));
  sortKey = stored->sort;
  filterKeys = stored->filters.value_or(std::vector<int>());
  // Keys of filters that have left the table are dropped. The sort key needs no such step, as
  // GetSort falls back by itself.
  std::erase_if(filterKeys,
                [this](int key) { return std::ranges::count(filters, key, &ListFilter::Key) == 0; });
}

void ListChoices::Save() const {
  if (preferenceKey.empty()) return;
  const PlayerPrefRecord<std::string> record(preferenceKey);
  // This is the state that a new object starts in, so clearing the record loads the same as
  // storing it would.
  if (sortKey == 0 && filterKeys.empty()) return record.Clear();
  record.SetValue(WriteJson(Preference{sortKey, filterKeys}));
}
}  // namespace Corvid
