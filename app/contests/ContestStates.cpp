/*
 * Translates states to and from the servers' names; contest state names are derived from the
 * enumerators, so renaming one changes what is sent and recognised.
 */
#include "app/contests/ContestStates.h"

#include "engine/base/text/Text.h"

namespace Corvid {
std::string WireNameOf(ContestState state) {
  return state == ContestState::UNKNOWN ? "" : ToLower(EnumName(state));
}

ContestState ContestStateOf(std::string_view wireName) {
  for (const ContestState state : EnumValues<ContestState>())
    if (wireName == WireNameOf(state)) return state;
  return ContestState::UNKNOWN;
}

ContestGameState ContestGameStateOf(std::string_view wireName) {
  using enum ContestGameState;
  if (wireName == "pending") return PENDING;
  // LIVE and CANCELLED differ from their wire names, hence the explicit list.
  if (wireName == "in_progress") return LIVE;
  if (wireName == "finished") return FINISHED;
  return wireName == "canceled" ? CANCELLED : UNKNOWN;
}

// Compares by declaration order; a reversed range gives an empty list.
std::vector<std::string> GetContestStateRange(ContestState from, ContestState to) {
  std::vector<std::string> names;
  for (const ContestState state : EnumValues<ContestState>())
    if (from <= state && state <= to) names.push_back(WireNameOf(state));
  return names;
}
}  // namespace Corvid
