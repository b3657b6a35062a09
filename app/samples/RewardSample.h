// RewardSample: fills the reward panel or the figures on its object, for the sheet on which they are judged
// by eye. Entries that are listed one by one can be removed.
#pragma once
#include "app/Corvid.h"
#include "app/rewards/Redeemable.h"
#include "app/rewards/panel/RedeemableItemData.h"
#include "engine/scene/Component.h"

namespace Corvid {
struct RewardSampleEntry {
  RedeemableItemType Type{};
  std::string Id, Note;
  int Count = 1;
};

class RewardSample final : public Component {
 private:
  void OnStarted() override;
  void ShowEntries();
  void Remove(RedeemableItemType type, int index);

  RedeemableData reward;
  std::vector<RewardSampleEntry> entries;  // shown in place of the reward
};
}  // namespace Corvid
