#include "app/social/feed/screens/TradeAnnouncementsController.h"

#include "app/services/AnalyticsManager.h"
#include "app/social/feed/screens/RegularFeedController.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(TradeAnnouncementsController, FIELD(feedController), BASE(ScreenControllerBase))

// The feed looks its definition up by itself, also whenever it is asked to try again.
void TradeAnnouncementsController::OnScreenCreated() {
  feedController->InitializeWithDefinitionId({}, false, true);
  feedController->RequestFeed();
}

void TradeAnnouncementsController::OnCanvasVisible() {
  AnalyticsManager::TrackEvent(AnalyticsConstants::TRADES_TRADEFEED_TAB_SELECT);
}
}  // namespace Corvid
