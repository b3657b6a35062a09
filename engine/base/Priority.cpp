#include "engine/base/Priority.h"

#include <atomic>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sched.h>
#include <string>
#include <sys/resource.h>
#include <unistd.h>

namespace Engine::Priority {
namespace {
// Some virtual machines don't tell which cores share a cache. Linux then wakes a thread where it ran last,
// even if that core is busy and others idle, and a frame may wait 20 ms for it. There each thread of Mesa's
// software renderer gets a core of its own. Those that step back share the next two, and the last is left for
// the main thread.
constexpr int FOR_PREPARING = 2, FOR_MAIN = 1, FEWEST_CORES = 6;

std::atomic<bool> areFramesPreferred = false;
int drawingCores = 0;  // 0: the system finds a good place for each thread by itself

int CountDrawingCores() {
  cpu_set_t cores;
  std::error_code hidden;
  if (std::filesystem::exists("/sys/devices/system/cpu/cpu0/cache/index0", hidden) || hidden) return 0;
  if (sched_getaffinity(0, sizeof cores, &cores) != 0 || CPU_COUNT(&cores) < FEWEST_CORES) return 0;
  const int count = CPU_COUNT(&cores);
  for (int core = 0; core < count; ++core)
    if (!CPU_ISSET(core, &cores)) return 0;  // somebody has chosen some of them for this program
  return count - FOR_PREPARING - FOR_MAIN;
}

void KeepTo(int from, int to, pid_t thread = 0) {
  cpu_set_t cores;
  CPU_ZERO(&cores);
  for (int core = from; core < to; ++core) CPU_SET(core, &cores);
  sched_setaffinity(thread, sizeof cores, &cores);
}
}  // namespace

void PreferFrames() {
  areFramesPreferred = true;
  drawingCores = CountDrawingCores();
  if (drawingCores > 0) setenv("LP_NUM_THREADS", std::to_string(drawingCores).c_str(), 0);
}

void StepBack() {
  static constexpr int NICER_BY = 10;
  if (!areFramesPreferred) return;
  setpriority(PRIO_PROCESS, gettid(), getpriority(PRIO_PROCESS, getpid()) + NICER_BY);
  if (drawingCores > 0) KeepTo(drawingCores, drawingCores + FOR_PREPARING);
}

void PlaceRenderer() {
  static constexpr std::string_view PREFIX = "llvmpipe-";
  if (drawingCores == 0) return;
  for (const auto& thread : std::filesystem::directory_iterator("/proc/self/task")) {
    std::string name;
    std::ifstream(thread.path() / "comm") >> name;
    if (!name.starts_with(PREFIX)) continue;
    const int core = std::atoi(name.c_str() + PREFIX.size()) % drawingCores;
    KeepTo(core, core + 1, std::atoi(thread.path().filename().c_str()));
  }
}
}  // namespace Engine::Priority
