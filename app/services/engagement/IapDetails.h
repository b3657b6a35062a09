// IapDetails: what only the engagement service hears of a purchase for money.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class Redeemable;

// What a purchase has brought, in the form that the engagement service wants.
struct RedeemableIapReward {
  struct Entry {
    std::string Name;
    std::int64_t Quantity = 0;
    std::string Type;
    bool operator==(const Entry&) const = default;
  };

  explicit RedeemableIapReward(const Redeemable& redeemable) { AddRedeemable(redeemable); }
  void AddRedeemable(const Redeemable& redeemable);

  std::vector<Entry> Entries;
};

struct IapDetails {
  std::optional<RedeemableIapReward> Rewards;
  std::string PurchaseData, DataSignature;  // of the store's receipt: never logged
};
}  // namespace Corvid
