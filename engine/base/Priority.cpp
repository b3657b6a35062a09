#include "engine/base/Priority.h"

#include <atomic>
#include <sys/resource.h>
#include <unistd.h>

namespace Engine::Priority {
static std::atomic<bool> areFramesPreferred = false;

void PreferFrames() {
  areFramesPreferred = true;
}

void StepBack() {
  static constexpr int NICER_BY = 10;
  if (areFramesPreferred) setpriority(PRIO_PROCESS, gettid(), getpriority(PRIO_PROCESS, getpid()) + NICER_BY);
}
}  // namespace Engine::Priority
