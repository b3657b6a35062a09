/*
 * Decides what a card's screen may offer, in two layers: a preset of switches for the place the
 * screen was opened from, and a check of the card at hand. The checks are joined to the switches
 * with "and", so a card can narrow what a preset allows but never widen it. Called without a card,
 * the checks on the card are passed over, and the answer rests on the preset and, for some list
 * actions, on whether the feature is offered.
 */
#include "app/collectibles/detail/CollectibleDetailModeData.h"

#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/config/FeatureStateSettings.h"
#include "app/core/config/GameConfig.h"
#include "app/social/timeline/CollectorTimelineService.h"

namespace Corvid {
const CollectibleDetailModeData CollectibleDetailModeData::Default{};
// A preset names only the switches it turns off; those left out, in the nested options too, stay
// true. Designated initializers must keep the order of declaration, which is why canSetName comes
// after the nested options.
const CollectibleDetailModeData CollectibleDetailModeData::CantLock{.canLock = false};
const CollectibleDetailModeData CollectibleDetailModeData::OtherWishList{
    .canFavorite = false,
    .canLock = false,
    .canAddToCustomSet = false,
    .canShare = false,
    .listOptions = {.CanAddToTradeList = false},
    .tradeOptions = {.CanTradeFor = false}};
// The trade switches mirror those of OtherWishList: here the user may still trade for the card,
// there only give it away, and that only with a copy of their own.
const CollectibleDetailModeData CollectibleDetailModeData::SomeoneElsesCard{
    .canFavorite = false,
    .canLock = false,
    .canAddToCustomSet = false,
    .canShare = false,
    .listOptions = {.CanAddToTradeList = false},
    .tradeOptions = {.CanTradeAway = false}};
const CollectibleDetailModeData CollectibleDetailModeData::IgnoredPersonsCard{
    .canFavorite = false,
    .canLock = false,
    .canAddToCustomSet = false,
    .canShare = false,
    .listOptions = {.CanAddToTradeList = false, .CanAddToFlaggedList = false},
    .tradeOptions = {.CanTradeFor = false, .CanTradeAway = false}};
// With both directions off, CanTrade is false for whatever card it is given.
const CollectibleDetailModeData CollectibleDetailModeData::DefaultTrade{
    .canLock = false, .canShare = false, .tradeOptions = {.CanTradeFor = false, .CanTradeAway = false}};
const CollectibleDetailModeData CollectibleDetailModeData::Fusion{.canLock = false, .canShare = false};
const CollectibleDetailModeData CollectibleDetailModeData::Contests{
    .canSearchInStore = false,
    .listOptions = {.CanAddToFlaggedList = false},
    .tradeOptions = {.CanTradeFor = false, .CanTradeAway = false},
    .canSetName = false};
const CollectibleDetailModeData CollectibleDetailModeData::CuratedCollections{
    .listOptions = {.CanAddToCuratedCollection = false}};
const CollectibleDetailModeData CollectibleDetailModeData::OthersCuratedCollections{.canLock = false};
const CollectibleDetailModeData CollectibleDetailModeData::CuratedCollectionSelection{
    .canFavorite = false,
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
const CollectibleDetailModeData CollectibleDetailModeData::CollectorTimeline{
    .listOptions = {.CanShareToCollectorTimeline = false}};

// No card counts as owned, so that a general question gets the preset's answer. With a card, a
// count of 0 refuses.
static bool MayBeOwned(const CollectibleDetailModeData::Card& card) {
  return !card || card->GetMyOwnedCount() > 0;
}

bool CollectibleDetailModeData::CanFavorite(const Card& card) const {
  return canFavorite && MayBeOwned(card);
}

bool CollectibleDetailModeData::CanLock(const Card& card) const {
  return canLock && MayBeOwned(card);
}

bool CollectibleDetailModeData::CanAddToCustomSet(const Card& card) const {
  return canAddToCustomSet && MayBeOwned(card);
}

// A card with effects can't be shared: a still picture wouldn't show them.
bool CollectibleDetailModeData::CanShare(const Card& card) const {
  // The effects pointer is tested before it is used: a card without one can still be shared.
  return canShare && MayBeOwned(card) && !(card && card->GetVfx() && card->GetVfx()->HasVfx());
}

// A locked card is refused here, in step with SetFlag, which takes a locked card off the trade
// list.
bool CollectibleDetailModeData::CanAddToTradeList(const Card& card) const {
  return listOptions.CanAddToTradeList && MayBeOwned(card) && !(card && card->IsLocked());
}

bool CollectibleDetailModeData::CanAddToFlaggedList(const Card& card) const {
  return listOptions.CanAddToFlaggedList && MayBeOwned(card);
}

// One open list is enough. The wish list has no check of ownership, so a card with 0 copies can
// still pass, while the flagged list isn't counted at all.
bool CollectibleDetailModeData::CanAddToList(const Card& card) const {
  return CanAddToWishlist() || CanAddToTradeList(card) || CanAddToCuratedCollection();
}

bool CollectibleDetailModeData::CanAddToCuratedCollection() const {
  return listOptions.CanAddToCuratedCollection &&
         GameConfig::HasCuratedCollectionsFor(GameConfig::GetBundle()) &&
         FeatureStateSettings::IsOn(FeatureStateSettings::FEATURE_KEY_CURATED_COLLECTIONS);
}

bool CollectibleDetailModeData::CanShareToCollectorTimeline() const {
  return listOptions.CanShareToCollectorTimeline && CollectorTimelineService::IsOffered();
}

// The answer for no card is false, so the callers below test for a missing card first to keep
// their general answer.
bool CollectibleDetailModeData::IsTradable(const Card& card) {
  return card && !card->IsUntradable() && card->GetAvailability() != AvailabilityState::ComingSoon;
}

bool CollectibleDetailModeData::CanTradeFor(const Card& card) const {
  return tradeOptions.CanTradeFor && (!card || IsTradable(card));
}

// Giving away needs a copy, trading for doesn't: under Default, a tradable card with 0 copies
// gives true for CanTradeFor and false here.
bool CollectibleDetailModeData::CanTradeAway(const Card& card) const {
  return tradeOptions.CanTradeAway && MayBeOwned(card) && (!card || IsTradable(card));
}
}  // namespace Corvid
