// LRUCache: a map with bounds on the size of its values and on their number. To make room it drops what was
// used longest ago.
#pragma once
#include <functional>
#include <limits>
#include <list>
#include <unordered_map>

#include "app/Corvid.h"

namespace Corvid::Caching {
template <class T>
concept ISizeable = requires(const T& value) {
  { value.Size() } -> std::convertible_to<std::int64_t>;
};

template <class Key, ISizeable Value>
class LRUCache {
 public:
  struct Item {
    Key Id;
    Value Held;
    std::int64_t Size;  // when it was put in
  };
  using Predicate = std::function<bool(const Value&)>;

  explicit LRUCache(std::int64_t maxSize = 0, int maxEntries = std::numeric_limits<int>::max())
      : maxSize(maxSize), maxEntries(maxEntries) {}

  // Raised after an entry has made room, or was purged by its key. A listener must leave the cache alone.
  Engine::Event<const Key&, const Value&> OnEvictCallback;

  std::int64_t GetCurrentSize() const { return currentSize; }
  int GetCurrentCount() const { return int(items.size()); }
  // The most recently used item comes first.
  const std::list<Item>& GetItems() const { return items; }

  // Counts as a use of the entry. Null when there is none.
  Value* Find(const Key& key) {
    const auto found = nodes.find(key);
    if (found == nodes.end()) return nullptr;
    items.splice(items.begin(), items, found->second);
    return &found->second->Held;
  }

  // False for a key that is there already, and when too little can be removed to make room.
  bool TryPut(const Key& key, Value value, const Predicate& canBeRemoved = {}) {
    const std::int64_t size = value.Size();
    if (size > maxSize || maxEntries < 1 || nodes.contains(key)) return false;
    for (auto kept = items.end(); currentSize + size > maxSize || GetCurrentCount() >= maxEntries;) {
      if (kept == items.begin()) return false;
      const auto oldest = std::prev(kept);
      if (canBeRemoved && !canBeRemoved(oldest->Held))
        kept = oldest;
      else
        Evict(oldest);
    }
    items.push_front({key, std::move(value), size});
    nodes[key] = items.begin();
    currentSize += size;
    return true;
  }

  void Purge(const Key& key) {
    if (const auto found = nodes.find(key); found != nodes.end()) Evict(found->second);
  }
  void Purge() {
    nodes.clear();
    items.clear();
    currentSize = 0;
  }

 private:
  using Node = typename std::list<Item>::iterator;

  void Evict(Node node) {
    const Item evicted = std::move(*node);
    currentSize -= evicted.Size;
    nodes.erase(evicted.Id);
    items.erase(node);
    OnEvictCallback.Raise(evicted.Id, evicted.Held);
  }

  std::list<Item> items;
  std::unordered_map<Key, Node> nodes;
  std::int64_t currentSize = 0, maxSize;
  int maxEntries;
};
}  // namespace Corvid::Caching
