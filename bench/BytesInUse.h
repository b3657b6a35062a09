// BytesInUse: what the program has taken from the heap and not given back.
#pragma once
#include <malloc.h>

namespace Corvid {
inline double BytesInUse() {
  const auto heap = mallinfo2();
  return double(heap.uordblks + heap.hblkhd);
}
}  // namespace Corvid
