// CollectibleDetailInitializationData: with what a card's own screen is opened.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/binder/CollectibleFindRequest.h"
#include "app/collectibles/binder/CollectibleLists.h"
#include "app/collectibles/detail/CollectibleDetailModeData.h"

namespace Corvid {
struct CollectibleDetailInitializationData {
  Handler<void(int startIndex, int currentIndex)> OnClose;
  CollectibleDetailModeData Mode;
  // The cards to page through: those at hand, or else those of a query.
  CollectibleModels CollectibleList;
  std::optional<CollectibleFindRequest> Filter;
  int startIndex = 0;
  std::string OwnerProfileId;  // empty: the query's, else the signed-in user
};
}  // namespace Corvid
