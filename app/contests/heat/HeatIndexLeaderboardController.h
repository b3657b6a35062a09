// HeatIndexLeaderboardController: the screen of the heat index: real players by how well they are doing,
// under their tiers.
#pragma once
#include "app/contests/HeatIndexManager.h"
#include "app/contests/screens/ContestsControllerBase.h"
#include "app/ui/lists/PagedListScreen.h"
#include "app/ui/navigation/IInitializer.h"

namespace Corvid {
class HeatIndexLeaderboardFilterView;
class StringRemapping;

class HeatIndexLeaderboardController final
    : public PagedListScreen<IContestHeatIndexLeaderboardEntryInfo, std::vector<std::string> /*tiers*/,
                             ContestsControllerBase>,
      public IInitializer {
 public:
  void Initialize(const std::any& /*initializerData*/) override {}

 private:
  using Entry = IContestHeatIndexLeaderboardEntryInfo;

  void OnScreenCreated() override;
  void ShowDataLoading() override {}  // the list does
  Task<bool> UpdateDataAsync(std::stop_token cancellationToken) override;
  PageTask FetchPage(PagedRequest request) override;
  void Fill(const Ref<ScrollCell>& cell, const Entry& entry, int index) override;
  HeatTier GetTierBegunAt(const Entry& entry, int index) const;
  void OnFilterViewChanged(const std::vector<std::string>& tierIds) { Open(tierIds); }

  Ref<HeatIndexLeaderboardFilterView> filter;
  Ref<StringRemapping> positionRemapping;

  bool wasOpened = false;
};
}  // namespace Corvid
