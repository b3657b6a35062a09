// Which categories, sorts and filters the server wants each collection screen to offer.
#pragma once
#include <boost/json/value.hpp>

#include "app/Corvid.h"
#include "app/collectibles/models/BinderContextDTO.h"
#include "engine/base/records/Json.h"

namespace Corvid {
struct CategoryDTO {
  std::string Label, Filter, Sort;
};

struct LabelDTO {
  std::string German, English, Spanish;
};

struct FilterOptionDTO {
  Json Option;  // goes into a request's filter just as the server sent it
  LabelDTO OptionLabel;
};

struct FilterDTO {
  std::string FilterKey;
  std::vector<FilterOptionDTO> FilterOptions;
};

struct SortOptionDTO {
  std::string sortkey;
  bool option = false;  // true: ascending
};

struct SortDTO {
  LabelDTO Label;
  std::vector<SortOptionDTO> SortOptions;
};

// The category, sorts and filters are keys of the maps in BinderSettingsDTO.
struct ScreenCategoryDTO {
  std::string Category;
  std::vector<std::string> Sorts, Filters;
};

struct ScreenBinderSettingsDTO {
  std::string Mode;
  std::vector<ScreenCategoryDTO> Categories;
};

struct BinderSettingsDTO {
  OrderedMap<std::string, CategoryDTO> Categories;
  OrderedMap<std::string, FilterDTO> Filters;
  OrderedMap<std::string, SortDTO> Sorts;
  OrderedMap<std::string, ScreenBinderSettingsDTO> Screens;  // by the keys in ScreenTypes
};

// What the binder tells once, when an edition is entered: its reference data and its settings.
struct BinderContextData {
  std::optional<BinderContextDTO> contextDto;
  std::optional<BinderSettingsDTO> binderSettingsDto;
};
}  // namespace Corvid
