// EditableLineup: the lineup of a contest while its user changes it, and what the changes will cost. The
// entry as the servers know it stays as it was.
#pragma once
#include <map>

#include "app/collectibles/binder/CollectibleLists.h"
#include "app/contests/ContestInfo.h"

namespace Corvid {
class EditableLineup {
 public:
  explicit EditableLineup(std::shared_ptr<const IJoinedContestDetailedInfo> contest)
      : contest(std::move(contest)), slots(this->contest->LineupSlots) {}

  const IJoinedContestDetailedInfo& GetContest() const { return *contest; }
  const std::vector<IContestSlotInfo>& GetSlots() const { return slots; }
  const IContestSlotInfo* FindSlot(int slotId) const;
  int FindIndex(int slotId) const;
  int GetFreeSlotCount() const;
  bool IsEmpty() const { return GetFreeSlotCount() == int(slots.size()); }
  // In how many slots each card stands.
  OrderedMap<std::string, int> GetAssignedCardIdList() const;
  // The cards that the user has put in, as far as they still stand there.
  CollectibleModels GetNewCards() const;

  // Takes over the entry as it is by now: another device may have changed it, or a save whose answer was
  // lost. Slots that the user has changed stay as they are.
  void Follow(std::shared_ptr<const IJoinedContestDetailedInfo> newer);

  // Without a card the slot becomes empty.
  void UpdateLineupSlotInfo(int slotId, const std::shared_ptr<CollectibleModel>& card);
  void Clear();

  int GetChangedSlotCount() const;
  // How many cards the servers' lineup doesn't have, or not as often. To move a card costs nothing.
  int GetReassignedSlotCount() const;
  // Below 0 when the changes need more swaps than there are. None when there is no limit.
  std::optional<int> GetRemainingSwapCount() const;
  // The next empty slot after this one, if another card may be put in at all.
  std::optional<int> GetNextSlotToEdit(int currentSlotId) const;

  // The whole lineup, as the servers take it.
  std::map<int, std::string> GetCardsBySlot() const;

 private:
  std::shared_ptr<const IJoinedContestDetailedInfo> contest;
  std::vector<IContestSlotInfo> slots;
};
}  // namespace Corvid
