/*
 * Keeps a list of cards with a count for each, and finds a card by walking the list and comparing
 * ids. The list keeps the order in which cards first came in. Of and Set let no count below 1 into
 * it, and Add goes through Set, so Flatten can convert counts to size_t.
 */
#include "app/collectibles/models/CardCounts.h"

#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/utilities/AddCounts.h"

namespace Corvid {
static std::string_view IdOf(const CardCounts::Entry& entry) {
  return entry.Card->GetId();
}

CardCounts CardCounts::Of(const std::vector<std::shared_ptr<CollectibleModel>>& copies) {
  CardCounts counts;
  for (const auto& card : copies) {
    // For copies A, B and a second model of A, the result is A twice, then B once: the newer model
    // takes over the entry, which keeps its place.
    const auto known = std::ranges::find(counts.entries, card->GetId(), IdOf);
    if (known == counts.entries.end())
      counts.entries.push_back({card, 1});
    else
      *known = {card, known->Count + 1};
  }
  return counts;
}

std::vector<std::shared_ptr<CollectibleModel>> CardCounts::Flatten() const {
  constexpr size_t MOST_COPIES = 2'000;
  std::vector<std::shared_ptr<CollectibleModel>> copies;
  // The room left cannot fall below zero, as no insert goes past the limit. Counts of 1,500 and
  // 900 give 1,500 and 500 copies.
  for (const Entry& entry : entries)
    copies.insert(copies.end(), std::min(size_t(entry.Count), MOST_COPIES - copies.size()), entry.Card);
  return copies;
}

std::vector<std::shared_ptr<CollectibleModel>> CardCounts::GetCards() const {
  std::vector<std::shared_ptr<CollectibleModel>> cards;
  for (const Entry& entry : entries) cards.push_back(entry.Card);
  return cards;
}

void CardCounts::Set(std::shared_ptr<CollectibleModel> card, int count) {
  if (count <= 0) return Remove(card->GetId());
  // For a known card only the count changes, and the entry keeps its earlier model.
  const auto known = std::ranges::find(entries, card->GetId(), IdOf);
  if (known == entries.end())
    entries.push_back({std::move(card), count});
  else
    known->Count = count;
}

void CardCounts::Add(std::shared_ptr<CollectibleModel> card, int count) {
  // Worked out before the card is moved away. A negative count takes copies off, and Set drops the
  // entry once none are left.
  const int total = AddCounts(CountOf(card->GetId()), count);
  Set(std::move(card), total);
}

void CardCounts::Remove(std::string_view cardId) {
  if (const auto known = std::ranges::find(entries, cardId, IdOf); known != entries.end())
    entries.erase(known);
}

int CardCounts::CountOf(std::string_view cardId) const {
  const auto known = std::ranges::find(entries, cardId, IdOf);
  return known == entries.end() ? 0 : known->Count;
}

int CardCounts::GetTotal() const {
  int total = 0;
  for (const Entry& entry : entries) total = AddCounts(total, entry.Count);
  return total;
}

std::vector<std::string> CardCounts::GetIds() const {
  std::vector<std::string> ids;
  for (const Entry& entry : entries) ids.emplace_back(IdOf(entry));
  return ids;
}

OrderedMap<std::string, int> CardCounts::GetCounts() const {
  OrderedMap<std::string, int> counts;
  for (const Entry& entry : entries) counts[std::string(IdOf(entry))] = entry.Count;
  return counts;
}
}  // namespace Corvid
