/*
 * Opens screens one at a time and keeps the stack of those to which the user can return. Direct
 * calls, queued screens and the way back all end in ChangeScreen, each after waiting for its Turn
 * on lastNavigation, so that two changes do not overlap. ChangeScreen covers the change with a
 * transition, cleans up after the old screen while the new scene loads, and waits for a container
 * to be assembled. Deep links enter through SetDeepLink, which parks, keeps, follows or drops
 * them. The titles of containers lie on a second stack, which has to be kept in step with the
 * first.
 */
#include "app/ui/navigation/NavigationManager.h"

#include "app/account/AuthorizationManager.h"
#include "app/account/UserChanged.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/config/SceneNames.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/core/text/TermLookup.h"
#include "app/routes/DeepLinkManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/loading/LoadingManager.h"
#include "app/ui/navigation/LayoutContainer.h"
#include "app/ui/navigation/LayoutTemplate.h"
#include "app/ui/navigation/MiddleLayoutTemplateInitializer.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/navigation/SceneObjectScanner.h"
#include "app/ui/navigation/TransitionManager.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/text/Terms.h"
#include "engine/draw/space/Camera.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"

namespace Corvid {
COMPONENT(NavigationManager)

// Seconds that the transition still covers a container that has arrived: its tabs fill meanwhile.
static constexpr double CONTAINER_COVER_TIME = 0.6;

static void Log(const std::string& text) {
  AppLog::Log("<color=Magenta>[NavigationManager]</color> " + text);
}

static bool IsOverlayShown() {
  const Ref<LoadingManager> loading = LoadingManager::Instance();
  return loading && loading->IsFullScreenLoadingScreenDisplayed();
}

// True for all screens but those that lead into the app, or close it.
static bool IsInsideTheApp(const UrlBuilder& url) {
  return std::ranges::none_of(
      std::array{SceneNames::FTUE, SceneNames::Login, SceneNames::MaintenanceMode, SceneNames::ForceUpdate},
      [&](const auto& outside) { return url.GetScene() == outside.Get(); });
}

// A screen is judged when its turn has come, forward and back: the session may have ended while it waited.
static bool MayOpen(const UrlBuilder& url) {
  if (!IsInsideTheApp(url) || AuthorizationManager::IsAdmitted()) return true;
  Log("Nobody is admitted to url=" + url.GetUrl());
  return false;
}

template <class T>
static Ref<T> ViewOf(const UrlBuilder& url) {
  // Null both when the url has no view object yet and when that object lacks the component, so
  // callers test one pointer for either case.
  return url.GetViewObject() ? url.GetViewObject()->Get<T>() : nullptr;
}

namespace {
// A place in a line of tasks: await `Before`. The next task's turn comes when this place is gone, however
// that happens.
class Turn {
 public:
  // Leaves its own end in `last` and takes the old one as Before. With A running, B waits for A,
  // and C, coming next, waits for B.
  explicit Turn(Task<>& last) : Before{std::exchange(last, over.Answer())} {}

 private:
  // Must be declared ahead of Before, whose initializer already uses it: members are initialized
  // in the order of their declaration.
  Completion<> over{nullptr};

 public:
  const Outcome Before;
};
}  // namespace

// ---- Start-up and deep links

// During the first run no link from outside leads elsewhere. What the user taps inside the app still does.
static bool IsFirstRunOver() {
  return VenzoPlayerPrefs::FtueCompleted.GetValue();
}

void NavigationManager::OnCreated() {
  Listen(LayoutContainer::TabSelectedEvent, &NavigationManager::OnTabSelected);
  Listen(Terms::LanguageChanged, &NavigationManager::OnLanguageChanged);
  // A link that was kept for one user is not to open for the next.
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &NavigationManager::ForgetKeptLink);
}

Task<bool> NavigationManager::StartupAsync() {
  co_return true;
}

