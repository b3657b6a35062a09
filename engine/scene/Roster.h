// Roster: all created components of a kind, for what the engine does with each of them in a frame. Their own
// hooks are left to whoever derives from them.
#pragma once
#include <algorithm>
#include <vector>

#include "engine/base/Object.h"

namespace Engine {
template <class T>
class Roster {
 public:
  void Add(T& component) { all.push_back(&component); }

  // Components that come or go meanwhile do no harm.
  template <class Visit>
  void Each(Visit visit) {
    std::erase_if(all, [](const Ref<T>& component) { return !component; });
    const std::vector<Ref<T>> now = all;
    for (const Ref<T>& component : now)
      if (component) visit(*component);
  }

 private:
  std::vector<Ref<T>> all;
};
}  // namespace Engine
