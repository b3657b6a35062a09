// RecentlyCollectedSpotlightController: the cards that the user got last. It is the section that tells the
// app that the home screen stands.
#pragma once
#include "app/collectibles/binder/CollectibleLists.h"
#include "app/home/sections/spotlight/SpotlightSection.h"

namespace Corvid {
struct RedemptionAcquiredEvent;

struct RecentlyCollectedSpotlightData : FeatureSpotlightData {
  std::shared_ptr<Corvid::CollectibleModel> CollectibleModel;
  Handler<void()> OnCollectible;
};

class RecentlyCollectedSpotlightController final : public SpotlightSection {
 public:
  static constexpr int VisibleItemCount = 5;

 private:
  void OnCreated() override;
  Task<std::optional<SpotlightRecords>> Fetch() override;
  void OnFilled() override;
  void OnRedemptionAcquired(const RedemptionAcquiredEvent& event);
  void OnViewAll();
  void OnTextClicked();
  void OnCollectible(const CollectibleModels& cards, int index);
};
}  // namespace Corvid