void NavigationManager::Initialize() {
  // ClearNavigationStack leaves the scenes listed here loaded, even when no screen on the stack
  // uses them.
  doNotDestroyOnNavigation = {SceneNames::Home};
  const bool isLoggedIn = AuthorizationManager::IsLoggedIn();
  // Whatever was stored before, a signed-in user counts as past the first run and everyone else as
  // still in it. IsFirstRunOver reads this value.
  VenzoPlayerPrefs::FtueCompleted.SetValue(isLoggedIn);
  if (!isLoggedIn) Navigator::Url()->NavigateToUrl(Navigator::FTUEMain);
}

Task<> NavigationManager::PostStartupNavigate() {
  co_await WhenSettled();
  ClearNavigationStack();  // there is no way back to the login
  // From here on SetDeepLink no longer parks links in pendingLink. The second flag lets the queue
  // move under the loading overlay until the first screen has come.
  canUseDeeplink = isOpeningFirstScreen = true;
  if (pendingLink && IsFirstRunOver()) co_await Outcome{FollowPendingLink()};
  const bool isInside = mostRecentlyNavigatedToUrl && IsInsideTheApp(*mostRecentlyNavigatedToUrl);
  // Home is the fallback: it is left out while a navigation is under way, or when the last one has
  // led inside the app.
  if (!IsNavigating() && !isInside) NavigateHome();
  co_await Until([this] { return HasFirstScreen(); });
  isOpeningFirstScreen = false;
}

// The first screen may still be entering: the transition covers that.
bool NavigationManager::HasFirstScreen() const {
  if (!IsNavigating()) return true;
  if (!mostRecentlyNavigatedToUrl || !IsInsideTheApp(*mostRecentlyNavigatedToUrl)) return false;
  // Only a container can count before its navigation ends, namely as soon as its tabs are filled.
  // Other screens have to finish.
  const auto container = ViewOf<MiddleLayoutTemplateInitializer>(*mostRecentlyNavigatedToUrl);
  return container && container->WhenFilled().IsDone();
}

// Of the links that are kept, the last one counts.
Task<> NavigationManager::KeepLink(PendingLink link) {
  const Latest::Run run = keptLink.Begin();
  co_await Until([this] { return !PopupManager::IsAppCovered() && !IsNavigationLocked(); }, run.Token());
  co_await WhenSettled();
  // Checked after the waits, since a newer link, or one followed meanwhile, may have overtaken
  // this one. SetDeepLink judges the link afresh and may keep it once more, if the app is covered
  // again.
  if (run.IsCurrent()) SetDeepLink(std::move(link.link), link.source);
}

// Often only the screen that a link leads to hears of the maintenance, so the link is kept for afterwards.
Task<> NavigationManager::KeepLinkIfCovered(PendingLink link) {
  static constexpr double LONGEST_WAIT_FOR_ANSWERS = 15;
  const auto isCovered = [] { return PopupManager::IsAppCovered(); };
  co_await Until([=, this] { return isCovered() || !IsNavigating(); });
  // The captures are made only now, when the navigation is over, so that `place` is where the link
  // has led. The wait ends when something covers the app, when the user moves to another screen,
  // or after 15 seconds; only in the first case is the link kept.
  co_await Until([=, this, place = GetCurrentURL(), end = RealTime() + LONGEST_WAIT_FOR_ANSWERS] {
    return isCovered() || GetCurrentURL() != place || RealTime() > end;
  });
  if (isCovered()) co_await KeepLink(std::move(link));
}

Task<> NavigationManager::FollowFromOutside(PendingLink link) {
  // Under a lock the link is dropped here. Notices that should outlast the lock have been sent to
  // KeepLink by SetDeepLink instead.
  if (IsNavigationLocked()) co_return;
  // The link followed now replaces one that is still waiting.
  keptLink.Forget();
  co_await Outcome{DeepLinkManager::Instance()->Follow(link.link, link.source)};
  co_await KeepLinkIfCovered(std::move(link));
}

