// AwardSpotlightController: the awards that wait to be claimed, one after the other; without any, those that
// the user is collecting for.
#pragma once
#include "app/home/sections/spotlight/SpotlightSection.h"
#include "app/rewards/awards/AwardModel.h"

namespace Corvid {
struct AwardSpotlightData : FeatureSpotlightData {
  AwardModels ClaimableAwardModels;                     // the first is offered
  std::optional<AwardProgressModel> AwardProgressList;  // used when no award can be claimed
  Handler<void()> OnAwardClaimed;
};

class AwardSpotlightController final : public SpotlightSection {
 public:
  static constexpr int VISIBLE_ITEM_COUNT = 3, VISIBLE_ITEM_PAGES = 2, MAX_CLAIMABLE_AWARDS = 10;

 private:
  // What one request found. The records carry it on, so that a late answer can't mix with what is shown.
  struct Found {
    std::string ProfileId;
    AwardModels Claimable;
    std::vector<AwardProgressModel> Progress;
  };

  void OnCreated() override;
  Task<std::optional<SpotlightRecords>> Fetch() override;
  SpotlightRecords MakeRecords(const Found& found);
  void OnAwardsFetched();
  void OnClicked();
  void OnAwardClaimed(Found found);
};
}  // namespace Corvid
