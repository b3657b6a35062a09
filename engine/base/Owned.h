// MakeOwned: an object without a scene object, which listens and waits like any other, and is destroyed with
// the last of its owners. Its own tasks keep its memory, not its life.
#pragma once
#include <memory>

#include "engine/base/Object.h"

namespace Engine {
template <class T, class... A>
std::shared_ptr<T> MakeOwned(A&&... arguments) {
  return std::shared_ptr<T>(new T(std::forward<A>(arguments)...), [](Object* object) { object->Destroy(); });
}
}  // namespace Engine
