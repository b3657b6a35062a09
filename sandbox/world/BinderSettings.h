// BinderSettings: the categories, sorts and filters that each collection screen offers.
#pragma once
#include <boost/json.hpp>
#include <string_view>

namespace Sandbox {

// A category divides the cards by the values of one field, in the order of another.
struct BinderCategory {
  std::string_view Name, Label, Filter, Sort;  // the label is a term of the app
};
inline constexpr BinderCategory BINDER_CATEGORIES[] = {
    {"parallel", "Cards/FACT_PARALLEL", "parallel_id", "parallel"},
    {"team", "Cards/FACT_TEAM", "affiliation_id", "affiliation"},
    {"year", "Cards/FACT_YEAR", "year", "year"},
    {"DESIGNATION", "Cards/FACT_POSITION", "designation_id", "designation"},  // for lineups alone
};

boost::json::object BinderSettings();

}  // namespace Sandbox
