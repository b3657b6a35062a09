// CollectibleDetailModeData: what a card's own screen may offer, by where it was opened from.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct CollectibleDetailModeData {
  struct ListOptionData {
    bool CanAddToWishlist = true;
    bool CanAddToTradeList = true;
    bool CanAddToFlaggedList = true;
    bool CanAddToCuratedCollection = true;
    bool CanShareToCollectorTimeline = true;
  };
  struct TradeOptionData {
    bool CanTradeFor = true;
    bool CanTradeAway = true;
  };

  bool canFavorite = true;
  bool canLock = true;
  bool canAddToCustomSet = true;
  bool canShare = true;
  bool canSearchInStore = true;
  ListOptionData listOptions;
  TradeOptionData tradeOptions;
  bool canSetName = true;  // whether the card's set is named

  // The first allows everything.
  static const CollectibleDetailModeData Default, CantLock, OtherWishList, SomeoneElsesCard,
      IgnoredPersonsCard, DefaultTrade, Fusion, Contests, CuratedCollections, OthersCuratedCollections,
      CuratedCollectionSelection, CollectorTimeline;
};
}  // namespace Corvid
