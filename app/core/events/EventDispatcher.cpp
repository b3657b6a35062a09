#include "app/core/events/EventDispatcher.h"

namespace Corvid {
// The lists of listeners are emptied, but stay: somebody may hold one.
void EventDispatcher::RemoveAllListeners() {
  for (const auto& [type, channel] : listeners) channel->Clear();
}

int EventDispatcher::GetListenerLookupCount() const {
  int count = 0;
  for (const auto& [type, channel] : listeners) count += channel->Count();
  return count;
}

void EventDispatcher::Raise(const std::type_info& type, const void* event) const {
  if (const auto found = listeners.find(type); found != listeners.end()) found->second->Raise(event);
}
}  // namespace Corvid
