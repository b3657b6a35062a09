// UpcomingContestsController: the tab of the contests that the user can still enter.
#pragma once
#include "app/contests/screens/ContestViewBase.h"
#include "app/contests/screens/ContestsControllerBase.h"
#include "app/ui/lists/PagedListScreen.h"
#include "app/ui/navigation/IInitializer.h"

namespace Corvid {
// A row of the list.
class UpcomingContestView final : public ContestViewBase {};

class UpcomingContestsController final
    : public PagedListScreen<std::shared_ptr<const IContestDetailedInfo>, int, ContestsControllerBase>,
      public IInitializer {
 public:
  void Initialize(const std::any& /*initializerData*/) override {}

 private:
  using Contest = std::shared_ptr<const IContestDetailedInfo>;

  void ShowDataLoading() override {}  // the list does
  Task<bool> UpdateDataAsync(std::stop_token cancellationToken) override;
  PageTask FetchPage(PagedRequest request) override;
  void Fill(const Ref<ScrollCell>& cell, const Contest& contest, int index) override;
  void OnContestSelected(const IContestInfo& contest);

  bool wasOpened = false;
};
}  // namespace Corvid
