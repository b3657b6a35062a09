// Entries: a profile's part in a contest. Its lineup is kept under "held": the times at which each slot held
// a card, with the real player on it and what that player's points are multiplied by.
#pragma once
#include <map>

#include "sandbox/contests/Contests.h"

namespace Sandbox {

using CardsBySlot = std::map<int, std::string>;

json::object NewEntry(const std::string& id, std::string_view profile, const json::object& contest);
json::array EntriesOf(Documents& documents, const std::string& edition, const json::object& contest);

CardsBySlot LineupOf(const json::object& entry);
// The lineup counts from this time on.
void SetLineup(Documents& documents, const std::string& edition, json::object& entry,
               const CardsBySlot& lineup, Engine::DateTime at);
// Whether a slot of a contest takes the card.
bool Fits(const json::object& slot, const json::object& card);

}  // namespace Sandbox
