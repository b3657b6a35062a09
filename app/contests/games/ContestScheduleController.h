// ContestScheduleController: the screen of a contest's games.
#pragma once
#include "app/contests/ContestInitializationData.h"
#include "app/contests/games/ContestGameView.h"
#include "app/contests/screens/ContestsControllerBase.h"
#include "app/ui/lists/views/PooledScrollViewBase.h"
#include "app/ui/navigation/IInitializer.h"

namespace Corvid {
// Keeps the games itself, because a pooled row is told only its index and has to look its game up
// each time it is filled.
class ContestScheduleView final : public PooledScrollViewBase<ContestGameView> {
 public:
  using PooledScrollViewBase::Show;
  void Show(std::vector<IContestGameInfo> games);

 private:
  // A new row is filled just as an updated one, so both go through the same check of the index.
  void OnViewAdded(const Ref<ContestGameView>& view, int index) override { OnViewUpdated(view, index); }
  void OnViewUpdated(const Ref<ContestGameView>& view, int index) override;
  void OnViewRemoved(const Ref<ContestGameView>& view, int index) override;

  // The row at index i shows data[i]. Each Show replaces the whole list.
  std::vector<IContestGameInfo> data;
};

// Initialize has to come before an update: with neither a contest nor an id, UpdateDataAsync
// answers false.
class ContestScheduleController final : public ContestsControllerBase,
                                        public ITypedInitializer<ContestInitializationData> {
 public:
  void Initialize(const ContestInitializationData& data) override;

 private:
  using Games = std::vector<IContestGameInfo>;

  void OnScreenCreated() override;
  void ShowDataLoading() override;
  Task<bool> UpdateDataAsync(std::stop_token cancellationToken) override;
  // Both answer none when the call failed.
  Task<std::optional<Games>> FetchGames(std::stop_token cancellationToken);
  // Reads contest without a null check, so it may be called only when contest is set.
  Task<std::optional<Games>> FetchGamesById(std::stop_token cancellationToken);

  Ref<ContestScheduleView> scheduleView;

  std::string contestId;
  // Matters only while contest is null: it then decides which request FetchGames makes.
  bool isJoined = false;
  std::shared_ptr<const IContestDetailedInfo> contest;  // null while only its id is known
};
}  // namespace Corvid
