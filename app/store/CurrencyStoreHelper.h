// CurrencyStoreHelper: the way to more coins and gems, from anywhere.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class CurrencyStoreHelper {
 public:
  // The tags of the store's two categories.
  static constexpr const char* COINS_SUBTYPE = "do_not_change_coins";
  static constexpr const char* GEMS_SUBTYPE = "do_not_change_gems";

  // On the tab of that category, else on the first. Ends when the screen was asked for, or nothing is on
  // sale.
  static Task<> Navigate(std::string subtype, bool clearStack);
};
}  // namespace Corvid
