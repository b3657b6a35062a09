// Census: what is in memory, for those who look for leaks. Objects are counted by themselves, shared things
// when their maker notes them.
#pragma once
#include <map>
#include <memory>
#include <mutex>
#include <vector>

#include "engine/base/Object.h"

namespace Engine {
// All objects that aren't destroyed, templates and managers too.
std::vector<Ref<Object>> AllObjects();

// An id that neither an object nor another thing has, or ever will. May be called from any thread.
std::uint64_t NextCensusId();

template <class T>
class Census {
 public:
  // Noting a thing twice has no further effect. May be called from any thread.
  static void Note(const std::shared_ptr<T>& thing) {
    if (!thing) return;
    const std::lock_guard guard(lock);
    if (known.size() >= sweepAt) Sweep();
    if (!known.contains(thing)) known.emplace(thing, NextCensusId());
  }

  // All things that are still there, by their ids.
  static std::map<std::uint64_t, std::shared_ptr<T>> All() {
    const std::lock_guard guard(lock);
    std::map<std::uint64_t, std::shared_ptr<T>> all;
    for (const auto& [noted, id] : known)
      if (std::shared_ptr<T> thing = noted.lock()) all.emplace(id, std::move(thing));
    return all;
  }

 private:
  static void Sweep() {
    std::erase_if(known, [](const auto& entry) { return entry.first.expired(); });
    sweepAt = 2 * known.size() + 64;
  }

  static inline std::mutex lock;
  static inline std::map<std::weak_ptr<T>, std::uint64_t, std::owner_less<>> known;
  static inline std::size_t sweepAt = 0;
};
}  // namespace Engine
