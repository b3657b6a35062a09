#include "engine/device/Heap.h"

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

#include "engine/base/Queue.h"

namespace Engine::Heap {
namespace {
constexpr std::uintptr_t LARGE_PAGE = 2 << 20;

bool isPrepared = false;

// Where the heap would put a large picture now.
std::uintptr_t FindFreeRoom() {
  void* volatile block = std::malloc(3 * LARGE_PAGE);
  const auto address = reinterpret_cast<std::uintptr_t>(block);
  std::free(block);
  return address / LARGE_PAGE * LARGE_PAGE;
}

// It changes no byte, so the memory may be in use meanwhile. Page by page, since others can map none then.
void Touch(std::uintptr_t from, std::uintptr_t to) {
  for (; from < to; from += LARGE_PAGE)
    madvise(reinterpret_cast<void*>(from), LARGE_PAGE, MADV_POPULATE_WRITE);
}
}  // namespace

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
  isPrepared = true;
}

void TouchAhead() {
  constexpr std::uintptr_t AHEAD_BYTES = 16 << 20;
  static std::uintptr_t touchedTo = 0;
  if (!isPrepared) return;
  const std::uintptr_t room = FindFreeRoom(), from = std::max(room, touchedTo), to = room + AHEAD_BYTES;
  if (from >= to) return;
  touchedTo = to;
  Forget(Background([from, to] { Touch(from, to); }, "heap"));
}
}  // namespace Engine::Heap
