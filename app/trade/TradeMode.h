// Whether a trade is made without a partner in mind, or with one.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
enum class TradeMode { Blind, Open };
}  // namespace Corvid
