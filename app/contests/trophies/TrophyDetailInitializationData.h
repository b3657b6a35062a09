// TrophyDetailInitializationData: with what the screen that shows trophies large is opened.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class TrophyModel;

struct TrophyDetailInitializationData {
  std::vector<std::shared_ptr<TrophyModel>> Trophies;  // to page through
  int StartIndex = 0;
  bool EnableSharing = true;
  // Of this collector, empty for the user, the server has more behind them.
  bool FetchData = false;
  std::string ProfileId = {};
};
}  // namespace Corvid
