/*
 * Registers the fields of both preference records, the simple one under the short names "s" and
 * "f".
 */
#include "app/ui/sorting/SortFilterPreference.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(CategoricalSortFilterDataPreference, FIELD(categoryFilterKey), FIELD(sortName), FIELD(filterNames))
RECORD(SimpleSortFilterDataPreference<int>, FIELD(sort, "s"), FIELD(filters, "f"))
}  // namespace Corvid
