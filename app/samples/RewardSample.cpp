/*
 * Fills whichever reward view sits on the same object: figures if there are some, otherwise a
 * panel. The panel shows the entries one by one if any are given, and the reward as a whole if
 * not. Only listed entries can be removed, and each removal rebuilds the panel from those left.
 */
#include "app/samples/RewardSample.h"

#include <algorithm>

#include "app/rewards/panel/RedeemableItemPanel.h"
#include "app/rewards/panel/RedeemableView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
RECORD(RewardSampleEntry, FIELD(Type, "type"), FIELD(Id, "id"), FIELD(Note, "note"), FIELD(Count, "count"))
COMPONENT(RewardSample, FIELD(reward), FIELD(entries))

void RewardSample::OnStarted() {
  // The figures come first: if found, they show the reward, and the entries are not looked at.
  if (const auto figures = GetObject()->Get<RedeemableView>()) return figures->Initialize(Redeemable(reward));
  const auto panel = GetObject()->Get<RedeemableItemPanel>();
  panel->SetRemoveButtonVisible(!entries.empty());
  if (entries.empty()) return panel->Init(Redeemable(reward));
  Listen(panel->RemoveItemSelected, &RewardSample::Remove);
  ShowEntries();
}

void RewardSample::ShowEntries() {
  RedeemableItemPanel::Entries shown;
  for (const RewardSampleEntry& entry : entries)
    shown.push_back({{entry.Type, entry.Id, entry.Count}, true, entry.Note});
  GetObject()->Get<RedeemableItemPanel>()->Init(shown);
}

void RewardSample::Remove(RedeemableItemType type, int index) {
  // index is the place among entries of the same type, and it counts down only at those. For types
  // Y, X, X and a call for X and 0, Y is skipped and the entry at place 1 goes.
  entries.erase(
      std::ranges::find_if(entries, [&](const auto& entry) { return entry.Type == type && index-- == 0; }));
  ShowEntries();
}
}  // namespace Corvid
