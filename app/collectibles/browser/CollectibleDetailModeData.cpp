/*
 * Defines the fixed presets for a card's screen. All options start as true in the header, so a
 * preset names only what it takes away, and an option added there is on in every preset until it
 * is named here. Designated initializers must follow the order of declaration, so moving a field
 * in the header means moving it here too.
 */
#include "app/collectibles/browser/CollectibleDetailModeData.h"

namespace Corvid {
using Mode = CollectibleDetailModeData;

const Mode Mode::Default{};
const Mode Mode::CantLock{.canLock = false};
// Differs from SomeoneElsesCard only in the trade: here the user may still trade away, there still
// trade for.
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
// Unites the limits of the two presets above and also closes the flagged list. The wish list,
// curated collections and the store search stay open.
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
// Switches off every option but CanShareToCollectorTimeline, which is not named and so keeps its
// default.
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
}  // namespace Corvid
