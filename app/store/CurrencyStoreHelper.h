// CurrencyStoreHelper: the way to more coins and gems, from anywhere.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class CurrencyStoreHelper {
 public:
  // The tags of the store's two categories.
  static constexpr const char* COINS_SUBTYPE = "do_not_change_coins";
  static constexpr const char* GEMS_SUBTYPE = "do_not_change_gems";

  // The app sells no currency yet, and this tells the user so.
  static void Navigate(const std::string& subtype, bool clearStack);
};
}  // namespace Corvid
