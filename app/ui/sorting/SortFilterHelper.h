// SortFilterHelper: from the server's definitions to the rows of a SortFilterData, and from its choice to a
// request.
#pragma once
#include "app/ui/sorting/SortFilterData.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/records/Json.h"

namespace Corvid {
struct FilterDTO;
struct SortDTO;

class SortFilterHelper {
 public:
  // Finds a definition by its name; null when there is none.
  template <class Definition>
  using Resolver = std::function<const Definition*(const std::string& name)>;

  // A key is the index in the list of names, and a sub-key the index among the filter's options. The defaults
  // are English labels.
  static std::vector<SortData> ParseSortData(const std::optional<std::string>& defaultSort,
                                             const std::vector<std::string>& sorts,
                                             const Resolver<SortDTO>& resolver);
  static std::vector<FilterData> ParseFilterData(const std::vector<std::string>& defaultFilters,
                                                 const std::vector<std::string>& filters,
                                                 const Resolver<FilterDTO>& resolver);

  // Files the value under the filter's name in lower case.
  // A single value stays as it is, several become a list.
  static void AddFilter(OrderedMap<std::string, Json>& currentFilters, const std::string& filter,
                        const Json& value);
};
}  // namespace Corvid
