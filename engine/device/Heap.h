// Heap: how the program takes its memory from the system.
#pragma once

namespace Engine::Heap {
// Readies it for the software renderer, whose pictures lie there. The main thread calls it first of all.
void Prepare();
// Has a worker touch the memory that comes next, which may take a frame for each picture. For the main
// thread.
void TouchAhead();
}  // namespace Engine::Heap
