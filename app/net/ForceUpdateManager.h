// ForceUpdateManager: covers the app for good once the backend no longer accepts this version.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class ForceUpdateManager : public StartupSingleton<ForceUpdateManager>, public IStartupSystemAsync {
 public:
  bool IsShowingForceUpdate() const { return showing; }
  void SetShowingForceUpdate(bool value) { showing = value; }

  Task<bool> StartupAsync() override;
  void EnableForceUpdate();

 private:
  Task<> LoadScene();

  bool showing = false;
};
}  // namespace Corvid
