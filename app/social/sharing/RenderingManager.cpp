/*
 * Passes the data of a SocialShareStartedEvent on unchanged as a RenderingEvent; it listens only
 * from StartupAsync on, so a share begun before that draws nothing.
 */
#include "app/social/sharing/RenderingManager.h"

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/social/sharing/SocialShareEvents.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(RenderingManager)

Task<bool> RenderingManager::StartupAsync() {
  Listen(GlobalEventDispatcher::Of<SocialShareStartedEvent>(), &RenderingManager::HandleRender);
  co_return true;
}

void RenderingManager::HandleRender(const SocialShareStartedEvent& event) {
  RenderImageAsync(event);
}

void RenderingManager::RenderImageAsync(const SocialShareData& data) {
  GlobalEventDispatcher::Dispatch(RenderingEvent{data});
}
}  // namespace Corvid
