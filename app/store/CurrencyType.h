// CurrencyType: what a price is paid in.
#pragma once

namespace Corvid {
enum class CurrencyType { None, Coins, Gems };
}  // namespace Corvid
