// SetAwards: a collector who gets the last card of a variant has earned its award, once, and keeps it when
// cards leave. One that is given out at a set time comes then.
#pragma once
#include <set>

#include "sandbox/Call.h"
#include "sandbox/world/SetAwards.h"

namespace Sandbox {

inline const Collection SET_AWARD_INSTANCES{
    "set_award_instances",
    {{"profile_id"},
     {"instance_status"},
     {"earned_at", Kind::Time},
     {"variant_id"},
     {"set_award_definition", Kind::List, {}, AwardsOfVariant("ROW.variant_id")}},
    {.Owner = "profile_id"}};

json::object NewSetAward(Documents& documents, const std::string& edition, const std::string& profile,
                         const std::string& variantId, Engine::DateTime earned);
// Gives an award for each of these variants that the profile has complete, and has no award for yet. Answers
// the awards that the profile has at once.
std::vector<json::object> EarnSetAwards(Documents& documents, const std::string& edition,
                                        const std::string& profile, const std::set<std::string>& variantIds,
                                        Engine::DateTime now);
// The message that tells the owner of an award.
PushMessage AwardMessage(Call& call, const json::object& award);

}  // namespace Sandbox
