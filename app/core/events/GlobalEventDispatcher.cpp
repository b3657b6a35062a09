/*
 * Holds the app's one dispatcher, which is built on first use.
 */
#include "app/core/events/GlobalEventDispatcher.h"

#include "engine/scene/Loop.h"

namespace Corvid {
// This replaces every list of listeners, so a reference from Of() must not be used afterwards.
static const bool globalEventDispatcherJoined =
    Loop::AfterManagers([] { GlobalEventDispatcher::GetDispatcher() = {}; });

EventDispatcher& GlobalEventDispatcher::GetDispatcher() {
  static EventDispatcher dispatcher;
  return dispatcher;
}

Task<bool> GlobalEventDispatcher::StartupAsync() {
  co_return true;
}
}  // namespace Corvid
