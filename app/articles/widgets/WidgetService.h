// WidgetService: the client of the rewards in articles. It tells the user why a call failed.
#pragma once
#include "app/articles/WidgetData.h"
#include "app/net/Service.h"
#include "app/rewards/Claim.h"

namespace Corvid {
class WidgetService final : public Service<WidgetService> {
 public:
  Task<std::optional<ClaimedReward>> ClaimAsync(std::string widgetId);
  // The widget as it now stands with the user.
  Task<std::optional<WidgetData>> RefreshClaimStatus(std::string widgetId);
};
}  // namespace Corvid
