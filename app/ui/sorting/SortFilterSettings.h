// SortFilterSettings: remembers the sort and the filters of each list across launches, apart for the user's
// own things and for those of others.
#pragma once
#include "app/ui/sorting/SortFilterPreference.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class SortFilterSettings : public Singleton<SortFilterSettings> {
 public:
  static constexpr const char* LookingAtMyCollectionPostfix = "mine";
  static constexpr const char* LookingAtOtherUserCollectionPostfix = "not mine";

  std::optional<CategoricalSortFilterDataPreference> GetSortFilterData(const std::string& screenType,
                                                                       const std::string& mode,
                                                                       bool mine) const;
  void SaveSortFilterData(const std::string& screenType, const std::string& mode, bool mine,
                          const CategoricalSortFilterDataPreference& updatedPreference);
};
}  // namespace Corvid
