/*
 * Pairs each screen of the user's own collection with the term for its label, and turns that term
 * into text only when the label is asked for.
 */
#include "app/collectibles/binder/CollectionMode.h"

#include "app/core/text/TermLookup.h"

namespace Corvid {
std::string CollectionMode::GetLabel() const {
  return TermLookup::Get(labelTerm);
}

std::vector<CollectionMode> OwnCollectionModes() {
  return {{ScreenTypes::MY_COLLECTION, "Cards/My Cards"},    {ScreenTypes::ALL_COLLECTION, "Cards/All Cards"},
          {ScreenTypes::MY_LOCKED, "Cards/My Locked Cards"}, {ScreenTypes::MY_FAVORITED, "Cards/Favorites"},
          {ScreenTypes::MY_WISHLIST, "Cards/Wish List"},     {ScreenTypes::MY_TRADELIST, "Cards/Trade List"},
          {ScreenTypes::MY_FLAGGED, "Cards/FLAGGED"}};
}
}  // namespace Corvid
