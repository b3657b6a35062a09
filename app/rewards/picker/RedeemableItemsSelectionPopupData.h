// What the items picker is asked for: cards, avatars and trophies in one list, under one maximum.
#pragma once
#include "app/collectibles/picker/SelectionPopupData.h"
#include "app/rewards/panel/RedeemableItemData.h"

namespace Corvid {
using RedeemableItems = std::vector<RedeemableItemData>;

// The items that are picked already may be of other kinds too: those count, and stay.
struct RedeemableItemsSelectionPopupData : SelectionPopupData<RedeemableItems> {
  using CollectiblesSelectionData = Corvid::CollectiblesSelectionData;
  struct AvatarsSelectionData {
    std::vector<std::string> BlockedAvatars;  // ids
  };
  struct TrophiesSelectionData {
    std::vector<std::string> BlockedTrophies;  // ids of their definitions
  };

  // Only the kinds that are given have a tab. The fields of SelectionPopupData hold for them too.
  std::optional<CollectiblesSelectionData> CollectiblesData;
  std::optional<AvatarsSelectionData> AvatarsData;
  std::optional<TrophiesSelectionData> TrophiesData;
};
}  // namespace Corvid
