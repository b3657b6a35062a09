// Cache: keeps what servers sent for a while. Past its bound it drops a batch: first what has expired, then
// what was used longest ago. It goes by real time, so the device's clock may be changed.
#pragma once
#include <unordered_map>

#include "app/Corvid.h"

namespace Corvid {
template <class Key, class Value>
class Cache {
 public:
  // An entry expires so many seconds after its last write. The cache holds up to `maxCount` entries, and may
  // grow past that by `maxCountDelta` before it drops some. Unset means that entries never expire, or that
  // there is no bound.
  explicit Cache(std::optional<unsigned> expireInterval = {}, std::optional<unsigned> maxCount = {},
                 unsigned maxCountDelta = 0)
      : ExpirationInterval(expireInterval), MaxCountDelta(maxCountDelta), maxCount(maxCount) {}

  std::optional<unsigned> ExpirationInterval;
  unsigned MaxCountDelta;

  std::optional<unsigned> GetMaxCount() const { return maxCount; }
  void SetMaxCount(std::optional<unsigned> value) {
    maxCount = value;
    MakeRoom();
  }
  int GetCount() const { return int(cache.size()); }  // with those that have expired

  void Add(const Key& key, Value value, bool markAsUsed = true) {
    if (!cache.contains(key)) MakeRoom();
    Info& info = cache[key];
    info.Held = std::move(value);
    info.UpdateTime = RealTime();
    if (markAsUsed) info.LastUse = ++uses;
  }
  // Counts as a use even when the entry would expire within the given seconds, and so isn't answered.
  std::optional<Value> TryGetValue(const Key& key, double minimumRemainingExpiration = 0) {
    const auto found = cache.find(key);
    if (found == cache.end()) return std::nullopt;
    found->second.LastUse = ++uses;
    if (WillBeExpiredIn(found->second, minimumRemainingExpiration)) return std::nullopt;
    return found->second.Held;
  }
  Value Get(const Key& key) { return TryGetValue(key).value_or(Value()); }
  bool ContainsKey(const Key& key, double minimumRemainingExpiration = 0) const {
    const auto found = cache.find(key);
    return found != cache.end() && !WillBeExpiredIn(found->second, minimumRemainingExpiration);
  }
  void MarkUsUsed(const Key& key) {
    if (ContainsKey(key)) cache.at(key).LastUse = ++uses;
  }
  void Remove(const Key& key) { cache.erase(key); }
  void Clear() { cache.clear(); }

  void TrimSize(int maxSize) {
    const int surplus = GetCount() - std::max(0, maxSize);
    if (surplus <= 0) return;
    std::vector<typename Map::iterator> entries;
    for (auto entry = cache.begin(); entry != cache.end(); ++entry) entries.push_back(entry);
    const auto worth = [this](auto entry) {
      return std::pair(!WillBeExpiredIn(entry->second, 0), entry->second.LastUse);
    };
    std::ranges::nth_element(entries, entries.begin() + surplus - 1, {}, worth);
    for (int i = 0; i < surplus; ++i) cache.erase(entries[size_t(i)]);
  }

 private:
  struct Info {
    Value Held{};
    double UpdateTime = 0;
    std::uint64_t LastUse = 0;  // counted, since the clock stands still within a frame; 0: never
  };
  using Map = std::unordered_map<Key, Info>;

  bool WillBeExpiredIn(const Info& info, double seconds) const {
    return ExpirationInterval && RealTime() + seconds > info.UpdateTime + *ExpirationInterval;
  }
  void MakeRoom() {
    if (maxCount && cache.size() + 1 >= size_t(*maxCount) + MaxCountDelta) TrimSize(int(*maxCount) - 1);
  }

  std::optional<unsigned> maxCount;
  Map cache;
  std::uint64_t uses = 0;
};
}  // namespace Corvid
