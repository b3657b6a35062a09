// Small chores with sequences and values that may be missing. Ready for lists that may be missing.
#pragma once
#include <functional>

#include "app/Corvid.h"

namespace Corvid {
class EnumerableExtensions {
 public:
  // Does nothing when the action is unset.
  template <class Sequence, class Action>
  static void ForEach(Sequence&& sequence, const Action& action) {
    if constexpr (std::is_constructible_v<bool, const Action&>)
      if (!static_cast<bool>(action)) return;
    for (auto&& element : sequence) std::invoke(action, element);
  }
};

class ObjectExtensions {
 public:
  // An optional that holds 0 is neither null nor default.
  template <class T>
  static bool IsNullOrDefault(const T& value) {
    return value == T();
  }
  template <class T>
  static bool IsNullOrDefault(const Ref<T>& reference) {
    return !reference;
  }
};
}  // namespace Corvid
