// ContestStandingsController: the screen of a contest's standings.
#pragma once
#include "app/contests/ContestInitializationData.h"
#include "app/contests/screens/ContestsControllerBase.h"
#include "app/ui/navigation/IInitializer.h"

namespace Corvid {
class ContestStandingsView;

class ContestStandingsController final : public ContestsControllerBase,
                                         public ITypedInitializer<ContestStandingsInitializationData> {
 public:
  void Initialize(const ContestStandingsInitializationData& opened) override;

 private:
  using Filter = ContestStandingsInfoFilterType;
  using Standings = std::shared_ptr<const IContestStandingsInfo>;
  static constexpr int PAGE_OF_USER = 0;  // the page on which the user is, whichever that is

  void OnScreenCreated() override;
  void ShowDataLoading() override;
  Task<bool> UpdateDataAsync(std::stop_token cancellationToken) override;
  Task<ServiceResult<Standings, ContestStandingsResultCode>> FetchStandings(std::stop_token token);
  int FindOwnRow() const;
  void ShowKnownRows();

  void Load(int wantedPage, Filter wantedFilter);
  void ShowFirstPageSelected() { Load(1, filter); }
  void ShowPreviousPageSelected();
  void ShowNextPageSelected();
  void ShowMeSelected() { Load(PAGE_OF_USER, Filter::ALL); }
  void ShowFriendsSelected(bool on) { Load(1, on ? Filter::FOLLOWING : Filter::ALL); }
  void OnSeePrizesSelected(const IContestStandingsInfo& standings);
  void OnStandingSelected(const IUserStandingInfo& standing);

  Ref<ContestStandingsView> contestStandingsView;
  int pageCount = 250;  // rows on a page

  std::string contestId, seasonType;
  int season = 0;
  Filter filter = Filter::ALL;
  int page = 1;                       // the page to show
  bool goToIndexInitialized = false;  // the list has gone to the row that it begins with
  Standings data;
  Filter shownFilter = Filter::ALL;  // whose rows the data are
  ContestProgress progress;
};
}  // namespace Corvid
