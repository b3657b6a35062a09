// CollectibleDetailModeData: what a card's own screen may offer, by where it was opened from.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class CollectibleModel;

struct CollectibleDetailModeData {
  struct ListOptionData {
    bool CanAddToWishlist = true;
    bool CanAddToTradeList = true;
    bool CanAddToFlaggedList = true;
    bool CanAddToCuratedCollection = true;
    bool CanShareToCollectorTimeline = true;

    bool operator==(const ListOptionData&) const = default;
  };
  struct TradeOptionData {
    bool CanTradeFor = true;
    bool CanTradeAway = true;

    bool operator==(const TradeOptionData&) const = default;
  };

  bool canFavorite = true;
  bool canLock = true;
  bool canAddToCustomSet = true;
  bool canShare = true;
  bool canSearchInStore = true;
  ListOptionData listOptions;
  TradeOptionData tradeOptions;
  bool canSetName = true;  // whether the card's set is named

  bool operator==(const CollectibleDetailModeData&) const = default;

  // What may be done with this card, which also depends on whether the user owns it.
  // Without a card, these tell what may be done with any.
  using Card = std::shared_ptr<CollectibleModel>;
  bool CanFavorite(const Card& card = {}) const;
  bool CanLock(const Card& card = {}) const;
  bool CanAddToCustomSet(const Card& card = {}) const;
  bool CanShare(const Card& card = {}) const;
  bool CanSearchInStore() const { return canSearchInStore; }
  bool CanSetName() const { return canSetName; }

  bool CanAddToWishlist() const { return listOptions.CanAddToWishlist; }
  bool CanAddToTradeList(const Card& card = {}) const;
  bool CanAddToFlaggedList(const Card& card = {}) const;
  bool CanAddToList(const Card& card = {}) const;
  // These are true only where the edition has the feature, and the feature is on.
  bool CanAddToCuratedCollection() const;
  bool CanShareToCollectorTimeline() const;

  static bool IsTradable(const Card& card);  // false without a card
  bool CanTradeFor(const Card& card = {}) const;
  bool CanTradeAway(const Card& card = {}) const;
  bool CanTrade(const Card& card = {}) const { return CanTradeFor(card) || CanTradeAway(card); }

  // Default allows everything.
  static const CollectibleDetailModeData Default, CantLock, OtherWishList, SomeoneElsesCard,
      IgnoredPersonsCard, DefaultTrade, Fusion, Contests, CuratedCollections, OthersCuratedCollections,
      CuratedCollectionSelection, CollectorTimeline;
};
}  // namespace Corvid
