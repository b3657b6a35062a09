// NavigationManager: opens screens one after the other, keeps the back stack with its titles, unloads what
// has left it, and holds a deep link until the app may follow it.
#pragma once
#include <deque>

#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/ui/navigation/DeepLinkSource.h"
#include "app/ui/navigation/LayoutModes.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class IDeepLinkLockable;
class LayoutContainer;
class UrlBuilder;

class NavigationManager final : public SceneSingleton<NavigationManager>, public IStartupSystemAsync {
 public:
  using Url = std::shared_ptr<UrlBuilder>;

  static inline Engine::Event<const UrlBuilder&> BeginNavigatingEvent;     // its scene work begins
  static inline Engine::Event<const UrlBuilder&> FinishedNavigatingEvent;  // a screen has arrived
  static inline Engine::Event<DisplayMode> DisplayModeChanged;             // of the top band

  // ---- Start-up and deep links

  Task<bool> StartupAsync() override;
  // Called once the network is there. Opens the first-run screen for somebody who isn't signed in.
  void Initialize();
  // Follows the pending link, or opens home. Done when that screen stands, still behind the transition.
  Task<> PostStartupNavigate();
  // Follows the link at once, or leaves it to PostStartupNavigate if that is still to come.
  // Then the last link counts. So it does of the notices that are tapped while navigation is locked: it is
  // followed afterwards, where other links are dropped.
  void SetDeepLink(std::string deepLink, DeepLinkSource deepLinkSource);

  // Only NavigationLock calls these.
  void LockNavigation(const IDeepLinkLockable& holder);
  void UnlockNavigation(const IDeepLinkLockable& holder);
  bool IsNavigationLocked() const { return !deepLinkLockList.empty(); }

  // ---- Forward and back

  void Navigate(Url url);
  // For a container screen that is asked for while another navigation is under way.
  void AddToQueue(Url url);
  void NavigateHome();
  // False when the current screen stays: it refused, or another screen came while it was being asked.
  Task<bool> TryNavigateBackAsync(std::string transitionInAnimationName = {},
                                  std::string transitionOutAnimationName = {});
  void NavigateBack(std::string transitionInAnimationName = {}, std::string transitionOutAnimationName = {});
  // See Navigator.
  Task<> LeaveScreen(Ref<Canvas> screen, std::string transitionInAnimationName,
                     std::string transitionOutAnimationName);

  // True from the call until the new screen is assembled and the former one is put away.
  bool IsNavigating() const;
  Task<> WhenSettled();

  // The current screen itself stays until the next one opens.
  void ClearNavigationStack();
  void RemoveCurrentUrlFromStack();
  // Removes the screen to which the way back would lead.
  void RemovePreviousUrlFromStack();
  void SetPreviousUrlAnimationOut(std::string name);

  int CountScreens() const { return int(navigationStack.size()); }
  bool CanNavigateBack() const { return navigationStack.size() > 1; }
  bool AnyValidSceneLoaded() const { return !navigationStack.empty(); }
  std::string GetCurrentURL() const;
  std::string GetCurrentSceneName() const;
  std::string GetMostRecentlyNavigatedToSceneName() const;
  // In a container, this is the scene of the tab on screen.
  std::string GetMostRecentlyViewedSceneName() const;
  bool NavigatingToNewScene(const UrlBuilder& url) const;
  // Whether the user has gone to another screen since that RealTime.
  bool HasMovedSince(double time) const { return movedAt > time; }

  // ---- Titles, one for each container screen: a back button shows that of the screen it leads to

  void AddMiddleSceneTitle(std::string name);
  void SwapMiddleSceneTitle(std::string name);
  void PopMiddleSceneTitle();
  void RemoveTopMiddleSceneTitle();
  void ClearMiddleSceneTitles() { middleSceneTitleStack.clear(); }
  std::string GetMiddleSceneTitle() const;

  // ---- Bands and containers

  static void ShowNavButton();
  static void HideNavButton();
  static void HideTopSection();
  static void SetTopSectionDisplayMode(DisplayMode mode);
  static void UpdateFullScreen(const UrlBuilder& url);
  // Hides the views of the url's route, and brings the bands back.
  static void DisableSceneObject(UrlBuilder& url);

  static Ref<LayoutContainer> FindMiddleLayoutContainer(std::string_view sceneName);
  void PlayMiddleLayoutTransitionAnimation(std::string animName) const;
  static void SetSceneCamerasAndCanvases(std::string_view sceneName, bool enable);

 private:
  struct PendingLink {
    std::string link;
    DeepLinkSource source;
  };

  void OnCreated() override;
  Task<> FollowPendingLink();
  Task<> FollowFromOutside(PendingLink link);
  Task<> KeepLink(PendingLink link);
  Task<> KeepLinkIfCovered(PendingLink link);
  void ForgetKeptLink() { keptLink.Forget(); }  // it was another user's, or another edition's
  bool HasFirstScreen() const;
  void OnTabSelected(const UrlBuilder& url);
  void OnLanguageChanged();

  Task<> NavigateInTurn(Url url);
  Task<> ReturnTo(Url destination, Url closeUrl);
  Task<> ServeQueue();
  bool IsAssembling() const;
  bool IsQueueHeldByOverlay() const;
  void ReleaseFromQueue();
  void TurnBack(std::string inName, std::string outName);

  Task<> ChangeScreen(Url url, Url previousUrl);
  Task<> PlayTransition(Url url);
  void EnableSceneObject(const Url& url);
  Task<> CleanUpPreviousScene(Url destinationUrl, Url previousUrl);
  void EnforceMaxSceneLimit();
  void UnloadUnusedScene(const std::string& scene) const;

  std::vector<Url> navigationStack;  // the last is the current screen
  std::vector<std::string> middleSceneTitleStack;
  std::deque<Url> layoutSceneQueue;
  // A new request waits for these to end.
  Task<> lastNavigation, lastBackRequest, queueService;
  std::shared_ptr<const UrlBuilder> mostRecentlyNavigatedToUrl, mostRecentlyViewedUrl;
  std::vector<std::string> doNotDestroyOnNavigation;

  double movedAt = 0;
  bool canUseDeeplink = false;
  bool isOpeningFirstScreen = false;
  std::optional<PendingLink> pendingLink;  // for the end of the start
  Latest keptLink;
  std::vector<const IDeepLinkLockable*> deepLinkLockList;
};
}  // namespace Corvid
