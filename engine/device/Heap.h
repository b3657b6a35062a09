// Heap: how the program takes its memory from the system.
#pragma once

namespace Engine::Heap {
// Readies the heap for the software renderer, whose pictures lie there.
// The main thread calls this first of all.
void Prepare();
// Has a worker touch the memory that comes next, since the first use of a picture's memory may take a whole
// frame. For the main thread.
void TouchAhead();
}  // namespace Engine::Heap
