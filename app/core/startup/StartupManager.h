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
  // True while the login steps run, and perhaps wait for somebody to sign in.
  static bool IsAtLogin();
  // True once the login steps are done. False too while there is no start-up.
  static bool IsPreAuthStartupCompleted();
  // True once the first screen has arrived and the splash is gone.
  static bool IsFinished();
  // For a login that the start has waited for: covers its screen until the app's first screen is there, or
  // nothing goes on behind it.
  Task<> CoverUntilFinished();

  // Without this the sequence is left out, and whoever made the manager runs steps of their own.
  bool RunsSequence = false;
  void OnCreated() override;

  // Each of these adds a system to the coming step, once: one that exists, one that it creates, a component
  // that it puts on an object of its own, or the component of a template that is cloned at its first start.
  template <class T>
  void RegisterSystem(const Ref<T>& system, SystemStartupType type) {
    if (!IsRegistered(typeid(T))) Register(typeid(T), type, system);
  }
  template <class T>
  void RegisterSingletonSystem(SystemStartupType type) {
    RegisterSystem<T>(T::Create(), type);
  }
  template <class T>
  void RegisterSceneSystem(SystemStartupType type) {
    if (IsRegistered(typeid(T))) return;
    Register(typeid(T), type, SceneObject::Make(FullTypeName(typeid(T)), GetObject())->Add<T>());
  }
  template <class T>
  void RegisterTemplateSystem(std::string path, SystemStartupType type) {
    if (!IsRegistered(typeid(T))) Register(typeid(T), type, {}, FromTemplate(std::move(path)));
  }

  // Runs one step: starts the systems that are due side by side, until all critical ones have started. After
  // `retryAttempts` further tries, `retryDelay` seconds apart, the user is asked to try again.
  Task<> StartupRegisteredSystemsAsync(int retryAttempts = 0, double retryDelay = 0);

  static void Log(const std::string& text);
  static void LogWarning(const std::string& text);
  static void LogError(const std::string& text);

 private:
  enum class Phase { Foundation, Infrastructure, Session, Features, Finish, Done };

  bool IsRegistered(const std::type_info& type) const;
  void Register(const std::type_info& type, SystemStartupType startupType, Ref<IStartupSystemAsync> system,
                SystemInfo::Maker make = {});
  SystemInfo::Maker FromTemplate(std::string path);
  Task<bool> TryStartupRegisteredSystemsAsync(int step, int attempt);
  bool IsHeld() const;
  Task<> WaitWhileHeld();
  Task<> WaitForUserToTryAgain();
  void ReportFailedSystems() const;

  Task<> StartupAsync();
  Task<bool> TryPhase();
  Task<> StartFoundation();
  Task<> StartInfrastructure();
  Task<> StartSession();
  Task<> StartFeatures();
  Task<> Finish();
  Task<> RunRetriedStep() { return StartupRegisteredSystemsAsync(usualRetryAttempts, usualRetryDelay); }
  Task<> LoadStartupScenes(std::string setting);
  void SetProgress(double percentage) const;

  std::string testSceneName;   // is loaded at the end, in place of the settings' scenes
  Ref<SceneObject> firstMark;  // stands in for the splash until that is loaded
  Ref<SplashScreenController> splashScreenController;
  std::vector<std::shared_ptr<SystemInfo>> registeredSystems;
  int currentSystemsStartupStep = 1, usualRetryAttempts = 0;
  double usualRetryDelay = 0;
  Phase phase = Phase::Foundation;
};
}  // namespace Corvid
