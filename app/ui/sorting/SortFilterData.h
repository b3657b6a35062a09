// SortFilterData: what a list can be sorted and filtered by, and what is chosen: one category, one of its
// sorts and any of its filters. Keys mean what the screen makes them mean.
#pragma once
#include "app/ui/sorting/SortFilterPreference.h"
#include "engine/base/records/Enum.h"

namespace Corvid {
struct SortData {
  int Key = 0;
  std::string Name;  // by which a choice is stored
  bool Active = false;
  std::string Label;  // what the user reads; empty: the name
};

// One option of a filter. All options of a filter share its key.
struct FilterData {
  int Key = 0, SubKey = 0;
  std::string Name;
  bool Active = false;
  std::string Label;
};

struct SortFilterCategoryData {
  int Key = 0;
  std::string Name;  // shown as a term where it is one
  bool Active = false;
  std::vector<SortData> Sorts;
  std::vector<FilterData> Filters;

  // The index of the first active sort. 0 when none is active.
  int GetSortIndex() const;
  void SetSortIndex(int index);
  void AddSort(int key, std::string name, bool active);
  void AddFilter(int key, int subkey, std::string name, bool active);
  // Back to the first sort, without filters.
  void Reset();
};

// What a list offers, and what is chosen of it. Without categories it reads as if it had an empty one.
class SortFilterData {
 public:
  // Whether the user may switch the last filter off.
  bool AllowFiltersSwitchOff = true;

  void AddCategory(int key, std::string name, bool active, std::vector<SortData> sorts,
                   std::vector<FilterData> filters);
  void GenerateDefaultCategory();
  // Add to the active category. Without categories the first call makes the default one.
  void AddSort(int key, std::string name, bool active);
  void AddFilter(int key, int subkey, std::string name, bool active);

  const std::vector<SortFilterCategoryData>& GetCategories() const { return categories; }
  // The index of the first active category. 0 when none is active.
  int GetCategoryIndex() const;
  void SetCategoryIndex(int index);
  const SortFilterCategoryData& GetActiveCategory() const;
  SortFilterCategoryData& EditActiveCategory();
  // The category, the sort and the filters are parts of this very model. All others go back to the first sort
  // and no filters.
  void SetActiveCategory(const SortFilterCategoryData& category, const SortData* sort,
                         const std::vector<const FilterData*>& filters);

  int GetSortIndex() const { return GetActiveCategory().GetSortIndex(); }
  void SetSortIndex(int index) { EditActiveCategory().SetSortIndex(index); }
  const std::vector<SortData>& GetSorts() const { return GetActiveCategory().Sorts; }
  const std::vector<FilterData>& GetFilters() const { return GetActiveCategory().Filters; }

  int GetCategoryKey() const { return GetActiveCategory().Key; }
  int GetSortKey() const;  // -1 without sorts
  // The keys and sub-keys of the active filters, both in the same order.
  std::vector<int> GetFilterKeys() const;
  std::vector<int> GetFilterSubKeys() const;

  // The same keys as values of an enumeration. A sort that the enumeration lacks is its zero, and such a
  // filter is left out.
  template <DescribedEnum E>
  E GetSortKey() const {
    const std::vector<E> known = Defined<E>({GetSortKey()});
    return known.empty() ? E{} : known.front();
  }
  template <DescribedEnum E>
  std::vector<E> GetFilterKeys() const {
    return Defined<E>(GetFilterKeys());
  }
  template <DescribedEnum E>
  std::vector<E> GetFilterSubKeys() const {
    return Defined<E>(GetFilterSubKeys());
  }

  // A copy for editing, in which exactly one category is active.
  SortFilterData Clone() const;
  // True when both models would ask for the same list.
  bool CompareKeys(const SortFilterData& other) const;

  CategoricalSortFilterDataPreference GenerateFilterDataPreferences() const;
  // Changes nothing when the stored category, or one of the stored filters, is no longer there.
  void LoadSortFilterDataPreferences(const CategoricalSortFilterDataPreference& preference);
  void Print() const;

 private:
  template <class E>
  static std::vector<E> Defined(const std::vector<int>& keys) {
    std::vector<E> values;
    for (const int key : keys)
      if (std::ranges::count(ENUM_ENTRIES<E>, key, &EnumEntry::Value) > 0) values.push_back(E(key));
    return values;
  }

  std::vector<SortFilterCategoryData> categories;
};
}  // namespace Corvid
