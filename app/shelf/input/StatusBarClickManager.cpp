/*
 * Keeps one list of tap listeners and tells them of a tap on the top bar. Each gets OnDone to call
 * when it has finished. Further taps are dropped until the count of open answers is back at 0:
 * with two listeners it goes 2, 1, 0.
 */
#include "app/shelf/input/StatusBarClickManager.h"

namespace Corvid {
void StatusBarClickManager::Subscribe(TapListener listener) {
  auto& listeners = Instance()->m_Listeners;
  if (std::ranges::find(listeners, listener) == listeners.end()) listeners.push_back(std::move(listener));
}

void StatusBarClickManager::Unsubscribe(const TapListener& listener) {
  const Ref<StatusBarClickManager> self = Instance();
  if (!self) return;
  // The one leaving may still owe its OnDone, which would block later taps.
  self->m_Busy = 0;
  std::erase(self->m_Listeners, listener);
}

void StatusBarClickManager::OnTopBarClicked() {
  const Ref<StatusBarClickManager> self = Instance();
  // A listener that is gone will never tell that it is done.
  if (std::erase_if(self->m_Listeners, [](const TapListener& listener) { return !listener; }) > 0)
    self->m_Busy = 0;
  if (self->m_Busy > 0) return;
  self->m_Busy = int(self->m_Listeners.size());
  // A copy is walked, so a listener may unsubscribe while it is told.
  for (const TapListener& listener : std::vector(self->m_Listeners)) listener(&OnDone);
}

void StatusBarClickManager::OnDone() {
  if (const Ref<StatusBarClickManager> self = Instance()) self->m_Busy = std::max(self->m_Busy - 1, 0);
}
}  // namespace Corvid
