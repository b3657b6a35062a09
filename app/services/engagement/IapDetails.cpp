/*
 * Turns what a purchase has brought into a flat list of entries, each with a name, a quantity and
 * a type. Entries are only appended, so a second Redeemable adds its own beside the first's, and
 * equal names aren't merged.
 */
#include "app/services/engagement/IapDetails.h"

#include "app/rewards/Redeemable.h"

namespace Corvid {
void RedeemableIapReward::AddRedeemable(const Redeemable& redeemable) {
  if (redeemable.HasCoins()) Entries.push_back({"coins", redeemable.GetCoins(), "currency"});
  if (redeemable.HasGems()) Entries.push_back({"gems", redeemable.GetGems(), "currency"});
  for (const auto& [id, count] : redeemable.GetCollectibles()) Entries.push_back({id, count, "collectible"});
  // Tested before Data is dereferenced. The category itself serves as the entry's type.
  if (redeemable.HasCustomizations())
    for (const auto& [category, ids] : *redeemable.Data->CustomizationUnlocks)
      for (const std::string& id : redeemable.UnlockedCustomizationIdsOfType(category))
        Entries.push_back({id, 1, category});
  for (const auto& [id, count] : redeemable.GetPacks()) Entries.push_back({id, count, "pack"});
  for (const std::string& id : redeemable.GetTrophies()) Entries.push_back({id, 1, "trophy"});
  if (redeemable.HasXP()) Entries.push_back({"xp", redeemable.GetXP(), "item"});
}
}  // namespace Corvid
