// SortStably: sorts a short list and leaves equals in the order they had.
//
//   SortStably(partners, {}, RankOfStatus);
//
// The library's stable_sort needs a function that the library itself warns of.
#pragma once
#include <algorithm>
#include <functional>

namespace Engine {
template <class List, class Less = std::ranges::less, class Key = std::identity>
void SortStably(List& list, Less less = {}, Key key = {}) {
  for (auto next = list.begin(); next != list.end(); ++next)
    std::rotate(std::ranges::upper_bound(list.begin(), next, std::invoke(key, *next), less, key), next,
                std::next(next));
}
}  // namespace Engine
