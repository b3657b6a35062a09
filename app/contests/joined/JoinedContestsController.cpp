/*
 * Runs the list of the user's entries: it loads pages for the chosen filter, connects each row's
 * events to handlers, and claims prizes. The choice is the mode of the list, so a change in the
 * filter view is saved and the list opened anew with it, and FetchPage reads it from there. Most
 * handlers report an analytics event and open a screen. Claiming runs on two paths that share one
 * request, one for the celebration and one for the list. The badge of the contests activity is
 * adjusted along the way.
 */
#include "app/contests/joined/JoinedContestsController.h"

#include "app/contests/joined/JoinedContestView.h"
#include "app/contests/joined/JoinedContestsFilterView.h"
#include "app/core/text/TermLookup.h"
#include "app/home/ActivityManager.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/Claim.h"
#include "app/rewards/celebration/RedemptionThemeModel.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsConstants.h"
#include "app/ui/lists/widgets/PullRefreshPanel.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(JoinedContestsController, FIELD(list), FIELD(filterView), FIELD(feedComingSoonViewTemplate),
          FIELD(refreshPanel), BASE(UpdateableScreenControllerBase))

void JoinedContestsController::OnScreenCreated() {
  ContestsControllerBase::OnScreenCreated();
  Check(feedComingSoonViewTemplate, "feedComingSoonViewTemplate");
  if (Check(filterView, "filterView"))
    Listen(filterView->Changed, &JoinedContestsController::OnFilterViewChanged);
  if (Check(refreshPanel, "refreshPanel"))
    Listen(refreshPanel->OnRefresh, &JoinedContestsController::OnPulled);
  // The badge is compared with the list whenever the number of its entries changes, for instance
  // as more pages arrive.
  if (Check(list, "list")) Listen(list->CountChanged, &JoinedContestsController::RefreshActivity);
}

void JoinedContestsController::Initialize(const std::any& /*initializerData*/) {
  // Makes the next update read the stored choice and open the list anew, instead of refreshing
  // what is there.
  wasOpened = false;
}

// ---- The list

Task<bool> JoinedContestsController::UpdateDataAsync(std::stop_token) {
  if (std::exchange(wasOpened, true)) co_return co_await list->Refresh();
  ShowChoice(JoinedContestsChoice::Load());
  co_return true;
}

// Filter view and list are given the same choice here, so that they can't drift apart. Both ways
// to a new choice, the first update and a change by the user, come through this method.
void JoinedContestsController::ShowChoice(const JoinedContestsChoice& choice) {
  if (filterView) filterView->Show(choice);
  PagedListScreen::Open(choice);
}

void JoinedContestsController::OnFilterViewChanged(const JoinedContestsChoice& choice) {
  // Saved first, so that the choice is kept even if loading the list fails.
  choice.Save();
  ShowChoice(choice);
}

JoinedContestsController::PageTask JoinedContestsController::FetchPage(PagedRequest request) {
  const JoinedContestsChoice& choice = GetMode();
  // Everything needed from the choice is read before the wait. The reference must not be used
  // after it, as the user may have picked another choice by then.
  auto result = co_await contestsService->GetJoinedContestsInfo(
      request.Page, request.PageCount, choice.FilterType.value_or(JoinedContestsInfoFilterType::ALL),
      choice.SortType, choice.GetShownSeasons(), request.CancellationToken);
  // Cancellation is tested first, so the result of a cancelled request never reaches CheckUpdate
  // and its error handling.
  if (request.CancellationToken.stop_requested() || !CheckUpdate(result, "update joined contests"))
    co_return std::nullopt;
  RestartDelayedUpdateData(false);
  co_return CountedPage<Contest>{std::move(result.Value.Data)};
}

void JoinedContestsController::Fill(const Ref<ScrollCell>& cell, const Contest& contest, int /*index*/) {
  const auto view = cell->Find<JoinedContestView>();
  using Self = JoinedContestsController;
  // The events carry the entry itself, so the handlers need neither the cell nor its index, which
  // may have changed by the time of a press.
  view->SeeLineupSelected.Add(this, &Self::OnSeeLineupSelected);
  view->EditLineupSelected.Add(this, &Self::OnEditLineupSelected);
  view->SeeEligibleCardsSelected.Add(this, &Self::OnSeeEligibleCardsSelected);
  view->SeeScheduleSelected.Add(this, &Self::OnSeeScheduleSelected);
  view->SeePrizesSelected.Add(this, &Self::OnSeePrizesSelected);
  view->SeeScoringSelected.Add(this, &Self::OnSeeScoringSelected);
  view->SeeStandingsSelected.Add(this, &Self::OnSeeStandingsSelected);
  view->SeeDetailsSelected.Add(this, &Self::OnSeeDetailsSelected);
  view->FeedSelected.Add(this, &Self::OnFeedSelected);
  view->InviteFriendSelected.Add(this, &Self::OnInviteFriendSelected);
  view->CloseContestSelected.Add(this, &Self::OnCloseContestSelected);
  view->SlotCardClicked.Add(this, &Self::OnLineupSlotCardClicked);
  view->Show(contest);
}

