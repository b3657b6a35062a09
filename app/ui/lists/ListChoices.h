// ListChoices: the fixed sorts and filters of a list, and which of them the user has chosen.
#pragma once
#include "app/Corvid.h"
#include "app/net/Request.h"
#include "app/ui/sorting/SortFilterData.h"

namespace Corvid {
// The keys are stored on the device, so a key keeps its meaning when the tables change.
struct ListSort {
  int Key = 0;
  std::string Term, Field;
  bool Ascending = true;
};

// Filters of one field add up: an item passes with any of their values.
struct ListFilter {
  int Key = 0;
  std::string Term, Field;
  Json Value;
};

class ListChoices {
 public:
  ListChoices() = default;
  // Begins with what is stored under the preference key, else with the first sort.
  // Without a key nothing is stored.
  ListChoices(std::vector<ListSort> sorts, std::vector<ListFilter> filters, std::string preferenceKey = {});

  bool IsEmpty() const { return sorts.empty() && filters.empty(); }
  const ListSort* GetSort() const;
  const std::vector<int>& GetFilterKeys() const { return filterKeys; }

  // The sort and filter popup gets the choices in this form, and gives them back in it.
  SortFilterData MakeSortFilterData() const;
  void Choose(const SortFilterData& chosen);

  void AddTo(Request& request) const;

 private:
  bool IsChosen(const ListFilter& filter) const;
  void Load();
  void Save() const;

  std::vector<ListSort> sorts;
  std::vector<ListFilter> filters;
  std::string preferenceKey;
  int sortKey = 0;
  std::vector<int> filterKeys;
};
}  // namespace Corvid
