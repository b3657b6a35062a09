// CollectibleDetailModel: what the parts of a card's own screen share: whose cards it shows, what may be done
// with them, and which one stands in the middle.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/detail/CollectibleDetailModeData.h"

namespace Corvid {
struct CollectibleDetailModel {
  CollectibleDetailModeData modeData;
  std::string ownerProfileId;
  std::shared_ptr<CollectibleModel> ActiveCardModel;  // null while its page is on the way, or has failed
};
}  // namespace Corvid