// A pending link is followed in spite of a lock: after a first login the loading overlay is still up.
Task<> NavigationManager::FollowPendingLink() {
  // Emptied before the wait, so that the same link is not followed twice. The caller must have
  // checked that there is one.
  const PendingLink pending = *std::exchange(pendingLink, std::nullopt);
  co_await DeepLinkManager::Instance()->Follow(pending.link, pending.source);
  Forget(KeepLinkIfCovered(pending));
}

void NavigationManager::SetDeepLink(std::string deepLink, DeepLinkSource deepLinkSource) {
  PendingLink link{std::move(deepLink), deepLinkSource};
  const bool isNotice = deepLinkSource == DeepLinkSource::NOTIFICATION;
  // Before start-up is over, the link is parked, and a later one replaces it. It is kept if
  // something covers the app, or if it is a notice that meets a lock after the first run.
  // Otherwise it is followed at once, but only after the first run: until then an uncovered link
  // fits none of the cases and is dropped.
  if (!canUseDeeplink)
    pendingLink = std::move(link);
  else if (PopupManager::IsAppCovered() || (IsFirstRunOver() && isNotice && IsNavigationLocked()))
    Forget(KeepLink(std::move(link)));
  else if (IsFirstRunOver())
    Forget(FollowFromOutside(std::move(link)));
}

void NavigationManager::LockNavigation(const IDeepLinkLockable& holder) {
  // Holders are told apart by address. One that locks twice is listed twice, and must unlock
  // twice.
  deepLinkLockList.push_back(&holder);
}

void NavigationManager::UnlockNavigation(const IDeepLinkLockable& holder) {
  // Removes a single entry; a holder that is not listed changes nothing.
  const auto held = std::ranges::find(deepLinkLockList, &holder);
  if (held != deepLinkLockList.end()) deepLinkLockList.erase(held);
}

// ---- Whose turn it is

bool NavigationManager::IsNavigating() const {
  // Queued screens count too, even in the moment when none of them is being opened yet.
  return !lastNavigation.IsDone() || !layoutSceneQueue.empty();
}

// Waits for the running change or, when only queued screens are left, for the service of the
// queue. Then it looks again, because more screens may have been asked for during the wait.
Task<> NavigationManager::WhenSettled() {
  while (IsNavigating()) co_await Outcome{lastNavigation.IsDone() ? queueService : lastNavigation};
}

// Screens that were asked for earlier open earlier: none that has waited may open over the login.
void NavigationManager::Navigate(Url url) {
  while (!layoutSceneQueue.empty()) ReleaseFromQueue();
  // The released screens have taken their places in the line already, so this one comes after
  // them.
  Forget(NavigateInTurn(std::move(url)));
}

void NavigationManager::NavigateHome() {
  Navigator::Open(LayoutDefinitions::GetHomeScreen(),
                  {.clearStack = true, .transitionInName = TRANSITION_IN_SCALE});
}

Task<> NavigationManager::NavigateInTurn(Url url) {
  // Taken before the first wait, so that the order of the calls is the order of the screens. The
  // place is given up however the coroutine ends, also when MayOpen refuses.
  const Turn turn(lastNavigation);
  co_await turn.Before;
  if (!MayOpen(*url)) co_return;
  url->PrepareStack();
  // With an empty stack there is no previous screen, and CleanUpPreviousScene has nothing to do.
  co_await ChangeScreen(url, navigationStack.empty() ? nullptr : navigationStack.back());
}

void NavigationManager::AddToQueue(Url url) {
  if (!MayOpen(*url)) return;
  layoutSceneQueue.push_back(std::move(url));
  if (IsAssembling()) TransitionManager::Instance().Try(&TransitionManager::Begin);
  // One service at a time is enough: a running one loops until the queue is empty, and so finds
  // the new entry by itself.
  if (queueService.IsDone()) Forget(ServeQueue());
}

