// JoinedContestsController: the tab of the contests that the user is in, or was. Prizes are claimed here.
#pragma once
#include "app/contests/joined/JoinedContestsChoice.h"
#include "app/contests/screens/ContestsControllerBase.h"
#include "app/ui/lists/PagedListScreen.h"
#include "app/ui/navigation/IInitializer.h"

namespace Corvid {
class JoinedContestView;
class JoinedContestsFilterView;
class PullRefreshPanel;
// A forward declaration is enough although Open takes this struct by value: a parameter's type has
// to be complete only where the function is defined or called, so those places need the full
// header.
struct LayoutTemplateData;

// The list holds shared pointers to const contests, so a handler can keep a contest alive for as
// long as it needs but can't change it through the pointer.
class JoinedContestsController final : public PagedListScreen<std::shared_ptr<const IJoinedContestInfo>,
                                                              JoinedContestsChoice, ContestsControllerBase>,
                                       public IInitializer {
 public:
  // The data arrives untyped, so it has to be taken out with the exact type that was put in:
  // std::any_cast on a pointer gives null for another type, and on a value it throws.
  void Initialize(const std::any& initializerData) override;

 private:
  using Contest = std::shared_ptr<const IJoinedContestInfo>;
  using ClaimResult = ServiceResult<IClaimContestRewardResponse, ClaimRewardResultCode>;

  void OnScreenCreated() override;
  void ShowDataLoading() override {}  // the list does
  Task<bool> UpdateDataAsync(std::stop_token cancellationToken) override;
  PageTask FetchPage(PagedRequest request) override;
  void Fill(const Ref<ScrollCell>& cell, const Contest& contest, int index) override;
  void OnFilterViewChanged(const JoinedContestsChoice& choice);
  void ShowChoice(const JoinedContestsChoice& choice);
  void OnPulled();
  void RefreshActivity(int count);

  static void Track(const char* eventKey, const Contest& contest);
  static void Open(const char* eventKey, const Contest& contest, LayoutTemplateData screen);
  void OnSeeLineupSelected(const Contest& contest);
  void OnEditLineupSelected(const Contest& contest);
  void OnSeeEligibleCardsSelected(const Contest& contest);
  void OnSeeScheduleSelected(const Contest& contest);
  void OnSeePrizesSelected(const Contest& contest);
  void OnSeeScoringSelected(const Contest& contest);
  void OnSeeStandingsSelected(const Contest& contest);
  void OnSeeDetailsSelected(const Contest& contest);
  void OnFeedSelected(const Contest& contest);
  void OnInviteFriendSelected(const Contest& contest);
  void OnLineupSlotCardClicked(const Contest& contest, const IContestSlotInfo& slot);
  // The contest is taken by value, unlike in the handlers above: a coroutine keeps a copy of such
  // a parameter for its whole run, while a reference could dangle once it has been suspended.
  Task<> OnCloseContestSelected(Contest contest);
  void ShowAsClaimed(const IJoinedContestInfo& contest);
  void ShowClaimError(const ClaimResult& result);

  Ref<JoinedContestsFilterView> filterView;
  Ref<Rectangle> feedComingSoonViewTemplate;  // says where the comments are
  Ref<PullRefreshPanel> refreshPanel;

  bool wasOpened = false;
};
}  // namespace Corvid
