// What one side of a trade is shown with.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/models/CardCounts.h"

namespace Corvid {
class ProfileModel;

struct TradeSideTableData {
  CardCounts Collectibles;
  std::shared_ptr<ProfileModel> ProfileWeAreLookingAt;         // whose cards these are
  std::shared_ptr<ProfileModel> ProfileWeAreComparingAgainst;  // the other side's; null while there is none
  int MaxCount = 0;                                            // copies that it may hold
  bool HideCountLayer = false;                                 // how many are owned isn't known yet
};
}  // namespace Corvid
