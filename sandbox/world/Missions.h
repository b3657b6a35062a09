// Missions: those that there are, and those that collectors have been given.
#pragma once
#include <boost/json/object.hpp>

#include "engine/base/text/DateTime.h"
#include "sandbox/storage/Collection.h"

namespace Sandbox {

// The "periodicity" is "daily", "weekly", "monthly", "yearly" or "foreverly". A mission with
// "hours_to_finish" can no longer be finished so long after its period began.
inline const Collection MISSION_DEFINITIONS{"mission_definitions", {{"periodicity"}}};

// Each mission holds its definition as it was when its period began, at "started_at", and the progress of its
// tasks, which follow a renewed definition while the mission is in progress. The "status" is "in_progress",
// "claimable", then "claimed", or "achieved" for a mission that never comes again.
inline const Collection MISSIONS{"missions",
                                 {{"profile_id"},
                                  {"status"},
                                  {"periodicity", Kind::Text, "quest_definition.periodicity"},
                                  {"started_at", Kind::Time}},
                                 {.Owner = "profile_id"}};

struct MissionPeriod {
  Engine::DateTime Begin, End;  // the end is the greatest time for "foreverly"
};
// The period that this time lies in. A week begins on Sunday.
MissionPeriod PeriodOf(std::string_view periodicity, Engine::DateTime time);

boost::json::object NewMission(const boost::json::object& definition, const std::string& owner,
                               Engine::DateTime begin);

}  // namespace Sandbox
