// JoinedContestsChoice: which of the user's entries are listed, and in which order. It outlives a restart.
#pragma once
#include "app/contests/ContestStates.h"
#include "engine/base/OrderedMap.h"

namespace Corvid {
struct JoinedContestsChoice {
  using SeasonsFilter = OrderedMap<int, bool>;  // whether a season is listed; none at all: every one is

  std::optional<JoinedContestsInfoFilterType> FilterType;  // none: all, as for ALL
  JoinedContestsInfoSortType SortType = JoinedContestsInfoSortType::NEWEST;
  SeasonsFilter Seasons;

  // The choice as the user left it, for the seasons that there are by now.
  static JoinedContestsChoice Load();
  void Save() const;

  std::vector<int> GetShownSeasons() const;
  bool operator==(const JoinedContestsChoice& other) const;
};
}  // namespace Corvid
