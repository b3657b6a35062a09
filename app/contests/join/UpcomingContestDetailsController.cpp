/*
 * Shows a contest that the user may enter, and carries out the entry. Open or Initialize sets the
 * id, and UpdateDataAsync then shows the listed contest it was given or fetches one by id. A join
 * goes from the check of the balance, through a question if there is a fee, to JoinContestAsync,
 * where Join checks cards and fee before it enters. If the screen is still visible, success leads
 * to the lineup editor and failure to ShowJoinError. `data` holds the contest last shown, for the
 * screens opened from here.
 */
#include "app/contests/join/UpcomingContestDetailsController.h"

#include "app/collectibles/binder/CollectibleService.h"
#include "app/contests/ContestInitializationData.h"
#include "app/contests/ContestReply.h"
#include "app/contests/info/CostView.h"
#include "app/contests/join/UpcomingContestDetailsView.h"
#include "app/contests/lineup/ContestCardList.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/ProfileModel.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsConstants.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Canvas.h"

namespace Corvid {
COMPONENT(UpcomingContestDetailsController, FIELD(upcomingContestDetailsView),
          BASE(ContestDetailsControllerBase))

void UpcomingContestDetailsController::OnScreenCreated() {
  ContestDetailsControllerBase::OnScreenCreated();
  // The base listens to the events that both views share. JoinSelected isn't among those of
  // ContestDetailsView.
  if (Check(upcomingContestDetailsView, "upcomingContestDetailsView"))
    Listen(upcomingContestDetailsView->JoinSelected, &UpcomingContestDetailsController::OnJoinSelected);
}

Ref<ContestDetailsView> UpcomingContestDetailsController::GetContestDetailsView() const {
  return upcomingContestDetailsView;
}

void UpcomingContestDetailsController::Open(const Contest& listed) {
  // Initialize clears justListed, so it has to come before the next line sets it. A contest that
  // has started isn't kept, and is fetched by its id instead. Null gives an empty id, with which
  // an update does nothing.
  Initialize(listed ? listed->Id : "");
  if (listed && !listed->IsStarted()) justListed = listed;
}

void UpcomingContestDetailsController::Initialize(std::string id) {
  contestId = std::move(id);
  justListed = data = nullptr;
}

// ---- Updates

Task<bool> UpcomingContestDetailsController::UpdateDataAsync(std::stop_token cancellationToken) {
  if (contestId.empty()) co_return false;
  // The listed contest is taken out as it is used, so it serves one update only. That one needs
  // just the games, and later ones fetch the contest anew.
  if (const Contest listed = std::exchange(justListed, nullptr))
    co_return co_await ShowGames(listed, cancellationToken);
  const auto result = co_await contestsService->GetUpcomingContestsFullInfo({contestId}, cancellationToken);
  if (result.Code == FullUpcomingContestsResultCode::NOT_EXISTS) {  // or the user is in it by now
    const auto joined = co_await contestsService->IsContestJoined(contestId, cancellationToken);
    if (!CheckUpdate(joined, "look for an entry")) co_return false;
    if (joined.Value) {
      Forget(ShowLineupEditor(contestId));
      // False, as this update has shown nothing: the editor is to take over.
      co_return false;
    }
  }
  // A contest that is neither listed nor joined arrives here still as NOT_EXISTS, and the user is
  // led back.
  if (!CheckDetails(result)) co_return false;
  const std::shared_ptr<const IContestFullInfo> contest = result.Value.front();
  ShowContest(contest, contest->Games);
  co_return true;
}

Task<bool> UpcomingContestDetailsController::ShowGames(Contest listed, std::stop_token cancellationToken) {
  ContestDetailsView::Games games;
  // Without game ids there is nothing to ask for, and the contest is shown with an empty list.
  if (!listed->GameIds.empty()) {
    const auto result = co_await contestsService->GetContestGamesInfo(listed->GameIds, cancellationToken);
    if (!CheckDetails(result)) co_return false;
    for (const auto& [id, game] : result.Value) games.push_back(game);
  }
  ShowContest(listed, std::move(games));
  co_return true;
}

void UpcomingContestDetailsController::ShowContest(const Contest& contest,
                                                   std::vector<IContestGameInfo> games) {
  RestartDelayedUpdateData(false);
  UpdateAtStart({contest->Time});
  // Kept for the screens of cards, prizes and schedule, which are opened with what it holds and
  // not with an id.
  data = contest;
  upcomingContestDetailsView->Show(contest, std::move(games));
}

// A user who can't enter the contest any more is led back.
template <class Value, class Code>
bool UpcomingContestDetailsController::CheckDetails(const ServiceResult<Value, Code>& result) {
  // The results come with different types of code, so the codes are compared by name. A type that
  // lacks one of these names just doesn't match it.
  const std::string code = EnumName(result.Code);
  // Returns false in every case, so that the caller can end its update with it. The way back is
  // handed to the message as a callback.
  const auto leave = [&](const char* title, const char* message) {
    ShowMessage(result.Code, title ? TermLookup::Get(title) : "", {}, TermLookup::Get(message),
                [this] { NavigateBack(); });
    return false;
  };
  if (code == "NOT_EXISTS") return leave(nullptr, "Contests/MSG_CONTEST_DOES_NOT_EXIST");
  if (code == "ALREADY_FINISHED") return leave("Contests/FINISHED", "Contests/MSG_CONTEST_ALREADY_ENDED");
  if (code == "ALREADY_FILLED") return leave("Contests/FILLED", "Contests/MSG_REACHED_PARTICIPANT_LIMIT");
  return CheckUpdate(result, "update upcoming contest details");
}

// ---- Before one enters

static std::string GetCostText(const ContestCost& cost) {
  std::string text;
  const auto add = [&](const char* term, int amount) {
    // Parts of 0 are left out. With 100 coins and 5 gems, the coins go in bare and the gems follow
    // after a comma; with gems alone there is no comma.
    if (amount > 0) text += (text.empty() ? "" : ", ") + TermLookup::Get(term, amount);
  };
  add("Contests/COST_COINS", GetAmount(cost, CurrencyType::Coins));
  add("Contests/COST_GEMS", GetAmount(cost, CurrencyType::Gems));
  return text;
}

// Updates go on behind the question, and what they have to tell takes its place.
void UpcomingContestDetailsController::OnJoinSelected(const Contest& contest) {
  // The balance is checked before the question, so that nobody is asked to agree to a fee that
  // they can't pay.
  if (!PreverifyPurchase(*contest)) return;
  // The action holds on to the contest that the user was asked about. An update may replace `data`
  // meanwhile, and CheckCost needs the fee that was agreed to.
  const Action join = [this, contest] { Forget(JoinContestAsync(contest)); };
  if (!IsPaid(contest->Cost)) return join();
  ShowConfirmation(
      {.title = TermLookup::Get("Contests/CONFIRM_CONTEST_ENTRY_FEE"),
       .message = TermLookup::Get("Contests/MSG_CONFIRM_CONTEST_ENTRY_FEE", GetCostText(contest->Cost)),
       .onConfirmed = join,
       .onCanceled = [this] { RestartDelayedUpdateData(false); },
       .confirmText = "Common/Ok",
       .cancelText = "Common/Cancel"});
}

bool UpcomingContestDetailsController::PreverifyPurchase(const IContestDetailedInfo& contest) {
  const auto profile = ProfileManager::GetCurrent();
  // The second check runs only if the first has passed, so a user short of both gems and coins
  // sees one popup, that for gems.
  return Affords(contest, CurrencyType::Gems, profile->GetGems(),
                 AnalyticsConstants::INSUFFICIENT_DIAMONDS) &&
         Affords(contest, CurrencyType::Coins, profile->GetCoins(), AnalyticsConstants::INSUFFICIENT_COINS);
}

static AnalyticsManager::Pairs GatePairs(const char* gate) {
  return {"popup_gate", gate};
}

bool UpcomingContestDetailsController::Affords(const IContestDetailedInfo& contest, CurrencyType currency,
                                               int balance, const char* gate) {
  // With a fee of 50 and a balance of 30, 20 are missing and the popup is opened for 20. A
  // currency that the contest doesn't ask for gives 0 or less, and passes.
  const int missing = GetAmount(contest.Cost, currency) - balance;
  if (missing <= 0) return true;
  // Makes a callback for an event. It has its own copy of the id, since the popup may call it
  // after this method has returned. The first one is called on the spot.
  const auto track = [id = contest.Id, gate](const char* eventKey) {
    return [=] { TrackContestEvent(eventKey, id, GatePairs(gate)); };
  };
  track(AnalyticsConstants::CONTESTS_CONTEST_DETAILS_JOIN_GATE_POPUP_DISPLAYED)();
  popupManager->InstantiateGetMoreCurrencyPopup(
      missing, currency, PopupManager::CurrencyExpenseType::ACTION,
      track(AnalyticsConstants::CONTESTS_CONTEST_DETAILS_JOIN_GATE_POPUP_STORE),
      track(AnalyticsConstants::CONTESTS_CONTEST_DETAILS_JOIN_GATE_POPUP_DISMISS));
  return false;
}

// ---- Entering

Task<> UpcomingContestDetailsController::JoinContestAsync(Contest contest) {
  const bool isPaid = IsPaid(contest->Cost);
  // Delayed updates pause while the entry is under way.
  StopDelayedUpdateData();
  const JoinResult result = co_await Join(contest);
  // The wallet is refreshed after a failure too: the fee may have been taken, and only the answer was lost.
  if (isPaid) Forget(ProfileManager::Instance()->RefreshCurrentProfile(true, false, true));
  if (result.Code == JoinContestResultCode::SUCCESS) {
    // Reported before the screen is looked at below, so that an entry counts even if the user has
    // left during the wait.
    TrackContestEvent(AnalyticsConstants::CONTESTS_CONTEST_DETAILS_JOIN_CLICKED, contest->Id);
    const auto trackSpent = [&](CurrencyType currency, const char* name) {
      if (const int amount = GetAmount(contest->Cost, currency); amount > 0)
        AnalyticsManager::Purchase(AnalyticsConstants::CONTESTS_CONTEST_DETAILS_JOIN_CLICKED, name, amount);
    };
    trackSpent(CurrencyType::Coins, "coins");
    trackSpent(CurrencyType::Gems, "gems");
  }
  // The user may have left while the servers answered. Neither the editor nor an error may then
  // come up over another screen.
  if (IsGone() || !IsCanvasVisible()) co_return;
  if (result.Code == JoinContestResultCode::SUCCESS) co_return Forget(ShowLineupEditor(contest->Id));
  ShowJoinError(contest->Id, result);
}

Task<UpcomingContestDetailsController::JoinResult> UpcomingContestDetailsController::Join(
    Contest contest) const {
  // Held by the coroutine until it returns, and so through all the waits below.
  const LoadingLease loading;
  JoinResult result = co_await CheckEligibleCards(contest);
  // Each step runs only if the one before it succeeded. The entry comes last, as it is the step
  // that takes the fee. A free contest skips the comparison of fees.
  if (result.Code == JoinContestResultCode::SUCCESS && IsPaid(contest->Cost))
    result = co_await CheckCost(contest);
  if (result.Code == JoinContestResultCode::SUCCESS)
    result = co_await contestsService->JoinContest(contest->Id);
  if (result.Code != JoinContestResultCode::NOT_EXISTS) co_return result;

  // The user may have entered on another device, or unheard. The servers no longer list the contest then.
  const auto joined = co_await contestsService->IsContestJoined(contest->Id);
  // If this can't be answered, its own failure is passed on, and not the claim that the contest
  // doesn't exist.
  if (joined.Code != IsContestJoinedResultCode::SUCCESS) co_return Passed<JoinResult>(joined);
  // ShowJoinError answers this code with the lineup editor instead of a message.
  if (joined.Value) result.Code = JoinContestResultCode::ALREADY_JOINED;
  co_return result;
}

// Nobody pays for a contest without owning a single card that its lineup could take.
Task<UpcomingContestDetailsController::JoinResult> UpcomingContestDetailsController::CheckEligibleCards(
    Contest contest) const {
  using enum JoinContestResultCode;
  // A contest without slots needs no cards, so there is nothing to look for.
  if (contest->LineupSlots.empty()) co_return JoinResult{true, SUCCESS};
  CollectibleFindRequest request;
  // Both are 1, since it matters only whether some card fits, and not which.
  request.Page = request.PageCount = 1;
  request.ProfileId = ProfileManager::GetCurrentId();
  request.Mode = "mine";
  request.FilterFields = GetPermanentFiltersFor(contest->LineupSlots, contest->MaxCardBoost);
  const auto reply = co_await CollectibleService::Instance()->FetchCollectiblesAsync(request);
  // A failed search keeps its own code. It doesn't mean that the user has no cards, which would
  // bring up the offer of the store.
  if (!reply) co_return JoinResult{false, reply.CodeAs<JoinContestResultCode>(), reply.Message};
  if (reply.Data->TotalCount > 0 && !reply.Data->Collectibles.empty()) co_return JoinResult{true, SUCCESS};
  co_return JoinResult{false, NO_ELIGIBLE_CARDS, "no eligible cards to join"};
}

// The servers take the present fee, whatever the user has agreed to, so it is compared first.
Task<UpcomingContestDetailsController::JoinResult> UpcomingContestDetailsController::CheckCost(
    Contest contest) const {
  using enum JoinContestResultCode;
  const auto now = co_await contestsService->GetUpcomingContestsFullInfo({contest->Id});
  if (now.Code != FullUpcomingContestsResultCode::SUCCESS) co_return Passed<JoinResult>(now);
  // A lower fee counts as a change too: 100 coins that have become 80 give WRONG_COST, and the
  // user gets to see the new fee first.
  for (const CurrencyType currency : {CurrencyType::Coins, CurrencyType::Gems})
    if (GetAmount(now.Value.front()->Cost, currency) != GetAmount(contest->Cost, currency))
      co_return JoinResult{false, WRONG_COST, "the entry fee has changed"};
  co_return JoinResult{true, SUCCESS};
}

void UpcomingContestDetailsController::ShowJoinError(const std::string& id, const JoinResult& result) {
  using enum JoinContestResultCode;
  const auto tell = [&](const char* message, Action onClose = {}) {
    ShowError(result.Code, {}, TermLookup::Get(message), std::move(onClose));
  };
  const Action leave = [this] { NavigateBack(); };
  // Where the contest can't be entered any more, the message leads back. A lack of currency leaves
  // the user on the screen.
  switch (result.Code) {
    case ALREADY_JOINED:
      return Forget(ShowLineupEditor(id));
    case ALREADY_FILLED:
      return tell("Contests/MSG_PARTICIPANT_LIMIT_TO_JOIN", leave);
    case ALREADY_FINISHED:
      return tell("Contests/MSG_CONTEST_ENDED_TO_JOIN", leave);
    case NOT_EXISTS:
      return tell("Contests/MSG_CONTEST_DOES_NOT_EXIST", leave);
    case NOT_ENOUGH_CURRENCY:
      return tell("Contests/MSG_NO_CURRENCY_TO_JOIN_CONTEST");
    case WRONG_COST:
      // The contest is loaded anew, so that the next question names the present fee. With the old
      // one, CheckCost would fail again.
      return tell("Contests/MSG_FEE_HAS_CHANGED", [this] { StartUpdateData(); });
    case NO_ELIGIBLE_CARDS:
      return OfferStore(id);
    default:
      CheckError(result, "join the contest");
  }
}

void UpcomingContestDetailsController::OfferStore(const std::string& id) {
  // The id is copied because the callbacks may run when the string behind the reference is gone.
  const auto track = [id](const char* eventKey) {
    TrackContestEvent(eventKey, id, GatePairs(AnalyticsConstants::ELIGIBLE_CARDS));
  };
  track(AnalyticsConstants::CONTESTS_CONTEST_DETAILS_JOIN_GATE_POPUP_DISPLAYED);
  ShowConfirmation({.title = TermLookup::Get("Contests/NO_ELIGIBLE_CARDS"),
                    .message = TermLookup::Get("Contests/MSG_NO_ELIGIBLE_CARDS_TO_JOIN"),
                    .onConfirmed =
                        [track] {
                          track(AnalyticsConstants::CONTESTS_CONTEST_DETAILS_JOIN_GATE_POPUP_STORE);
                          Navigator::Open(LayoutDefinitions::GetStoreScreen());
                        },
                    .onCanceled =
                        [this, track] {
                          track(AnalyticsConstants::CONTESTS_CONTEST_DETAILS_JOIN_GATE_POPUP_DISMISS);
                          // The user stays on this screen, so the updates that JoinContestAsync
                          // stopped begin again.
                          RestartDelayedUpdateData(false);
                        },
                    .confirmText = "NavMenu/STORE",
                    .cancelText = "Common/DISMISS"});
}

// The editor takes the place of this screen, and begins with the first slot.
Task<> UpcomingContestDetailsController::ShowLineupEditor(std::string id) {
  // Callers start this task and don't wait for it, so it owns its copy of the id. The canvas is
  // looked at after the wait, since the user may move on during it.
  co_await NavigationManager::Instance()->WhenSettled();
  if (!canvas || !canvas->IsShown()) co_return;  // the user has gone on meanwhile
  Navigator::Open(LayoutDefinitions::GetContestLineupEditorScreen(id, 0, true),
                  {.removeCurrentFromStack = true});
}

// ---- Ways on

void UpcomingContestDetailsController::OnSeeEligibleCardsSelected(const IContestInfo& contest) {
  TrackDetailsEvent(AnalyticsConstants::CONTESTS_CONTEST_DETAILS_ELIGIBLE_CARDS_CLICKED, contest);
  // The slots and limits themselves are passed, where the screen of a joined contest passes an id.
  Navigator::Open(LayoutDefinitions::GetContestEligibleCardsScreen(data->LineupSlots, data->CardInstanceLimit,
                                                                   data->MaxCardBoost));
}

void UpcomingContestDetailsController::OnSeePrizesSelected(const IContestInfo& contest) {
  TrackDetailsEvent(AnalyticsConstants::CONTESTS_CONTEST_DETAILS_PRIZES_CLICKED, contest);
  // Hands over the contest last shown, and the schedule below gets it in the same way.
  Navigator::Open(LayoutDefinitions::GetContestPrizesScreen(ContestInitializationData{.Contest = data}));
}

void UpcomingContestDetailsController::OnSeeScheduleSelected(const IContestInfo& contest) {
  TrackDetailsEvent(AnalyticsConstants::CONTESTS_CONTEST_DETAILS_SCHEDULE_CLICKED, contest);
  Navigator::Open(LayoutDefinitions::GetContestScheduleScreen(ContestInitializationData{.Contest = data}));
}
}  // namespace Corvid
