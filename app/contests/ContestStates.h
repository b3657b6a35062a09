// The states that contests, their games and one's own entries go through, and how entries are listed.
#pragma once
#include "app/Corvid.h"
#include "engine/base/records/Enum.h"

namespace Corvid {
// The states stand in the order in which a contest takes them: screens compare by it.
BOOST_DEFINE_ENUM_CLASS(ContestState, UNKNOWN, DRAFT, PENDING, ENROLLING, IN_PROGRESS, SCORING, RANKING,
                        FINAL, CANCELLED)
BOOST_DEFINE_ENUM_CLASS(ContestGameState, UNKNOWN, PENDING, LIVE, FINISHED, CANCELLED)

// The names that servers have for the states. An unknown name gives UNKNOWN, which itself has no name.
std::string WireNameOf(ContestState state);
ContestState ContestStateOf(std::string_view wireName);
ContestGameState ContestGameStateOf(std::string_view wireName);
// The wire names of a range of states, both ends included.
std::vector<std::string> GetContestStateRange(ContestState from, ContestState to);

// How often the cards of a lineup may be changed once the contest has started. For quick play the lineup is
// set once.
BOOST_DEFINE_ENUM_CLASS(ContestCardsSwappingType, UNLIMITED, LIMITED, QUICKPLAY)
BOOST_DEFINE_ENUM_CLASS(ContestRewardState, UNKNOWN, PENDING, CLAIMABLE, CLAIMED)

BOOST_DEFINE_ENUM_CLASS(JoinedContestsInfoFilterType, ALL, IN_PROGRESS, COMPLETED)
BOOST_DEFINE_ENUM_CLASS(JoinedContestsInfoSortType, NEWEST, OLDEST)
BOOST_DEFINE_ENUM_CLASS(ContestStandingsInfoFilterType, ALL, FOLLOWING)
}  // namespace Corvid
