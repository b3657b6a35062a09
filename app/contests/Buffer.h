// Buffer: the latest items of each profile, none of them twice.
#pragma once
#include <algorithm>
#include <deque>
#include <map>

#include "app/profile/ProfileManager.h"

namespace Corvid {
template <class T>
class Buffer {
 public:
  // How many items a profile keeps; 0: all.
  explicit Buffer(unsigned maxSize) : maxSize(maxSize) {}

  // Both are about the items of the signed-in user.
  void Add(T item) { Add(ProfileManager::GetCurrentId(), std::move(item)); }
  bool Contains(const T& item) const { return Contains(ProfileManager::GetCurrentId(), item); }

  // An item that is there already keeps its place. Without a profile nothing is kept.
  void Add(const std::string& profileId, T item) {
    if (profileId.empty() || Contains(profileId, item)) return;
    std::deque<T>& items = bufferedItems[profileId];
    items.push_back(std::move(item));
    if (maxSize > 0 && items.size() > maxSize) items.pop_front();
  }
  bool Contains(const std::string& profileId, const T& item) const {
    const auto found = bufferedItems.find(profileId);
    return found != bufferedItems.end() && std::ranges::count(found->second, item) > 0;
  }
  void Clear() { bufferedItems.clear(); }

 private:
  unsigned maxSize;
  std::map<std::string, std::deque<T>> bufferedItems;
};
}  // namespace Corvid
