// RandomDraw: one entry of a list, drawn in advance, so that an effect can tell how long its next play lasts.
// Ready for effects that differ each time.
#pragma once
#include <algorithm>

#include "app/Corvid.h"
#include "engine/base/Random.h"

namespace Corvid {
class RandomDraw {
 public:
  // Answers the same entry until UseUp; an empty one for an empty list. `nonrepeatable` tries for an entry
  // that has not had its turn yet.
  template <class Entry>
  Entry Peek(const std::vector<Entry>& entries, bool nonrepeatable) {
    if (entries.empty()) return {};
    if (!next) next = Draw(entries.size(), nonrepeatable);
    return entries[*next];
  }
  void UseUp() { next.reset(); }

 private:
  size_t Draw(size_t count, bool nonrepeatable) {
    if (played.size() == count) played.clear();
    for (size_t tries = 0; nonrepeatable && tries < count; ++tries)
      if (const size_t index = Random::Index(count); !std::ranges::count(played, index))
        return played.emplace_back(index);
    return Random::Index(count);
  }

  std::optional<size_t> next;
  std::vector<size_t> played;
};
}  // namespace Corvid
