// Heap: how the program takes its memory from the system.
#pragma once

namespace Engine::Heap {
// Readies it for the software renderer, whose pictures lie there. The main thread calls it first of all.
void Prepare();
}  // namespace Engine::Heap
