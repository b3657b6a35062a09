/*
 * Decides from the contents of a prize how its place is drawn. The count comes first: more than
 * one thing makes the prize Multiple, and only then are the kinds told apart. The lookups for a
 * single avatar or card return its id, or an empty string.
 */
#include "app/rewards/wheel/PrizeModel.h"

#include "app/core/utilities/AddCounts.h"
#include "app/profile/customization/CustomizationOptions.h"

namespace Corvid {
// Avatars count one by one, all other customizations only once for each kind.
static int CountUnlocks(const CustomizationIds& unlocks) {
  int count = 0;
  // Three avatars and five unlocks of one other kind give 3 + 1 = 4.
  for (const auto& [type, ids] : unlocks)
    count += type == CustomizationOptions::TYPE_AVATAR ? int(ids.size()) : 1;
  return count;
}

int PrizeModel::CountItems(int index) const {
  const RedeemableData& reward = GetPrizeAt(index).Redeemable;
  const int cards = SumOfCounts(reward.Collectibles.value_or(CountsById()));
  // Two packs, 50 gems and 200 coins give 2 + 1 + 1 = 4.
  return AddCounts(AddCounts(SumOfCounts(reward.Packs), cards),
                   (reward.Gems > 0) + (reward.Coins > 0) + (reward.Tickets > 0) +
                       CountUnlocks(reward.CustomizationUnlocks.value_or(CustomizationIds())));
}

PrizeType PrizeModel::GetPrizeTypeInSlot(int index) const {
  const RedeemableData& reward = GetPrizeAt(index).Redeemable;
  if (CountItems(index) > 1) return PrizeType::Multiple;
  if (reward.Collectibles && !reward.Collectibles->empty()) return PrizeType::Cards;
  if (reward.CustomizationUnlocks && !reward.CustomizationUnlocks->empty()) return PrizeType::Customization;
  if (reward.Tickets > 0) return PrizeType::Tickets;
  if (!reward.Packs.empty()) return PrizeType::Packs;
  // Gems are also the answer for a prize that holds nothing.
  return reward.Coins > 0 ? PrizeType::Coins : PrizeType::Gems;
}

std::string PrizeModel::GetSingleAvatarFromIndex(int index) const {
  const auto& unlocks = GetPrizeAt(index).Redeemable.CustomizationUnlocks;
  const auto avatars =
      unlocks ? unlocks->find(CustomizationOptions::TYPE_AVATAR) : CustomizationIds::const_iterator();
  // The test of unlocks must come first: without it, avatars is an empty iterator that can't be
  // compared.
  return unlocks && avatars != unlocks->end() && avatars->second.size() == 1 ? avatars->second.front() : "";
}

std::string PrizeModel::GetSingleCard(int index) const {
  const auto& cards = GetPrizeAt(index).Redeemable.Collectibles;
  // The kind Cards implies a count of at most one, so the first key is the only card that counts.
  return cards && !cards->empty() && GetPrizeTypeInSlot(index) == PrizeType::Cards ? cards->begin()->first
                                                                                   : "";
}
}  // namespace Corvid