// Only a container takes long enough to be covered while it is put together: a way back is over in a moment.
bool NavigationManager::IsAssembling() const {
  if (navigationStack.empty()) return false;
  const auto container = ViewOf<MiddleLayoutTemplateInitializer>(*navigationStack.back());
  return container && !container->WhenAssembled().IsDone();
}

// The overlay that is up when start-up ends goes only after the first screen has come.
bool NavigationManager::IsQueueHeldByOverlay() const {
  return IsOverlayShown() && !isOpeningFirstScreen;
}

Task<> NavigationManager::ServeQueue() {
  // Needed for its end alone, which AddToQueue and WhenSettled look at. Before is not awaited,
  // since AddToQueue starts a service only when the last one is done.
  const Turn service(queueService);
  // Every round begins with all the checks, because after a wait another navigation may be
  // running, the overlay may be up, or Navigate may have emptied the queue.
  while (!layoutSceneQueue.empty()) {
    if (!lastNavigation.IsDone())
      co_await Outcome{lastNavigation};
    else if (IsQueueHeldByOverlay())
      co_await Until([this] { return !IsQueueHeldByOverlay(); });
    else
      ReleaseFromQueue();
  }
}

void NavigationManager::ReleaseFromQueue() {
  Url url = std::move(layoutSceneQueue.front());
  layoutSceneQueue.pop_front();
  // Tested after the pop, so that it holds for the last screen in the queue.
  if (layoutSceneQueue.empty()) TransitionManager::Instance().Try(&TransitionManager::EndLoop, 0);
  Forget(NavigateInTurn(std::move(url)));
}

// ---- Back

void NavigationManager::NavigateBack(std::string transitionInAnimationName,
                                     std::string transitionOutAnimationName) {
  Forget(TryNavigateBackAsync(std::move(transitionInAnimationName), std::move(transitionOutAnimationName)));
}

Task<bool> NavigationManager::TryNavigateBackAsync(std::string transitionInAnimationName,
                                                   std::string transitionOutAnimationName) {
  // Requests to go back have a line of their own. Waiting in that of lastNavigation would hold up
  // every other screen until the user has answered.
  const Turn turn(lastBackRequest);
  co_await turn.Before;
  co_await WhenSettled();
  // Having nowhere to go back to counts as success, although no screen changes.
  if (!CanNavigateBack()) co_return true;

  // The view's answer may take as long as the user does: other screens are free to open meanwhile.
  const Url closeUrl = navigationStack.back();
  // A question that fails counts as a refusal, so the screen stays.
  if (const Ref<IEditableInitializer> view = ViewOf<IEditableInitializer>(*closeUrl))
    if (!co_await view->TryHaltAsync().Or(false)) co_return false;
  // Another screen may have opened while the view was asked. Its consent held for closeUrl alone,
  // so the way back is given up unless that is still on top.
  co_await WhenSettled();
  if (!CanNavigateBack() || navigationStack.back() != closeUrl) co_return false;
  if (!MayOpen(*navigationStack.end()[-2])) co_return false;

  // No wait lies between the checks and this call: TurnBack needs two screens on the stack, and
  // finds the same ones that were checked.
  TurnBack(std::move(transitionInAnimationName), std::move(transitionOutAnimationName));
  co_return true;
}

Task<> NavigationManager::LeaveScreen(Ref<Canvas> screen, std::string transitionInAnimationName,
                                      std::string transitionOutAnimationName) {
  // Goes round again until the screen is shown with nothing under way, because a navigation during
  // the waits may have put another one in its place. If the screen itself is gone, there is
  // nothing left to leave.
  do {
    co_await Until([screen] { return !screen || screen->IsShown(); });
    co_await Outcome{lastBackRequest};
    co_await WhenSettled();
    if (!screen) co_return;
  } while (!screen->IsShown());  // another one was just opening
  if (!CanNavigateBack()) co_return NavigateHome();
  NavigateBack(std::move(transitionInAnimationName), std::move(transitionOutAnimationName));
}

