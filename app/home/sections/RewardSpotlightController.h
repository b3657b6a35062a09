// RewardSpotlightController: what the user gets for coming back: the mystery box, and the timed reward of the
// moment.
#pragma once
#include "app/home/sections/RewardSpotlightData.h"
#include "app/home/sections/spotlight/FeatureSpotlightView.h"
#include "engine/base/Latest.h"

namespace Corvid {
class RewardSpotlightController final : public Component {
 public:
  static constexpr int VisibleItemCount = 2;

 private:
  void OnCreated() override;
  void OnUserChanged();
  Task<> FetchRewards(bool forceRefresh);
  void SetMysteryBox(DateTime nextClaimableTime);
  void CreateTimeClaimable(Task<std::optional<TimedClaimable>> claimable);
  void Put(std::shared_ptr<RewardSpotlightData> record);
  template <class Data>
  std::shared_ptr<Data> Find() const;
  void ShowRewards();

  Task<> OnClaimMysteryBox();
  Task<> OnViewMysteryBoxDetails();
  Task<> OnClaimTimeClaimable();
  template <class Code>
  void ReportClaim(Code code, const char* reward, const std::string& message, const char* notYetTerm);
  Task<> Reload();

  Ref<FeatureSpotlightView> view;
  std::vector<std::shared_ptr<RewardSpotlightData>> rewardSpotlightData;  // one of a kind at most
  Latest fetching;
};
}  // namespace Corvid
