// Trophies: those that there are, and those that collectors have earned.
#pragma once
#include <boost/json/object.hpp>

#include "engine/base/text/DateTime.h"
#include "sandbox/storage/Collection.h"

namespace Sandbox {

inline const Collection TROPHY_DEFINITIONS{"trophy_definitions", {{"internal_name"}}};
// Each trophy holds its definition as it was when it was earned.
inline const Collection TROPHY_INSTANCES{
    "trophy_instances",
    {{"profile_id"}, {"trophy_definition_id"}, {"created_at", Kind::Time}},
    {.Joins = {{"trophy_definition", TROPHY_DEFINITIONS, "trophy_definition_id"}}, .Owner = "profile_id"}};

boost::json::object NewTrophy(const std::string& id, const boost::json::object& definition,
                              const std::string& owner, Engine::DateTime earned);

}  // namespace Sandbox
