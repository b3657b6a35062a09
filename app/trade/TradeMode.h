// Whether a trade is made without a partner in mind, or with one.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(TradeMode, Blind, Open)
}  // namespace Corvid