// ---- The badge

void JoinedContestsController::OnPulled() {
  // Asks for the badge alone; the list is not touched by this handler.
  ActivityManager::Instance()->RefreshActivity(ActivityType::Contests);
}

// The badge can't tell of fewer prizes to claim than the list holds.
void JoinedContestsController::RefreshActivity(int /*count*/) {
  if (GetMode().FilterType == JoinedContestsInfoFilterType::COMPLETED) return;
  const auto badge = ActivityManager::Instance()->GetCachedActivityCount(ActivityType::Contests);
  // Without a usable cached count there is nothing to compare the list with.
  if (!badge || *badge < 0) return;
  // Counts just the entries loaded so far, so the result is a lower bound for the true number.
  const int claimable = int(std::ranges::count_if(list->GetData()->GetModels(), [](const auto& item) {
    return std::any_cast<const Contest&>(item.second)->RewardState == ContestRewardState::CLAIMABLE;
  }));
  // With a badge of 1 and 3 claimable entries the difference of 2 is passed on. A badge of 5 is
  // left alone, because the other prizes may be on pages that are not loaded yet.
  if (*badge < claimable)
    ActivityManager::Instance()->RefreshActivity(ActivityType::Contests, claimable - *badge);
}

// ---- Ways on

void JoinedContestsController::Track(const char* eventKey, const Contest& contest) {
  // This relies on the order of the enum: CLAIMABLE and whatever state comes after it count as
  // completed.
  const bool isCompleted = contest->RewardState >= ContestRewardState::CLAIMABLE;
  TrackContestEvent(eventKey, contest->ContestDefinition->Id,
                    {AnalyticsConstants::CONTEST_COMPLETED, isCompleted ? "True" : "False"});
}

void JoinedContestsController::Open(const char* eventKey, const Contest& contest, LayoutTemplateData screen) {
  Track(eventKey, contest);
  Navigator::Open(std::move(screen));
}

static LayoutTemplateData GetTab(const IContestInfo& contest, LayoutDefinitions::JoinedContestScreenTab tab) {
  return LayoutDefinitions::GetJoinedContestScreen(tab, contest.Id, contest.SeasonType, contest.Season);
}

void JoinedContestsController::OnSeeLineupSelected(const Contest& contest) {
  Open(AnalyticsConstants::CONTESTS_JOINED_VIEW_LINEUP_CLICKED, contest,
       GetTab(*contest->ContestDefinition, LayoutDefinitions::JoinedContestScreenTab::LINEUP));
}

void JoinedContestsController::OnSeeScoringSelected(const Contest& contest) {
  Open(AnalyticsConstants::CONTESTS_JOINED_SCORING_CLICKED, contest,
       GetTab(*contest->ContestDefinition, LayoutDefinitions::JoinedContestScreenTab::SCORING));
}

void JoinedContestsController::OnSeeStandingsSelected(const Contest& contest) {
  Open(AnalyticsConstants::CONTESTS_JOINED_STANDINGS_CLICKED, contest,
       GetTab(*contest->ContestDefinition, LayoutDefinitions::JoinedContestScreenTab::STANDINGS));
}

void JoinedContestsController::OnEditLineupSelected(const Contest& contest) {
  // Asked again at the press, because the lineup may have closed since the row last updated its
  // button.
  if (contest->IsLineupEditable())
    Open(AnalyticsConstants::CONTESTS_JOINED_EDIT_LINEUP_CLICKED, contest,
         LayoutDefinitions::GetContestLineupEditorScreen(contest->ContestDefinition->Id,
                                                         FindFreeSlot(contest->LineupSlots), false));
}

static constexpr auto JOINED_CONTEST = LayoutDefinitions::ContestDetailsScreenType::JOINED_CONTEST;

void JoinedContestsController::OnSeeEligibleCardsSelected(const Contest& contest) {
  Open(AnalyticsConstants::CONTESTS_JOINED_ELIGIBLE_CARDS_CLICKED, contest,
       LayoutDefinitions::GetContestEligibleCardsScreen(contest->ContestDefinition->Id, JOINED_CONTEST));
}

void JoinedContestsController::OnSeeScheduleSelected(const Contest& contest) {
  Open(AnalyticsConstants::CONTESTS_JOINED_SCHEDULE_CLICKED, contest,
       LayoutDefinitions::GetContestScheduleScreen(contest->ContestDefinition->Id, JOINED_CONTEST));
}

void JoinedContestsController::OnSeePrizesSelected(const Contest& contest) {
  Open(AnalyticsConstants::CONTESTS_JOINED_PRIZES_CLICKED, contest,
       LayoutDefinitions::GetContestPrizesScreen(contest->ContestDefinition->Id, JOINED_CONTEST));
}

void JoinedContestsController::OnSeeDetailsSelected(const Contest& contest) {
  // Calls TrackContestEvent directly and not through Open, so this event lacks the flag that tells
  // whether the contest is completed.
  TrackContestEvent(AnalyticsConstants::CONTESTS_JOINED_SEE_DETAILS_CLICKED, contest->ContestDefinition->Id);
  Navigator::Open(LayoutDefinitions::GetContestDetailsScreen(contest->ContestDefinition->Id, JOINED_CONTEST));
}

