#include "app/core/tasks/RoutineManager.h"

#include "engine/device/Phone.h"

namespace Corvid {
Task<bool> RoutineManager::StartupAsync() {
  co_return true;
}

AnyTask RoutineManager::Start(const std::function<AnyTask()>& routine) {
  const Ref<RoutineManager> host = Instance();
  return host && routine ? host->Run(routine) : AnyTask();
}

void RoutineManager::Stop(AnyTask handle) {
  handle.Stop();
}

void RoutineManager::OnDestroyed() {
  if (!Phone::IsQuitting()) Log(LogLevel::Error, "The routine manager should not be destroyed");
}
}  // namespace Corvid
