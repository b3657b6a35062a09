// RewardSpotlightController: what the user gets for coming back: the mystery box, and the timed reward of the
// moment, as their managers know them.
#pragma once
#include "app/home/sections/RewardSpotlightData.h"
#include "app/home/sections/spotlight/FeatureSpotlightView.h"

namespace Corvid {
class RewardSpotlightController final : public Component {
 public:
  static constexpr int VisibleItemCount = 2;

 private:
  void OnCreated() override;
  void OnUserChanged();
  Task<> FetchRewards(bool forceRefresh);
  void ShowRewards();
  std::shared_ptr<MysteryBoxRewardSpotlightData> FindMysteryBox();
  std::shared_ptr<TimedClaimableRewardSpotlightData> FindTimeClaimable();

  Task<> OnClaimMysteryBox();
  Task<> OnViewMysteryBoxDetails();
  Task<> OnClaimTimeClaimable(std::string id);
  template <class Code>
  void ReportClaim(Code code, const char* reward, const std::string& message, const char* notYetTerm);
  Task<> Reload();

  Ref<FeatureSpotlightView> view;
};
}  // namespace Corvid
