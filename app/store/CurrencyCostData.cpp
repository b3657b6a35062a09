/*
 * Binds a cost to its record keys and puts it into words, asking IapManager for the money price at
 * each call.
 */
#include "app/store/CurrencyCostData.h"

#include "app/store/payments/IapManager.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(CurrencyCostData, FIELD(Free, "free"), FIELD(Gems, "gems"), FIELD(Coins, "coins"),
       FIELD(Tickets, "tickets"), FIELD(IapCode, "iap"))

std::string CurrencyCostData::GetPrice() const {
  // With no IapManager the price is empty, so ToString still works and ends in a bare "Price=".
  const Ref<IapManager> iap = IapManager::Instance();
  return iap ? iap->DisplayPriceString(IapCode) : "";
}

std::string CurrencyCostData::ToString() const {
  return fmt::format("\nFree={}\nGems={}\nCoins={}\nTickets={}\nIapCode={}\nPrice={}",
                     Free ? "True" : "False", Gems, Coins, Tickets, IapCode, GetPrice());
}
}  // namespace Corvid