void NavigationManager::TurnBack(std::string inName, std::string outName) {
  const Url closeUrl = navigationStack.back(), destination = navigationStack.end()[-2];
  // A screen that came without animation also goes without one, and the screen below returns in
  // the same manner. Names given by the caller come first.
  const bool isSilent = closeUrl->GetLoadTransitionAnimation() == TRANSITION_IN_NO_ANIMATION;
  if (outName.empty()) outName = isSilent ? TRANSITION_OUT_NO_ANIMATION : TRANSITION_OUT_BACK;
  if (inName.empty()) inName = isSilent ? TRANSITION_IN_NO_ANIMATION : TRANSITION_IN_BACK;
  closeUrl->UpdateTransitionOutAnimation(std::move(outName));
  destination->UpdateTransitionInAnimation(std::move(inName));

  // With the titles A and B, leaving B takes B away and A shows again. If the destination bears
  // the waiting container's plain name, without a number, A is taken away as well, or it would
  // stand there twice after the entry.
  if (closeUrl->IsMiddleLayoutScene()) PopMiddleSceneTitle();
  // The container is entered anew, and brings its title.
  if (destination->GetScene() == SceneNames::MiddleLayoutContainer.Get()) PopMiddleSceneTitle();
  // Has to be set before ReturnTo runs: CleanUpPreviousScene takes only marked screens off the
  // stack, and an unmarked one would stay below the destination.
  closeUrl->destroyOnTransitionOutFinished = true;
  Forget(ReturnTo(destination, closeUrl));
}

Task<> NavigationManager::ReturnTo(Url destination, Url closeUrl) {
  const Turn turn(lastNavigation);
  co_await ChangeScreen(destination, closeUrl);
}

// ---- From one screen to the next

Task<> NavigationManager::ChangeScreen(Url url, Url previousUrl) {
  Log("Navigate url=" + url->GetUrl());
  AppLog::Log(url->GetUrl(), AppLogTag::all, true);
  // Nothing on the screen may change before the transition reports that it is ready.
  co_await PlayTransition(url);
  movedAt = RealTime();
  Guard([&] { BeginNavigatingEvent.Raise(*url); });

  // Started here but awaited at the end, so that the old screen can leave while the new scene
  // loads. On the way back from B to A, the stack A, B loses the marked B in the clean-up; then A
  // is taken out and pushed again, which leaves A alone.
  const Task<> cleanUp = CleanUpPreviousScene(url, previousUrl);
  std::erase(navigationStack, url);  // on the way back the screen is there already
  navigationStack.push_back(url);
  // The two part later: OnTabSelected moves only the viewed url to that of a tab.
  mostRecentlyNavigatedToUrl = mostRecentlyViewedUrl = url;

  Log("LoadScene url=" + url->GetUrl());
  if (!Scenes::IsLoaded(url->GetScene())) AppLog::Log("Loading Scene " + url->GetScene());
  co_await Scenes::Load(url->GetScene());
  EnableSceneObject(url);

  // Until the container is assembled, this change is not over, and the next screen in the line
  // keeps waiting.
  if (const auto container = ViewOf<MiddleLayoutTemplateInitializer>(*url))
    co_await Outcome{container->WhenAssembled()};
  co_await Outcome{cleanUp};
}

// Containers hand over to each other by their own animations.
Task<> NavigationManager::PlayTransition(Url url) {
  const Ref<TransitionManager> transitions = TransitionManager::Instance();
  if (!transitions) co_return;
  const bool isBetweenContainers = url->IsMiddleLayoutScene() && mostRecentlyNavigatedToUrl &&
                                   mostRecentlyNavigatedToUrl->IsMiddleLayoutScene();
  // A screen within the present scene starts no transition of its own. One that was begun
  // elsewhere, as AddToQueue does, is still waited for below.
  if (NavigatingToNewScene(*url) && !isBetweenContainers) transitions->Begin();
  if (transitions->IsReadyForUIChange()) co_return;

  Log("EnableSceneObject WAIT url=" + url->GetUrl());
  // The manager may go away during the wait, which then ends instead of lasting for good.
  co_await Until([transitions] { return !transitions || transitions->IsReadyForUIChange(); });
  Log("EnableSceneObject CONTINUE url=" + url->GetUrl());
}

