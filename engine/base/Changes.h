// Changes: one number that grows whenever something visible changed. A frame is due when it differs from the
// number of the last one. What changed needn't be told: the frame finds that by itself, see Traces.
#pragma once
#include <cstdint>

namespace Engine {
inline std::uint64_t changeCount = 1;

// Every setter that changes what is seen calls this, on the main thread.
inline void NoteChange() {
  ++changeCount;
}
}  // namespace Engine
