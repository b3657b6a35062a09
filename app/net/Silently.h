// Silently: tries something as silently as a further try for what is Owed, for work that nobody asked for.
#pragma once
#include "app/net/Owed.h"

namespace Corvid {
Task<bool> Silently(Owed::Try fetch);
}  // namespace Corvid