void NavigationManager::EnableSceneObject(const Url& url) {
  // Whatever a screen's own code does, the transition must end.
  Guard([&] {
    SetSceneCamerasAndCanvases(url->GetScene(), true);
    for (const Ref<SceneObject>& view : SceneObjectScanner(*url).GetViews()) {
      view.Show();
      // ViewOf finds the components of a screen through this object. ChangeScreen looks there for
      // the container right after this method.
      url->SetViewObject(view);
    }
    UpdateFullScreen(*url);
    url->HandleFinishedNavigatingEvent();
  });
  // Guarded apart from the screen's own code, so that listeners hear of the arrival even when that
  // code has failed.
  Guard([&] { FinishedNavigatingEvent.Raise(*url); });
  TransitionManager::Instance().Try(&TransitionManager::EndLoop,
                                    url->IsMiddleLayoutScene() ? CONTAINER_COVER_TIME : 0);
}

Task<> NavigationManager::CleanUpPreviousScene(Url destinationUrl, Url previousUrl) {
  if (!previousUrl) co_return;
  const std::string scene = previousUrl->GetScene();
  // Comes before UnloadUnusedScene, which counts the stack: the screen's own entry would otherwise
  // keep its scene loaded.
  if (previousUrl->destroyOnTransitionOutFinished) std::erase(navigationStack, previousUrl);

  const Ref<LayoutContainer> container = ViewOf<LayoutContainer>(*previousUrl);
  if (container && destinationUrl->IsMiddleLayoutScene()) {
    // When the destination enters without animation, the old container leaves without one too,
    // whatever its own name for the way out.
    const bool isSilent = destinationUrl->GetLoadTransitionAnimation() == TRANSITION_IN_NO_ANIMATION;
    Guard([&] { container->OnTransitionOut(); });
    co_await Outcome{container->PlayTransition(isSilent ? TRANSITION_OUT_NO_ANIMATION
                                                        : previousUrl->GetTransitionOutAnimation())};
  }
  // Two screens may share a scene. Switching it off would then hide the one that is arriving.
  if (scene != destinationUrl->GetScene()) SetSceneCamerasAndCanvases(scene, false);
  UnloadUnusedScene(scene);
  EnforceMaxSceneLimit();
}

// ---- The back stack

void NavigationManager::UnloadUnusedScene(const std::string& scene) const {
  // Several screens may use one scene, so it goes only with the last of them. Callers take their
  // entry off the stack first.
  if (std::ranges::count(navigationStack, scene, &UrlBuilder::GetScene) == 0) Forget(Scenes::Unload(scene));
}

void NavigationManager::EnforceMaxSceneLimit() {
  // A setting of 0 or less counts as 1: the loop below keeps at least one screen, and no negative
  // number is turned into a huge size_t.
  const size_t limit = size_t(std::max(1, ConfigManager::Get(ConfigSection::UI, "NavSceneLimit", 6)));
  while (navigationStack.size() > limit) {
    const Url oldest = navigationStack.front();
    navigationStack.erase(navigationStack.begin());
    UnloadUnusedScene(oldest->GetScene());
    // Titles lie in the order of their containers, so that of the oldest container is at the
    // front.
    if (oldest->IsMiddleLayoutScene() && !middleSceneTitleStack.empty())
      middleSceneTitleStack.erase(middleSceneTitleStack.begin());
  }
}

