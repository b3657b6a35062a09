// What one side of a trade is shown with.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/models/CardCounts.h"

namespace Corvid {
class ProfileModel;

struct TradeSideTableData {
  CardCounts Collectibles;
  std::shared_ptr<ProfileModel> ProfileWeAreLookingAt;  // whose cards these are
  // The collector on the other side; null while there is none.
  std::shared_ptr<ProfileModel> ProfileWeAreComparingAgainst;
  int MaxCount = 0;  // the most copies that this side may hold
  // Set while it isn't known how many copies are owned.
  bool HideCountLayer = false;
};
}  // namespace Corvid
