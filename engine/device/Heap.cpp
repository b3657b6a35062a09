#include "engine/device/Heap.h"

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>
#include <vector>

#include "engine/base/Changes.h"
#include "engine/base/Queue.h"
#include "engine/base/Time.h"
#include "engine/scene/Loop.h"

namespace Engine::Heap {
namespace {
constexpr std::uintptr_t LARGE_PAGE = 2 << 20;

bool isPrepared = false;

// Asks the heap where it would put a large picture now.
std::uintptr_t FindFreeRoom() {
  void* volatile block = std::malloc(3 * LARGE_PAGE);
  const auto address = reinterpret_cast<std::uintptr_t>(block);
  std::free(block);
  return address / LARGE_PAGE * LARGE_PAGE;
}

// Touching changes no byte, so the memory may be in use meanwhile. It goes page by page, since no other
// thread can map memory during each call.
void Touch(std::uintptr_t from, std::uintptr_t to) {
  for (; from < to; from += LARGE_PAGE)
    madvise(reinterpret_cast<void*>(from), LARGE_PAGE, MADV_POPULATE_WRITE);
}

// Takes all free blocks that could hold a picture, and gives their large pages back to the system. Small
// blocks stay, for their pages take thirty times as long to be touched again. malloc_trim would take those
// too, but keeps the heap to itself for longer than two frames.
void GiveBack() {
  static constexpr std::size_t LARGEST = 32 << 20, STEP = 512 << 10;
  std::vector<void*> taken;
  const auto takeBefore = [&taken](std::uintptr_t end, std::size_t bytes) {
    void* const block = std::malloc(bytes);
    const auto from = reinterpret_cast<std::uintptr_t>(block);
    if (!block || from >= end) return std::free(block), std::uintptr_t(0);
    taken.push_back(block);
    const std::uintptr_t first = (from + LARGE_PAGE - 1) / LARGE_PAGE * LARGE_PAGE,
                         last = (from + bytes) / LARGE_PAGE * LARGE_PAGE;
    if (first < last) madvise(reinterpret_cast<void*>(first), last - first, MADV_DONTNEED);
    return from;
  };
  const std::size_t atEnd = mallinfo2().keepcost;
  if (atEnd <= 2 * LARGEST) return;
  const std::uintptr_t end = takeBefore(UINTPTR_MAX, atEnd - LARGEST);
  for (std::size_t bytes = LARGEST; bytes >= LARGE_PAGE; bytes -= STEP)
    while (takeBefore(end, bytes)) continue;
  for (void* const block : taken) std::free(block);
}

// Gives memory back when a busy time is over, such as a look at many cards.
void GiveBackAtRest() {
  static constexpr double WATCHED = 5;  // seconds
  static constexpr std::uint64_t FEW = 100;
  static double since = 0;
  static std::uint64_t seen = 0;
  static bool wasBusy = false;
  if (!isPrepared || std::abs(RealTime() - since) < WATCHED) return;
  since = RealTime();
  const bool isBusy = changeCount - std::exchange(seen, changeCount) > FEW;
  if (std::exchange(wasBusy, isBusy) && !isBusy) GiveBack();
}
const bool heapJoined = Loop::Join(Loop::Stage::Drawing, GiveBackAtRest);
}  // namespace

void Prepare() {
  // The renderer takes and gives back large blocks in every frame. Kept ones make it up to five times faster.
  constexpr int KEPT_BYTES = 1 << 30;
  if (mallopt(M_MMAP_THRESHOLD, KEPT_BYTES) != 1) return;  // the sanitizers bring a heap of their own
  mallopt(M_TRIM_THRESHOLD, KEPT_BYTES);
  // With more arenas each thread would keep what its largest pictures once took.
  mallopt(M_ARENA_MAX, 2);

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