void NavigationManager::ClearNavigationStack() {
  ClearMiddleSceneTitles();
  if (navigationStack.empty()) return;
  // The new stack is made from the old top before the old one is handed out: A, B, C becomes C,
  // while `all` still holds the three. C's scene therefore counts as used in the loop below, and
  // the mark lets C go when the next screen comes.
  const std::vector<Url> all = std::exchange(navigationStack, {navigationStack.back()});
  navigationStack.back()->destroyOnTransitionOutFinished = true;
  for (const Url& url : all)
    if (std::ranges::count(doNotDestroyOnNavigation, url->GetScene()) == 0)
      UnloadUnusedScene(url->GetScene());
}

void NavigationManager::RemoveCurrentUrlFromStack() {
  if (navigationStack.empty()) return;
  UrlBuilder& current = *navigationStack.back();
  // The screen is only marked, and leaves the stack with the next change. The old mark tells
  // whether this was done before, so that a second call does not take the title of another
  // container.
  const bool wasMarked = std::exchange(current.destroyOnTransitionOutFinished, true);
  if (current.IsMiddleLayoutScene() && !wasMarked) RemoveTopMiddleSceneTitle();
}

void NavigationManager::RemovePreviousUrlFromStack() {
  if (!CanNavigateBack()) return;
  const Url previous = navigationStack.end()[-2];
  // Of A, B, C it is B that goes, and the way back from C then leads to A.
  navigationStack.erase(navigationStack.end() - 2);
  UnloadUnusedScene(previous->GetScene());
  if (previous->IsMiddleLayoutScene() && middleSceneTitleStack.size() > 1)
    middleSceneTitleStack.erase(middleSceneTitleStack.end() - 2);
}

void NavigationManager::SetPreviousUrlAnimationOut(std::string name) {
  if (!navigationStack.empty()) navigationStack.back()->UpdateTransitionOutAnimation(std::move(name));
}

std::string NavigationManager::GetCurrentURL() const {
  return navigationStack.empty() ? "" : navigationStack.back()->GetUrl();
}

std::string NavigationManager::GetCurrentSceneName() const {
  // An empty stack counts as being at the home menu, whereas GetCurrentURL answers an empty text.
  return navigationStack.empty() ? SceneNames::HomeMenu : navigationStack.back()->GetScene();
}

std::string NavigationManager::GetMostRecentlyNavigatedToSceneName() const {
  return mostRecentlyNavigatedToUrl ? mostRecentlyNavigatedToUrl->GetScene() : "";
}

std::string NavigationManager::GetMostRecentlyViewedSceneName() const {
  return mostRecentlyViewedUrl ? mostRecentlyViewedUrl->GetScene() : "";
}

bool NavigationManager::NavigatingToNewScene(const UrlBuilder& url) const {
  return url.GetScene() != GetMostRecentlyNavigatedToSceneName();
}

void NavigationManager::OnTabSelected(const UrlBuilder& url) {
  // Shares ownership with the holders of the url, so it must already be held by a shared pointer.
  mostRecentlyViewedUrl = url.shared_from_this();
}

// ---- Titles

// Titles are texts, and so is much that code has put on the screens to which the user may return.
void NavigationManager::OnLanguageChanged() {
  // The titles are built anew from the bottom of the stack upwards, one for each container, so
  // that their order matches the screens again.
  ClearMiddleSceneTitles();
  for (const Url& url : navigationStack) {
    if (!url->IsMiddleLayoutScene()) continue;
    AddMiddleSceneTitle(url->GetContainerTitle());
    if (url == navigationStack.back()) {
      ViewOf<LayoutContainer>(*url).Try(&LayoutContainer::SetTitle, GetMiddleSceneTitle());
    } else {
      // These screens are out of sight. With their scenes gone, ChangeScreen loads them afresh
      // when the user returns.
      Forget(Scenes::Unload(url->GetScene()));
      url->Renew();
    }
  }
}

void NavigationManager::AddMiddleSceneTitle(std::string name) {
  middleSceneTitleStack.push_back(std::move(name));
}

void NavigationManager::SwapMiddleSceneTitle(std::string name) {
  if (middleSceneTitleStack.empty())
    return AppLog::LogWarning("Trying to swap scene name with an empty stack");
  middleSceneTitleStack.back() = std::move(name);
}

