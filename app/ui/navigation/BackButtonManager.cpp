#include "app/ui/navigation/BackButtonManager.h"

#include "app/core/log/AppLog.h"
#include "app/ui/loading/LoadingManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/input/Keys.h"

namespace Corvid {
COMPONENT(BackButtonManager)

Task<bool> BackButtonManager::StartupAsync() {
  co_return true;
}

// A handler stands in the stacks only once, so one that is added again gives up its former place.
bool BackButtonManager::ProcessHandler(const BackHandler& handler) {
  if (!handler) {
    AppLog::LogWarning("Failed to add back button handler because it was null!");
    return false;
  }
  for (std::vector<BackHandler>* stack : {&callbackStack, &popupStack})
    std::erase_if(*stack, [&](const BackHandler& known) { return !known || known == handler; });
  return true;
}

void BackButtonManager::AddHandler(const BackHandler& handler) {
  if (ProcessHandler(handler)) callbackStack.push_back(handler);
}

void BackButtonManager::AppendHandler(const BackHandler& handler) {
  if (ProcessHandler(handler)) callbackStack.insert(callbackStack.begin(), handler);
}

void BackButtonManager::AddPopupHandler(const BackHandler& handler) {
  if (ProcessHandler(handler)) popupStack.push_back(handler);
}

void BackButtonManager::RemoveHandler(const BackHandler& handler) {
  if (handler == BackHandler())
    return AppLog::LogWarning("Failed to remove back button handler because it was null!");
  if (std::erase(callbackStack, handler) + std::erase(popupStack, handler) == 0 && handler)
    AppLog::LogWarning("Failed to remove back button handler because it was never added as a listener!");
}

bool BackButtonManager::OfferAbove(const BackHandler& handler) {
  const auto own = std::ranges::find(callbackStack, handler);
  return own != callbackStack.end() &&
         CallHandler(callbackStack, size_t(std::distance(callbackStack.begin(), own)) + 1);
}

bool BackButtonManager::IsListening() const {
  const Ref<LoadingManager> loading = LoadingManager::Instance();
  return Component::IsEnabled() && switchedOff == 0 &&
         !(loading && loading->IsFullScreenLoadingScreenDisplayed());
}

// Popups lie above the loading overlay, so they hear the back key while it is shown.
void BackButtonManager::OnFrame() {
  const bool isOn = Component::IsEnabled() && switchedOff == 0;
  if (!Keys::WentDown(Key::Back) || !isOn || CallHandler(popupStack)) return;
  if (IsListening()) CallHandler(callbackStack);
}

// A handler may add and remove others: only those that were there at the press, and still are, hear of it.
bool BackButtonManager::CallHandler(const std::vector<BackHandler>& stack, size_t lowest) {
  const std::vector<BackHandler> atPress(stack.begin() + std::ptrdiff_t(lowest), stack.end());
  for (auto handler = atPress.rbegin(); handler != atPress.rend(); ++handler) {
    // A closure equals nothing, so nobody can have removed it.
    const bool isClosure = !(*handler == *handler);
    if ((isClosure || std::ranges::count(stack, *handler) > 0) && (*handler)()) return true;
  }
  return false;
}

BackKeyOff::BackKeyOff() {
  const Ref<BackButtonManager> manager = BackButtonManager::Instance();
  if (!manager) return;
  ++manager->switchedOff;
  held = Subscription([manager] {
    if (manager) --manager->switchedOff;
  });
}
}  // namespace Corvid
