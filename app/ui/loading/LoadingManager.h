// LoadingManager: one overlay over the whole screen for all who wait, and small ones lent to single areas.
#pragma once
#include "app/Corvid.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/loading/LoadingScreenType.h"
#include "app/ui/navigation/NavigationLock.h"
#include "engine/scene/Component.h"

namespace Corvid {
class LoadingScreen;
class TemplateObjectPool;

class LoadingManager : public SceneSingleton<LoadingManager> {
 public:
  // For a request that one place opens and another closes. Everybody else holds a LoadingLease.
  void ShowFullScreenLoadingScreen(double requestedTimeout = 0, const std::string& optionalText = {},
                                   bool showOverlay = true, bool showAnimation = true);
  void HideFullScreenLoadingScreen();
  bool IsFullScreenLoadingScreenDisplayed() const;

  // The widget fills the target, and belongs to the caller until it is handed back. Handing it back answers
  // none, for the caller to keep in its place.
  Ref<SceneObject> ShowTargetedLoadingScreen(const Ref<Rectangle>& target,
                                             LoadingScreenType loadingScreenType);
  Ref<SceneObject> HideTargetedLoadingScreen(const Ref<SceneObject>& loadingScreenToHide,
                                             LoadingScreenType loadingScreenType);

  void OnCreated() override;

 private:
  friend class LoadingLease;
  struct Request {
    int Number;
    bool IsLeased;
    NavigationLock Lock;
  };

  int Open(const LoadingRequest& request, bool isLeased);
  void Close(int number);
  void StartFullScreenTimeoutCounter(double newTimeout);
  Task<> TimeOut(double seconds);
  void TurnOffFullScreenLoadingObject();
  Ref<TemplateObjectPool> GetPool(LoadingScreenType type) const;

  Ref<LoadingScreen> loadingScreen;
  double defaultTimeout = 70;
  Ref<TemplateObjectPool> defaultTargetedLoadScreenPool, dynamicTargetedLoadScreenPool,
      textureTargetedLoadScreenPool, universalTargetedLoadScreenPool, defaultNoOverlayTargetedLoadScreenPool;

  std::vector<Request> requests;
  int lastNumber = 0;
  double timeoutAt = 0;
  Routine timeoutRoutine{this};
};
}  // namespace Corvid
