/*
 * Turns rewards into one flat list of entries for the item panel, reward by reward: coins and
 * gems, then collectibles, packs, trophies and avatars. Nothing is merged, so two rewards with
 * coins give two coin entries. The two overloads differ in whether an entry names its source.
 */
#include "app/campaigns/screens/JourneyRedeemablesView.h"

#include "app/rewards/panel/RedeemableItemPanel.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(JourneyRedeemablesView, FIELD(redeemableItemPanel))

using Entries = RedeemableItemPanel::Entries;

static void AddEntries(Entries& entries, const RedeemableData& reward, const std::string& source) {
  using enum RedeemableItemType;
  const auto add = [&](RedeemableItemData item) { entries.push_back({std::move(item), false, source}); };
  const Redeemable bundle(reward);
  if (bundle.HasCoins()) add({Coin, bundle.GetCoins()});
  if (bundle.HasGems()) add({Gem, bundle.GetGems()});
  // A count stays within its entry: three of one collectible are one entry with count 3, not three
  // entries.
  for (const auto& [id, count] : bundle.GetCollectibles()) add({Collectible, id, count});
  for (const auto& [id, count] : bundle.GetPacks()) add({Pack, id, count});
  // Trophies, like the avatars below, are bare ids, so their entries are made without a count.
  for (const std::string& id : bundle.GetTrophies()) add({Trophy, id});
  for (const std::string& id : bundle.UnlockedCustomizationIdsOfType("avatar")) add({Avatar, id});
}

Task<> JourneyRedeemablesView::ShowRedeemableListAsync(std::vector<CampaignRedeemable> rewards) {
  Entries entries;
  for (const CampaignRedeemable& reward : rewards)
    AddEntries(entries, reward.RedeemableData, reward.GetRedeemableSourceDisplayText());
  return redeemableItemPanel->InitAsync(entries, false);
}

Task<> JourneyRedeemablesView::ShowRedeemableListAsync(std::vector<RedeemableData> rewards) {
  Entries entries;
  // Plain reward data carries no source text, unlike a CampaignRedeemable.
  for (const RedeemableData& reward : rewards) AddEntries(entries, reward, "");
  return redeemableItemPanel->InitAsync(entries, false);
}
}  // namespace Corvid
