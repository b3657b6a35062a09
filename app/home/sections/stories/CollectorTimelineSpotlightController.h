// CollectorTimelineSpotlightController: who wrote last on the collectors' timeline.
#pragma once
#include "app/home/sections/spotlight/SpotlightSection.h"
#include "app/social/timeline/ITimelinePostInfo.h"

namespace Corvid {
// Fetch sets both fields before a record leaves the controller; the item dereferences PostInfo
// without a check.
struct CollectorTimelineSpotlightData : FeatureSpotlightData {
  std::shared_ptr<ITimelinePostInfo> PostInfo;
  Handler<void()> OnView;
};

class CollectorTimelineSpotlightController final : public SpotlightSection {
 public:
  // MaxItemCount is also the page size of the request, so all posts fetched fit on one page.
  static constexpr int VisibleItemCount = 2, MaxItemCount = 2;

 private:
  void OnCreated() override;
  Task<std::optional<SpotlightRecords>> Fetch() override;
  void OnViewAll();
  void HandleFollowUsersClicked();
};
}  // namespace Corvid
