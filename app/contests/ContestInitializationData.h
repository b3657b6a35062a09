// What the screens of a single contest are opened with. Its lineup and its scoring take only its id.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct IContestDetailedInfo;

// For its details, prizes and games, and the cards that may enter it.
struct ContestInitializationData {
  std::string ContestId;
  bool IsJoined = false;  // whether the user is in it
  // Of a contest to join, what the opener knows already. The screen needs no id then.
  std::shared_ptr<const IContestDetailedInfo> Contest;
};

struct ContestLineupEditorInitializationData {
  std::string ContestId;
  std::optional<int> SlotIndex;  // the slot to fill first, from 0
  // Whether the lineup is shown once it is saved. Otherwise the screen before comes back.
  bool NavigateToLineupOnConfirm = false;
};

struct ContestStandingsInitializationData {
  std::string ContestId;
  std::string SeasonType;  // without a season the screen finds out
  int Season = 0;
};
}  // namespace Corvid