void JoinedContestsController::OnFeedSelected(const Contest& contest) {
  // Without the template there is nothing to show, and the press isn't tracked either.
  if (!feedComingSoonViewTemplate) return;
  Track(AnalyticsConstants::CONTESTS_JOINED_FEED_CLICKED, contest);
  popupManager->InstantiateAttachTemplateWindowPopup(feedComingSoonViewTemplate);
}

void JoinedContestsController::OnInviteFriendSelected(const Contest& contest) {
  Track(AnalyticsConstants::CONTESTS_JOINED_INVITE_FRIENDS_CLICKED, contest);
}

void JoinedContestsController::OnLineupSlotCardClicked(const Contest& contest, const IContestSlotInfo& slot) {
  ShowCardDetails(contest->LineupSlots, slot);
}

// ---- The prize

static Task<std::optional<ClaimedReward>> TakePrize(
    Task<ServiceResult<IClaimContestRewardResponse, ClaimRewardResultCode>> claim) {
  // This is the same task that OnCloseContestSelected waits for, so the prize is requested once
  // although two coroutines use the answer.
  const auto result = co_await claim;
  const bool isClaimed = result.Code == ClaimRewardResultCode::SUCCESS;
  // A claimed prize takes one off the badge. After a failure the change is 0, and the badge is
  // still refreshed.
  ActivityManager::Instance()->RefreshActivity(ActivityType::Contests, isClaimed ? -1 : 0);
  // An answer without a redemption gives the celebration nothing to show, whatever its code.
  if (!result.Value.Redemption) co_return std::nullopt;
  // The profile is refreshed without waiting for it, so the celebration isn't held up. The reward
  // is marked as not updating the profile, since that is already under way.
  Forget(ProfileManager::Instance()->RefreshCurrentProfile(true, false, true));
  co_return ClaimedReward{.Grant = *result.Value.Redemption,
                          .Theme = std::make_shared<ContestThemeModel>(),
                          .UpdatesProfile = false};
}

// The list is loaded anew during the celebration, and fresh by the time that this ends.
Task<> JoinedContestsController::OnCloseContestSelected(Contest contest) {
  // The entry is held by value because it is still read after the wait, when the row may have been
  // filled with another one.
  TrackContestEvent(AnalyticsConstants::CONTESTS_JOINED_CLAIM_PRIZE, contest->ContestDefinition->Id);
  // Keeps a timed update from reloading the list while the claim is under way.
  StopDelayedUpdateData();
  const auto claim = contestsService->ClaimReward(contest->InstanceId);
  // Runs on its own and is not waited for, so the list can be updated while the celebration is
  // still on.
  Forget(Claim(TakePrize(claim)));
  const ClaimResult result = co_await claim;
  const bool hasWon = contest->MyReward && contest->MyReward->GetNumUniqueItems() > 0;
  // A prize was due and the claim succeeded, but the answer doesn't hold it, so the user is told.
  // An entry that won nothing passes silently.
  if (result.Code == ClaimRewardResultCode::SUCCESS && hasWon && !result.Value.Redemption)
    PopupManager::Instance()->DisplayServerErrorPopup(ServerErrorType::UNANSWERED);
  // Up to here, after the wait, only locals and the shared popup manager are used, since the
  // screen may have been closed meanwhile. Anything that touches the controller's members belongs
  // below this line.
  if (IsGone()) co_return;
  using enum ClaimRewardResultCode;
  // A prize that was claimed before marks the row as well, since the list was evidently out of
  // date.
  if (result.Code == SUCCESS || result.Code == ALREADY_CLAIMED) ShowAsClaimed(*contest);
  result.Code == SUCCESS ? StartUpdateData() : ShowClaimError(result);
}

// The celebration may be over before the list has come.
void JoinedContestsController::ShowAsClaimed(const IJoinedContestInfo& contest) {
  // The list shares its entries as const, so a changed copy takes the place of the old one, found
  // by its InstanceId. The row stops offering the prize at once, without waiting for the reload.
  const auto claimed = std::make_shared<IJoinedContestInfo>(contest);
  claimed->RewardState = ContestRewardState::CLAIMED;
  Replace(claimed, &IJoinedContestInfo::InstanceId);
}

// Two codes have messages of their own, and the rest go to the general error handling. For a prize
// already claimed the list is reloaded through the callback given to ShowError.
void JoinedContestsController::ShowClaimError(const ClaimResult& result) {
  using enum ClaimRewardResultCode;
  if (result.Code == NOT_CLAIMABLE)
    return ShowError(result.Code, {}, TermLookup::Get("Contests/MSG_IS_NOT_OVER_TO_CLAIM_REWARD"));
  if (result.Code == ALREADY_CLAIMED)
    return ShowError(result.Code, {}, TermLookup::Get("Contests/MSG_REWARD_ALREADY_CLAIMED"),
                     [this] { StartUpdateData(); });
  CheckError(result, "claim reward");
}
}  // namespace Corvid
