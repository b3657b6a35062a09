// What the items picker is asked for: cards, avatars and trophies in one list, under one maximum.
#pragma once
#include "app/collectibles/picker/SelectionPopupData.h"
#include "app/rewards/panel/RedeemableItemData.h"

namespace Corvid {
using RedeemableItems = std::vector<RedeemableItemData>;

// What is picked already may hold other kinds too: they count, and stay.
struct RedeemableItemsSelectionPopupData : SelectionPopupData<RedeemableItems> {
  using CollectiblesSelectionData = Corvid::CollectiblesSelectionData;
  struct AvatarsSelectionData {
    std::vector<std::string> BlockedAvatars;  // ids
  };
  struct TrophiesSelectionData {
    std::vector<std::string> BlockedTrophies;  // ids of their definitions
  };

  // Only the kinds that are given have a tab. What the fields above say counts there too.
  std::optional<CollectiblesSelectionData> CollectiblesData;
  std::optional<AvatarsSelectionData> AvatarsData;
  std::optional<TrophiesSelectionData> TrophiesData;
};
}  // namespace Corvid
