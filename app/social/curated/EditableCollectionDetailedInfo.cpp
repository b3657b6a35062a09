/*
 * Lays pending edits over an untouched original collection. Name and featured card are optional
 * overrides, and cards are kept as two maps, added and removed, from which the list and the counts
 * are worked out on reading. The merged list is cached, and edits to the cards drop the cache.
 */
#include "app/social/curated/EditableCollectionDetailedInfo.h"

#include "app/collectibles/models/CollectibleModel.h"

namespace Corvid {
// Setting a value back to the original's clears the override: with original "A", "B" is stored,
// and a later "A" gives nullopt, so HasChanges no longer counts it.
static std::optional<std::string> Unless(const std::string& original, const std::string& value) {
  return value == original ? std::nullopt : std::optional(value);
}

bool EditableCollectionDetailedInfo::Holds(const std::string& id) const {
  return std::ranges::count(original->GetCollectibleIdList(), id) > 0;
}

bool EditableCollectionDetailedInfo::SetName(const std::string& value) {
  if (value == GetName()) return false;
  name = Unless(original->GetName(), value);
  return true;
}

// ---- The featured card

const std::string& EditableCollectionDetailedInfo::GetFeaturedCollectibleId() const {
  return featuredCollectibleId ? *featuredCollectibleId : original->GetFeaturedCollectibleId();
}

EditableCollectionDetailedInfo::FeaturedChange EditableCollectionDetailedInfo::SetFeaturedCollectibleId(
    const Card& card) {
  // A null card becomes the empty id, which is stored as an override if the original has a
  // featured card.
  const std::string id = card ? card->GetId() : "";
  if (id == GetFeaturedCollectibleId()) return {};
  featuredCollectibleId = Unless(original->GetFeaturedCollectibleId(), id);
  // Featuring a card also puts it in the collection. The second flag stays false if it was there
  // already.
  return {true, card && AddCollectibles({card}) > 0};
}

// ---- The cards

bool EditableCollectionDetailedInfo::Add(const Card& card) {
  if (!card || card->GetId().empty()) return false;
  // Adding back a removed card only cancels the removal, so it returns to its old place in the
  // list and never enters added.
  if (removed.erase(card->GetId())) return true;
  return !Holds(card->GetId()) && added.try_emplace(card->GetId(), card).second;
}

bool EditableCollectionDetailedInfo::Remove(const Card& card) {
  if (!card || card->GetId().empty()) return false;
  // A card that was only pending is dropped from added; only one that the original holds is
  // recorded in removed. So no id stands in both maps.
  const bool isChanged =
      added.erase(card->GetId()) || (Holds(card->GetId()) && removed.try_emplace(card->GetId(), card).second);
  // A removed card can't stay featured. The null card passed here adds nothing, so the call
  // doesn't come back to the card edits.
  if (isChanged && card->GetId() == GetFeaturedCollectibleId()) SetFeaturedCollectibleId({});
  return isChanged;
}

int EditableCollectionDetailedInfo::AddCollectibles(const std::vector<Card>& cards) {
  // Dropped before the edits, which is early enough because Add reads the original's list and not
  // the cached one. A new card given twice counts once.
  cachedCollectibleIdList.reset();
  return int(std::ranges::count_if(cards, [this](const Card& card) { return Add(card); }));
}

int EditableCollectionDetailedInfo::RemoveCollectibles(const std::vector<Card>& cards) {
  cachedCollectibleIdList.reset();
  return int(std::ranges::count_if(cards, [this](const Card& card) { return Remove(card); }));
}

// Likes aren't undone: SetLiked goes straight to the original.
void EditableCollectionDetailedInfo::DiscardChanges() {
  name.reset();
  featuredCollectibleId.reset();
  added.clear();
  removed.clear();
  cachedCollectibleIdList.reset();
}

// ---- What they come to

int EditableCollectionDetailedInfo::GetTotalCount() const {
  return HasCollectiblesChanges() ? int(GetCollectibleIdList().size()) : original->GetTotalCount();
}

// With 10 owned in the original, two owned cards added and one owned card removed, this gives 11.
// Add and Remove refuse null cards, so the entries can be dereferenced.
int EditableCollectionDetailedInfo::GetOwnedCount() const {
  const auto isOwned = [](const auto& entry) { return entry.second->GetMyOwnedCount() > 0; };
  return original->GetOwnedCount() + int(std::ranges::count_if(added, isOwned)) -
         int(std::ranges::count_if(removed, isOwned));
}

// With changes pending, the reference points into the cache and is invalid after the next card
// edit or discard; copy the list to keep it longer.
const std::vector<std::string>& EditableCollectionDetailedInfo::GetCollectibleIdList() const {
  if (!HasCollectiblesChanges()) return original->GetCollectibleIdList();
  if (cachedCollectibleIdList) return *cachedCollectibleIdList;
  cachedCollectibleIdList = original->GetCollectibleIdList();
  std::erase_if(*cachedCollectibleIdList, [this](const std::string& id) { return removed.contains(id); });
  // Original A, B, C with B removed and D added gives A, C, D.
  for (const auto& [id, card] : added) cachedCollectibleIdList->push_back(id);
  return *cachedCollectibleIdList;
}
}  // namespace Corvid
