// LRUCache: a map that is bounded by the costs of its entries. Those used longest ago make room, unless they
// are locked. (Pictures have a cache of their own, Caching::LRUCache.) Ready for results that are dear to
// make.
#pragma once
#include <list>
#include <unordered_map>

#include "app/Corvid.h"
#include "app/core/log/AppLog.h"

namespace Corvid {
template <class Key, class Value>
class LRUCache {
 public:
  LRUCache(unsigned maxCost, bool removeOnFull) : m_MaxCost(maxCost), m_RemoveOnFull(removeOnFull) {}
  LRUCache(const LRUCache&) = delete;

  Engine::Event<const Key&, const Value&> m_RemovedCallback;  // for every entry that leaves

  // An entry whose key is known already counts as used, and keeps its value. False when there is no room.
  bool Insert(const Key& key, Value value, unsigned cost) {
    if (Get(key, true)) return true;
    const auto fits = [&] { return m_TotalCost + cost <= m_MaxCost; };
    while (m_RemoveOnFull && !fits() && !m_EvictionQueue.empty()) Remove(m_EvictionQueue.front().Id);
    if (!fits()) {
      AppLog::LogWarning("Max Cache Size Reached");
      return false;
    }
    m_Items.emplace(key, m_EvictionQueue.insert(m_EvictionQueue.end(), {key, std::move(value), cost}));
    m_TotalCost += cost;
    return true;
  }

  bool ContainsKey(const Key& key) const { return m_Items.contains(key); }
  std::optional<Value> Get(const Key& key, bool updateUse) {
    if (!ContainsKey(key)) return std::nullopt;
    if (updateUse) Move(key, m_EvictionQueue, m_EvictionQueue);
    return m_Items.at(key)->Held;
  }
  // The entry that would make room next.
  std::optional<Value> GetLRU(bool updateUse) {
    return m_EvictionQueue.empty() ? std::nullopt : Get(m_EvictionQueue.front().Id, updateUse);
  }
  // All values: those of locked entries, then the others from the least recently used on.
  std::vector<Value> GetAll() const {
    std::vector<Value> values;
    for (const List* list : {&m_LockedList, &m_EvictionQueue})
      for (const Item& item : *list) values.push_back(item.Held);
    return values;
  }

  void Lock(const Key& key) { Move(key, m_EvictionQueue, m_LockedList); }
  void Unlock(const Key& key) { Move(key, m_LockedList, m_EvictionQueue); }
  void UnlockAll() {
    while (!m_LockedList.empty()) Unlock(m_LockedList.front().Id);
  }

  void Remove(const Key& key) {
    const auto found = m_Items.find(key);
    if (found == m_Items.end()) return;
    const Item item = std::move(*found->second);
    (item.IsLocked ? m_LockedList : m_EvictionQueue).erase(found->second);
    m_Items.erase(found);
    m_TotalCost -= item.Cost;
    m_RemovedCallback.Raise(item.Id, item.Held);
  }
  void Clear() {
    UnlockAll();
    while (!m_EvictionQueue.empty()) Remove(m_EvictionQueue.front().Id);
  }
  // Removes the values that read as absent, as references to destroyed objects do.
  void Clean() {
    std::vector<Key> absent;
    for (const auto& [key, item] : m_Items)
      if (!item->Held) absent.push_back(key);
    for (const Key& key : absent) Remove(key);
  }

 private:
  struct Item {
    Key Id;
    Value Held;
    unsigned Cost;
    bool IsLocked = false;
  };
  using List = std::list<Item>;

  // Moves an entry to the end of a list, if it is in the other one.
  void Move(const Key& key, List& from, List& to) {
    const auto found = m_Items.find(key);
    if (found == m_Items.end() || found->second->IsLocked != (&from == &m_LockedList)) return;
    to.splice(to.end(), from, found->second);
    found->second->IsLocked = &to == &m_LockedList;
  }

  std::uint64_t m_MaxCost, m_TotalCost = 0;
  bool m_RemoveOnFull;
  std::unordered_map<Key, typename List::iterator> m_Items;
  List m_EvictionQueue, m_LockedList;
};
}  // namespace Corvid
