// Changes: one number that grows whenever something visible changed. A frame is drawn when it differs from
// the number of the last drawn one; what changed is not sought out.
#pragma once
#include <cstdint>

namespace Engine {
inline std::uint64_t changeCount = 1;

// Every setter that changes what is seen calls this, on the main thread.
inline void NoteChange() {
  ++changeCount;
}
}  // namespace Engine
