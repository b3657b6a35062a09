// CurrencyCostData: a price, in the app's currencies or in money.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct CurrencyCostData {
  bool Free = false;
  int Gems = 0, Coins = 0, Tickets = 0;
  std::string IapCode;  // the code by which the platform knows what is sold for money

  bool IsIap() const { return !IapCode.empty(); }
  // The price in money, as the platform words it. Empty while the platform doesn't know the code.
  std::string GetPrice() const;
  std::string ToString() const;
};
}  // namespace Corvid
