// StartupManager: the component of the boot scene that brings the app up, step by step. The steps themselves
// stand in StartupSequence.cpp.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/SystemInfo.h"
#include "engine/base/TypeName.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
class SplashScreenController;

class StartupManager : public SceneSingleton<StartupManager> {
 public:
  // From the end of the login steps on. False too while there is no start-up.
  static bool IsPreAuthStartupCompleted();
  // The first screen has arrived, and the splash is gone.
  static bool IsFinished();

  void OnCreated() override;

  // Each adds a system to the coming step: one that exists, one that it creates, a component that it puts on
  // an object of its own, or the component of a template that is cloned at its first start.
  template <class T>
  void RegisterSystem(const Ref<T>& system, SystemStartupType type) {
    Register(typeid(T), type).System = system;
  }
  template <class T>
  void RegisterSingletonSystem(SystemStartupType type) {
    RegisterSystem<T>(T::Create(), type);
  }
  template <class T>
  void RegisterSceneSystem(SystemStartupType type) {
    RegisterSystem<T>(SceneObject::Make(FullTypeName(typeid(T)), GetObject())->Add<T>(), type);
  }
  template <class T>
  void RegisterTemplateSystem(std::string path, SystemStartupType type) {
    Register(typeid(T), type).Make = FromTemplate(std::move(path));
  }

  // One step: starts what is due side by side, until all that is critical has started. After so many further
  // tries, so many seconds apart, the user is asked to try again.
  Task<> StartupRegisteredSystemsAsync(int retryAttempts = 0, double retryDelay = 0);

  static void Log(const std::string& text);
  static void LogWarning(const std::string& text);
  static void LogError(const std::string& text);

 private:
  SystemInfo& Register(const std::type_info& system, SystemStartupType type);
  SystemInfo::Maker FromTemplate(std::string path);
  Task<bool> TryStartupRegisteredSystemsAsync(int step, int attempt);
  Task<> AskToTryAgain();
  void ReportFailedSystems() const;

  Task<> StartupAsync();
  Task<> StartFoundation();
  Task<> StartInfrastructure();
  Task<> StartSession();
  Task<> StartFeatures();
  Task<> Finish();
  Task<> RunRetriedStep();
  Task<> LoadStartupScenes(std::string setting);
  Task<> WaitForTransitionToDestroySplashScreen();
  void SetProgress(double percentage) const;

  std::string testSceneName;  // is loaded at the end, in place of the settings' scenes
  Ref<SplashScreenController> splashScreenController;
  std::vector<std::shared_ptr<SystemInfo>> registeredSystems;
  int currentSystemsStartupStep = 1;
  bool preAuthStartupCompleted = false, isFinished = false;
};
}  // namespace Corvid