void NavigationManager::PopMiddleSceneTitle() {
  // After the warning the removal below changes nothing, since it tests for the empty stack
  // itself.
  if (middleSceneTitleStack.empty()) AppLog::LogWarning("Trying to pop scene name with an empty stack");
  RemoveTopMiddleSceneTitle();
}

void NavigationManager::RemoveTopMiddleSceneTitle() {
  if (!middleSceneTitleStack.empty()) middleSceneTitleStack.pop_back();
}

std::string NavigationManager::GetMiddleSceneTitle() const {
  return middleSceneTitleStack.empty() ? TermLookup::Get("Common/Back") : middleSceneTitleStack.back();
}

// ---- Bands and containers

void NavigationManager::ShowNavButton() {
  LayoutTemplate::Instance().Try(&LayoutTemplate::SetPanelVisible, PanelType::Bottom, true);
}

void NavigationManager::HideNavButton() {
  LayoutTemplate::Instance().Try(&LayoutTemplate::SetPanelVisible, PanelType::Bottom, false);
}

void NavigationManager::HideTopSection() {
  LayoutTemplate::Instance().Try(&LayoutTemplate::SetPanelVisible, PanelType::Top, false);
}

void NavigationManager::SetTopSectionDisplayMode(DisplayMode mode) {
  LayoutTemplate::Instance().Try(&LayoutTemplate::SetPanelDisplayMode, PanelType::Top, mode);
  // Raised whether or not there was a LayoutTemplate to take the mode.
  DisplayModeChanged.Raise(mode);
}

void NavigationManager::UpdateFullScreen(const UrlBuilder& url) {
  if (!url.GetUrlBuilderSettings()) url.UpdateBottomSection();
}

void NavigationManager::DisableSceneObject(UrlBuilder& url) {
  url.ResetFullScreen();
  UpdateFullScreen(url);
  for (const Ref<SceneObject>& view : SceneObjectScanner(url).GetViews()) view.Show(false);
}

// Searches inactive objects as well, or a container that is switched off could not be found to be
// shown again. The first match counts; the answer is null if the scene is not there or holds none.
Ref<LayoutContainer> NavigationManager::FindMiddleLayoutContainer(std::string_view sceneName) {
  if (const Ref<Scene> scene = Scenes::Get(sceneName))
    for (const Ref<SceneObject>& root : scene->GetRoots())
      if (const auto container = root->GetBelow<LayoutContainer>(Inactive::Too)) return container;
  return {};
}

void NavigationManager::PlayMiddleLayoutTransitionAnimation(std::string animName) const {
  if (const Ref<LayoutContainer> container = FindMiddleLayoutContainer(GetCurrentSceneName()))
    Forget(container->PlayTransition(std::move(animName)));
}

static void ToggleContainerVisiblity(std::string_view sceneName, bool enable) {
  const Ref<LayoutContainer> container = NavigationManager::FindMiddleLayoutContainer(sceneName);
  if (!container) return AppLog::LogError("No layout container found!");
  if (enable)
    container->ShowContainer();
  else
    container->HideContainer();
}

void NavigationManager::SetSceneCamerasAndCanvases(std::string_view sceneName, bool enable) {
  const Ref<Scene> scene = Scenes::Get(sceneName);
  if (!scene) return;
  // The prefix covers the waiting container as well as the numbered scenes that MakeSceneInstance
  // derives from its name.
  const bool isContainer = sceneName.starts_with(SceneNames::MiddleLayoutContainer.Get());
  // In a container's scene only the cameras among the roots are switched here. Its canvases are
  // left to ShowContainer and HideContainer.
  for (const Ref<SceneObject>& root : scene->GetRoots())
    if (root && (root->Get<Camera>() || (!isContainer && root->Get<Canvas>()))) root.Show(enable);
  if (isContainer) ToggleContainerVisiblity(sceneName, enable);
}
}  // namespace Corvid
