/*
 * Keeps a working copy of the slots beside the contest that it was taken from. Edits change only
 * the copy, and the counts of changes and swaps come from comparing the two. Follow puts a newer
 * contest underneath and repeats the user's edits on it. No method adds, removes or reorders slots
 * in the copy, so a slot has the same index in both lists.
 */
#include "app/contests/lineup/EditableLineup.h"

#include <algorithm>

#include "app/collectibles/models/CollectibleModel.h"

namespace Corvid {
static OrderedMap<std::string, int> CountCards(const std::vector<IContestSlotInfo>& slots) {
  OrderedMap<std::string, int> counts;
  for (const IContestSlotInfo& slot : slots)
    if (slot.IsAssigned()) ++counts[slot.AssignedCardId];
  return counts;
}

const IContestSlotInfo* EditableLineup::FindSlot(int slotId) const {
  const auto slot = std::ranges::find(slots, slotId, &IContestSlotInfo::Id);
  return slot == slots.end() ? nullptr : &*slot;
}

int EditableLineup::FindIndex(int slotId) const {
  // An unknown slot gives the number of slots, not -1.
  return int(std::ranges::find(slots, slotId, &IContestSlotInfo::Id) - slots.begin());
}

int EditableLineup::GetFreeSlotCount() const {
  return int(std::ranges::count(slots, false, &IContestSlotInfo::IsAssigned));
}

OrderedMap<std::string, int> EditableLineup::GetAssignedCardIdList() const {
  return CountCards(slots);
}

CollectibleModels EditableLineup::GetNewCards() const {
  CollectibleModels cards;
  for (const IContestSlotInfo& slot : slots)
    if (slot.AssignedCardCollectibleModel) cards.push_back(slot.AssignedCardCollectibleModel);
  return cards;
}

std::map<int, std::string> EditableLineup::GetCardsBySlot() const {
  std::map<int, std::string> cards;
  // Empty slots get an entry too, so the map tells which slots have been cleared.
  for (const IContestSlotInfo& slot : slots) cards[slot.Id] = slot.AssignedCardId;
  return cards;
}

// ---- Changes

void EditableLineup::Follow(std::shared_ptr<const IJoinedContestDetailedInfo> newer) {
  // The old state, contest included, has to outlive the exchange: only the old contest tells which
  // slots the user had changed.
  const EditableLineup mine = std::exchange(*this, EditableLineup(std::move(newer)));
  for (const IContestSlotInfo& slot : mine.slots) {
    const auto before = std::ranges::find(mine.contest->LineupSlots, slot.Id, &IContestSlotInfo::Id);
    const auto now = std::ranges::find(slots, slot.Id, &IContestSlotInfo::Id);
    // A slot that the newer entry no longer has loses its change. If the contest had A, the user
    // put in B and the newer entry has C, B stays; had the user left A alone, C would be taken.
    if (now == slots.end() || slot.AssignedCardId == before->AssignedCardId) continue;
    now->AssignedCardId = slot.AssignedCardId;
    now->AssignedCardCollectibleModel = slot.AssignedCardCollectibleModel;
  }
}

void EditableLineup::UpdateLineupSlotInfo(int slotId, const std::shared_ptr<CollectibleModel>& card) {
  const auto slot = std::ranges::find(slots, slotId, &IContestSlotInfo::Id);
  if (slot == slots.end()) return;
  slot->AssignedCardId = card ? card->GetId() : "";
  slot->AssignedCardCollectibleModel = card;
}

void EditableLineup::Clear() {
  for (const IContestSlotInfo& slot : slots) UpdateLineupSlotInfo(slot.Id, nullptr);
}

int EditableLineup::GetChangedSlotCount() const {
  int changed = 0;
  // Compares by index, which holds because both lists have the same slots in the same order.
  for (size_t index = 0; index < slots.size(); ++index)
    changed += slots[index].AssignedCardId != contest->LineupSlots[index].AssignedCardId;
  return changed;
}

int EditableLineup::GetReassignedSlotCount() const {
  const OrderedMap<std::string, int> before = CountCards(contest->LineupSlots);
  int reassigned = 0;
  for (const auto& [cardId, count] : CountCards(slots)) {
    const auto old = before.find(cardId);
    // Only copies beyond those in the contest's lineup count. From A, B and an empty slot to B, A,
    // A, card A counts 2 - 1 = 1 and B counts 0. Emptying a slot takes nothing off the sum.
    reassigned += std::max(0, count - (old == before.end() ? 0 : old->second));
  }
  return reassigned;
}

std::optional<int> EditableLineup::GetRemainingSwapCount() const {
  const IContestInfo& definition = *contest->ContestDefinition;
  switch (definition.GetCardsSwappingType()) {
    case ContestCardsSwappingType::UNLIMITED:
      return {};
    case ContestCardsSwappingType::QUICKPLAY:
      return 0;
    case ContestCardsSwappingType::LIMITED:
      break;
  }
  // Only LIMITED gets here, and it needs CardSwapLimit to be set.
  const int left = *definition.CardSwapLimit - definition.CardSwapCount;
  // Edits use up swaps only in a charged contest. With a limit of 5, 3 swaps made and 3 cards
  // reassigned, it gives 2 - 3 = -1; uncharged it gives 2.
  return contest->IsCharged() ? left - GetReassignedSlotCount() : std::max(0, left);
}

std::optional<int> EditableLineup::GetNextSlotToEdit(int currentSlotId) const {
  const auto type = contest->ContestDefinition->GetCardsSwappingType();
  // The type is tested first because an empty optional compares as less than 0, which would make
  // an unlimited contest look used up. QUICKPLAY has 0 swaps left and still goes on to the search.
  if (type == ContestCardsSwappingType::LIMITED && GetRemainingSwapCount() <= 0) return {};
  const auto isEmpty = [](const IContestSlotInfo& slot) { return !slot.IsAssigned(); };
  const auto current = std::ranges::find(slots, currentSlotId, &IContestSlotInfo::Id);
  if (current == slots.end()) return {};
  auto next = std::find_if(current + 1, slots.end(), isEmpty);
  // Wraps around to the slots before the current one. With slots 1 to 4, slot 3 current and only 2
  // and 3 empty, it finds 2.
  if (next == slots.end()) next = std::find_if(slots.begin(), current, isEmpty);
  // The second search ends at current when it finds nothing, so reaching current means that no
  // other slot is empty.
  return next == slots.end() || next == current ? std::nullopt : std::optional(next->Id);
}
}  // namespace Corvid
