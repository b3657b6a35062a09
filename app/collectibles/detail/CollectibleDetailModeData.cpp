#include "app/collectibles/detail/CollectibleDetailModeData.h"

#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/config/FeatureStateSettings.h"
#include "app/core/config/GameConfig.h"
#include "app/social/timeline/CollectorTimelineService.h"

namespace Corvid {
using Mode = CollectibleDetailModeData;

const Mode Mode::Default{};
const Mode Mode::CantLock{.canLock = false};
const Mode Mode::OtherWishList{.canFavorite = false,
                               .canLock = false,
                               .canAddToCustomSet = false,
                               .canShare = false,
                               .listOptions = {.CanAddToTradeList = false},
                               .tradeOptions = {.CanTradeFor = false}};
const Mode Mode::SomeoneElsesCard{.canFavorite = false,
                                  .canLock = false,
                                  .canAddToCustomSet = false,
                                  .canShare = false,
                                  .listOptions = {.CanAddToTradeList = false},
                                  .tradeOptions = {.CanTradeAway = false}};
const Mode Mode::IgnoredPersonsCard{.canFavorite = false,
                                    .canLock = false,
                                    .canAddToCustomSet = false,
                                    .canShare = false,
                                    .listOptions = {.CanAddToTradeList = false, .CanAddToFlaggedList = false},
                                    .tradeOptions = {.CanTradeFor = false, .CanTradeAway = false}};
const Mode Mode::DefaultTrade{
    .canLock = false, .canShare = false, .tradeOptions = {.CanTradeFor = false, .CanTradeAway = false}};
const Mode Mode::Fusion{.canLock = false, .canShare = false};
const Mode Mode::Contests{.canSearchInStore = false,
                          .listOptions = {.CanAddToFlaggedList = false},
                          .tradeOptions = {.CanTradeFor = false, .CanTradeAway = false},
                          .canSetName = false};
const Mode Mode::CuratedCollections{.listOptions = {.CanAddToCuratedCollection = false}};
const Mode Mode::OthersCuratedCollections{.canLock = false};
const Mode Mode::CuratedCollectionSelection{.canFavorite = false,
                                            .canLock = false,
                                            .canAddToCustomSet = false,
                                            .canShare = false,
                                            .canSearchInStore = false,
                                            .listOptions = {.CanAddToWishlist = false,
                                                            .CanAddToTradeList = false,
                                                            .CanAddToFlaggedList = false,
                                                            .CanAddToCuratedCollection = false},
                                            .tradeOptions = {.CanTradeFor = false, .CanTradeAway = false},
                                            .canSetName = false};
const Mode Mode::CollectorTimeline{.listOptions = {.CanShareToCollectorTimeline = false}};

static bool MayBeOwned(const Mode::Card& card) {
  return !card || card->GetMyOwnedCount() > 0;
}

bool Mode::CanFavorite(const Card& card) const {
  return canFavorite && MayBeOwned(card);
}

bool Mode::CanLock(const Card& card) const {
  return canLock && MayBeOwned(card);
}

bool Mode::CanAddToCustomSet(const Card& card) const {
  return canAddToCustomSet && MayBeOwned(card);
}

// A card with effects can't be shared: a still picture wouldn't show them.
bool Mode::CanShare(const Card& card) const {
  return canShare && MayBeOwned(card) && !(card && card->GetVfx() && card->GetVfx()->HasVfx());
}

bool Mode::CanAddToTradeList(const Card& card) const {
  return listOptions.CanAddToTradeList && MayBeOwned(card) && !(card && card->IsLocked());
}

bool Mode::CanAddToFlaggedList(const Card& card) const {
  return listOptions.CanAddToFlaggedList && MayBeOwned(card);
}

bool Mode::CanAddToList(const Card& card) const {
  return CanAddToWishlist() || CanAddToTradeList(card) || CanAddToCuratedCollection();
}

bool Mode::CanAddToCuratedCollection() const {
  return listOptions.CanAddToCuratedCollection &&
         GameConfig::HasCuratedCollectionsFor(GameConfig::GetBundle()) &&
         FeatureStateSettings::IsOn(FeatureStateSettings::FEATURE_KEY_CURATED_COLLECTIONS);
}

bool Mode::CanShareToCollectorTimeline() const {
  return listOptions.CanShareToCollectorTimeline && CollectorTimelineService::IsOffered();
}

bool Mode::IsTradable(const Card& card) {
  return card && !card->IsUntradable() && card->GetAvailability() != AvailabilityState::ComingSoon;
}

bool Mode::CanTradeFor(const Card& card) const {
  return tradeOptions.CanTradeFor && (!card || IsTradable(card));
}

bool Mode::CanTradeAway(const Card& card) const {
  return tradeOptions.CanTradeAway && MayBeOwned(card) && (!card || IsTradable(card));
}
}  // namespace Corvid
