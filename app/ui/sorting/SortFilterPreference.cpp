#include "app/ui/sorting/SortFilterPreference.h"

#include "engine/base/FieldList.h"

namespace Corvid {
RECORD(CategoricalSortFilterDataPreference, FIELD(categoryFilterKey), FIELD(sortName), FIELD(filterNames))
RECORD(SimpleSortFilterDataPreference<int>, FIELD(sort, "s"), FIELD(filters, "f"))
}  // namespace Corvid
