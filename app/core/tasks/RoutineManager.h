// RoutineManager: runs routines for those who are no component, or whose routine must outlast their activity.
//
//   handle = RoutineManager::Start([this] { return Tick(); });
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/scene/Component.h"

namespace Corvid {
class RoutineManager : public SceneSingleton<RoutineManager>, public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override;

  // Calls the function that begins the routine, and answers its handle. Before the host exists nothing runs,
  // and the handle reads as done.
  static AnyTask Start(const std::function<AnyTask()>& routine);
  static void Stop(AnyTask handle);

  void OnDestroyed() override;

 private:
  // Hidden, so that nobody hides the host or stops the routines of others.
  using SceneSingleton::Instance;
  using SceneSingleton::StopRoutines;
};
}  // namespace Corvid
