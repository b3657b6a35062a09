/*
 * Ties the members of the binder's settings to the keys under which the server sends them. The
 * strings must match the server's spelling, whatever the members are called.
 */
#include "app/collectibles/binder/BinderSettingsDTO.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
// Key names repeat with different meanings: OPTION holds a raw filter value in FilterOptionDTO but
// the sort direction in SortOptionDTO.
RECORD(CategoryDTO, FIELD(Label, "LABEL"), FIELD(Filter, "FILTER_KEY"), FIELD(Sort, "SORT_KEY"))
RECORD(LabelDTO, FIELD(German, "DE"), FIELD(English, "EN"), FIELD(Spanish, "ES"))
RECORD(FilterOptionDTO, FIELD(Option, "OPTION"), FIELD(OptionLabel, "OPTION_LABEL"))
RECORD(FilterDTO, FIELD(FilterKey, "FILTER_KEY"), FIELD(FilterOptions, "FILTER_OPTIONS"))
RECORD(SortOptionDTO, FIELD(sortkey, "SORT_KEY"), FIELD(option, "OPTION"))
RECORD(SortDTO, FIELD(Label, "SORT_LABEL"), FIELD(SortOptions, "SORT_OPTIONS"))
RECORD(ScreenCategoryDTO, FIELD(Category, "CATEGORY"), FIELD(Sorts, "SORTS"), FIELD(Filters, "FILTERS"))
RECORD(ScreenBinderSettingsDTO, FIELD(Mode, "MODE"), FIELD(Categories, "CATEGORIES"))
RECORD(BinderSettingsDTO, FIELD(Categories, "binder_categories"), FIELD(Filters, "binder_filters"),
       FIELD(Sorts, "binder_sorts"), FIELD(Screens, "screens"))
RECORD(BinderContextData, FIELD(contextDto, "context"), FIELD(binderSettingsDto, "binder_settings"))
}  // namespace Corvid
