// DeepClone: a copy that shares nothing with its source, not even the models that it points to. Ready for
// editing a copy of something shared.
#pragma once
#include "app/Corvid.h"
#include "engine/base/records/Codec.h"

namespace Corvid {
// Copies a record, a list of records or a pointer to one, where null stays null. The copy goes by way of
// JSON, so only the fields that a record lists come along.
template <class T>
T DeepClone(const T& source) {
  Json written;
  Codec<T>::Write(source, written);
  T copy{};
  Reading reading;
  if (!written.is_null()) Codec<T>::Read(copy, written, reading);
  return copy;
}
}  // namespace Corvid
