// What a collector's trade list and wish list are opened with.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
enum class ListSectionType { Tradelist, Wishlist };

struct TradeWishListInitializerData {
  std::string ProfileId;
  std::optional<ListSectionType> Type;
};
}  // namespace Corvid
