/*
 * Points the embedded feed at a journey and requests its entries; an empty id leaves the feed
 * untouched and requests nothing.
 */
#include "app/campaigns/screens/CampaignFeedController.h"

#include "app/social/feed/screens/RegularFeedController.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(CampaignFeedController, FIELD(feedController))

void CampaignFeedController::Initialize(const std::string& journeyId) {
  if (journeyId.empty()) return;
  feedController->InitializeWithSourceId(journeyId);
  feedController->RequestFeed();
}
}  // namespace Corvid
