#include "engine/device/Heap.h"

#include <cstdlib>
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

namespace Engine::Heap {
void Prepare() {
  // The renderer takes and gives back large blocks in every frame: kept, it is up to five times faster.
  constexpr int KEPT_BYTES = 1 << 30;
  if (mallopt(M_MMAP_THRESHOLD, KEPT_BYTES) != 1) return;  // the sanitizers bring a heap of their own
  mallopt(M_TRIM_THRESHOLD, KEPT_BYTES);

  // The first touch of a large picture's memory can take longer than a frame, in large pages a thirtieth of
  // that. The room stays with the heap, and costs nothing until it is used.
  constexpr std::size_t ROOM_BYTES = 768 << 20;
  void* room = std::aligned_alloc(sysconf(_SC_PAGESIZE), ROOM_BYTES);
  if (room) madvise(room, ROOM_BYTES, MADV_HUGEPAGE);
  std::free(room);
}
}  // namespace Engine::Heap
