// CurrencyType: what a price is paid in.
#pragma once
#include <boost/describe/enum.hpp>

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(CurrencyType, None, Coins, Gems)
}  // namespace Corvid
