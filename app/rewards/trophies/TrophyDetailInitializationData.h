// TrophyDetailInitializationData: with what the screen that shows trophies large is opened.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class TrophyModel;

struct TrophyDetailInitializationData {
  std::vector<std::shared_ptr<TrophyModel>> Trophies;  // to page through
  int StartIndex = 0;
  bool EnableSharing = true;
  // With `FetchData`, the server is asked for further trophies of this collector, or
  // of the user if the id is empty.
  bool FetchData = false;
  std::string ProfileId = {};
};
}  // namespace Corvid
