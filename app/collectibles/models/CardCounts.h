// CardCounts: cards and how many of each, in the order they were added. For selections, pickers and trades.
#pragma once
#include "app/Corvid.h"
#include "engine/base/OrderedMap.h"

namespace Corvid {
class CollectibleModel;

class CardCounts {
 public:
  struct Entry {
    std::shared_ptr<CollectibleModel> Card;
    int Count;
  };

  // Each time a card occurs is one copy, and its last model stands for it.
  static CardCounts Of(const std::vector<std::shared_ptr<CollectibleModel>>& copies);
  // Lists each card once for every copy, but no more copies than anybody could ever look at.
  std::vector<std::shared_ptr<CollectibleModel>> Flatten() const;
  // Lists each card once.
  std::vector<std::shared_ptr<CollectibleModel>> GetCards() const;

  // A card is known by its id, whichever model stands for it. A count of 0 or less removes its entry.
  void Set(std::shared_ptr<CollectibleModel> card, int count);
  void Add(std::shared_ptr<CollectibleModel> card, int count = 1);
  void Remove(std::string_view cardId);
  void Clear() { entries.clear(); }

  int CountOf(std::string_view cardId) const;
  int GetTotal() const;  // of copies
  std::vector<std::string> GetIds() const;
  OrderedMap<std::string, int> GetCounts() const;  // by the cards' ids

  bool empty() const { return entries.empty(); }
  size_t size() const { return entries.size(); }
  auto begin() const { return entries.begin(); }
  auto end() const { return entries.end(); }

 private:
  std::vector<Entry> entries;
};
}  // namespace Corvid
