// CurrencyStoreHelper: the way to more coins and gems, from anywhere.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class CurrencyStoreHelper {
 public:
  // The tags of the store's two categories.
  static constexpr const char* COINS_SUBTYPE = "do_not_change_coins";
  static constexpr const char* GEMS_SUBTYPE = "do_not_change_gems";

  // Opens the currency store on the tab of this category, or else on the first.
  // Ends when the screen was asked for, or the user was told why there is none.
  static Task<> Navigate(std::string subtype, bool clearStack);
};
}  // namespace Corvid
