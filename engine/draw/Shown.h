// SetShown: the setter of something that is seen. Setting what it has already draws nothing.
#pragma once
#include <type_traits>
#include <utility>

#include "engine/base/Changes.h"

namespace Engine {
template <class T>
void SetShown(T& field, std::type_identity_t<T> value) {
  if (field == value) return;
  field = std::move(value);
  NoteChange();
}
}  // namespace Engine
