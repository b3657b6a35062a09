// BinderSettings: the categories, sorts and filters that each collection screen offers.
#pragma once
#include <boost/json.hpp>
#include <string_view>

namespace Sandbox {

// A category divides the cards by the values of one field, in the order of another.
struct BinderCategory {
  std::string_view Name, Label, Filter, Sort;
};
inline constexpr BinderCategory BINDER_CATEGORIES[] = {
    {"parallel", "Parallel", "parallel_id", "parallel"},
    {"team", "Team", "affiliation_id", "affiliation"},
    {"year", "Year", "year", "year"},
};

boost::json::object BinderSettings();

}  // namespace Sandbox
