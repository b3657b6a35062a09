// What a collector's trade list and wish list are opened with.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(ListSectionType, Tradelist, Wishlist)

struct TradeWishListInitializerData {
  std::string ProfileId;
  std::optional<ListSectionType> Type;  // without a type both lists show
};
}  // namespace Corvid
