// Contests: what there is to enter, and how a contest goes through its states. Each change comes due at a set
// time.
//
//   pending, until "opens_at"           enrolling, until "contest_start"     in_progress, until "ends_at"
//   scoring and ranking, 10 minutes each, then final
//
// One that starts with fewer than "least_participants" is cancelled instead, and gives the fees back.
#pragma once
#include "engine/base/text/DateTime.h"
#include "sandbox/storage/Documents.h"

namespace Sandbox {

// Beside what the app reads, a contest holds these times, and how many "sample_players" are in it. They
// aren't stored one by one, but drawn (Scores.h).
inline const Collection CONTESTS{"contest_definitions",
                                 {{"status"},
                                  {"season_type"},
                                  {"season", Kind::Number},
                                  {"contest_start", Kind::Time},
                                  {"ends_at", Kind::Time}}};
// What a profile has in a contest: see Entries.h.
inline const Collection CONTEST_INSTANCES{
    "contest_instances",
    {{"profile_id"},
     {"contest_definition_id"},
     {"claimed", Kind::Truth},
     {"claimable", Kind::Truth},
     {"is_final", Kind::Truth}},
    {.Joins = {{"contest_definition", CONTESTS, "contest_definition_id"}}, .Owner = "profile_id"}};

// Stores a contest in the state that it has by now, and sets its next change.
void PutContest(Documents& documents, const std::string& edition, json::object contest, Engine::DateTime now);
// Gives the contest's entries their places and prizes.
void Settle(Documents& documents, const std::string& edition, const json::object& contest);

// Whether the contest may still be entered, and lineups changed.
bool IsOpen(const json::object& contest);
// Whether the contest has begun. One that was cancelled never does.
bool HasBegun(const json::object& contest);

}  // namespace Sandbox
