/*
 * Keeps a list of open requests for the full-screen overlay, and lends pooled widgets to single
 * areas. Open adds a request and Close removes it by number; the overlay goes when the last one is
 * closed. All requests share one timer, and when it runs out they end together, followed by an
 * error popup. The widgets for areas take no part in this: they only pass between their pool and
 * the caller.
 */
#include "app/ui/loading/LoadingManager.h"

#include "app/ui/pools/TemplateObjectPool.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/screens/LoadingScreen.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/input/Selection.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(LoadingManager, FIELD(loadingScreen), FIELD(defaultTimeout), FIELD(defaultTargetedLoadScreenPool),
          FIELD(dynamicTargetedLoadScreenPool), FIELD(textureTargetedLoadScreenPool),
          FIELD(universalTargetedLoadScreenPool), FIELD(defaultNoOverlayTargetedLoadScreenPool))

static constexpr double TimeoutBuffer = 2;
static constexpr int InitialTargetedLoadScreenPoolCount = 3, MaxTargetedLoadScreenPoolCount = 10;

void LoadingManager::OnCreated() {
  loadingScreen.Show(false);
  for (const LoadingScreenType type : EnumValues<LoadingScreenType>())
    GetPool(type)->Init(InitialTargetedLoadScreenPoolCount, MaxTargetedLoadScreenPoolCount);
}

void LoadingManager::ShowFullScreenLoadingScreen(double requestedTimeout, const std::string& optionalText,
                                                 bool showOverlay, bool showAnimation) {
  Open({requestedTimeout, optionalText, showOverlay, showAnimation}, false);
}

void LoadingManager::HideFullScreenLoadingScreen() {
  // Takes the oldest request that isn't leased, so two calls to show need two to hide, and a lease
  // can't be ended from here.
  const auto request = std::ranges::find(requests, false, &Request::IsLeased);
  if (request != requests.end()) return Close(request->Number);
  Log(LogLevel::Warning, "You are attempting to hide the loading screen, but it is not currently showing!");
}

bool LoadingManager::IsFullScreenLoadingScreenDisplayed() const {
  return !requests.empty();
}

int LoadingManager::Open(const LoadingRequest& request, bool isLeased) {
  Selection::Clear();
  // The newest request decides the text and look, and they stay when it closes before older ones.
  loadingScreen->Show(request.Text, request.ShowOverlay, request.ShowAnimation);
  requests.push_back({.Number = ++lastNumber, .IsLeased = isLeased, .Lock = NavigationLock()});
  // A request without a timeout of its own gets 70 + 2 = 72 seconds with the preset default.
  StartFullScreenTimeoutCounter((request.Timeout > 0 ? request.Timeout : defaultTimeout) + TimeoutBuffer);
  return lastNumber;
}

// Numbers are never given twice, so a lease that closes after a timeout finds nothing and leaves
// newer requests alone. The deadline stays as it is while others are open, even if the longest one
// closes.
void LoadingManager::Close(int number) {
  const bool wasOpen =
      std::erase_if(requests, [number](const Request& open) { return open.Number == number; });
  if (!wasOpen || !requests.empty()) return;
  timeoutRoutine.Stop();
  TurnOffFullScreenLoadingObject();
}

// A shorter request never cuts a longer one short.
void LoadingManager::StartFullScreenTimeoutCounter(double newTimeout) {
  // With a deadline at 72, a request at 50 for 12 seconds would end at 62 and changes nothing; at
  // 65 it would end at 77, so the timer starts anew.
  if (RealTime() + newTimeout < timeoutAt || !IsActive()) return;
  timeoutAt = RealTime() + newTimeout;
  timeoutRoutine.Start(&LoadingManager::TimeOut, newTimeout);
}

// The locks on navigation go with the requests: one that is never answered must not keep links shut for good.
Task<> LoadingManager::TimeOut(double seconds) {
  // Runs on the real clock because timeoutAt is reckoned in RealTime.
  co_await Delay(seconds, Clock::Real);
  // Cleared before the popup is shown, so that the overlay no longer counts as displayed by then.
  requests.clear();
  TurnOffFullScreenLoadingObject();
  if (const Ref<PopupManager> popups = PopupManager::Instance()) popups->DisplayServerErrorPopup();
}

void LoadingManager::TurnOffFullScreenLoadingObject() {
  // Without this reset, a short request opened soon after would be measured against the old
  // deadline and get no timer at all.
  timeoutAt = 0;
  loadingScreen.Try(&LoadingScreen::Hide);
}

Ref<TemplateObjectPool> LoadingManager::GetPool(LoadingScreenType type) const {
  Ref<TemplateObjectPool> own;
  if (type == LoadingScreenType::Dynamic) own = dynamicTargetedLoadScreenPool;
  if (type == LoadingScreenType::Texture) own = textureTargetedLoadScreenPool;
  if (type == LoadingScreenType::Universal) own = universalTargetedLoadScreenPool;
  if (type == LoadingScreenType::DefaultNoOverlay) own = defaultNoOverlayTargetedLoadScreenPool;
  // Default, and any type whose own pool is unset, shares the default pool.
  return own ? own : defaultTargetedLoadScreenPool;
}

Ref<SceneObject> LoadingManager::ShowTargetedLoadingScreen(const Ref<Rectangle>& target,
                                                           LoadingScreenType loadingScreenType) {
  const Ref<SceneObject> widget = GetPool(loadingScreenType)->GetObject(target->GetObject());
  // A widget from the pool may bring scale, rotation and offsets from its last use, so all are set
  // again here.
  widget->GetPlacement().SetLocalScale({1, 1, 1});
  widget->GetPlacement().SetLocalRotation({});
  const Ref<Rectangle> area = widget->GetOrAdd<Rectangle>();
  area->SetAnchorMin({0, 0});
  area->SetAnchorMax({1, 1});
  area->SetOffsetMin({0, 0});
  area->SetOffsetMax({0, 0});
  return widget;
}

// The type must be the one the widget was shown with, since it alone picks the pool that gets it
// back. An empty widget is accepted, so callers needn't check.
Ref<SceneObject> LoadingManager::HideTargetedLoadingScreen(const Ref<SceneObject>& loadingScreenToHide,
                                                           LoadingScreenType loadingScreenType) {
  if (loadingScreenToHide)
    GetPool(loadingScreenType).Try(&TemplateObjectPool::ReturnToPool, loadingScreenToHide);
  return {};
}
}  // namespace Corvid
