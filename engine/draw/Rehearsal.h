// Rehearsal: draws with each look that content names before anybody sees one, since drivers finish a program
// when it first draws, and that costs a frame up to 70 ms.
#pragma once
#include "engine/base/Task.h"

namespace Engine {
// Goes on whenever nothing has moved for a moment, and ends with the last look.
Task<> RehearseLooks();
}  // namespace Engine
